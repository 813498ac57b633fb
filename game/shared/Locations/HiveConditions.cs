/*
 * Describes the conditions for waking a hive as plain data, one class for each kind, with nothing
 * here that checks them. The type is fixed by the class, and a reader uses it to pick the narrower
 * interface that carries the value, such as the distance. The manual kind has no value, so it has
 * no interface of its own.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Converters;

namespace AV.Q4.Shared.Hive;

/// <summary>
/// Written to JSON by name, as "DEAD_ENEMY", not by number. Members may change places, but a
/// renamed one no longer matches the JSON already written.
/// </summary>
[JsonConverter(typeof(StringEnumConverter))]
public enum HiveConditionType
{
    DEAD_ENEMY,
    INTERACT_OBJECT,
    DISTANCE,
    MANUAL,
}

/// <summary>What must happen before a hive awakes.</summary>
public interface IReadOnlyHiveCondition
{
    HiveConditionType type { get; }
}

public interface IReadOnlyDeadEnemyHiveCondition : IReadOnlyHiveCondition
{
    int targetEnemyId { get; }
}

public interface IReadOnlyInteractHiveCondition : IReadOnlyHiveCondition
{
    int interactiveObjectId { get; }
}

public interface IReadOnlyDistanceHiveCondition : IReadOnlyHiveCondition
{
    float distance { get; }
}

public abstract class BaseHiveConditionState : IReadOnlyHiveCondition
{
    public abstract HiveConditionType type { get; }
}

public sealed class DeadEnemyHiveConditionState : BaseHiveConditionState, IReadOnlyDeadEnemyHiveCondition
{
    public override HiveConditionType type => HiveConditionType.DEAD_ENEMY;

    public int targetEnemyId { get; set; }
}

public sealed class InteractHiveConditionState : BaseHiveConditionState, IReadOnlyInteractHiveCondition
{
    public override HiveConditionType type => HiveConditionType.INTERACT_OBJECT;

    public int interactiveObjectId { get; set; }
}

public sealed class DistanceHiveConditionState : BaseHiveConditionState, IReadOnlyDistanceHiveCondition
{
    public override HiveConditionType type => HiveConditionType.DISTANCE;

    public float distance { get; set; }
}

public sealed class ManualHiveConditionState : BaseHiveConditionState
{
    public override HiveConditionType type => HiveConditionType.MANUAL;
}
