/*
 * Takes the player from one location to another, decides which locations and difficulties are open
 * to him, and scales health to the difficulty. SetLastVisitedLocation is the way in: it takes off
 * the old scale, begins the visit, then scales player and enemies for the new place.
 * IsAvailableLocation checks the region, then the location's own conditions and limit, and the
 * methods that record a win or a chosen difficulty ask it first. Player health is multiplied in
 * place, so ScalePlayerHealth and UnscalePlayerHealth must take turns.
 */
namespace AV.Q4.Server;

/// <summary>Where the player is, where he may go, and how difficulty scales health.</summary>
public sealed partial class ServerApi
{
    public void SetLastVisitedLocation(int regionId, int locationId)
    {
        m_gameState.wasResurrection = false;
        m_gameState.currentLocationId = locationId;
        m_gameState.currentRegionId = regionId;
        // The old scale must go before the new one is put on; otherwise the multipliers of two
        // locations would pile up.
        UnscalePlayerHealth();
        if (locationId == LocationUtils.TUTORIAL_LOCATION_ID) ReplaceFirstWeapon();
        BeginVisit(locationId);
        // Scaling reads the location state and the visit's difficulty, so both must belong to the
        // new place by now.
        ScalePlayerHealth();
        ScaleEnemiesHealth();
        m_gameState.quests.ForceUpdate();
        // Home heals, whichever way the player comes. Whoever has fallen gets up with RespawnPlayer.
        if (isAtHome && m_gameState.playerState.health > 0) RestorePlayerHealth();
        SaveGameState();
        KeepCopy();
    }

    /// <summary>
    /// A location is closed without a config or with a closed region. One without conditions is
    /// open at once, and its passing limit is not looked at, since that check sits in
    /// IsAvailablePassing.
    /// </summary>
    public bool IsAvailableLocation(int locationId)
    {
        if (locationConfigs.GetConfig(locationId) is not { } location || !IsAvailableRegion(location.regionId)) return false;
        return location.conditions is not { Length: > 0 } || IsAvailablePassing(location.conditions, location.regionId, locationId);
    }

    public bool TrySetMaxPassedLevel()
    {
        var locationId = m_gameState.currentLocationId;
        var passing = m_gameState.locationsPassing;
        if (!IsAvailableLocation(locationId)) return false;
        var difficult = m_gameState.visit.difficult;
        // Both checks come before the win is recorded, so a refused one leaves the passing and the
        // quests untouched.
        if (!IsDifficultAvailable(difficult, m_gameState.currentRegionId, locationId)) return false;
        passing.SetLevelPassing(m_gameState.currentRegionId, locationId, difficult, now);
        m_gameState.quests.UpdateCompleteLocationSteps(locationId, difficult);
        passing.NotifyPassingUpdated();
        SaveGameState();
        return true;
    }

    public bool TrySetDifficult(int locationId, LocationDifficultType difficult)
    {
        if (!IsAvailableLocation(locationId)) return false;
        // The config can't be null here, because IsAvailableLocation has already refused a
        // location without one.
        if (!IsDifficultAvailable(difficult, locationConfigs.GetConfig(locationId)!.regionId, locationId)) return false;
        m_gameState.locationsPassing.SetDifficultSelection(locationId, difficult);
        m_gameState.locationsPassing.NotifySelectionUpdated();
        SaveGameState();
        return true;
    }

    /// <summary>
    /// Whoever threw his only weapon away finds another when he begins the first road anew: he can neither make nor buy one there, and bare
    /// hands lose against those who wait on it.
    /// </summary>
    private void ReplaceFirstWeapon()
    {
        var equipment = m_gameState.equipment;
        // Looks at what is worn and at the bag together; a weapon in either means no new one.
        if (equipment.cells.Select(c => c.item).Concat(m_gameState.inventory.items).Any(i => i is WeaponItem)) return;
        equipment.SetItem(EquipmentCellType.PRIMARY, itemFactory.CreateItem(FIRST_WEAPON));
        equipment.NotifyStateUpdated();
    }

    private bool IsAvailableRegion(int regionId)
    {
        // Region 0 is open even without a config.
        if (regionId == 0) return true;
        if (regionConfigs.GetConfig(regionId) is not { } region) return false;
        // The -1 says that the region itself is meant and not a location in it, so the passing
        // limit is skipped.
        return region.conditions is not { Length: > 0 } || IsAvailablePassing(region.conditions, regionId, -1);
    }

