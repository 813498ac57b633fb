/*
 * Describes weapons, and tools as weapons with an extra block of values. Json.NET fills the nested
 * blocks, and the properties on the outer class read through to them, so "meta" must be present
 * before damage, durability and the like are asked for, while "clientMeta" may be absent. The
 * finishing moves are no part of the record: ItemConfigInitializer sets them after reading.
 * Validation runs last; a tool first applies the weapon rules and then its own.
 */
using System.Globalization;
using Newtonsoft.Json;

namespace AV.Q4.Shared.Configs.Items;

public class WeaponItemConfig : ItemConfig
{
    /// <summary>Finishing moves; null when this kind of weapon has none.</summary>
    [JsonIgnore] public IFatalityConfig[]? fatalities { get; internal set; }

    [JsonProperty("meta")] public WeaponMeta meta { get; private set; } = null!;

    [JsonProperty("clientMeta")] public WeaponClientMeta? clientMeta { get; private set; }

    [JsonIgnore] public int damage => meta.damage;
    [JsonIgnore] public float fireRate => meta.fireRate;
    [JsonIgnore] public float attackDistance => meta.attackDistance;
    [JsonIgnore] public float aimAssistAngle => meta.aimAssistAngle;
    [JsonIgnore] public float additionalTargetsAttackAngle => meta.additionalTargetsAttackAngle;
    [JsonIgnore] public float throughMultiplier => meta.throughMultiplier;
    [JsonIgnore] public int durability => meta.durability;
    [JsonIgnore] public float criticalDamageMultiplier => meta.criticalDamageMultiplier;
    [JsonIgnore] public float criticalDamageProbability => meta.criticalDamageProbability;
    [JsonIgnore] public float combatMovementSpeed => meta.combatMovementSpeed;
    [JsonIgnore] public int ammoCount => meta.ammoCount;
    [JsonIgnore] public int reloadSpeed => meta.reloadSpeed;
    [JsonIgnore] public float noiseRange => meta.noiseRange;
    /// <summary>
    /// Covers both a missing clientMeta and a soundBank that is null in the JSON.
    /// </summary>
    [JsonIgnore] public string soundBank => clientMeta?.soundBank ?? "";

    /// <summary>Counted in decimals: as a float, 0.59 times 100 is less than 59.</summary>
    [JsonIgnore] public int criticalChancePercent => (int)((decimal)criticalDamageProbability * 100);

    [JsonIgnore] public override int maxStackSize => 1;

    /// <summary>
    /// A weapon that never breaks passes its -1 on here, so handle it before comparing or dividing.
    /// </summary>
    [JsonIgnore] public override int maxDurability => meta.durability;

    /// <summary>
    /// The invariant culture keeps a fireRate of 1.5 as "1.5" where some locales would write "1,5".
    /// The critical chance is cut, not rounded: 0.125 shows as 12%.
    /// </summary>
    public override string GetInfo() => string.Create(
        CultureInfo.InvariantCulture,
        $"Damage: {damage}\nAttack rate: {fireRate}\nCrit: {criticalChancePercent}%\nDurability: {maxDurability}\n");

    /// <summary>
    /// Called by ItemConfigValidator after its check for meta; the properties used below would
    /// throw without it.
    /// </summary>
    internal override void Validate()
    {
        var weapon = "Weapon " + id;
        Rules.Refuse(damage < 1, weapon + " should have positive damage");
        Rules.Refuse(attackDistance <= 0, weapon + " should have positive range");
        // -1 and 1 pass, 0 and -2 are refused.
        Rules.Refuse(durability is 0 or < -1, weapon + " should have positive or infinity (-1) durability");
        Rules.Refuse(fireRate <= 0, weapon + " should have positive attack rate");
        Rules.Refuse(criticalDamageMultiplier < 1, $"Critical damage multiplier for weapon {id} should be greater or equal to 1");
        // Both ends are allowed, so the percentage shown lies between 0 and 100.
        Rules.Refuse(criticalDamageProbability is < 0 or > 1, $"Critical damage probability for weapon {id} should be in range [0; 1]");
        Rules.Refuse(noiseRange < 0, weapon + " should have positive noise range");
    }

    public sealed class WeaponMeta
    {
        /// <summary>
        /// A bare JsonProperty takes the property's own name as the key, so renaming one of these
        /// breaks the link to the file; where a key is given, as with maxStrength, the name is
        /// free.
        /// </summary>
        [JsonProperty] public int damage { get; private set; }
        [JsonProperty] public float fireRate { get; private set; }
        [JsonProperty] public float attackDistance { get; private set; }
        [JsonProperty] public float aimAssistAngle { get; private set; }

        /// <summary>Within this angle further targets are hit, too.</summary>
        [JsonProperty] public float additionalTargetsAttackAngle { get; private set; }
        [JsonProperty] public WeaponTargetingType targetingType { get; private set; }
        [JsonProperty] public int maxTargetCount { get; private set; }

        /// <summary>Share of the damage for those behind the first target.</summary>
        [JsonProperty] public float throughMultiplier { get; private set; }

        /// <summary>-1 for a weapon that never breaks.</summary>
        [JsonProperty("maxStrength")] public int durability { get; private set; }
        [JsonProperty("critMultiplier")] public float criticalDamageMultiplier { get; private set; }
        [JsonProperty("critChance")] public float criticalDamageProbability { get; private set; }
        [JsonProperty] public float combatMovementSpeed { get; private set; }

        /// <summary>Finishing moves in place of those that all weapons of this kind have.</summary>
        [JsonProperty] public List<string>? overrideFatalities { get; private set; }
        [JsonProperty] public float ammoType { get; private set; }

        /// <summary>A special attack that its owner has as long as it is in his hands.</summary>
        [JsonProperty] public string? ability { get; private set; }

        /// <summary>Rounds in a magazine.</summary>
        [JsonProperty] public int ammoCount { get; private set; }
        [JsonProperty] public int reloadSpeed { get; private set; }
        [JsonProperty] public float noiseRange { get; private set; }
    }

    public sealed class WeaponClientMeta
    {
        [JsonProperty] public string soundBank { get; private set; } = "";
    }
}

/// <summary>A weapon that also chops and mines.</summary>
public sealed class ToolItemConfig : WeaponItemConfig
{
    /// <summary>
    /// A separate block beside meta, which MetaOf does not look at; its absence is caught in
    /// Validate.
    /// </summary>
    [JsonProperty("toolMeta")] public ToolMeta toolMeta { get; private set; } = null!;

    [JsonIgnore] public int toolPower => toolMeta.toolPower;

    internal override void Validate()
    {
        base.Validate();
        // Has to come before the next line, whose toolPower reads through toolMeta; a missing
        // block is then reported with the item's id and server id.
        Require(toolMeta, "toolMeta");
        Rules.Refuse(toolPower < 1, $"Tool {id} should have positive Tool Power");
    }

    public sealed class ToolMeta
    {
        [JsonProperty] public int toolPower { get; private set; }
    }
}
