/*
 * Checks moves and swaps of items and packs grids. The IsValid checks build on one another, from
 * containers that exist to cells that are filled to types that fit, and answer false once the
 * reason is logged. TryStack and Sort arrange a new list and hand it over through SetNewItems,
 * while counts change on the item objects themselves. The bag checks use them to bring items to
 * the front before cells at the end go away, so a method that begins with Can may have rearranged
 * the grid when it answers true.
 */
namespace AV.Q4.Server.Core.Containers;

/// <summary>The rules of moving, merging and sorting items. Refusals are logged; nothing here raises events unless it says so.</summary>
public static class ContainerUtils
{
    private static readonly ILog m_log = new Log("ContainerUtils");

    public static bool IsContainersExists(object? a, object? b)
    {
        if (a != null && b != null) return true;
        return Refuse(a == null ? "Wrong first container" : "Wrong second container");
    }

    public static bool IsItemsNotNull(CellInfo cellA, CellInfo cellB, IContainer a, IContainer b)
    {
        if (a.GetItem(cellA) == null) return Refuse("First cell is empty");
        return b.GetItem(cellB) != null || Refuse("Second cell is empty");
    }

    public static bool IsValidForStack(CellInfo cellA, CellInfo cellB, IContainer? a, IContainer? b)
    {
        if (cellA == cellB) return Refuse("Same cell selecter");
        // The order counts: IsItemsNotNull calls GetItem on both containers, so && has to stop
        // here when one of them is null.
        return IsContainersExists(a, b) && IsItemsNotNull(cellA, cellB, a!, b!);
    }

    public static bool IsValidForSwap(CellInfo cellA, CellInfo cellB, IContainer? a, IContainer? b)
    {
        if (!IsValidForStack(cellA, cellB, a, b)) return false;
        // Between cells that are not worn slots, any two items may trade places. Once a slot takes
        // part, the types must match, except that a weapon may replace a weapon of another type.
        // Both items are known to exist by now, hence the null-forgiving reads below.
        if (cellA.containerType != ContainerType.EQUIPMENT && cellB.containerType != ContainerType.EQUIPMENT) return true;
        var (itemA, itemB) = (a!.GetItem(cellA)!, b!.GetItem(cellB)!);
        return itemA.type == itemB.type || (itemA.IsWeapon() && itemB.IsWeapon()) || Refuse("Trying to swap equipped items of different types");
    }

    /// <summary>Resources, food, weapons, clothes, bags, then everything else; the better ones first.</summary>
    public static void Sort(Container container)
    {
        // A key that doesn't apply to a group gives the same value for its items, and the ordering
        // is stable, so items of REST keep the order they had. The last key puts fuller stacks
        // first: with room for 20, a stack of 18 precedes one of 5. OfType drops the empty cells;
        // the loop below adds as many nulls at the end, so the number of cells stays the same.
        var sorted = container.items.OfType<IItem>()
            .OrderBy(Group)
            .ThenByDescending(i => Group(i) < REST ? i.config.tier : 0)
            .ThenByDescending(i => Group(i) is WEAPONS or ARMOR ? (int)i.type : 0)
            .ThenByDescending(i => Group(i) < REST ? i.id : "", StringComparer.InvariantCulture)
            .ThenBy(i => Group(i) is RESOURCES or FOOD ? i.availableStackCapacity : 0)
            .ToList<IItem?>();
        while (sorted.Count < container.items.Count) sorted.Add(null);
        container.SetNewItems(sorted);
    }

    /// <summary>Merges stacks that have room; units move towards the end.</summary>
    public static void TryStack(Container container)
    {
        var items = container.items.ToList();
        for (var i = 0; i < items.Count; i++)
        {
            if (items[i] is not { isUnfilledStack: true } from) continue;
            // Only later stacks are looked at, as earlier ones have already had their turn to
            // pour. With stacks of at most 20, 15 followed by 12 becomes 7 and 20, and the 7 goes
            // on looking for room further back.
            for (var j = i + 1; j < items.Count; j++)
            {
                if (items[j] is not { isUnfilledStack: true } to || to.id != from.id) continue;
                // Read once and kept, because both counts below are worked out from the room there
                // was before the units moved.
                var room = to.availableStackCapacity;
                if (room >= from.count)
                {
                    SetItemCount(to, to.count + from.count);
                    items[i] = null;
                    break;
                }
                SetItemCount(from, from.count - room);
                SetItemCount(to, to.config.maxStackSize);
            }
        }
        container.SetNewItems(items);
    }

    /// <summary>Refuses to cut off occupied cells.</summary>
    public static void CheckAndResize(Container container, int sizeX, int sizeY)
    {
        var (before, after) = (container.items.Count, sizeX * sizeY);
        // Going from 20 cells to 15 passes while the last item lies at index 14 or before. An
        // empty container gives -1 and so passes too. Only the number of cells is compared, not
        // the shape.
        if (after >= before || GetLastExistItemIndex(container) < after) container.Resize(sizeX, sizeY);
        else
        {
            Refuse("The size of the container is reduced, but there are items in the reduced part. "
                + $"There were {before} cells, now there are {after} cells");
        }
    }

