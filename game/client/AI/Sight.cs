using System.Numerics;
using Quarry.Engine;

namespace AV.Q4.Client.Core.AI;

/// <summary>What stands between two characters, for a shot and for a walk.</summary>
internal static class Sight
{
    /// <summary>Everything but presence zones.</summary>
    public const int AnyLayer = ~(1 << Layers.Trigger);

    private static readonly NavPath s_path = new();

    /// <summary>Who stands first in the line: the target itself, or somebody else. Nobody where a thing does.</summary>
    public static IDamageTarget? FindFirst(IDamageTarget from, IDamageTarget target, int mask)
    {
        var way = target.physicsPos - from.physicsPos;
        return Physics.Raycast(from.physicsPos + Vector3.UnitY, way, out var hit, way.Length(), mask, TriggerMode.Ignore) ? hit.Owner<IDamageTarget>() : null;
    }

    /// <summary>Another character in the line counts as an obstacle, too.</summary>
    public static bool HasObstaclesBetween(ICombatCharacter requester, IDamageTarget target, int mask) => FindFirst(requester, target, mask) != target;

    public static bool HasObstaclesBetween(ICombatCharacter requester, IDamageTarget target) =>
        HasObstaclesBetween(requester, target, QuarryPhysics.TargetingLayerMask);

    public static bool IsValidTargetByPath(ICombatCharacter requester, IDamageTarget target) =>
        NavMeshUtilities.IsValidPath(s_path, requester.pos, target.pos, validateLength: true);
}
