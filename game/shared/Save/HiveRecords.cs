using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace AV.Q4.Shared.Serialization;

public sealed class SerializableHive
{
    public SerializableHive() { }

    public SerializableHive(IReadOnlyHive hive)
    {
        isLooped = hive.isLooped;
        maxActiveGroupsCount = hive.maxActiveGroupsCount;
        rewardConfigId = hive.rewardConfigId;
        groups = [.. hive.readOnlyGroups.Select(g => new SerializableHiveGroup(g))];
    }

    [JsonProperty] public bool isLooped { get; set; }
    [JsonProperty] public int maxActiveGroupsCount { get; set; }
    [JsonProperty] public int rewardConfigId { get; set; }
    [JsonProperty] public float explosionDelay { get; set; }
    [JsonProperty] public float explosionDamage { get; set; }
    [JsonProperty] public float explosionRadius { get; set; }
    [JsonProperty] public List<SerializableHiveGroup> groups { get; set; } = [];
    [JsonProperty] public List<SerializableBaseHiveCondition>? conditions { get; set; }
}

public sealed class SerializableHiveGroup
{
    public SerializableHiveGroup() { }

    public SerializableHiveGroup(IReadOnlyHiveGroup group)
    {
        delay = group.delay;
        characters = [.. group.readOnlyCharacters.Select(c => new SerializableHiveCharacter(c))];
    }

    [JsonProperty] public float delay { get; set; }
    [JsonProperty] public List<SerializableHiveCharacter> characters { get; set; } = [];
}

public sealed class SerializableHiveCharacter
{
    public SerializableHiveCharacter() { }

    public SerializableHiveCharacter(IReadOnlyHiveCharacter character)
    {
        characterStateTemplate = new SerializableCharacter(character.readOnlyCharacterStateTemplate);
        (address, count, delay) = (character.address, character.count, character.delay);
    }

    [JsonProperty] public SerializableCharacter characterStateTemplate { get; set; } = new();
    [JsonProperty] public string address { get; set; } = "";
    [JsonProperty] public int count { get; set; }
    [JsonProperty] public float delay { get; set; }
}

/// <summary>Which class a record becomes is told by its "type".</summary>
[JsonConverter(typeof(HiveConditionConverter))]
public abstract class SerializableBaseHiveCondition
{
    [JsonProperty(Order = -2)] public abstract HiveConditionType type { get; }

    public abstract BaseHiveConditionState CreateState();
}

public sealed class SerializableDeadEnemyHiveCondition : SerializableBaseHiveCondition
{
    public override HiveConditionType type => HiveConditionType.DEAD_ENEMY;

    [JsonProperty] public int targetEnemyId { get; set; }

    public override BaseHiveConditionState CreateState() => new DeadEnemyHiveConditionState { targetEnemyId = targetEnemyId };
}

public sealed class SerializableInteractHiveCondition : SerializableBaseHiveCondition
{
    public override HiveConditionType type => HiveConditionType.INTERACT_OBJECT;

    [JsonProperty] public int interactiveObjectId { get; set; }

    public override BaseHiveConditionState CreateState() => new InteractHiveConditionState { interactiveObjectId = interactiveObjectId };
}

public sealed class SerializableDistanceHiveCondition : SerializableBaseHiveCondition
{
    public override HiveConditionType type => HiveConditionType.DISTANCE;

    [JsonProperty] public float distance { get; set; }

    public override BaseHiveConditionState CreateState() => new DistanceHiveConditionState { distance = distance };
}

public sealed class SerializableManualHiveCondition : SerializableBaseHiveCondition
{
    public override HiveConditionType type => HiveConditionType.MANUAL;

    public override BaseHiveConditionState CreateState() => new ManualHiveConditionState();
}

public sealed class HiveConditionConverter : JsonConverter<SerializableBaseHiveCondition>
{
    private static readonly Dictionary<string, Type> s_kinds =
        TypeExtensions.GetAllInheritedObjects<SerializableBaseHiveCondition>().ToDictionary(c => c.type.ToString(), c => c.GetType());

    public override bool CanWrite => false;

    public override SerializableBaseHiveCondition? ReadJson(
        JsonReader reader, Type objectType, SerializableBaseHiveCondition? existingValue, bool hasExistingValue, JsonSerializer serializer)
    {
        if (reader.TokenType == JsonToken.Null) return null;
        var json = JObject.Load(reader);
        var name = json.Value<string>("type");
        if (!s_kinds.TryGetValue(name ?? "", out var kind)) throw new JsonSerializationException($"Unknown hive condition \"{name}\"");
        var condition = (SerializableBaseHiveCondition)Activator.CreateInstance(kind)!;
        using var again = json.CreateReader();
        serializer.Populate(again, condition);
        return condition;
    }

    public override void WriteJson(JsonWriter writer, SerializableBaseHiveCondition? value, JsonSerializer serializer) =>
        throw new NotSupportedException();
}
