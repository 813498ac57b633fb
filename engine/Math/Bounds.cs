/*
 * Grows upright boxes from points or other boxes and tests them against points, straight ways and
 * boxes. Nothing enforces that Min lies below Max, and Empty relies on that: its reversed
 * infinities give way to the first point added, which then becomes both Min and Max.
 */
using System.Numerics;

namespace Quarry.Engine;

/// <summary>An upright box in space, its faces included.</summary>
public readonly record struct Bounds(Vector3 Min, Vector3 Max)
{
    /// <summary>Holds nothing; grows with whatever is added.</summary>
    public static readonly Bounds Empty = new(new Vector3(float.PositiveInfinity), new Vector3(float.NegativeInfinity));

    public Vector3 Center => (Min + Max) / 2;

    public Vector3 Extents => (Max - Min) / 2;

    public static Bounds Around(Vector3 center, Vector3 extents) => new(center - extents, center + extents);

    public Bounds With(Vector3 point) => new(Vector3.Min(Min, point), Vector3.Max(Max, point));

    public Bounds With(Bounds other) => new(Vector3.Min(Min, other.Min), Vector3.Max(Max, other.Max));

    public Bounds Grown(float by) => new(Min - new Vector3(by), Max + new Vector3(by));

    public bool Contains(Vector3 p) =>
        p.X >= Min.X && p.Y >= Min.Y && p.Z >= Min.Z && p.X <= Max.X && p.Y <= Max.Y && p.Z <= Max.Z;

    /// <summary>Whether the straight way between two points touches it.</summary>
    public bool IsCrossed(Vector3 from, Vector3 to)
    {
        // Shares of the way, 0 at the start and 1 at the end, between which it is inside on the
        // axes checked so far.
        var (enter, leave) = (0f, 1f);
        for (var axis = 0; axis < 3; axis++)
        {
            var (at, way) = (from[axis], to[axis] - from[axis]);
            // Hardly any movement along this axis: dividing by it would be meaningless, so the
            // position alone decides.
            if (MathF.Abs(way) < 1e-6f)
            {
                if (at < Min[axis] || at > Max[axis]) return false;
                continue;
            }
            // With faces at 0 and 2, going from -2 to 2 gives 0.5 and 1. Going the other way swaps
            // which face comes first, so the two are ordered before use.
            var (a, b) = ((Min[axis] - at) / way, (Max[axis] - at) / way);
            (enter, leave) = (MathF.Max(enter, MathF.Min(a, b)), MathF.Min(leave, MathF.Max(a, b)));
        }
        return enter <= leave;
    }

    public bool Overlaps(Bounds other) =>
        Min.X <= other.Max.X && Max.X >= other.Min.X &&
        Min.Y <= other.Max.Y && Max.Y >= other.Min.Y &&
        Min.Z <= other.Max.Z && Max.Z >= other.Min.Z;
}
