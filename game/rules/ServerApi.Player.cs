using Quarry.Engine;

namespace AV.Q4.Server;

/// <summary>Energy, resurrection, death penalty, rest and cure.</summary>
public sealed partial class ServerApi
{
    public void UpdateEnergy()
    {
        var profile = m_gameState.playerProfile;
        if (profile.energy >= gameSettings.maxEnergy) return;
        var step = TimeSpan.FromSeconds(gameSettings.energyRecoveryRate);
        var passed = now - profile.prevEnergySpendTime;
        var steps = passed.Ticks / step.Ticks;
        if (steps < 1) return;
        profile.energy = (int)Math.Clamp(profile.energy + steps * gameSettings.energyRecoveryAmount, 0, gameSettings.maxEnergy);
        // What is left of the running step counts for the next one.
        profile.prevEnergySpendTime = now - (passed - steps * step);
        profile.NotifyUpdated();
        SaveGameState();
    }

    public void UpdateAdEnergy()
    {
        var profile = m_gameState.playerProfile;
        if (profile.energyRecoveryAdRewardCount < gameSettings.energyAdRewardLimit) return;
        if (!IsOver(profile.prevEnergyRecoveryTime, gameSettings.energyAdRewardLimitRefreshTime)) return;
        profile.energyRecoveryAdRewardCount = 0;
        profile.NotifyUpdated();
        SaveGameState();
    }

    public bool TrySpendEnergy(int locationId)
    {
        var difficult = m_gameState.locationsPassing.GetDifficultSelection(locationId);
        // A free trip, such as the way home, leaves the running minute of recovery alone.
        if (locationConfigs.GetConfig(locationId)?.energyConsumption.GetValueOrDefault(difficult) is not (> 0 and var cost)) return true;
        var profile = m_gameState.playerProfile;
        UpdateEnergy();
        if (profile.energy < cost) return false;
        profile.energy -= cost;
        profile.prevEnergySpendTime = now;
        profile.NotifyUpdated();
        SaveGameState();
        return true;
    }

    public void BuyEnergy(int count)
    {
        var profile = m_gameState.playerProfile;
        if (!TryPay(gameSettings.energyPurchaseCurrency, gameMath.GetTotalEnergyPrice(profile.energy))) return;
        profile.energy += count;
        profile.NotifyUpdated();
        SaveGameState();
    }

    public void RecoveryEnergyByAd()
    {
        UpdateAdEnergy();
        var profile = m_gameState.playerProfile;
        if (profile.energyRecoveryAdRewardCount >= gameSettings.energyAdRewardLimit)
        {
            m_log.Error("Can't recover energy over limit");
            return;
        }
        profile.energy += gameSettings.energyAdRecoveryAmount;
        profile.energyRecoveryAdRewardCount++;
        profile.prevEnergyRecoveryTime = now;
        profile.NotifyUpdated();
        SaveGameState();
    }

    public void UpdateResurrections()
    {
        var profile = m_gameState.playerProfile;
        if (!(Refill(profile.defaultResurrections, gameSettings.maxDefaultResurrections)
            | Refill(profile.bossResurrections, gameSettings.maxBossResurrections))) return;
        profile.NotifyUpdated();
        SaveGameState();

        bool Refill(PlayerResurrection counter, int maximum)
        {
            if (!IsOver(counter.spendTime, gameSettings.resurrectionsRecoveryRate)) return false;
            counter.availableCount = maximum;
            return true;
        }
    }

    public bool TrySpendResurrection()
    {
        if (m_gameState.wasResurrection) return false;
        UpdateResurrections();
        var profile = m_gameState.playerProfile;
        var isBoss = locationConfigs.GetConfig(m_gameState.currentLocationId)?.locationType == LocationType.BOSS;
        var counter = isBoss ? profile.bossResurrections : profile.defaultResurrections;
        if (counter.availableCount <= 0) return false;

        counter.availableCount--;
        if (IsOver(counter.spendTime, gameSettings.resurrectionsRecoveryRate)) counter.spendTime = now;
        var player = m_gameState.playerState;
        player.health = (int)(gameSettings.maxResurrectedHealth * player.maxHealth);
        ApplyHealthEffects();
        ApplyPlayerAbilityEffect(CoreAbilityEffects.RESURRECTION_EFFECT);
        m_gameState.wasResurrection = true;
        player.NotifyUpdated();
        player.NotifyRespawned();
        profile.NotifyUpdated();
        SaveGameState();
        return true;
    }

