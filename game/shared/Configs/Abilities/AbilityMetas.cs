/*
 * Gives the ability types their parameter classes, each used as the TMeta of AbilityConfig and
 * filled from the "meta" object in the JSON. AbilityConfigInitializer picks the class by ability
 * type, and two interfaces steer what it does next: IAbilityEffectMeta lets it bind an effect, and
 * IEnemyAbilityMeta lifts the demand for an icon. Validate checks the common fields around these
 * parameters, not the parameters themselves. A value that the JSON omits keeps its default.
 */
namespace AV.Q4.Shared.Configs.Abilities;

/// <summary>Parameters that name an effect which the ability applies.</summary>
public interface IAbilityEffectMeta
{
    /// <summary>
    /// Empty means that no effect is bound; a name missing from the effect list makes BindEffects
    /// throw a ConfigException.
    /// </summary>
    string effectName { get; }
}

/// <summary>Parameters of an enemy's ability, which needs no icon.</summary>
public interface IEnemyAbilityMeta;

/// <summary>
/// Implements neither interface, so its config must have an icon and gets no effect.
/// </summary>
public sealed class PushBackAbilityMeta
{
    public int aoeAngle { get; set; }
    public float aoeRadius { get; set; }
}

public sealed class RollAbilityMeta : IAbilityEffectMeta
{
    public float movementSpeed { get; set; }
    public string effectName { get; set; } = "";
}

/// <summary>
/// For abilities whose only parameter is the effect.
/// </summary>
public sealed class SimpleAbilityEffectMeta : IAbilityEffectMeta
{
    public string effectName { get; set; } = "";
}

public sealed class CoolingAbilityMeta
{
    public float coolingDuration { get; set; }
    public float coolingValue { get; set; }
    public float startCooldown { get; set; }
}

/// <summary>
/// An entry without a prefab keeps "Grenade", because Json.NET leaves properties that the JSON
/// omits at their initial value.
/// </summary>
public sealed class GrenadeAbilityMeta
{
    /// <summary>What is thrown.</summary>
    public string prefab { get; set; } = "Grenade";
    public float preparingDuration { get; set; }
    public float throwingDuration { get; set; }
    public float grenadeSpeed { get; set; }
    public float explosionRadius { get; set; }
    public float explosionDelay { get; set; }
    public float startCooldown { get; set; }
}

/// <summary>
/// IsPrepared lists SNIPER, so the config's "prepared" has to be true although no preparing time is
/// given here.
/// </summary>
public sealed class SniperAbilityMeta
{
    public float shotVisualizeTime { get; set; }
}

public sealed class DashMeta : IEnemyAbilityMeta, IAbilityEffectMeta
{
    public float preparingDuration { get; set; }
    public float movementSpeed { get; set; }
    public string effectName { get; set; } = "";
}

/// <summary>
/// IsPrepared doesn't list EXPLOSION, nor EXPLODING_PROJECTILE: a preparingDuration here doesn't
/// mean that the config's "prepared" is set.
/// </summary>
public sealed class ExplosionMeta : IEnemyAbilityMeta, IAbilityEffectMeta
{
    public float preparingDuration { get; set; }
    public string effectName { get; set; } = "";
    public float explosionRadius { get; set; }
}

public sealed class ExplodingProjectileMeta : IEnemyAbilityMeta
{
    public float preparingDuration { get; set; }
    public float explosionRadius { get; set; }
    public float projectileSpeed { get; set; }
}

public sealed class SquareAoeDamageMeta : IEnemyAbilityMeta
{
    public float damageDelay { get; set; }
    public float squareWidth { get; set; }
    public float squareLength { get; set; }
}

public sealed class SectorAoeDamageMeta : IEnemyAbilityMeta
{
    public float damageDelay { get; set; }
    public float sectorRadius { get; set; }
    public float sectorAngle { get; set; }
}

public sealed class ThrowingStonesMeta : IEnemyAbilityMeta
{
    public int stonesCount { get; set; }
    public float mainStoneAngle { get; set; }
    public float throwingDistance { get; set; }
    public float throwingSpeed { get; set; }
}

public sealed class JumpAoeDamageMeta : IEnemyAbilityMeta
{
    public float damageRadius { get; set; }
    public float trackingTime { get; set; }
    public float jumpDuration { get; set; }
}

public sealed class TargetedDashMeta : IEnemyAbilityMeta, IAbilityEffectMeta
{
    public float baseAnimationSpeed { get; set; }
    public float startSpeed { get; set; }
    public float maxSpeed { get; set; }
    public float acceleration { get; set; }
    public float rotationSpeed { get; set; }
    public float duration { get; set; }
    public string effectName { get; set; } = "";
}

public sealed class WaveAoeDamageMeta : IEnemyAbilityMeta
{
    public float preparingDuration { get; set; }
    public float startDamageRadius { get; set; }
    /// <summary>
    /// Separate from the config's own damage, which is a whole number and is the one that Validate
    /// checks.
    /// </summary>
    public float waveDamage { get; set; }
    public float maxWaveRadius { get; set; }
    public float waveSpeed { get; set; }
}

/// <summary>
/// The lists start empty, so code that walks them needs no null check when the JSON omits them.
/// Loading doesn't look up nestedAbility, as it does effectName; it stays a plain name.
/// </summary>
public sealed class SummonMeta : IEnemyAbilityMeta
{
    /// <summary>Ids of the column objects that it raises.</summary>
    public List<int> columns { get; set; } = [];

    /// <summary>Ids of the hives that it starts.</summary>
    public List<int> hives { get; set; } = [];

    /// <summary>The ability that is used meanwhile.</summary>
    public string nestedAbility { get; set; } = "";
    public int nestedAbilityUsageCount { get; set; }
    public float nestedAbilityUsageDelay { get; set; }
}
