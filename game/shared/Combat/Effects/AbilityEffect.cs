/*
 * Turns effect data into live objects that sit on a character and are read through small
 * capability interfaces rather than by concrete class. Init copies the config's values and the end
 * time into the effect. AbilityEffects then holds it in a list, compares endingTime with the
 * current time and sets the count of stackable effects. Init has to run before an effect is added,
 * because until then its id, type and end time are mere defaults.
 */
using System.Runtime.Serialization;
using Newtonsoft.Json;
using Newtonsoft.Json.Converters;

namespace AV.Q4.Shared.Combat.Abilities.Effects;

[JsonConverter(typeof(StringEnumConverter))]
public enum AbilityEffectType
{
    [EnumMember(Value = "criticalDamage")] CRITICAL_DAMAGE,
    [EnumMember(Value = "stun")] STUN,
    [EnumMember(Value = "slowdown")] SLOWDOWN,
    [EnumMember(Value = "deathPenalty")] DEATH_PENALTY,
    [EnumMember(Value = "resurrection")] RESURRECTION,
    [EnumMember(Value = "immunity")] IMMUNITY,
}

public static class EffectTypeExtensions
{
    /// <summary>
    /// The result is also the name under which RegisterEffects puts the effect's class and its
    /// config class into the container.
    /// </summary>
    public static string ToServerString(this AbilityEffectType type) => EnumStrings.Of(type, "Unsupported ability effect type: ");
}

/// <summary>A condition that is on somebody until a moment in time.</summary>
public interface IAbilityEffect
{
    int id { get; }

    AbilityEffectType type { get; }

    float chance { get; }

    /// <summary>
    /// Compared with ITimeProvider.utcTime: the effect still counts at this exact moment and has
    /// run out only after it.
    /// </summary>
    DateTime endingTime { get; set; }

    void Init(IAbilityEffectConfig config, DateTime endingTime);
}

public interface IAbilityEffectStackable : IAbilityEffect
{
    /// <summary>
    /// Init leaves this at 0; AbilityEffects.TryAddEffect raises it to at least 1 when the effect
    /// goes on.
    /// </summary>
    int stacks { get; set; }

    int maxStacks { get; }
}

public interface IAbilityEffectHealthPenalty : IAbilityEffectStackable
{
    /// <summary>Share of the maximum health.</summary>
    float healthDecreaseMp { get; }
}

public interface IAbilityEffectMovement : IAbilityEffect
{
    /// <summary>
    /// Factors of several effects are multiplied, so 0.5 and 0.8 give 0.4, and a stun's 0 stops the
    /// character whatever else is on it.
    /// </summary>
    float movementSpeedScale { get; }
}

public interface IAbilityEffectImmunity : IAbilityEffect;

public interface IAbilityEffectInvisible : IAbilityEffect;

/// <summary>The player loses it by attacking.</summary>
public interface IAbilityEffectCancellableOnAttack : IAbilityEffect;

public class AbilityEffect : IAbilityEffect
{
    public int id { get; private set; }

    public AbilityEffectType type { get; private set; }

    public float chance { get; private set; }

    public DateTime endingTime { get; set; }

    public virtual void Init(IAbilityEffectConfig config, DateTime endingTime) =>
        (id, type, chance, this.endingTime) = (config.serverId, config.type, config.chance, endingTime);
}

public sealed class StunEffect : AbilityEffect, IAbilityEffectMovement
{
    public float movementSpeedScale => 0;
}

public sealed class SlowdownEffect : AbilityEffect, IAbilityEffectMovement
{
    public float movementSpeedScale { get; private set; }

    public override void Init(IAbilityEffectConfig config, DateTime endingTime)
    {
        base.Init(config, endingTime);
        // The cast throws for another config class; RegisterEffects keeps the two matched by
        // registering them under one name.
        movementSpeedScale = ((SlowdownAbilityEffectConfig)config).slowdown;
    }
}

public sealed class DeathPenaltyEffect : AbilityEffect, IAbilityEffectHealthPenalty
{
    private float m_healthMultiplier;

    public int stacks { get; set; }

    public int maxStacks { get; private set; }

    /// <summary>
    /// With a multiplier of 0.1 and at most 3 stacks, 2 stacks give 0.2, and 5 are cut to 3 and
    /// give 0.3.
    /// </summary>
    public float healthDecreaseMp => m_healthMultiplier * Math.Clamp(stacks, 0, maxStacks);

    public override void Init(IAbilityEffectConfig config, DateTime endingTime)
    {
        base.Init(config, endingTime);
        var penalty = (DeathPenaltyAbilityEffectConfig)config;
        (m_healthMultiplier, maxStacks) = (penalty.healthMultiplier, penalty.maxStacks);
    }
}

public sealed class ResurrectionEffect : AbilityEffect, IAbilityEffectInvisible, IAbilityEffectCancellableOnAttack;

public sealed class ImmunityEffect : AbilityEffect, IAbilityEffectImmunity;
