/*
 * Holds the wear rates of armour and weapons by tier, and checks them. Both records use the tier
 * as their number and, written as text, as their id, so a storage can find them by either. The
 * public Validate methods hand the values of each record to one private check.
 */
using System.Globalization;
using Newtonsoft.Json;

namespace AV.Q4.Shared.Configs;

/// <summary>How fast armour of one tier wears out. Found by its tier.</summary>
public sealed class ArmorDurabilityTier : IConfig
{
    [JsonProperty] public int tier { get; private set; }
    [JsonProperty] public int damageTakenPerDurability { get; private set; }
    /// <summary>
    /// The invariant culture keeps the key the same whatever the system's language: tier 3 is "3".
    /// </summary>
    [JsonIgnore] public string id => tier.ToString(CultureInfo.InvariantCulture);
    [JsonIgnore] public int serverId => tier;
}

/// <summary>How fast weapons of one tier wear out. Found by its tier.</summary>
public sealed class WeaponDurabilityTier : IConfig
{
    [JsonProperty] public int tier { get; private set; }
    [JsonProperty] public int damageDealtPerDurability { get; private set; }
    [JsonIgnore] public string id => tier.ToString(CultureInfo.InvariantCulture);
    [JsonIgnore] public int serverId => tier;
}

public static class DurabilityTiersConfigValidator
{
    public static void Validate(IConfigStorage<ArmorDurabilityTier> storage)
    {
        foreach (var tier in storage.GetConfigs()) Validate(tier.tier, tier.damageTakenPerDurability, "DamageTakenPerDurability");
    }

    public static void Validate(IConfigStorage<WeaponDurabilityTier> storage)
    {
        foreach (var tier in storage.GetConfigs()) Validate(tier.tier, tier.damageDealtPerDurability, "DamageDealtPerDurability");
    }

    /// <summary>
    /// Both numbers must be at least 1. The name only tells in the message which field is wrong.
    /// </summary>
    private static void Validate(int tier, int damage, string name)
    {
        Rules.Refuse(tier < 1, "id cannot be less than or equal to 0");
        Rules.Refuse(damage < 1, name + " cannot be less than or equal to 0");
    }
}