    private bool IsAvailablePassing(ICondition[] conditions, int regionId, int locationId)
    {
        if (locationId >= 0)
        {
            // Locations get here through IsAvailableLocation, which has found the config already.
            var limit = locationConfigs.GetConfig(locationId)!.passingLimit;
            if (!m_gameState.locationsPassing.IsAvailableByLimit(regionId, locationId, limit, now)) return false;
        }
        return ConditionsHelper.IsMetPassConditions(m_gameState, conditions, regionId, locationId);
    }

    private bool IsDifficultAvailable(LocationDifficultType difficult, int regionId, int locationId) =>
        LocationUtils.IsDifficultAvailable(difficult, m_gameState.locationsPassing.GetLevelPassing(regionId, locationId));

    private void SetCurrentLocation(int locationId)
    {
        // Home is built from its config once and then kept, so what the player has built there
        // lasts. Other locations are built afresh at each call. An unknown id throws before the
        // current state is replaced.
        if (locationId != LocationUtils.HOME_LOCATION_ID || m_gameState.homeLocationState == null)
        {
            m_gameState.currentLocationState = serializationFactory.CreateLocationStateFromConfig(
                locationConfigs.GetConfig(locationId) ?? throw new ArgumentException($"There is no location {locationId}"));
        }
        if (locationId == LocationUtils.HOME_LOCATION_ID)
        {
            // On the first visit the new state is stored as the home state too. From then on both
            // fields point to one object, so a change through either is seen through the other.
            m_gameState.currentLocationState = m_gameState.homeLocationState ??= m_gameState.currentLocationState;
        }
        ForceReloadWeapon();
    }

    /// <summary>Everything below 2 is the first level.</summary>
    private DifficultLevelConfig? GetLevel(int difficultLevelId) => difficultLevelsConfig.GetConfig(Math.Max(1, difficultLevelId));

    /// <summary>
    /// Falls back to level 1 when there is no location state or it has no entry for the visit's
    /// difficulty.
    /// </summary>
    private DifficultLevelConfig? GetPlayerLevel()
    {
        IReadOnlyLocationDifficulty? difficulty = null;
        m_gameState.GetLocationState()?.TryGetDifficulty((int)m_gameState.visit.difficult, out difficulty);
        return GetLevel(difficulty?.playerDifficulty ?? 1);
    }

    /// <summary>
    /// Works on the current values and cuts off fractions: with a multiplier of 1.5, 75 of 100
    /// becomes 112 of 150. A second call in a row would multiply again. Without a level config the
    /// multiplier is 1.
    /// </summary>
    private void ScalePlayerHealth()
    {
        var player = m_gameState.playerState;
        var multiplier = GetPlayerLevel()?.healthMultiplier ?? 1;
        player.health = (int)(multiplier * player.health);
        player.maxHealth = (int)(multiplier * player.maxHealth);
        ApplyHealthEffects();
        player.NotifyUpdated();
        SaveGameState();
    }

    private void UnscalePlayerHealth()
    {
        var player = m_gameState.playerState;
        // Keeps the share of health: 75 of 150 with an unscaled maximum of 100 gives 50.
        // Multiplying before dividing matters, as 75 / 150 in whole numbers would be 0, and long
        // keeps the product from overflowing. A maximum of 0 is left out to avoid dividing by
        // zero.
        if (player.maxHealth > 0) player.health = (int)((long)player.health * player.maxHealthUnscaled / player.maxHealth);
        player.maxHealth = player.maxHealthUnscaled;
        ApplyHealthEffects();
        player.NotifyUpdated();
        SaveGameState();
    }

    private void ScaleEnemiesHealth()
    {
        if (m_gameState.GetLocationState() is not { } location) return;
        foreach (var id in location.EnumerateCharacters()) ScaleEnemyHealth(id, location);
    }

    private void ScaleEnemyHealth(int serverId, LocationState location)
    {
        if (!location.TryGetCharacterState(serverId, out CharacterState? character))
        {
            m_log.Error($"Not found character for health scaling with serverId {serverId}");
            return;
        }
        // Starts from unscaledHealth and not from the current health, so a repeated call gives the
        // same number. It also means that a wounded enemy would be back at full health.
        character!.health = (int)((GetLevel(character.difficultConfigId)?.healthMultiplier ?? 1) * character.unscaledHealth);
        character.NotifyUpdated();
    }
}
