/*
 * Moves items between the bag and the equipment, and keeps the player's two weapon cells in order.
 * The moves name their cells by CellInfo, which GetContainer turns into the container; they check,
 * change the cells, then save and notify. Shifts take whole containers instead and fill stacks
 * through ShiftItemRecursive. The weapon methods share one aim: when the weapon in hand goes, the
 * one in the second slot takes its place. RemoveEquipped does this by swapping,
 * TakeSecondWeaponInHand and DiscardBrokenWeapons by moving the spare.
 */
namespace AV.Q4.Server;

/// <summary>Moving, stacking, equipping and throwing away items.</summary>
public sealed partial class ServerApi
{
    public bool TransferItem(CellInfo src, CellInfo dst, IItem item)
    {
        if (GetContainer(src) is not { } source) return Refuse("Wrong source container");
        if (GetContainer(dst) is not { } destination) return Refuse("Wrong destination container");
        // The caller names the item he means to move. If the cell holds something else by now, the
        // request is out of date and is refused.
        if (!ReferenceEquals(source.GetItem(src), item)) return Refuse("Wrong item");
        // A transfer fills empty cells only; for a full one there are TrySwapItems and StackItems.
        if (destination.GetItem(dst) != null) return Refuse("Dest cell is not empty");
        if (!Fits(item, dst)) return false;
        // Taking off a bag has its own check, which gets dst by reference and may point it at
        // another cell. The code below must therefore use dst as it is after this call.
        if (EquipmentLogic.IsTryingTakeOffBag(src, dst, item)
            && !ContainerUtils.CanTakeOffBag((Container)destination, ref dst, gameSettings.inventoryMinAvailableCells))
        {
            return Refuse("Can't take off bag");
        }
        // The source is emptied first, so the item is never in two cells at once.
        source.SetItem(src, null);
        destination.SetItem(dst, item);
        SaveAndNotify(destination, source);
        return true;
    }

    public bool TrySwapItems(CellInfo src, CellInfo dst)
    {
        var (source, destination) = (GetContainer(src), GetContainer(dst));
        // The code below takes both containers and both items as not null, and relies on this
        // check for it.
        if (!ContainerUtils.IsValidForSwap(src, dst, source, destination)) return false;
        // Both items are read before either cell is written, or the second write would put back
        // what the first had just placed.
        var (item, other) = (source!.GetItem(src)!, destination!.GetItem(dst)!);
        // Both cells go in by reference, so the check may redirect them before the items are
        // written.
        if (EquipmentLogic.IsTryingSwapBags(src, dst, item, other)
            && !ContainerUtils.CanSwapBags(source, destination, ref src, ref dst, gameSettings.inventoryMinAvailableCells))
        {
            return Refuse("Can't swap bags");
        }
        source.SetItem(src, other);
        destination.SetItem(dst, item);
        SaveAndNotify(destination, source);
        return true;
    }

    /// <summary>
    /// Pours the source onto the destination up to the stack limit. With a limit of 10, 7 onto 6
    /// makes 13: the destination gets 10 and the source keeps 3. When the total fits, 10 included,
    /// the source cell is emptied. Different ids, or an item that doesn't stack, change nothing.
    /// </summary>
    public void StackItems(CellInfo src, CellInfo dst)
    {
        var (source, destination) = (GetContainer(src), GetContainer(dst));
        if (!ContainerUtils.IsValidForStack(src, dst, source, destination)) return;
        var (item, other) = (source!.GetItem(src)!, destination!.GetItem(dst)!);
        if (item.id != other.id || !item.IsStackable()) return;
        var (total, maximum) = (item.count + other.count, other.config.maxStackSize);
        SetItemCount(other, Math.Min(total, maximum));
        if (total > maximum) SetItemCount(item, total - maximum);
        else source.SetItem(src, null);
        SaveAndNotify(destination, source);
    }

    /// <summary>
    /// Sends an item to a container without naming a cell. It may arrive in part or not at all,
    /// depending on the room there, and the caller isn't told how much went over.
    /// </summary>
    public void ShiftItem(CellInfo src, IReadOnlyContainer dstContainer, IItem item)
    {
        var (source, destination) = (GetContainer(src), dstContainer as Container);
        if (!ContainerUtils.IsContainersExists(source, destination)) return;
        ShiftItemRecursive(src, item, source!, destination!);
        // Done before the notification, so listeners see the spare weapon already in hand.
        if (src.containerType == ContainerType.EQUIPMENT) TakeSecondWeaponInHand();
        Notify(destination!, source!);
        SaveGameState();
    }

