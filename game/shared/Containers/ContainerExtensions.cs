/*
 * Questions about containers and equipment that need only their read-only interfaces: counts, free
 * room and broken items. Most go through Items, which turns the addresses of filled cells into the
 * items. The room checks add up the space in unfinished stacks and in empty cells; they change
 * nothing, so the answer holds only until the next write.
 */
namespace AV.Q4.Shared.Core.Containers;

public static class ContainerExtensions
{
    /// <summary>How many pieces of one item there are, in all stacks together.</summary>
    public static int GetItemCount(this IReadOnlyContainer container, string itemId) =>
        Items(container).Where(i => i.id == itemId).Sum(i => i.count);

    /// <summary>Finds the first item of a type.</summary>
    public static bool HasAnyType(this IReadOnlyContainer container, ItemType type, out IItem? item) =>
        (item = Items(container).FirstOrDefault(i => i.type == type)) != null;

    /// <summary>How many of these cells hold something.</summary>
    public static int GetItemsCount(this IReadOnlyContainer container, int startIndex, int endIndex)
    {
        var count = 0;
        // The end is exclusive and cut off at the grid's last cell: in a 4x2 grid, 6 to 20 looks
        // at cells 6 and 7 and stops at 8, whose row would be 2.
        for (var i = startIndex; i < endIndex && i / container.sizeX < container.sizeY; i++)
        {
            if (container.GetItem(i % container.sizeX, i / container.sizeX) != null) count++;
        }
        return count;
    }

    /// <summary>The cells in use and all cells, as a text for the player.</summary>
    public static string GetAvailableSpace(this IReadOnlyContainer container) =>
        $"{Items(container).Count()} / {container.sizeX * container.sizeY} ";

    public static bool HasFreeSpaceToPut(this IReadOnlyContainer container, ItemConfig item, int count) => container.GetFreeSpaceFor(item) >= count;

    /// <summary>How many more pieces of an item fit in.</summary>
    public static int GetFreeSpaceFor(this IReadOnlyContainer container, ItemConfig item) =>
        container.FindUncompleteStacks(item.id).Sum(i => i.availableStackCapacity) + container.FindEmptyCells().Count() * item.maxStackSize;

    /// <summary>Whether all of them fit in together.</summary>
    public static bool HasRoomFor(this IReadOnlyContainer container, IEnumerable<(ItemConfig Item, int Count)> items)
    {
        // Entries of the same item are added up first, because they share the same unfinished
        // stacks; taken one by one, that room would be counted twice.
        var cells = items.GroupBy(i => i.Item).Sum(same =>
        {
            var beyondStacks = same.Sum(i => i.Count) - container.FindUncompleteStacks(same.Key.id).Sum(s => s.availableStackCapacity);
            // Rounds up to whole cells: 25 pieces with room for 7 in stacks of at most 10 leave
            // 18, and (18 + 9) / 10 is 2 cells. Spare room gives a negative rest, which Max keeps
            // from lowering the need of other items.
            return Math.Max(0, (beyondStacks + same.Key.maxStackSize - 1) / same.Key.maxStackSize);
        });
        return cells <= container.FindEmptyCells().Count();
    }

    public static bool HasBrokenItems(this IReadOnlyContainer container) => Items(container).Any(IsBroken);

    public static bool HasBrokenWeapons(this IReadOnlyContainer container) => Items(container).OfType<WeaponItem>().Any(w => w.IsBroken());

    public static bool HasBrokenItems(this IReadOnlyEquipment equipment) => equipment.cells.Any(c => c.item != null && IsBroken(c.item));

    /// <summary>
    /// An empty slot gives null, which the comparison with true counts as not broken.
    /// </summary>
    public static bool HasBrokenWeapons(this IReadOnlyEquipment equipment) =>
        equipment.primary?.IsBroken() == true || equipment.secondary?.IsBroken() == true;

    /// <summary>
    /// Items that aren't IBreakableItem count as whole.
    /// </summary>
    private static bool IsBroken(IItem item) => item is IBreakableItem breakable && breakable.IsBroken();

    /// <summary>
    /// The addresses come from filled cells, so GetItem is not expected to give null here.
    /// </summary>
    private static IEnumerable<IItem> Items(IReadOnlyContainer container) =>
        container.EnumerateCellsWithItems().Select(c => container.GetItem(c)!);
}
