using System.Numerics;
using System.Runtime.Serialization;
using Newtonsoft.Json;
using Newtonsoft.Json.Converters;

namespace AV.Q4.Shared.Serialization;

/// <summary>
/// A location in a file: its layout, or, for home, its state in the save. Everything is found by the id of its object in the scene.
/// </summary>
public sealed class SerializableLocationState
{
    [JsonProperty("difficulty", Required = Required.DisallowNull)]
    public Dictionary<int, SerializableLocationDifficulty> difficultyLevels { get; } = [];

    [JsonProperty("enemies", Required = Required.DisallowNull)]
    public Dictionary<int, SerializableCharacter> characters { get; } = [];

    [JsonProperty("hives", Required = Required.DisallowNull)]
    public Dictionary<int, SerializableHive> hives { get; } = [];

    [JsonProperty("chests", Required = Required.DisallowNull)]
    public Dictionary<int, SerializableContainer> containers { get; } = [];

    [JsonProperty("craftMachines", Required = Required.DisallowNull)]
    public Dictionary<int, SerializableCraftMachine> craftMachines { get; } = [];

    [JsonProperty("upgradableEnvironments", Required = Required.DisallowNull)]
    public Dictionary<int, SerializableUpgradableEnvironment> upgradableEnvironments { get; } = [];

    [JsonProperty("hordeGroups", Required = Required.DisallowNull)]
    public Dictionary<int, SerializableHordeGroup> hordeGroups { get; } = [];

    [JsonProperty("mutableObjects", Required = Required.DisallowNull)]
    public Dictionary<int, SerializableMutableObject> mutableObjects { get; } = [];

    [JsonProperty("locationItems", Required = Required.DisallowNull)]
    public Dictionary<int, SerializableLocationItem> locationItems { get; } = [];

    public bool TryGetContainer(int id, out SerializableContainer? record) => containers.TryGetValue(id, out record);
    public bool TryGetCharacterState(int id, out SerializableCharacter? record) => characters.TryGetValue(id, out record);
    public bool TryGetHiveState(int id, out SerializableHive? record) => hives.TryGetValue(id, out record);
    public bool TryGetCraftMachine(int id, out SerializableCraftMachine? record) => craftMachines.TryGetValue(id, out record);
    public bool TryGetHordeGroup(int id, out SerializableHordeGroup? record) => hordeGroups.TryGetValue(id, out record);
    public bool TryGetMutableObject(int id, out SerializableMutableObject? record) => mutableObjects.TryGetValue(id, out record);
    public bool TryGetLocationItem(int id, out SerializableLocationItem? record) => locationItems.TryGetValue(id, out record);

    public bool TryGetUpgradableEnvironment(int id, out SerializableUpgradableEnvironment? record) =>
        upgradableEnvironments.TryGetValue(id, out record);

    /// <summary>Takes over every object that only the other one has.</summary>
    internal void AddMissing(SerializableLocationState other)
    {
        Add(characters, other.characters);
        Add(hives, other.hives);
        Add(containers, other.containers);
        Add(craftMachines, other.craftMachines);
        Add(upgradableEnvironments, other.upgradableEnvironments);
        Add(hordeGroups, other.hordeGroups);
        Add(mutableObjects, other.mutableObjects);
        Add(locationItems, other.locationItems);

        static void Add<T>(Dictionary<int, T> records, Dictionary<int, T> more)
        {
            foreach (var (id, record) in more) records.TryAdd(id, record);
        }
    }
}

/// <summary>Levels of difficulty that hold when the location is played at one of the three difficulties.</summary>
public sealed class SerializableLocationDifficulty
{
    [JsonProperty] public int levelDifficulty { get; set; }
    [JsonProperty] public int playerDifficulty { get; set; }
    [JsonProperty] public int enemiesDifficulty { get; set; }

    /// <summary>Each goes to one enemy, at random.</summary>
    [JsonProperty] public List<int>? allEnemiesRewards { get; set; }
}