    public void ShiftAllItems(IReadOnlyContainer srcContainer, IReadOnlyContainer dstContainer)
    {
        var (source, destination) = (srcContainer as Container, dstContainer as Container);
        // A container can't be shifted into itself, since its items would be looking for room
        // among themselves.
        if (!ContainerUtils.IsContainersExists(source, destination) || source == destination) return;
        // The cells are copied into a list first, because the loop empties them as it goes. What
        // finds no room stays where it was.
        foreach (var cell in source!.EnumerateCellsWithItems().ToList()) ShiftItemRecursive(cell, source.GetItem(cell)!, source, destination!);
        SaveAndNotify(destination!, source);
    }

    public void SplitItem(CellInfo src)
    {
        if (GetContainer(src) is not Container container)
        {
            m_log.Error("Wrong source container");
            return;
        }
        // One call both looks for a reason to refuse and finds the item and the free cell. Once it
        // returns null, both are set and can be used.
        if (FindRefusal(out var item, out var target) is { } reason)
        {
            m_log.Error(reason);
            return;
        }
        // Rounds down, so the old stack keeps the odd one: 7 splits into 4 that stay and 3 in the
        // new cell. FindRefusal demands at least 2, so the new stack is never empty.
        var half = item!.count / 2;
        SetItemCount(item, item.count - half);
        container.SetItem(target, itemFactory.CreateItem(item.id, half));
        SaveAndNotify(container, container);

        string? FindRefusal(out IItem? item, out CellInfo target)
        {
            // An out parameter must have a value on every way out, and the return for an empty
            // cell comes before the search for a target.
            target = default;
            item = container.GetItem(src);
            if (item == null) return "Wrong item";
            if (!container.FindFirstEmptyCell(out target)) return "Container has no empty cells!";
            return item.count < 2 ? "Count less than 2" : null;
        }
    }

    public bool TryDeleteItem(CellInfo src)
    {
        if (GetContainer(src) is not { } container) return Refuse("Wrong source container");
        // A worn bag may go only if the inventory passes the check for doing without it. Bags
        // lying in the inventory are deleted like other items.
        if (src.containerType == ContainerType.EQUIPMENT && container.GetItem(src)?.IsBag() == true
            && !ContainerUtils.CanDestroyEquippedBag(m_gameState.inventory, gameSettings.inventoryMinAvailableCells))
        {
            return false;
        }
        container.SetItem(src, null);
        if (src.containerType == ContainerType.EQUIPMENT) TakeSecondWeaponInHand();
        SaveAndNotify(container, container);
        return true;
    }

    public void SortInventory()
    {
        // Stacks are joined before sorting, so that the order is made from the items that remain.
        ContainerUtils.TryStack(m_gameState.inventory);
        ContainerUtils.Sort(m_gameState.inventory);
        m_gameState.inventory.NotifyStateUpdated();
        SaveGameState();
    }

    /// <summary>Begins with a full magazine. Doesn't save.</summary>
    public void PrimaryWeaponEquipped(ItemConfig itemConfig)
    {
        var state = m_gameState.weaponState;
        state.weaponId = itemConfig.serverId;
        // An item whose config isn't a weapon's gets 0 for both ammo counts.
        state.maxAmmoCount = state.currentAmmoCount = (itemConfig as WeaponItemConfig)?.ammoCount ?? 0;
        state.isMelee = itemConfig.type.IsMeleeWeapon();
        state.lastShotTime = state.reloadStartTime = now.Ticks;
        state.isReloading = false;
        state.NotifyUpdated();
    }

