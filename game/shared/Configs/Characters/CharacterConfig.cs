/*
 * Describes one enemy as loaded from JSON, with the stages of its fight. Json.NET fills the values
 * through their private setters, so other code can read but not set them.
 * CharacterConfigInitializer loads the records and calls Validate on each before it hands out the
 * storage. Validate judges a record by its own values; Links looks up the names it holds in other
 * files, and FightRules adds stricter rules for enemies that deal damage. A key missing from the
 * JSON leaves the default value, which several rules then refuse.
 */
using Newtonsoft.Json;

namespace AV.Q4.Shared.Configs.Character;

public enum HealthbarType
{
    /// <summary>
    /// The value 0, so a record without "healthbarType" gets it. Json.NET also accepts numbers for
    /// enums, so a new order here would change what such records mean.
    /// </summary>
    NONE,
    SEGMENTED,
    FIXED_SCREEN,
}

/// <summary>A kind of enemy.</summary>
public sealed class CharacterConfig : IConfig
{
    /// <summary>
    /// The names cross over: the JSON "id" is this number, while the JSON "name" becomes id.
    /// Layouts and quests point to an enemy by this number.
    /// </summary>
    [JsonProperty("id")] public int serverId { get; private set; }
    [JsonProperty("name")] public string id { get; private set; } = "";
    [JsonProperty] public string localizedTitle { get; private set; } = "";
    [JsonProperty] public string group { get; private set; } = "";
    [JsonProperty] public int tier { get; private set; }
    [JsonProperty] public int maxHealth { get; private set; }
    [JsonProperty] public HealthbarType healthbarType { get; private set; }
    [JsonProperty] public float healthbarOffset { get; private set; }
    [JsonProperty] public float walkSpeed { get; private set; }
    [JsonProperty] public float moveSpeed { get; private set; }
    [JsonProperty] public float visionAngle { get; private set; }
    [JsonProperty] public float visionDistance { get; private set; }

    /// <summary>0 deaf, 1 hears everything in a noise's range.</summary>
    [JsonProperty] public float audibility { get; private set; }
    [JsonProperty] public float minAttackDistance { get; private set; }
    [JsonProperty] public float attackDistance { get; private set; }
    [JsonProperty] public int damage { get; private set; }
    /// <summary>
    /// Zero passes Validate, but FightRules refuses it for an enemy with damage above 0, which
    /// would strike in every frame.
    /// </summary>
    [JsonProperty] public float fireRate { get; private set; }
    [JsonProperty] public int projectileId { get; private set; }
    [JsonProperty] public float projectileSpeed { get; private set; }
    /// <summary>
    /// Needed in practice: a missing key leaves 0, and Validate refuses what is below 1.
    /// </summary>
    [JsonProperty("critMultiplier")] public float criticalDamageMultiplier { get; private set; }
    [JsonProperty("critChance")] public float criticalDamageProbability { get; private set; }

    /// <summary>No shot passes through to those behind.</summary>
    [JsonProperty] public bool isImpenetrable { get; private set; }
    [JsonProperty] public float fatalityReceiveExecutionChance { get; private set; }
    [JsonProperty] public float fatalityPerformExecutionChance { get; private set; }
    /// <summary>
    /// May be null or empty while fatalityPerformExecutionChance is 0. Links checks that the moves
    /// exist.
    /// </summary>
    [JsonProperty] public string[]? fatalityNames { get; private set; }
    [JsonProperty] public CharacterStage[]? stages { get; private set; }
    [JsonProperty] public string soundBank { get; private set; } = "";

    /// <summary>
    /// The copy is shallow: it shares the fatalityNames and stages arrays with its source, so a
    /// changed element shows in both.
    /// </summary>
    public CharacterConfig Clone() => (CharacterConfig)MemberwiseClone();

    public override string ToString() =>
        $"ID: {serverId}\nName: {id}\nTier: {tier}\nMax health: {maxHealth}\nDamage: {damage}\nWalk Speed: {walkSpeed}\nMove Speed: {moveSpeed}\n";

    internal void Validate()
    {
        Rules.Refuse(serverId < 1, $"Wrong server ID #{serverId} for character {id}");
        Rules.Refuse(id.IsEmpty(), $"Name not set for item #{serverId}");
        Rules.Refuse(group.IsEmpty(), $"Group not set for item #{serverId}");
        Rules.Refuse(damage < 0, $"{serverId}: Damage must be positive");
        Rules.Refuse(minAttackDistance < 0, $"{serverId}:Min attack Distance must be positive");
        Rules.Refuse(attackDistance < 0, $"{serverId}:Attack Distance must be positive");
        // Equal distances pass: 2 and 2 are accepted, a minimum of 2 with a distance of 1.5 is
        // not.
        Rules.Refuse(attackDistance < minAttackDistance, $"{serverId}:Attack Distance must be greater than Min Attack Distance");
        Rules.Refuse(fireRate < 0, $"{serverId}:Fire Rate must be positive");
        Rules.Refuse(maxHealth < 1, $"{serverId}:Max Health must be greater than zero");
        Rules.Refuse(walkSpeed < 0, $"{serverId}:Walk Speed must be positive");
        Rules.Refuse(moveSpeed < 0, $"{serverId}:Move Speed must be positive");
        Rules.Refuse(visionAngle is < 0 or > 360, $"{serverId}:Vision Angle should be in range [0; 360]");
        Rules.Refuse(audibility is < 0 or > 1, $"{serverId}:Audibility should be in range [0; 1]");
        Rules.Refuse(fatalityReceiveExecutionChance is < 0 or > 1, $"{serverId}:Fatality receive execution chance should be in range [0; 1]");
        Rules.Refuse(fatalityPerformExecutionChance is < 0 or > 1, $"{serverId}:Fatality perform execution chance should be in range [0; 1]");
        // The pattern catches both null and an empty array, and matters just for enemies that can
        // perform a finishing move.
        Rules.Refuse(fatalityPerformExecutionChance > 0 && fatalityNames is not { Length: > 0 }, $"{serverId}:Fatality names must be not empty");
        Rules.Refuse(visionDistance < 0, $"{serverId}:Vision Distance must be positive");
        Rules.Refuse(localizedTitle.IsEmpty(), "Title not set for character " + id);
        Rules.Refuse(criticalDamageMultiplier < 1, $"Critical damage multiplier for character {id} should be greater or equal to 1");
        Rules.Refuse(criticalDamageProbability is < 0 or > 1, $"Critical damage probability for character {id} should be in range [0; 1]");
    }
}

/// <summary>What an enemy can do once its health has fallen to a share of the maximum.</summary>
public sealed class CharacterStage
{
    /// <summary>
    /// FightRules wants these to fall from stage to stage, such as 1, 0.5, 0.2; a missing one
    /// counts as 0 there.
    /// </summary>
    [JsonProperty] public float minHealth { get; private set; }

    [JsonProperty] public ExecutableAbilityConfig[]? abilities { get; private set; }
}
