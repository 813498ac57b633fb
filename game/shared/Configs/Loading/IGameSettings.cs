namespace AV.Q4.Shared.Configs;

/// <summary>The tuning values of the whole game.</summary>
public interface IGameSettings
{
    List<InteractionSettings> interactionSettings { get; }
    int defaultHealth { get; }
    int inventorySizeX { get; }
    int inventoryMinAvailableCells { get; }
    int inventoryMaxCells { get; }
    int defaultContainerSizeX { get; }
    int defaultContainerSizeY { get; }
    float combatStartDistance { get; }
    float combatEndDistance { get; }

    /// <summary>Seconds between two finishing moves of the player.</summary>
    float fatalityCooldown { get; }
    float minFatalityCombatOpponents { get; }
    int quickPocketsCount { get; }

    /// <summary>The player's name in the current language.</summary>
    string playerName { get; }
    float armorMultiplier { get; }
    float baseArmor { get; }
    float armorPower { get; }
    float walkNoiseRange { get; }
    float movementSpeed { get; }
    float crouchNoiseRange { get; }
    float qteShowTimeSec { get; }
    float prepareAbilityShiftPositionSpeed { get; }

    /// <summary>In the order of the player's slots.</summary>
    IAbilityConfig[] abilities { get; }
    float dropItemDelay { get; }
    float dropItemDistance { get; }
    float dropItemFlyTime { get; }
    float pickDropItemDistance { get; }
    float pickDropItemSpeed { get; }
    float receiveDropItemDistance { get; }
    int hordeWeaponDamage { get; }
    int hordeExplosionDamage { get; }
    float hordeExplosionRadius { get; }
    int maxEnergy { get; }

    /// <summary>Seconds a step.</summary>
    int energyRecoveryRate { get; }

    /// <summary>Energy a step.</summary>
    int energyRecoveryAmount { get; }
    string energyPurchaseCurrency { get; }

    /// <summary>Price of each missing point.</summary>
    float energyPurchaseCost { get; }
    int energyAdRecoveryAmount { get; }
    int energyAdRewardLimit { get; }

    /// <summary>Seconds.</summary>
    int energyAdRewardLimitRefreshTime { get; }
    string craftAccelerationCurrency { get; }

    /// <summary>Price of each remaining minute.</summary>
    float craftAccelerationCost { get; }
    int craftAdAccelerationTimeInMin { get; }
    int craftAdAccelerationLimit { get; }

    /// <summary>Seconds.</summary>
    int craftAdLimitRefreshTime { get; }
    int maxDefaultResurrections { get; }
    int maxBossResurrections { get; }

    /// <summary>Seconds.</summary>
    int resurrectionsRecoveryRate { get; }
    int maxUsedResurrectionsAtOnce { get; }

    /// <summary>Share of the maximum.</summary>
    float maxResurrectedHealth { get; }
    string deathPenaltyCureItem { get; }

    /// <summary>Seconds that one rest takes off.</summary>
    int deathPenaltyRestTimeReduction { get; }

    /// <summary>Seconds.</summary>
    int deathPenaltyRestCooldown { get; }

    /// <summary>Seconds.</summary>
    int deathPenaltyRestRecoveryRate { get; }
    int deathPenaltyRestMaxCount { get; }
    int adDoubleRewardsMaxCount { get; }

    /// <summary>Seconds.</summary>
    int adDoubleRewardsRefreshTime { get; }
    float rewardBonusMultiplier { get; }
    int rewardBonusesAmount { get; }
    int dailyQuestsAmount { get; }
}
