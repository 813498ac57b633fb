/*
 * Defines the data of timed effects and loads it from JSON. RegisterEffects registers, for each
 * effect type, the class that sits on a character and the class of its data under one name.
 * LoadConfigs does this first, then installs converters built on the same container, reads the
 * list and checks the ranges. The pairing also has to suit the casts in the effects' Init methods.
 */
using Newtonsoft.Json;

namespace AV.Q4.Shared.Configs.Abilities.Effects;

/// <summary>A timed condition that abilities, deaths and resurrections put on characters.</summary>
public interface IAbilityEffectConfig : IConfig
{
    AbilityEffectType type { get; }

    /// <summary>Seconds from the moment it is applied.</summary>
    float duration { get; }

    /// <summary>
    /// From 0 to 1, both included. The chances of CRITICAL_DAMAGE effects on a character are added
    /// up, so two of 0.2 give 0.4.
    /// </summary>
    float chance { get; }
}

public class SimpleAbilityEffectConfig : IAbilityEffectConfig
{
    [JsonProperty("id")] public int serverId { get; private set; }
    [JsonProperty("name")] public string id { get; private set; } = "";
    [JsonProperty] public AbilityEffectType type { get; private set; }
    [JsonProperty] public float duration { get; private set; }
    [JsonProperty] public float chance { get; private set; }
}

public sealed class DeathPenaltyAbilityEffectConfig : SimpleAbilityEffectConfig
{
    /// <summary>Share of the maximum health that each stack takes.</summary>
    [JsonProperty] public float healthMultiplier { get; private set; }
    /// <summary>
    /// At 0 an added effect still shows one stack, but its health loss is clamped to none.
    /// </summary>
    [JsonProperty] public int maxStacks { get; private set; }
}

public sealed class SlowdownAbilityEffectConfig : SimpleAbilityEffectConfig
{
    /// <summary>Factor on the movement speed.</summary>
    [JsonProperty] public float slowdown { get; private set; }
}

/// <summary>Effects that the game applies or looks for itself.</summary>
public static class CoreAbilityEffects
{
    /// <summary>
    /// These ids have to match the "id" values in AbilityEffects.json, which become serverId and
    /// then the id that AbilityEffects.Contains compares.
    /// </summary>
    public const int PENALTY_EFFECT = 4;
    public const int RESURRECTION_EFFECT = 5;
    public const int IMMUNITY_EFFECT = 6;
}

public static class AbilityEffectConfigInitializer
{
    public static IConfigStorage<IAbilityEffectConfig> LoadConfigs(KeelContainer container)
    {
        RegisterEffects(container);
        // Also drops the ability converter when AbilityConfigInitializer calls this, which by then
        // has finished reading abilities.
        JsonObjectDeserializer.ClearConverters();
        JsonObjectDeserializer.AddConverter(new JsonCreationConverter<IAbilityEffectConfig>(container));
        // Serves the live effects, not the configs read below; both converters stay installed
        // after the method returns.
        JsonObjectDeserializer.AddConverter(new JsonCreationConverter<IAbilityEffect>(container));
        var effects = container.Resolve<ConfigLoader>().LoadArray<IAbilityEffectConfig>("AbilityEffects.json");
        foreach (var effect in effects.GetConfigs())
        {
            Rules.Refuse(effect.chance is < 0 or > 1, $"Ability effect chance {effect.id} should be in range [0; 1]");
            Rules.Refuse(effect.duration < 0, "Ability effect duration must be positive for ability " + effect.id);
        }
        return effects;
    }

    /// <summary>For each kind of effect, the class that is on a character and the class of its data.</summary>
    public static void RegisterEffects(KeelContainer container)
    {
        Register<AbilityEffect, SimpleAbilityEffectConfig>(AbilityEffectType.CRITICAL_DAMAGE);
        Register<StunEffect, SimpleAbilityEffectConfig>(AbilityEffectType.STUN);
        Register<SlowdownEffect, SlowdownAbilityEffectConfig>(AbilityEffectType.SLOWDOWN);
        Register<DeathPenaltyEffect, DeathPenaltyAbilityEffectConfig>(AbilityEffectType.DEATH_PENALTY);
        Register<ResurrectionEffect, SimpleAbilityEffectConfig>(AbilityEffectType.RESURRECTION);
        Register<ImmunityEffect, SimpleAbilityEffectConfig>(AbilityEffectType.IMMUNITY);

        // The new() constraints keep out classes that need constructor arguments, because effects
        // get their values from Init and configs from JSON.
        void Register<TEffect, TConfig>(AbilityEffectType type) where TEffect : IAbilityEffect, new() where TConfig : IAbilityEffectConfig, new()
        {
            // One name can serve both registrations because they are made for different
            // interfaces.
            container.RegisterType<IAbilityEffect, TEffect>(type.ToServerString());
            container.RegisterType<IAbilityEffectConfig, TConfig>(type.ToServerString());
        }
    }
}
