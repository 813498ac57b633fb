using Newtonsoft.Json;

namespace AV.Q4.Shared.Serialization
{
    public sealed class SerializableAbilityEffects
    {
        [JsonProperty(Required = Required.Always)] public List<SerializableAbilityEffect> effects { get; set; } = [];
    }

    public sealed class SerializableAbilityEffect
    {
        [JsonProperty] public int id { get; set; }
        [JsonProperty] public int stacks { get; set; }
        [JsonProperty] public DateTime endingTime { get; set; }
    }

    public sealed class SerializablePlayerResurrection
    {
        [JsonProperty] public int availableCount { get; set; }
        [JsonProperty] public DateTime spendTime { get; set; }
    }

    public sealed class SerializableRewards
    {
        [JsonProperty] public int bonusesAmount { get; set; }
        [JsonProperty] public DateTime prevBonusUseTime { get; set; }

        /// <summary>What found no room on earlier trips.</summary>
        [JsonProperty(Required = Required.DisallowNull)] public Dictionary<int, int> waitingAtHome { get; set; } = [];

        /// <summary>What the player has found in the chests of a place that he has won, but not left yet.</summary>
        [JsonProperty(Required = Required.DisallowNull)] public Dictionary<int, int> owed { get; set; } = [];

        /// <summary>The same from the ground.</summary>
        [JsonProperty(Required = Required.DisallowNull)] public Dictionary<int, int> owedFromGround { get; set; } = [];
    }

    public sealed class SerializableQuestCollection
    {
        [JsonProperty(Required = Required.Always)] public List<SerializableQuestState> states { get; set; } = [];
        [JsonProperty] public DateTime prevDailyGeneration { get; set; }
    }

    public sealed class SerializableQuestState
    {
        [JsonProperty] public string questId { get; set; } = "";
        [JsonProperty] public QuestType questType { get; set; }
        [JsonProperty] public List<SerializableQuestStep>? steps { get; set; }
    }

    public sealed class SerializableQuestStep
    {
        [JsonProperty] public int value { get; set; }
    }
}

namespace AV.Q4.Server.Serialization
{
    /// <summary>The save document. Its keys and their order are fixed: saves of all versions must keep loading.</summary>
    public sealed class SerializableGameState
    {
        [JsonProperty] public TutorialStepType tutorialStepType { get; set; }
        [JsonProperty] public int currentLocationId { get; set; }
        [JsonProperty] public int currentRegionId { get; set; }
        [JsonProperty] public int sessionNumber { get; set; }
        [JsonProperty(Required = Required.Always)] public SerializablePlayerState state { get; set; } = new();
        [JsonProperty(Required = Required.Always)] public SerializableWeaponState weaponState { get; set; } = new();
        [JsonProperty(Required = Required.Always)] public SerializableAbilityEffects playerAbilityEffects { get; set; } = new();
        [JsonProperty(Required = Required.Always)] public SerializablePlayerProfile profile { get; set; } = new();
        [JsonProperty(Required = Required.Always)] public SerializableLocationsPassing locationsPassing { get; set; } = new();
        [JsonProperty] public SerializableLocationState? homeLocationState { get; set; }
        [JsonProperty(Required = Required.Always)] public SerializableRewards rewards { get; set; } = new();
        [JsonProperty(Required = Required.Always)] public SerializableQuestCollection quests { get; set; } = new();

        /// <summary>By the index of the cell.</summary>
        [JsonProperty(Required = Required.Always)] public Dictionary<int, ItemState> items { get; set; } = [];
        [JsonProperty(Required = Required.Always)] public Dictionary<EquipmentCellType, ItemState> equipment { get; set; } = [];
        [JsonProperty(Required = Required.Always)] public SerializableCraftBonusState craftBonusState { get; set; } = new();

        [JsonProperty(Required = Required.DisallowNull)] public SerializableVisit visit { get; set; } = new();

        /// <summary>0 in saves from before there were versions.</summary>
        [JsonProperty] public int version { get; set; }

        /// <summary>When it was saved, by the same clock as all times above.</summary>
        [JsonProperty] public DateTime savingTime { get; set; }
    }

    public sealed class SerializablePlayerState
    {
        [JsonProperty] public int health { get; set; }
        [JsonProperty] public int maxHealth { get; set; }
        [JsonProperty] public int maxHealthUnscaled { get; set; }

        // No longer used, but part of the document.
        [JsonProperty] public int experience { get; set; }
        [JsonProperty] public int hunger { get; set; }
        [JsonProperty] public int thirst { get; set; }
        [JsonProperty] public int energy { get; set; }
        [JsonProperty] public bool isStealth { get; set; }
    }

    public sealed class SerializableWeaponState
    {
        [JsonProperty] public int weaponId { get; set; }
    }

    public sealed class SerializablePlayerProfile
    {
        [JsonProperty] public int energy { get; set; }
        [JsonProperty] public DateTime prevEnergySpendTime { get; set; }
        [JsonProperty] public int availableRestCount { get; set; }
        [JsonProperty] public DateTime prevDeathPenaltyRestAppliedTime { get; set; }
        [JsonProperty] public int craftAdAccelerationCount { get; set; }
        [JsonProperty] public DateTime prevAdAccelerationTime { get; set; }
        [JsonProperty] public int adDoubleRewardCount { get; set; }
        [JsonProperty] public DateTime prevAdDoubleRewardTime { get; set; }
        [JsonProperty(Required = Required.Always)] public SerializablePlayerResurrection defaultResurrections { get; set; } = new();
        [JsonProperty(Required = Required.Always)] public SerializablePlayerResurrection bossResurrections { get; set; } = new();
        [JsonProperty(Required = Required.Always)] public Dictionary<int, int> availableCurrencies { get; set; } = [];

        [JsonProperty(Required = Required.Always)]
        public Dictionary<int, SerializablePurchasedLimitedBundle> purchasedLimitedBundles { get; set; } = [];
    }

    public sealed class SerializablePurchasedLimitedBundle
    {
        [JsonProperty] public int count { get; set; }
        [JsonProperty] public DateTime purchasingTime { get; set; }
    }

    public sealed class SerializableLocationsPassing
    {
        [JsonProperty(Required = Required.DisallowNull)] public Dictionary<int, SerializablePassedRegion> passedRegions { get; set; } = [];
        [JsonProperty(Required = Required.DisallowNull)] public Dictionary<int, LocationDifficultType> difficultSelection { get; set; } = [];
        [JsonProperty(Required = Required.DisallowNull)] public List<BeatenEnemy> beatenEnemies { get; set; } = [];
    }

    public sealed class SerializableVisit
    {
        [JsonProperty] public LocationDifficultType difficult { get; set; }
        [JsonProperty] public VisitStage stage { get; set; } = VisitStage.OVER;
    }

    public sealed class SerializablePassedRegion
    {
        [JsonProperty(Required = Required.DisallowNull)] public Dictionary<int, SerializablePassedLocation> passedLocations { get; set; } = [];
    }

    public sealed class SerializablePassedLocation
    {
        [JsonProperty] public int passingStatus { get; set; }
        [JsonProperty] public int todayPassesCount { get; set; }
        [JsonProperty] public DateTime lastPassingTime { get; set; }
    }

    public sealed class SerializableCraftBonusState
    {
        [JsonProperty(Required = Required.Always)] public Dictionary<int, List<DateTime>> mainResourcesActivation { get; set; } = [];
        [JsonProperty(Required = Required.Always)] public List<(int, DateTime)> holidayActivation { get; set; } = [];
    }
}
