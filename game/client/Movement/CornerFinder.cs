using System.Numerics;

namespace AV.Q4.Client.Core;

/// <summary>Helps whoever runs against the edge of something: nobody who steers wants to stop at a crate.</summary>
internal static class CornerFinder
{
    /// <summary>
    /// Metres to each side in which a way round is looked for. Anything wider is a wall, and the player means to stand at it.
    /// </summary>
    private const float REACH = 0.8f;
    private const float STEP = 0.2f;
    private const float AHEAD = 0.3f;

    /// <summary>The nearer side, square to the direction, past which the way is free.</summary>
    public static bool TryFindWayRound(Vector3 position, Vector3 direction, out Vector3 side)
    {
        var right = new Vector3(direction.Z, 0, -direction.X);
        for (var distance = STEP; distance <= REACH; distance += STEP)
        {
            if (IsFree(position, side = right, direction, distance) || IsFree(position, side = -right, direction, distance)) return true;
        }
        side = Vector3.Zero;
        return false;
    }

    // A slanted edge may stand in the way a little, the place behind it must be quite free.
    private static bool IsFree(Vector3 position, Vector3 side, Vector3 direction, float distance) =>
        StraightWay.IsGround(position + side * distance, STEP)
        && StraightWay.IsGround(position + side * distance + direction * AHEAD, 0.01f);
}
