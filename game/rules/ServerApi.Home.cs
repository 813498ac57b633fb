/*
 * Changes the player's home and what stands in it: craft machines, buildings with levels and
 * objects with two states; it also records the tutorial's step. Callers pass read-only views,
 * which are cast here to the writable classes, so the change lands on the very object passed in.
 * Where something has a price, the checks come first, then the payment, then the change, and the
 * save comes last. The methods for speeding up by ad share a counter and a time in the player's
 * profile. The two resets read their defaults through Layout and change the state without saving
 * it.
 */
namespace AV.Q4.Server;

/// <summary>Crafting and improving the home, objects with two states, and the tutorial's step.</summary>
public sealed partial class ServerApi
{
    /// <summary>
    /// Every refusal comes before the first change, so a craft that can't start costs nothing. A
    /// count below 1 is dropped without a log entry; the other refusals are logged.
    /// </summary>
    public void StartCraft(IReadOnlyCraftMachine craftMachine, CraftRecipeConfig recipe, int count)
    {
        var (machine, inventory) = ((CraftMachine)craftMachine, m_gameState.inventory);
        if (count < 1) return;
        if (machine.FindRefusal(recipe.id, count) is { } reason)
        {
            m_log.Error("Can't start craft " + recipe.id + reason);
            return;
        }
        var ingredients = recipe.ingredients ?? [];
        // All ingredients are checked in a loop of their own before the next loop removes the
        // first one. Otherwise a shortage of the second would leave the first already spent. For 3
        // crafts that need 2 planks each, the bag must hold 6.
        foreach (var ingredient in ingredients)
        {
            if (inventory.GetItemCount(ingredient.id) >= count * ingredient.count) continue;
            m_log.Error("Not enough item " + ingredient.id);
            return;
        }
        foreach (var ingredient in ingredients) ContainerUtils.RemoveItemCount(inventory, ingredient.id, count * ingredient.count);
        machine.StartCraft(recipe.id, count);
        m_gameState.craftBonuses.UpdateBonuses();
        inventory.NotifyStateUpdated();
        SaveGameState();
    }

    public bool TryToTakeCraftResult(IReadOnlyCraftMachine craftMachine)
    {
        var machine = (CraftMachine)craftMachine;
        // Peeking leaves the results in the machine, so a full bag further down loses nothing and
        // the player can try again.
        if (!machine.TryPeekResults(out var result, out var count)) return Refuse("No results in craft machine");
        // Out of the machine before it is in the bag: a craft that can't be taken out would be paid again.
        if (!m_gameState.inventory.HasFreeSpaceToPut(result!, count) || !machine.TryToPullResults(out _, out _)) return false;
        // The free space was checked just above with the same item and count. This call fills the
        // bag, counts the gathering for quests and notifies; the crafting step is counted
        // separately on the next line.
        TryReceiveItem(result!, count, ItemGatheringType.CRAFTED_ITEM);
        m_gameState.quests.UpdateCraftItemsSteps(result!.id, result.type, count);
        SaveGameState();
        return true;
    }

    public void ActivateHoliday(int holidayId)
    {
        if (!m_gameState.craftBonuses.TryActivateHoliday(holidayId))
        {
            m_log.Error($"Failed to activate holiday with id #{holidayId}");
            return;
        }
        m_gameState.inventory.NotifyStateUpdated();
        SaveGameState();
    }

    /// <summary>
    /// A used-up counter is refreshed first, so a player whose waiting time is over isn't turned
    /// away by the limit check below.
    /// </summary>
    public void AccelerateCraftByAd(IReadOnlyCraftMachine craftMachine)
    {
        UpdateAdAcceleration();
        var profile = m_gameState.playerProfile;
        if (!craftMachine.isInProgress) return;
        if (profile.craftAdAccelerationCount >= gameSettings.craftAdAccelerationLimit)
        {
            m_log.Error("Can't accelerate craft machine over limit");
            return;
        }
        profile.craftAdAccelerationCount++;
        // Written at each ad, so the waiting time runs from the latest one and not from the first.
        profile.prevAdAccelerationTime = now;
        profile.NotifyUpdated();
        ((CraftMachine)craftMachine).ReduceCraftTime(gameSettings.craftAdAccelerationTimeInMin);
        SaveGameState();
    }

    public void UpdateAdAcceleration()
    {
        var profile = m_gameState.playerProfile;
        // The counter goes back to 0 only after it has reached the limit. With a limit of 3, a
        // player who has used 2 keeps 2 however long he waits, and the refresh time starts to
        // matter at 3.
        if (profile.craftAdAccelerationCount < gameSettings.craftAdAccelerationLimit) return;
        if (!IsOver(profile.prevAdAccelerationTime, gameSettings.craftAdLimitRefreshTime)) return;
        profile.craftAdAccelerationCount = 0;
        profile.NotifyUpdated();
        SaveGameState();
    }

