/*
 * Puts items into the bag, takes them out when they are eaten or needed, and tracks what was
 * picked up in the current location. TryReceiveItem fills the bag, and the UseItem pair ends in
 * UseItemFood. ConsumeItem tries one source after another until one can give the item. Location
 * items are not moved to the bag here: they stay in the location state, where isTaken marks an
 * item as picked up and isUsed marks each piece of its content as spent.
 */
namespace AV.Q4.Server;

/// <summary>Receiving, eating and using items, and those that lie in a location.</summary>
public sealed partial class ServerApi
{
    /// <summary>All or nothing.</summary>
    public bool TryReceiveItem(ItemConfig itemConfig, int itemCount, ItemGatheringType gatheringType)
    {
        var inventory = m_gameState.inventory;
        // This check carries the promise of all or nothing: the steps below fill cells one by one
        // and don't undo anything.
        if (!inventory.HasFreeSpaceToPut(itemConfig, itemCount)) return false;
        var left = itemCount;
        // Open stacks are filled before new cells are taken. With a stack limit of 10, 25 items
        // and one stack of 7, 3 go onto the stack and the remaining 22 become new stacks of 10, 10
        // and 2. The search result is copied into a list because filling a stack changes what
        // counts as incomplete.
        foreach (var stack in inventory.FindUncompleteStacks(itemConfig.id).ToList())
        {
            var taken = Math.Min(left, stack.availableStackCapacity);
            if (taken > 0) SetItemCount(stack, stack.count + taken);
            left -= taken;
        }
        while (left > 0 && inventory.FindFirstEmptyCell(out var cell))
        {
            // An item that doesn't stack takes a cell for itself, so 3 of them need 3 turns of the
            // loop.
            var size = itemConfig.IsStackable() ? Math.Min(left, itemConfig.maxStackSize) : 1;
            inventory.SetItem(cell, itemConfig.IsStackable() ? itemFactory.CreateItem(itemConfig.id, size) : itemFactory.CreateItem(itemConfig.id));
            left -= size;
        }
        // Quests get the full itemCount, not what is left, which is down to 0 by now. They are
        // told before the save, so that their progress is in it.
        m_gameState.quests.UpdateGatherItemsSteps(itemConfig.id, itemConfig.type, itemCount, gatheringType);
        SaveGameState();
        inventory.NotifyStateUpdated();
        return true;
    }

    public void UseItem(CellInfo src)
    {
        if (GetContainer(src) is not { } container)
        {
            m_log.Error("Wrong source container");
            return;
        }
        if (container.GetItem(src) is not { } item || !item.IsFood())
        {
            m_log.Error("Attempt to use an unused item");
            return;
        }
        // Stands before the food is removed: a player with no health left can't eat his way back
        // up, and keeps the food.
        if (m_gameState.playerState.health == 0) return;
        // The last piece empties the cell, so no stack of 0 stays behind. The item object is still
        // used below for the quest and for its food value.
        if (item.count <= 1) container.SetItem(src, null);
        else SetItemCount(item, item.count - 1);
        m_gameState.quests.UpdateUsingItem(item.id);
        UseItemFood(item);
        SaveAndNotify(container, container);
    }

    /// <summary>
    /// Looks up the cell of the item and hands over to the other overload, so the same checks
    /// apply.
    /// </summary>
    public void UseItem(ItemConfig itemConfig)
    {
        var inventory = m_gameState.inventory;
        if (inventory.GetItem(itemConfig.id) is { } item) UseItem(inventory.GetCellInfo(item));
        else m_log.Error("Don't have item " + itemConfig.id);
    }

    /// <summary>
    /// What an object needs is taken from the location first, then from the bag, from this trip's finds, and from the body. The bag comes
    /// before the finds, since the way out pays them into it first.
    /// </summary>
    public void ConsumeItem(string requiredItem)
    {
        // An object that needs nothing gives a null or empty id, and then nothing is taken.
        if (string.IsNullOrEmpty(requiredItem)) return;
        if (m_gameState.GetLocationState()?.CanUseLocationItem(requiredItem) == true)
        {
            UseLocationItem(requiredItem);
            UpdateQuestItemsCollection();
        }
        else if (m_gameState.inventory.HasItem(requiredItem))
        {
            ContainerUtils.RemoveItemCount(m_gameState.inventory, requiredItem, 1);
            m_gameState.inventory.NotifyStateUpdated();
        }
        else if (TryUseFind(requiredItem))
        {
            UpdateQuestItemsCollection();
        }
        else
        {
            // The last resort. If the item isn't worn either, nothing happens and nothing is
            // logged.
            RemoveEquipmentItem(requiredItem);
        }
    }