    public void RespawnPlayer()
    {
        var player = m_gameState.playerState;
        player.health = player.maxHealth;
        ApplyHealthEffects();
        SaveGameState();
        player.NotifyUpdated();
        player.NotifyRespawned();
    }

    public void ApplyCure()
    {
        if (!m_gameState.inventory.HasItem(gameSettings.deathPenaltyCureItem))
        {
            m_log.Error("Can't apply cure. A required item is missing");
            return;
        }
        if (!TryFindPenalty(out var penalty)) return;
        ContainerUtils.RemoveItemCount(m_gameState.inventory, gameSettings.deathPenaltyCureItem, 1);
        m_gameState.playerAbilityEffects.RemoveEffect(penalty!);
        m_gameState.inventory.NotifyStateUpdated();
        RestorePlayerHealth();
        SaveGameState();
    }

    public void ApplyRest()
    {
        UpdateRest();
        var profile = m_gameState.playerProfile;
        var available = profile.prevDeathPenaltyRestAppliedTime.AddSeconds(gameSettings.deathPenaltyRestCooldown);
        if (now <= available)
        {
            m_log.Error($"Can't apply rest. Remaining cooldown: {(available - now).TotalSeconds}");
            return;
        }
        if (profile.availableRestCount < 1)
        {
            m_log.Error("Rest is not available by count!");
            return;
        }
        if (!TryFindPenalty(out var penalty)) return;
        if (profile.availableRestCount == gameSettings.deathPenaltyRestMaxCount) profile.prevDeathPenaltyRestAppliedTime = now;
        penalty!.endingTime -= TimeSpan.FromSeconds(gameSettings.deathPenaltyRestTimeReduction);
        profile.availableRestCount--;
        profile.NotifyUpdated();
        m_gameState.playerAbilityEffects.NotifyUpdated(penalty);
        SaveGameState();
    }

    public void UpdateRest()
    {
        var profile = m_gameState.playerProfile;
        if (profile.availableRestCount >= gameSettings.deathPenaltyRestMaxCount) return;
        if (now <= profile.prevDeathPenaltyRestAppliedTime.AddSeconds(gameSettings.deathPenaltyRestRecoveryRate)) return;
        profile.availableRestCount = gameSettings.deathPenaltyRestMaxCount;
        profile.NotifyUpdated();
        SaveGameState();
    }

    private bool IsOver(DateTime since, int seconds) => now >= since.AddSeconds(seconds);

    private bool TryFindPenalty(out IAbilityEffectHealthPenalty? penalty) =>
        m_gameState.playerAbilityEffects.TryFindEffectByType(out penalty) || Refuse("Not found health penalty ability effect!");

    /// <summary>Raises nothing: callers change more of the profile first.</summary>
    private bool TryPay(string currencyId, int price)
    {
        var currencies = m_gameState.playerProfile.availableCurrencies;
        if (currencyConfigs.GetConfig(currencyId) is not { } currency) return false;
        var held = currencies.GetValueOrDefault(currency.serverId);
        if (held < price) return Refuse("Not enough currency! ");
        currencies[currency.serverId] = held - price;
        return true;
    }

    private void RestorePlayerHealth()
    {
        m_gameState.playerState.health = m_gameState.playerState.maxHealth;
        ApplyHealthEffects();
        m_gameState.playerState.NotifyUpdated();
    }

    private void ApplyHealthEffects() => m_gameState.playerState.health = Math.Min(m_gameState.playerState.health, m_gameState.GetReachableHealth());

    /// <summary>For a run that ended away from home: the game was left in the middle.</summary>
    private void ApplyDeathPenalty()
    {
        var player = m_gameState.playerState;
        // No penalty in the places of the lessons. And whoever has won a place is paid for it before he is home.
        if (LocationUtils.HasTutorial(m_gameState.currentLocationId) || m_gameState.visit.stage == VisitStage.WON) return;
        // He wakes up at home, also if the game is closed again before he sees it: one run costs him one wound.
        m_gameState.currentLocationId = LocationUtils.HOME_LOCATION_ID;
        m_gameState.currentRegionId = locationConfigs.GetConfig(LocationUtils.HOME_LOCATION_ID)!.regionId;
        // A crash of the game wounds nobody, and whoever had left the place has borne what that cost.
        if (Application.HasCrashed || m_gameState.visit.stage == VisitStage.OVER) return;
        player.health = player.maxHealth;
        ApplyPlayerAbilityEffect(CoreAbilityEffects.PENALTY_EFFECT);
    }
}
