using System.Numerics;
using Quarry.Engine;

namespace AV.Q4.Client.Core.Combat.Abilities;

public static class AbilityUtils
{
    /// <summary>The point on the ground, or the foot of the first thing on the way to it.</summary>
    public static Vector3 CalculateCollisionPoint(Vector3 from, Vector3 to) => Cast(from, to - from, to);

    /// <param name="way">From one unit above the start.</param>
    internal static Vector3 Cast(Vector3 from, Vector3 way, Vector3 to) =>
        Physics.Raycast(from + Vector3.UnitY, way, out var hit, way.Length(), QuarryPhysics.TargetingLayerMask, TriggerMode.Ignore)
            ? hit.Point - Vector3.UnitY
            : to;

    /// <summary>Turns what the finger says into a way over the ground, as the camera sees it.</summary>
    internal static Vector3 ToOffset(Vector3 aim, float reach) => new(
        (Math.Clamp(aim.X, 0, 1) * 2 - 1) * reach, 0, (Math.Clamp(aim.Z, 0, 1) * 2 - 1) * reach);

    /// <summary>The other way round, for a way in the world that a camera with this yaw sees.</summary>
    internal static Vector3 ToAim(Vector3 way, float yaw, float reach)
    {
        var seen = Vector3.Transform(way.Flat(), Rotations.Yaw(-yaw)) / reach;
        return (seen / MathF.Max(1, seen.Length()) + Vector3.One) / 2;
    }
}
