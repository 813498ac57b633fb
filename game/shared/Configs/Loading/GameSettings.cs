/*
 * Holds the tuning values of the game as read from JSON and refuses a set of them that breaks the
 * rules. It is filled in three steps whose order matters: the deserializer fills the members
 * marked JsonProperty, BindAbilities turns the ability names into records, and Validate checks the
 * result. The text gives abilities only as names, kept in m_abilities; the records go to the
 * abilities property, which is empty until BindAbilities has run. Setters are private, so other
 * classes can't assign the values.
 */
using Newtonsoft.Json;

namespace AV.Q4.Shared.Configs;

public sealed class GameSettings : IGameSettings
{
    /// <summary>
    /// Names as written under "abilities", null when the key is absent. They are still needed after
    /// binding, because Validate uses them to say which name had no record. The deserializer sets
    /// the field through reflection, which is why no code here assigns it.
    /// </summary>
    [JsonProperty("abilities")] private readonly string[]? m_abilities = null;

    /// <summary>
    /// Stays null when the file has no such key, despite the non-null type; ValidateInteractions
    /// catches that.
    /// </summary>
    [JsonProperty] public List<InteractionSettings> interactionSettings { get; private set; } = null!;
    /// <summary>
    /// Numbers that the file omits stay 0. A test in Validate of the form &lt; 1 or &lt;= 0
    /// therefore also catches a forgotten key, while &lt; 0 accepts it as a plain zero.
    /// </summary>
    [JsonProperty] public int defaultHealth { get; private set; }
    [JsonProperty] public int inventorySizeX { get; private set; }
    [JsonProperty] public int inventoryMinAvailableCells { get; private set; }
    [JsonProperty] public int inventoryMaxCells { get; private set; }
    [JsonProperty] public int defaultContainerSizeX { get; private set; }
    [JsonProperty] public int defaultContainerSizeY { get; private set; }
    [JsonProperty] public float combatStartDistance { get; private set; }
    [JsonProperty] public float combatEndDistance { get; private set; }
    [JsonProperty] public float fatalityCooldown { get; private set; }
    [JsonProperty] public float minFatalityCombatOpponents { get; private set; }
    [JsonProperty] public int quickPocketsCount { get; private set; }
    /// <summary>
    /// Doesn't come from the settings file: each access asks the localization again. Validate reads
    /// it too, so the name has to be available by then.
    /// </summary>
    [JsonIgnore] public string playerName => LocalizationExtensions.PlayerName.ToString();
    [JsonProperty] public float armorMultiplier { get; private set; }
    [JsonProperty] public float baseArmor { get; private set; }
    [JsonProperty] public float armorPower { get; private set; }
    [JsonProperty] public float walkNoiseRange { get; private set; }
    [JsonProperty] public float movementSpeed { get; private set; }
    [JsonProperty] public float crouchNoiseRange { get; private set; }
    [JsonProperty] public float qteShowTimeSec { get; private set; }
    [JsonProperty] public float prepareAbilityShiftPositionSpeed { get; private set; }
    /// <summary>
    /// Ignored by JSON because the key "abilities" belongs to m_abilities, which holds strings and
    /// not records. Before BindAbilities this is an empty array, not null, so loops over it do
    /// nothing.
    /// </summary>
    [JsonIgnore] public IAbilityConfig[] abilities { get; private set; } = [];
    [JsonProperty] public float dropItemDelay { get; private set; }
    [JsonProperty] public float dropItemDistance { get; private set; }
    [JsonProperty] public float dropItemFlyTime { get; private set; }
    [JsonProperty] public float pickDropItemDistance { get; private set; }
    [JsonProperty] public float pickDropItemSpeed { get; private set; }
    [JsonProperty] public float receiveDropItemDistance { get; private set; }
    [JsonProperty] public int hordeWeaponDamage { get; private set; }
    [JsonProperty] public int hordeExplosionDamage { get; private set; }
    [JsonProperty] public float hordeExplosionRadius { get; private set; }
    [JsonProperty] public int maxEnergy { get; private set; }
    [JsonProperty] public int energyRecoveryRate { get; private set; }
    [JsonProperty] public int energyRecoveryAmount { get; private set; }
    [JsonProperty] public string energyPurchaseCurrency { get; private set; } = "";
    [JsonProperty] public float energyPurchaseCost { get; private set; }
    [JsonProperty] public int energyAdRecoveryAmount { get; private set; }
    [JsonProperty] public int energyAdRewardLimit { get; private set; }
    [JsonProperty] public int energyAdRewardLimitRefreshTime { get; private set; }
    [JsonProperty] public string craftAccelerationCurrency { get; private set; } = "";
    [JsonProperty] public float craftAccelerationCost { get; private set; }
    [JsonProperty] public int craftAdAccelerationTimeInMin { get; private set; }
    [JsonProperty] public int craftAdAccelerationLimit { get; private set; }
    [JsonProperty] public int craftAdLimitRefreshTime { get; private set; }
    [JsonProperty] public int maxDefaultResurrections { get; private set; }
    [JsonProperty] public int maxBossResurrections { get; private set; }
    [JsonProperty] public int resurrectionsRecoveryRate { get; private set; }
    [JsonProperty] public int maxUsedResurrectionsAtOnce { get; private set; }
    [JsonProperty] public float maxResurrectedHealth { get; private set; }
    [JsonProperty] public string deathPenaltyCureItem { get; private set; } = "";
    [JsonProperty] public int deathPenaltyRestTimeReduction { get; private set; }
    [JsonProperty] public int deathPenaltyRestCooldown { get; private set; }
    [JsonProperty] public int deathPenaltyRestRecoveryRate { get; private set; }
    [JsonProperty] public int deathPenaltyRestMaxCount { get; private set; }
    [JsonProperty] public int adDoubleRewardsMaxCount { get; private set; }
    [JsonProperty] public int adDoubleRewardsRefreshTime { get; private set; }
    [JsonProperty] public float rewardBonusMultiplier { get; private set; }
    [JsonProperty] public int rewardBonusesAmount { get; private set; }
    [JsonProperty] public int dailyQuestsAmount { get; private set; }
    [JsonProperty] public float slowInteractionDuration { get; private set; }
    [JsonProperty] public float slowCorpseInteractionDuration { get; private set; }
    [JsonProperty] public float fastInteractionDuration { get; private set; }