public sealed class SerializableCharacter
{
    public SerializableCharacter() { }

    public SerializableCharacter(IReadOnlyCharacterState state)
    {
        configId = state.configId;
        difficultConfigId = state.difficultConfigId;
        health = state.unscaledHealth;
        restoreDeadBody = state.restoreDeadBody;
        characterSide = state.characterSide;
        pos = state.pos;
        rotY = state.rotY;
        enemyStateMachineType = state.enemyStateMachineType;
        trapState = new TrapState(state.trapState);
        dropItemId = state.dropItemId;
        dropItemCount = state.dropItemCount;
        isLockedAttackTarget = state.isLockedAttackTarget;
        rewardConfigId = state.rewardConfigId;
    }

    [JsonProperty] public int configId { get; set; }
    [JsonProperty] public int difficultConfigId { get; set; }

    /// <summary>Before the difficulty scales it.</summary>
    [JsonProperty] public int health { get; set; }
    [JsonProperty] public bool restoreDeadBody { get; set; }
    [JsonProperty] public CharacterSide characterSide { get; set; }
    [JsonProperty, JsonConverter(typeof(Vector3Converter))] public Vector3 pos { get; set; }
    [JsonProperty] public float rotY { get; set; }
    [JsonProperty] public EnemyStateMachineType enemyStateMachineType { get; set; }
    [JsonProperty(NullValueHandling = NullValueHandling.Ignore)] public TrapState? trapState { get; set; }
    [JsonProperty] public int dropItemId { get; set; }
    [JsonProperty] public int dropItemCount { get; set; }
    [JsonProperty] public bool isLockedAttackTarget { get; set; }
    [JsonProperty] public int rewardConfigId { get; set; }
}

[JsonConverter(typeof(StringEnumConverter))]
public enum SerializableContainerStatus
{
    [EnumMember(Value = "empty")] EMPTY,
    [EnumMember(Value = "open")] OPENED,
    [EnumMember(Value = "close")] CLOSED,
    [EnumMember(Value = "lock")] LOCKED,
}

public sealed class SerializableContainer
{
    [JsonProperty] public SerializableContainerStatus state { get; set; }
    [JsonProperty] public int containerRewardId { get; set; }
}

public sealed class SerializableCraftMachine
{
    [JsonProperty] public int configId { get; set; }
    [JsonProperty] public int level { get; set; }
    [JsonProperty] public int skin { get; set; }

    /// <summary>0 for none.</summary>
    [JsonProperty] public int recipeId { get; set; }
    [JsonProperty] public int resultCount { get; set; }
    [JsonProperty] public DateTime startTime { get; set; }

    /// <summary>Old files carry it; nothing reads it.</summary>
    [JsonProperty] public List<CraftIngredient>? upgradeState { get; set; }
}

public sealed class SerializableUpgradableEnvironment
{
    [JsonProperty] public int configId { get; set; }
    [JsonProperty] public int level { get; set; }
    [JsonProperty] public int skin { get; set; }
    [JsonProperty] public bool isRequired { get; set; }
}

public sealed class SerializableHordeGroup
{
    [JsonProperty] public List<HordeState> hordeStates { get; set; } = [];
    [JsonProperty, JsonConverter(typeof(Vector3Converter))] public Vector3 pos { get; set; }
    [JsonProperty] public float rotY { get; set; }
    [JsonProperty] public float groupWidth { get; set; }
    [JsonProperty] public float groupLength { get; set; }
    [JsonProperty] public HordeActivationType activationType { get; set; }
    [JsonProperty] public float startDelay { get; set; }
}

public sealed class SerializableMutableObject
{
    [JsonProperty] public bool isMutated { get; set; }
}

public sealed class SerializableLocationItem
{
    /// <summary>Server ids.</summary>
    [JsonProperty] public List<int> items { get; set; } = [];
    [JsonProperty] public bool isQuestItem { get; set; }
}