    /// <summary>
    /// Who runs over a weapon in a fight loses none of his own: what he finds goes into a free
    /// hand, else into the bag. Only a club makes way, since it lasts for one trip.
    /// </summary>
    public bool TryEquipDroppedItem(ItemConfig itemConfig, int itemCount)
    {
        var equipment = m_gameState.equipment;
        // The cell is chosen first, and the rest depends on whether it is taken. With a rifle in
        // hand, a club in the second slot and a full bag, the choice is the second slot: the bag
        // refuses, the club is dropped and the find takes its place.
        var cell = FindCellForDropped(itemConfig.type);
        if (!EquipmentLogic.CanEquipItemTo(itemConfig.type, cell)) return Refuse($"Can't equip item {itemConfig.id} to cell type {cell}");
        if (equipment.GetItem(cell) is { } worn)
        {
            // Reached only when the chosen cell is taken. A weapon then goes into the bag if there
            // is room, and what is worn stays as it was.
            if (itemConfig.IsWeapon() && TryReceiveItem(itemConfig, 1, ItemGatheringType.ENEMY_DROP)) return true;
            // The bag was full or the find is no weapon. A worn weapon that isn't a club stays,
            // and the find is left. Worn gear and clubs go on to be dropped.
            if (worn.IsWeapon() && !worn.IsBreakableWeapon()) return false;
            // The whole stack is dropped, since anything left in the cell would be overwritten.
            if (!equipment.TryDropItem(cell, worn.count)) return Refuse($"Can't drop item {cell}");
        }
        equipment.SetItem(cell, itemFactory.CreateItem(itemConfig.id));
        SaveGameState();
        equipment.NotifyStateUpdated();
        return true;
    }

    /// <summary>A weapon takes a free hand first, then the free second slot; with both taken, that of a club.</summary>
    private EquipmentCellType FindCellForDropped(ItemType type)
    {
        if (!type.IsWeapon()) return EquipmentLogic.GetEquipmentCellType(type, m_gameState);
        var equipment = m_gameState.equipment;
        if (equipment.primary == null) return EquipmentCellType.PRIMARY;
        // An empty second slot gives null here, which is not equal to false, so it leads to
        // SECONDARY. PRIMARY is chosen only for a club in hand next to a lasting weapon; with two
        // clubs, the one in the second slot makes way.
        return equipment.secondary?.IsBreakableWeapon() == false && equipment.primary.IsBreakableWeapon()
            ? EquipmentCellType.PRIMARY
            : EquipmentCellType.SECONDARY;
    }

    /// <summary>Clubs are lost at death and when a location is left; other weapons stay.</summary>
    public bool TryRemoveBreakableWeapon()
    {
        var equipment = m_gameState.equipment;
        var isRemoved = false;
        // The second slot must come first. Starting with the hand, RemoveEquipped would swap a
        // second club into it, and the loop would then look at an empty slot and leave that club
        // behind. In this order two clubs both go, and a rifle in the second slot ends up in the
        // hand.
        foreach (var cell in (EquipmentCellType[])[EquipmentCellType.SECONDARY, EquipmentCellType.PRIMARY])
        {
            if (equipment.GetItem(cell)?.IsBreakableWeapon() != true) continue;
            RemoveEquipped(cell);
            isRemoved = true;
        }
        m_log.Debug(isRemoved ? "Secondary weapon removed" : "Don't have any secondary weapon");
        return isRemoved;
    }

    public void DiscardBrokenWeapons()
    {
        var (equipment, inventory) = (m_gameState.equipment, m_gameState.inventory);
        var (isEquipmentChanged, isInventoryChanged) = (false, false);
        // The spare is checked before the hand, so a broken spare is gone before it could be moved
        // up in place of a broken primary.
        if (equipment.secondary is { } secondary && secondary.IsBroken())
        {
            m_log.Info($"Secondary weapon {secondary.id} is broken. Removing it");
            equipment.secondary = null;
            isEquipmentChanged = true;
        }
        if (equipment.primary is { } primary && primary.IsBroken())
        {
            var spare = equipment.secondary;
            m_log.Info($"Primary weapon {primary.id} is broken. "
                + (spare == null ? "Removing it" : "Replacing it with secondary weapon " + spare.id));
            // The slot is emptied before the spare goes into the hand, so one weapon never sits in
            // both. With no spare, the hand is left empty.
            equipment.secondary = null;
            equipment.primary = spare;
            isEquipmentChanged = true;
        }
        foreach (var cell in inventory.EnumerateCellsWithItems().ToList())
        {
            if (inventory.GetItem(cell) is not IBreakableItem breakable || !breakable.IsBroken()) continue;
            m_log.Info($"Inventory item {inventory.GetItem(cell)!.id} is broken and will be removed");
            inventory.SetItem(cell, null);
            isInventoryChanged = true;
        }
        // One save covers all removals, and without a change there is none. Listeners hear only
        // from the container that changed.
        if (isEquipmentChanged || isInventoryChanged) SaveGameState();
        if (isEquipmentChanged) equipment.NotifyStateUpdated();
        if (isInventoryChanged) inventory.NotifyStateUpdated();
    }

