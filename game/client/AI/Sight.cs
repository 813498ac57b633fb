using Quarry.Engine;

namespace AV.Q4.Client.Core.AI;

/// <summary>What stands between two characters, for a shot and for a walk.</summary>
internal static class Sight
{
    /// <summary>Everything but presence zones.</summary>
    public const int AnyLayer = ~(1 << Layers.Trigger);

    private static readonly NavPath s_path = new();

    /// <summary>Another character in the line counts as an obstacle, too.</summary>
    public static bool HasObstaclesBetween(ICombatCharacter requester, IDamageTarget target, int mask)
    {
        var way = target.physicsPos - requester.physicsPos;
        var origin = requester.physicsPos + System.Numerics.Vector3.UnitY;
        return !Physics.Raycast(origin, way, out var hit, way.Length(), mask, TriggerMode.Ignore) || hit.Owner<IDamageTarget>() != target;
    }

    public static bool HasObstaclesBetween(ICombatCharacter requester, IDamageTarget target) =>
        HasObstaclesBetween(requester, target, QuarryPhysics.TargetingLayerMask);

    public static bool IsValidTargetByPath(ICombatCharacter requester, IDamageTarget target) =>
        NavMeshUtilities.IsValidPath(s_path, requester.pos, target.pos, validateLength: true);
}