    public void PickupLocationItem(IReadOnlyLocationItem locationItem)
    {
        // The object passed in must be the very one the current location holds. One with the same
        // id from an earlier state of the location is refused, since marking it would not change
        // the live state.
        if (FindLocationItem(locationItem.serverId) is not { } item || !ReferenceEquals(item, locationItem))
        {
            m_log.Error($"Can't pick up, is not {nameof(LocationItem)} {locationItem.serverId}");
            return;
        }
        item.isTaken = true;
        item.NotifyStateUpdated();
        UpdateQuestItemsCollection();
        // Before the visit is won, this method leaves the pickup unsaved.
        if (m_gameState.visit.stage == VisitStage.WON) SaveGameState();
    }

    public void PickupCharacterDrop(int ownerId)
    {
        // Reporting the same drop twice is harmless: an item already taken is passed over without
        // an error.
        if (FindLocationItem(ownerId) is not { } item) m_log.Error($"Not found location item #{ownerId}");
        else if (!item.isTaken) PickupLocationItem(item);
    }

    public void UseLocationItem(IReadOnlyLocationItem locationItem)
    {
        if (locationItem is not LocationItem { isTaken: true } item)
        {
            m_log.Error($"Location item {locationItem.serverId} is not taken");
            return;
        }
        // Spends the whole content at once, whereas the overload with an item id spends a single
        // entry.
        foreach (var entry in item.content) entry.isUsed = true;
        item.NotifyStateUpdated();
    }

    public void UseLocationItem(string itemId)
    {
        foreach (var item in LocationItems().Where(i => i.isTaken))
        {
            // Entries already used are skipped, so two entries with the same id serve two calls.
            if (item.content.Find(c => !c.isUsed && c.config.id == itemId) is not { } entry) continue;
            entry.isUsed = true;
            item.NotifyStateUpdated();
            return;
        }
        m_log.Error("Not found unused and not taken location item with item config #" + itemId);
    }

    private bool TryUseFind(string itemId)
    {
        var finds = m_gameState.rewards.containersRewards;
        // The finds are keyed by the number serverId, but callers have the text id, so the config
        // translates between them.
        if (itemConfigs.GetConfig(itemId) is not { } item || !finds.TryGetValue(item.serverId, out var count)) return false;
        // A count of 3 becomes 2, while a count of 1 removes the key, so no find with a count of 0
        // stays in the dictionary.
        if (count > 1) finds[item.serverId] = count - 1;
        else finds.Remove(item.serverId);
        return true;
    }

    private LocationItem? FindLocationItem(int serverId) =>
        m_gameState.GetLocationState() is { } place && place.TryGetLocationItem(serverId, out LocationItem? found) ? found : null;

    private IEnumerable<LocationItem> LocationItems()
    {
        if (m_gameState.GetLocationState() is not { } location) yield break;
        foreach (var id in location.EnumerateLocationItems())
        {
            if (location.TryGetLocationItem(id, out LocationItem? item)) yield return item!;
        }
    }

    /// <summary>
    /// The cast needs a FoodItemConfig; UseItem has checked IsFood before it calls this.
    /// </summary>
    private void UseItemFood(IItem item)
    {
        var player = m_gameState.playerState;
        // Health stays between 0 and the current maximum: 90 of 100 plus a food of 30 gives 100,
        // not 120.
        player.health = Math.Clamp(player.health + ((FoodItemConfig)item.config).health, 0, player.maxHealth);
        ApplyHealthEffects();
        player.NotifyUpdated();
        m_log.Info($"Player use food \"{item.id}\"");
        SaveGameState();
    }
}