    public static int GetLastExistItemIndex(Container container)
    {
        for (var i = container.items.Count - 1; i >= 0; i--)
        {
            if (container.items[i] != null) return i;
        }
        return -1;
    }

    public static int GetItemsCount(Container container) => container.items.Count(i => i != null);

    public static bool CanDestroyEquippedBag(Container inventory, int minAvailableCells)
    {
        // Counted before stacks are merged, so two half stacks take two cells here. Packing then
        // leaves the items in the first cells, within the limit. The bag itself and the size of
        // the grid are left to the caller.
        if (GetItemsCount(inventory) > minAvailableCells) return false;
        TryStack(inventory);
        Sort(inventory);
        return true;
    }

    /// <summary>May sort the grid and change the cell that the bag goes to.</summary>
    public static bool CanTakeOffBag(Container inventory, ref CellInfo targetCell, int availableCellsAfterTakeOff)
    {
        // Neither the items nor the chosen cell reach into the part that goes away, so nothing has
        // to move.
        if (Math.Max(GetLastExistItemIndex(inventory), targetCell.cellIndex) < availableCellsAfterTakeOff) return true;
        // The extra one is the bag, which needs a cell of its own. With 10 cells left, 9 items
        // pass: packed, they fill 0 to 8 at most and leave a cell for it.
        if (GetItemsCount(inventory) + 1 > availableCellsAfterTakeOff) return false;
        TryStack(inventory);
        Sort(inventory);
        return inventory.FindFirstEmptyCell(out targetCell);
    }

    /// <summary>May sort the grid and change the address of the bag that lies in it.</summary>
    public static bool CanSwapBags(
        IContainer source, IContainer target, ref CellInfo sourceCell, ref CellInfo targetCell, int availableCellsAfterTakeOff)
    {
        // One side has to be the inventory grid: if the source isn't, the target is taken for it,
        // and the cast throws if that is no Container.
        var fromInventory = sourceCell.containerType == ContainerType.INVENTORY;
        var inventory = (Container)(fromInventory ? source : target);
        // A reference and not a copy, so the new address written after sorting reaches the
        // caller's variable.
        ref var cell = ref (fromInventory ? ref sourceCell : ref targetCell);
        if (inventory.GetItem(cell) is not BagItem bag)
        {
            m_log.Debug("Bag from inventory is null!");
            return false;
        }
        // The bag in the grid is about to be worn, so its own capacity counts: 10 cells without a
        // bag and a capacity of 5 give 15. No extra cell is needed as in CanTakeOffBag, since the
        // bags trade places.
        var limit = availableCellsAfterTakeOff + bag.itemConfig.capacity;
        if (Math.Max(GetLastExistItemIndex(inventory), cell.cellIndex) < limit) return true;
        if (GetItemsCount(inventory) > limit) return false;
        Sort(inventory);
        cell = inventory.GetCellInfo(bag);
        return true;
    }

    /// <summary>Returns how many were missing.</summary>
    public static int RemoveItemCount(Container container, string itemId, int count)
    {
        // Takes from the front and keeps what it took even if there wasn't enough. Asked for 25
        // from stacks of 10, 10 and 10, it clears two cells, leaves 5 and returns 0; from two such
        // stacks it returns 5.
        for (var i = 0; i < container.items.Count && count > 0; i++)
        {
            if (container.items[i] is not { } item || item.id != itemId) continue;
            if (count < item.count)
            {
                SetItemCount(item, item.count - count);
                return 0;
            }
            container.SetItem(new CellInfo { cellIndex = i, containerType = ContainerType.INVENTORY }, null);
            count -= item.count;
        }
        return count;
    }

    /// <summary>
    /// Builds a whole new state from the config's server id and the count, so it is meant for
    /// stackable items. The item object stays the same, and the cast throws for an item that isn't
    /// mutable.
    /// </summary>
    public static void SetItemCount(IItem item, int count) =>
        ((IMutableItem)item).SetState(ItemState.CreateStackableItem(item.config.serverId, count));

    /// <summary>
    /// The numbers are the sorting order, and Sort also compares with REST to tell which groups
    /// have further keys, so REST has to stay the highest.
    /// </summary>
    private const int RESOURCES = 0;
    private const int FOOD = 1;
    private const int WEAPONS = 2;
    private const int ARMOR = 3;
    private const int BAGS = 4;
    private const int REST = 5;

    private static int Group(IItem item) => item.type switch
    {
        ItemType.RESOURCE => RESOURCES,
        ItemType.FOOD => FOOD,
        ItemType.BAG => BAGS,
        var type when type.IsWeapon() => WEAPONS,
        var type when type.IsArmor() => ARMOR,
        _ => REST,
    };

    /// <summary>
    /// Returns false so that a check can log and answer in one expression, after || or return.
    /// </summary>
    private static bool Refuse(string reason)
    {
        m_log.Error(reason);
        return false;
    }
}