    public void BuyCraftAcceleration(IReadOnlyCraftMachine craftMachine)
    {
        if (!craftMachine.isInProgress) return;
        // The price is worked out from the machine while it still runs, so this must stay before
        // FinishCraft. A failed payment leaves the craft as it was.
        if (!TryPay(gameSettings.craftAccelerationCurrency, gameMath.GetTotalCraftAccelerationPrice(craftMachine))) return;
        m_gameState.playerProfile.NotifyUpdated();
        ((CraftMachine)craftMachine).FinishCraft();
        SaveGameState();
    }

    /// <summary>
    /// One chain of refusals, of which the first that applies is logged; the inventory and the
    /// entity are touched in the last branch alone. The check covers all ingredients before any is
    /// removed, so a shortage never leaves a half-paid upgrade.
    /// </summary>
    public void UpgradeEntity(IReadOnlyUpgradableEntity<IUpgradableEntityConfig> upgradableEntity)
    {
        if (upgradableEntity is not UpgradableEntity entity) m_log.Error(upgradableEntity.configName + " is not UpgradableEntity");
        else if (entity.isMaxLevel) m_log.Error($"Can't upgrade entity {entity.configName}: max level reached");
        else if (entity.upgradeIngredients is not { } ingredients)
            m_log.Error($"Can't upgrade entity {entity.configName}: ingredients is not defined");
        else if (ingredients.FirstOrDefault(i => m_gameState.inventory.GetItemCount(i.id) < i.count) is { } missing)
        {
            m_log.Error($"Can't upgrade entity {entity.serverId}: no required quantity {missing.count} item.");
        }
        else
        {
            foreach (var ingredient in ingredients) ContainerUtils.RemoveItemCount(m_gameState.inventory, ingredient.id, ingredient.count);
            entity.IncrementLevel();
            // Counted before the bag reports its change. That report makes quests look at the house, and a quest that ends with this
            // building would be done without being counted.
            m_gameState.quests.UpdateEnvironmentSteps(entity.serverId, entity.level);
            m_gameState.inventory.NotifyStateUpdated();
            SaveGameState();
        }
    }

    public void SetEntitySkin(IReadOnlyUpgradableEntity<IUpgradableEntityConfig> upgradableEntity, int skin)
    {
        // Setting the skin already worn is refused, which also spares a save that would change
        // nothing.
        if (upgradableEntity.skin == skin)
        {
            m_log.Error("Can't set same skin " + upgradableEntity.configName);
            return;
        }
        ((UpgradableEntity)upgradableEntity).SetSkin(skin);
        SaveGameState();
    }

    public void SwitchStateOnMutableObject(IReadOnlyMutableObject mutableObject)
    {
        ((MutableObject)mutableObject).SwitchState();
        SaveGameState();
    }

    public void SetStateOnMutableObject(IReadOnlyMutableObject mutableObject, bool isMutated)
    {
        ((MutableObject)mutableObject).SetState(isMutated);
        SaveGameState();
    }

    /// <summary>
    /// Puts the object back to what the location's config gives it. Both the default and the live
    /// object must exist; the two log messages tell which one was not found.
    /// </summary>
    public void ResetMutableObjectState(int serverId)
    {
        if (Layout()?.mutableObjects.GetValueOrDefault(serverId) is not { } layout) ReportMissing("default mutable object", serverId);
        else if (m_gameState.GetLocationState() is { } place && place.TryGetMutableObject(serverId, out MutableObject? mutable))
            mutable!.SetState(layout.isMutated);
        else ReportMissing("mutable object", serverId);
    }

    public void ResetUpgradableObjectState(int serverId)
    {
        if (Layout()?.upgradableEnvironments.GetValueOrDefault(serverId) is not { } layout) ReportMissing("default upgradable environment", serverId);
        else if (m_gameState.GetLocationState() is { } place
            && place.TryGetUpgradableLocationEnvironment(serverId, out UpgradableEnvironment? environment))
        {
            // The level comes from the layout and replaces the current one, whether that is higher
            // or lower.
            environment!.SetValues(layout.level);
        }
        else ReportMissing("upgradable environment", serverId);
    }

    public void SetTutorialStep(TutorialStepType tutorialStepType)
    {
        // The step is stored before the quests are told, and saved after them, so the save holds
        // both the step and the progress it brought.
        m_gameState.currentTutorialStep = tutorialStepType;
        m_gameState.quests.UpdateTutorialSteps(tutorialStepType);
        SaveGameState();
    }

    /// <summary>
    /// Null when the current location has no config or the config has no default state; both resets
    /// report that as a missing default.
    /// </summary>
    private SerializableLocationState? Layout() => locationConfigs.GetConfig(m_gameState.currentLocationId)?.defaultState;

    private void ReportMissing(string what, int serverId) =>
        m_log.Error($"Can't find {what} {serverId} in location {m_gameState.currentLocationId}");
}
