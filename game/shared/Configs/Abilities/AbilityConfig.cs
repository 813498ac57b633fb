using System.Runtime.Serialization;
using Newtonsoft.Json;
using Newtonsoft.Json.Converters;

namespace AV.Q4.Shared.Configs.Abilities;

/// <summary>AbilityConfigInitializer names the class of each kind's data, AbilityServices the class that carries it out.</summary>
[JsonConverter(typeof(StringEnumConverter))]
public enum AbilityType
{
    [EnumMember(Value = "pushBack")] PUSH_BACK,
    [EnumMember(Value = "roll")] ROLL,
    [EnumMember(Value = "marksmanship")] MARKSMANSHIP,
    [EnumMember(Value = "batStun")] BAT_STUN,
    [EnumMember(Value = "cooling")] COOLING,
    [EnumMember(Value = "grenade")] GRENADE,
    [EnumMember(Value = "dash")] DASH,
    [EnumMember(Value = "explosion")] EXPLOSION,
    [EnumMember(Value = "explodingProjectile")] EXPLODING_PROJECTILE,
    [EnumMember(Value = "sniper")] SNIPER,
    [EnumMember(Value = "squareAoeAttack")] SQUARE_AOE_ATTACK,
    [EnumMember(Value = "sectorAoeAttack")] SECTOR_AOE_ATTACK,
    [EnumMember(Value = "throwingStones")] THROWING_STONES,
    [EnumMember(Value = "jumpAoeAttack")] JUMP_AOE_ATTACK,
    [EnumMember(Value = "targetedDash")] TARGETED_DASH,
    [EnumMember(Value = "waveAoeAttack")] WAVE_AOE_ATTACK,
    [EnumMember(Value = "summon")] SUMMON,
}

/// <summary>When an enemy's ability runs.</summary>
[JsonConverter(typeof(StringEnumConverter))]
public enum AbilityExecutionType
{
    [EnumMember(Value = "none")] NONE,
    [EnumMember(Value = "update")] UPDATE,
    [EnumMember(Value = "onAggro")] ON_AGGRO,
    [EnumMember(Value = "onDead")] ON_DEAD,
    [EnumMember(Value = "onStageStarted")] ON_STAGE_STARTED,
    [EnumMember(Value = "onAbilityCompleted")] ON_ABILITY_COMPLETED,
}

/// <summary>A special attack. Its "type" names the class of its parameters and of the ability that carries it out.</summary>
public interface IAbilityConfig : IConfig
{
    string titleLocKey { get; }
    string descriptionLocKey { get; }
    AbilityType type { get; }
    string icon { get; }
    string disableIcon { get; }
    int damage { get; }

    /// <summary>Seconds between uses.</summary>
    int cooldown { get; }
    float minDistance { get; }
    float maxDistance { get; }
    int durabilityCost { get; }
    float noiseRange { get; }

    /// <summary>Begins with a preparation instead of at once.</summary>
    bool prepared { get; }

    /// <summary>Using it kills the user.</summary>
    bool isSuicide { get; }
    IAbilityEffectMeta? effectMeta { get; }
    IAbilityEffectConfig? effect { get; set; }
}

public sealed class AbilityConfig<TMeta> : IAbilityConfig where TMeta : class
{
    [JsonProperty("id")] public int serverId { get; private set; }
    [JsonProperty("name")] public string id { get; private set; } = "";
    [JsonProperty("title")] public string titleLocKey { get; private set; } = "";
    [JsonProperty("description")] public string descriptionLocKey { get; private set; } = "";
    [JsonProperty] public AbilityType type { get; private set; }
    [JsonProperty] public string icon { get; private set; } = "";
    [JsonProperty] public string disableIcon { get; private set; } = "";
    [JsonProperty] public int damage { get; private set; }
    [JsonProperty] public int cooldown { get; private set; }
    [JsonProperty] public float minDistance { get; private set; }
    [JsonProperty] public float maxDistance { get; private set; }
    [JsonProperty] public int durabilityCost { get; private set; }
    [JsonProperty] public float noiseRange { get; private set; }
    [JsonProperty] public bool prepared { get; private set; }
    [JsonProperty] public bool isSuicide { get; private set; }
    [JsonProperty] public TMeta? meta { get; private set; }

    [JsonIgnore] public IAbilityEffectMeta? effectMeta => meta as IAbilityEffectMeta;
    [JsonIgnore] public IAbilityEffectConfig? effect { get; set; }
}

/// <summary>An enemy's ability with its moment.</summary>
public sealed class ExecutableAbilityConfig
{
    [JsonProperty] public string name { get; private set; } = "";
    [JsonProperty] public AbilityExecutionType executionType { get; private set; }

    /// <summary>Seconds before the first use.</summary>
    [JsonProperty] public float startupCooldown { get; private set; }

    /// <summary>The ability to run when this one completes.</summary>
    [JsonProperty(NullValueHandling = NullValueHandling.Ignore)] public string? completedAbility { get; private set; }
}

public static class AbilityConfigExtensions
{
    public static string ToServerString(this AbilityType type) => EnumStrings.Of(type, "Unsupported ability type: ");

    /// <summary>
    /// Kinds that do their work while they are prepared: aiming, drawing back,
    /// marking the ground. The data's "prepared" must say the same.
    /// </summary>
    public static bool IsPrepared(this AbilityType type) =>
        type is AbilityType.GRENADE or AbilityType.SNIPER or AbilityType.DASH or AbilityType.TARGETED_DASH
        or AbilityType.SECTOR_AOE_ATTACK or AbilityType.SQUARE_AOE_ATTACK or AbilityType.JUMP_AOE_ATTACK
            or AbilityType.WAVE_AOE_ATTACK or AbilityType.SUMMON;
}
