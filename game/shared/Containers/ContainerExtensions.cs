namespace AV.Q4.Shared.Core.Containers;

public static class ContainerExtensions
{
    public static int GetItemCount(this IReadOnlyContainer container, string itemId) =>
        Items(container).Where(i => i.id == itemId).Sum(i => i.count);

    public static bool HasAnyType(this IReadOnlyContainer container, ItemType type, out IItem? item) =>
        (item = Items(container).FirstOrDefault(i => i.type == type)) != null;

    public static int GetItemsCount(this IReadOnlyContainer container, int startIndex, int endIndex)
    {
        var count = 0;
        for (var i = startIndex; i < endIndex && i / container.sizeX < container.sizeY; i++)
        {
            if (container.GetItem(i % container.sizeX, i / container.sizeX) != null) count++;
        }
        return count;
    }

    public static string GetAvailableSpace(this IReadOnlyContainer container) =>
        $"{Items(container).Count()} / {container.sizeX * container.sizeY} ";

    public static bool HasFreeSpaceToPut(this IReadOnlyContainer container, ItemConfig item, int count) => container.GetFreeSpaceFor(item) >= count;

    public static int GetFreeSpaceFor(this IReadOnlyContainer container, ItemConfig item) =>
        container.FindUncompleteStacks(item.id).Sum(i => i.availableStackCapacity) + container.FindEmptyCells().Count() * item.maxStackSize;

    public static bool HasBrokenItems(this IReadOnlyContainer container) => Items(container).Any(IsBroken);

    public static bool HasBrokenWeapons(this IReadOnlyContainer container) => Items(container).OfType<WeaponItem>().Any(w => w.IsBroken());

    public static bool HasBrokenItems(this IReadOnlyEquipment equipment) => equipment.cells.Any(c => c.item != null && IsBroken(c.item));

    public static bool HasBrokenWeapons(this IReadOnlyEquipment equipment) =>
        equipment.primary?.IsBroken() == true || equipment.secondary?.IsBroken() == true;

    private static bool IsBroken(IItem item) => item is IBreakableItem breakable && breakable.IsBroken();

    private static IEnumerable<IItem> Items(IReadOnlyContainer container) =>
        container.EnumerateCellsWithItems().Select(c => container.GetItem(c)!);
}
