using System.Numerics;
using Quarry.Engine;

namespace AV.Q4.Client;

/// <summary>Tells whether a character can walk from one point to another. The path passed in then holds the way.</summary>
public static class NavMeshUtilities
{
    private const float MinLength = 0.001f;
    private const float ArrivalSquared = 0.01f;

    public static bool IsValidPath(NavPath path, Vector3 from, Vector3 to, bool validateLength) =>
        IsPlace(to) && Navigation.FindPath(from, to, path) && IsUsable(path, to, validateLength);

    public static bool IsValidDestination(NavAgent agent, NavPath path, Vector3 destination, bool validateLength) =>
        IsPlace(destination) && agent.Enabled && agent.FindPath(destination, path) && IsUsable(path, destination, validateLength);

    /// <summary>-1 when there is no way at all.</summary>
    public static float CalculatePathLength(NavPath path, Vector3 from, Vector3 to) =>
        Navigation.FindPath(from, to, path) ? CalculatePathLength(path, to) : -1;

    /// <summary>
    /// The sum of the squared lengths between the corners, to which all callers are tuned; -1 for a path that doesn't
    /// end at the destination.
    /// </summary>
    public static float CalculatePathLength(NavPath path, Vector3 destination)
    {
        var corners = path.Corners;
        if (corners.Count < 2 || Vector3.DistanceSquared(corners[^1], destination) > ArrivalSquared) return -1;
        var length = 0f;
        for (var i = 1; i < corners.Count; i++) length += Vector3.DistanceSquared(corners[i - 1], corners[i]);
        return length;
    }

    /// <summary>False for a target that was never set (zero) and for one that is gone (infinitely far away).</summary>
    private static bool IsPlace(Vector3 point) => !point.IsSame(Vector3.Zero) && float.IsFinite(point.LengthSquared());

    private static bool IsUsable(NavPath path, Vector3 to, bool validateLength) =>
        path.Status == NavPathStatus.Complete && (!validateLength || CalculatePathLength(path, to) is > MinLength and < float.PositiveInfinity);
}