    private void RemoveEquipmentItem(string itemId)
    {
        // An item that isn't worn has no cell, and the call then does nothing.
        if (m_gameState.equipment.GetCell(itemId) is { } cell) RemoveEquipped(cell.type);
    }

    /// <summary>Never leaves the player with his only weapon in the second slot.</summary>
    private void RemoveEquipped(EquipmentCellType cell)
    {
        var equipment = m_gameState.equipment;
        if (cell == EquipmentCellType.PRIMARY && equipment.secondary != null)
        {
            // After the swap the weapon to be removed lies in the second slot, so cell is changed
            // to match. Clearing the old cell would delete the weapon to be kept.
            TrySwapItems(equipment.GetCellInfo(EquipmentCellType.SECONDARY), equipment.GetCellInfo(EquipmentCellType.PRIMARY));
            cell = EquipmentCellType.SECONDARY;
        }
        equipment.SetItem(cell, null);
        SaveGameState();
        equipment.NotifyStateUpdated();
    }

    /// <summary>Whoever has put away the weapon in his hand goes on with the other one, and not with his fists.</summary>
    private void TakeSecondWeaponInHand()
    {
        var equipment = m_gameState.equipment;
        // Does nothing when the hand is full or there is no spare. It neither saves nor notifies,
        // so the caller must do both afterwards, as ShiftItem and TryDeleteItem do.
        if (equipment.primary != null || equipment.secondary is not { } spare) return;
        equipment.secondary = null;
        equipment.primary = spare;
    }

    /// <summary>
    /// Knows the equipment and the bag. Other container types are logged and give null, which
    /// callers must check before they go on.
    /// </summary>
    private IContainer? GetContainer(CellInfo cell)
    {
        if (cell.containerType == ContainerType.EQUIPMENT) return m_gameState.equipment;
        if (cell.containerType == ContainerType.INVENTORY) return m_gameState.inventory;
        m_log.Error($"Can't find container {cell.locationContainerId} in location");
        return null;
    }

    /// <summary>
    /// Cells outside the equipment take whatever comes. For the equipment, the cell type must be
    /// among the cells it has now and must suit the item; Refuse is reached only when that fails.
    /// </summary>
    private bool Fits(IItem item, CellInfo cell) =>
        cell.containerType != ContainerType.EQUIPMENT
        || (m_gameState.equipment.cells.Any(c => c.type == cell.equipmentCellType) && EquipmentLogic.CanEquipItemTo(item, cell.equipmentCellType))
        || Refuse($"Can't equip item {item.id} to cell type {cell.equipmentCellType}");

    /// <summary>
    /// Fills open stacks first, then puts the rest into one empty cell. With a limit of 10, 12
    /// items and stacks of 7 and 6, 3 and 4 go onto the stacks and 5 into the free cell. Without a
    /// free cell those 5 stay in the source with their count already lowered.
    /// </summary>
    private static void ShiftItemRecursive(CellInfo sourceCell, IItem item, IContainer source, Container destination)
    {
        // The search must pass over full stacks: one with no room would change nothing, and the
        // loop would go on forever. The reference check stops an item from being stacked onto
        // itself.
        while (destination.FindMinCapacityItemStack(item.id) is { } stack && !ReferenceEquals(stack, item))
        {
            var room = stack.availableStackCapacity;
            if (room >= item.count)
            {
                source.SetItem(sourceCell, null);
                SetItemCount(stack, stack.count + item.count);
                return;
            }
            SetItemCount(item, item.count - room);
            SetItemCount(stack, stack.config.maxStackSize);
        }
        if (!destination.FindFirstEmptyCell(out var cell)) return;
        destination.SetItem(cell, item);
        source.SetItem(sourceCell, null);
    }

    private static void SetItemCount(IItem item, int count) => ContainerUtils.SetItemCount(item, count);

    /// <summary>
    /// Saves before notifying, so listeners react to a state that has already been handed to the
    /// save.
    /// </summary>
    private void SaveAndNotify(IContainer destination, IContainer source)
    {
        SaveGameState();
        Notify(destination, source);
    }

    private static void Notify(IContainer destination, IContainer source)
    {
        destination.NotifyStateUpdated();
        // Callers that change a single container pass it twice, and it should be told once.
        if (!ReferenceEquals(destination, source)) source.NotifyStateUpdated();
    }
}
