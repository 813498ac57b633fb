using System.Numerics;
using Quarry.Engine;

namespace AV.Q4.Client.Core.AI;

/// <summary>What stands between two characters, for a shot and for a walk.</summary>
internal static class Sight
{
    /// <summary>Everything but presence zones.</summary>
    public const int AnyLayer = ~(1 << Layers.Trigger);

    private const float TOUCHING_SQUARED = 0.5f;

    private static readonly NavPath s_path = new();

    /// <summary>
    /// Nothing lies between two who stand in the same place, not even a way:
    /// they are pressed into one corner, or one kneels on the other.
    /// </summary>
    public static bool AreTouching(IDamageTarget a, IDamageTarget b) => Vector3.DistanceSquared(a.pos, b.pos) <= TOUCHING_SQUARED;

    /// <summary>Who stands first in the line: the target itself, or somebody else. Nobody where a thing does.</summary>
    public static IDamageTarget? FindFirst(IDamageTarget from, IDamageTarget target, int mask)
    {
        // The line would begin within the target, and not meet it.
        if (AreTouching(from, target)) return target;
        var way = target.physicsPos - from.physicsPos;
        return Physics.Raycast(from.physicsPos + Vector3.UnitY, way, out var hit, way.Length(), mask, TriggerMode.Ignore)
            ? hit.Owner<IDamageTarget>()
            : null;
    }

    /// <summary>Another character in the line counts as an obstacle, too.</summary>
    public static bool HasObstaclesBetween(ICombatCharacter requester, IDamageTarget target, int mask) =>
        FindFirst(requester, target, mask) != target;

    public static bool HasObstaclesBetween(ICombatCharacter requester, IDamageTarget target) =>
        HasObstaclesBetween(requester, target, QuarryPhysics.TargetingLayerMask);

    public static bool IsValidTargetByPath(ICombatCharacter requester, IDamageTarget target) =>
        AreTouching(requester, target) || NavMeshUtilities.IsValidPath(s_path, requester.pos, target.pos, validateLength: true);
}
