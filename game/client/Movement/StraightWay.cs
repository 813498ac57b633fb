using System.Numerics;
using Quarry.Engine;

namespace AV.Q4.Client.Core;

/// <summary>What stops somebody who runs straight ahead: sandbags as well as walls.</summary>
internal static class StraightWay
{
    private const float STEP = 0.25f;

    /// <summary>How far he comes, at most the whole way.</summary>
    public static float FindLength(Vector3 from, Vector3 way)
    {
        var (length, direction) = (way.Length(), way.Normalized());
        for (var made = STEP; made < length; made += STEP)
        {
            if (!IsGround(from + direction * made, STEP)) return made - STEP;
        }
        return length;
    }

    /// <param name="tolerance">How far beside the ground the point may lie.</param>
    public static bool IsGround(Vector3 point, float tolerance) =>
        Navigation.Sample(point, 0.5f, out var nearest) && point.GetFlatDirectionTo(nearest).LengthSquared() <= tolerance * tolerance;
}