    /// <summary>Loads all abilities and takes those that the player has.</summary>
    public static void BindAbilities(KeelContainer container, GameSettings settings)
    {
        var configs = AbilityConfigInitializer.LoadConfigs(container);
        // Registers the full set, so abilities that the player doesn't have can be looked up
        // through the container as well.
        container.RegisterInstance(configs);
        // Makes one entry for each name, in the same order; an absent list gives an empty array.
        // GetConfig logs an unknown name and returns null, and the null keeps its slot so that
        // positions still match m_abilities. With the names "a" and "b" and no record for "b", the
        // result is the record of "a" followed by null, and Validate then reports "b".
        settings.abilities = [.. (settings.m_abilities ?? []).Select(name => configs.GetConfig(name)!)];
    }

    /// <summary>
    /// Static way into the private check. Call it after BindAbilities: before that the array of
    /// abilities is empty, so the test for unknown names has nothing to look at.
    /// </summary>
    public static void Validate(GameSettings settings) => settings.Validate();

    /// <summary>
    /// Each rule passes the condition that must not hold, with the text to report. What counts is
    /// the comparison: &lt; 0 lets 0 pass, &lt; 1 and &lt;= 0 don't. A new setting with a limit
    /// needs its own rule here.
    /// </summary>
    private void Validate()
    {
        Rules.Refuse(inventorySizeX < 1, "Wrong inventory size");
        Rules.Refuse(inventoryMinAvailableCells < 1, "Wrong inventory available cells");
        Rules.Refuse(inventoryMaxCells < 1, "Wrong inventory max cells");
        // One message covers both sides: 4 by 0 is refused just like 0 by 4.
        Rules.Refuse(defaultContainerSizeX < 1 || defaultContainerSizeY < 1, "Wrong container size");
        // A combat distance of exactly 0 is refused, unlike the noise ranges and drop distances
        // below, where 0 is legal.
        Rules.Refuse(combatStartDistance <= 0, "Combat start distance should be positive");
        Rules.Refuse(combatEndDistance <= 0, "Combat end distance should be positive");
        Rules.Refuse(playerName.IsEmpty(), "Player name not set!");
        ValidateInteractions();
        // Compares with a small threshold instead of 0, so a value that is practically zero is
        // refused along with zero and negatives: 0.000001 fails, 0.001 passes.
        Rules.Refuse(baseArmor < 0.00001f, "Base armor = 0");
        Rules.Refuse(walkNoiseRange < 0, "Walk noise range should be positive");
        Rules.Refuse(crouchNoiseRange < 0, "Crouch noise range should be positive");
        Rules.Refuse(qteShowTimeSec <= 0, "Qte show time should be positive");
        Rules.Refuse(prepareAbilityShiftPositionSpeed < 0, "Prepare ability shift position speed should be positive");
        Rules.Refuse(dropItemDelay < 0, "Drop item delay should be positive");
        Rules.Refuse(dropItemDistance < 0, "Drop item distance should be positive");
        Rules.Refuse(dropItemFlyTime < 0, "Drop item fly time should be positive");
        Rules.Refuse(pickDropItemDistance < 0, "Pick dropped item distance should be positive");
        Rules.Refuse(pickDropItemSpeed < 0, "Pick dropped item speed should be positive");
        Rules.Refuse(receiveDropItemDistance < 0, "Receive dropped item distance should be positive");
        // Finds the slots that BindAbilities left null. The same index gives the name, as both
        // arrays have one entry for each name; m_abilities can't be null inside the loop, because
        // abilities would then be empty.
        for (var i = 0; i < abilities.Length; i++) Rules.Refuse(abilities[i] == null, $"Incorrect ability with id \"{m_abilities![i]}\"");
        Rules.Refuse(hordeWeaponDamage < 1, "Horde weapon damage should be positive");
        Rules.Refuse(hordeExplosionDamage < 1, "Horde explosion damage should be positive");
        Rules.Refuse(maxEnergy < 1, "Max energy should be positive");
        // A step takes at least one second and gives at least one point. A rate of 300 with an
        // amount of 2 means 2 energy every 300 seconds; 0 for either is refused.
        Rules.Refuse(energyRecoveryRate < 1, "Energy recovery rate should be positive");
        Rules.Refuse(energyRecoveryAmount < 1, "Energy recovery count should be positive");
        // Tests just that a currency is named; it isn't looked up among the records here. The same
        // goes for the craft currency and the cure item below.
        Rules.Refuse(energyPurchaseCurrency.IsEmpty(), "Incorrect energy purchase currency");
        Rules.Refuse(energyPurchaseCost < 0, "Energy purchase cost should be positive");
        Rules.Refuse(energyAdRecoveryAmount < 0, "Energy Ad recovery amount should be positive");
        Rules.Refuse(energyAdRewardLimit < 0, "Energy Ad reward limit should be positive");
        Rules.Refuse(energyAdRewardLimitRefreshTime < 0, "Energy Ad reward limit refresh time should be positive");
        Rules.Refuse(craftAccelerationCurrency.IsEmpty(), "Incorrect craft acceleration currency");
        Rules.Refuse(craftAccelerationCost < 0, "Craft acceleration cost should be positive");
        Rules.Refuse(craftAdAccelerationTimeInMin < 0, "Craft Ad acceleration time in min. should be positive");
        Rules.Refuse(craftAdAccelerationLimit < 0, "Craft Ad acceleration limit should be positive");
        Rules.Refuse(craftAdLimitRefreshTime < 0, "Craft Ad limit refresh time should be positive");
        // The resurrection counts may be 0, whereas resurrectionsRecoveryRate has to be at least
        // 1.
        Rules.Refuse(maxDefaultResurrections < 0, "Max default resurrections should be positive");
        Rules.Refuse(maxBossResurrections < 0, "Max boss resurrections should be positive");
        Rules.Refuse(resurrectionsRecoveryRate < 1, "Resurrections recovery rate should be positive");
        Rules.Refuse(maxUsedResurrectionsAtOnce < 0, "Max used resurrections at once should be positive");
        // A share with both ends allowed: 0, 0.5 and 1 pass, while 50, meant as a percentage, is
        // refused.
        Rules.Refuse(maxResurrectedHealth is < 0 or > 1, "Max resurrected health should be in range [0; 1]");
        Rules.Refuse(deathPenaltyCureItem.IsEmpty(), "Death penalty cure item is not assigned");
        Rules.Refuse(deathPenaltyRestTimeReduction < 0, "Death penalty rest time reduction should be positive");
        Rules.Refuse(deathPenaltyRestCooldown < 0, "Death penalty rest cooldown should be positive");
        Rules.Refuse(deathPenaltyRestRecoveryRate < 0, "Death penalty rest recovery rate should be positive");
        Rules.Refuse(deathPenaltyRestMaxCount < 0, "Death penalty rest max count should be positive");
        Rules.Refuse(rewardBonusMultiplier <= 0, "Reward bonus multiplier should be positive");
        Rules.Refuse(rewardBonusesAmount < 1, "Reward bonuses amount should be positive");
    }

    private void ValidateInteractions()
    {
        // Must come first: the loop reads the list, so it counts on Refuse not returning when the
        // condition is true.
        Rules.Refuse(interactionSettings == null, "Interaction settings are missing");
        foreach (var interaction in interactionSettings!)
        {
            var type = interaction.interactionType;
            // Both distances must be above 0, whereas the noise range and the two durations below
            // may be 0.
            Rules.Refuse(interaction.interactionAvailableDistance <= 0, $"Interaction available distance should be positive in {type}");
            Rules.Refuse(interaction.interactionStartDistance <= 0, $"Interaction start distance should be positive in {type}");
            Rules.Refuse(interaction.noiseRange < 0, $"Interaction noise range should be positive in {type}");
            Rules.Refuse(interaction.fastInteractionDuration < 0, $"Fast interaction duration should be positive in {type}");
            Rules.Refuse(interaction.slowInteractionDuration < 0, $"Slow interaction duration should be positive in {type}");
        }
    }
}
