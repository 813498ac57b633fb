using System.Numerics;

namespace Quarry.Engine;

/// <summary>How far apart two convex shapes are, and when a moving one arrives.</summary>
internal static class ConvexDistance
{
    private const float Touching = 0.002f;

    /// <summary>Gap between the shapes, 0 or less when they overlap; <paramref name="away"/> points from b to a.</summary>
    public static float Between(in Convex a, in Convex b, out Vector3 away)
    {
        var margins = a.Margin + b.Margin;
        var point = ClosestOfDifference(a, b);
        var length = point.Length();
        away = length > 1e-6f ? point / length : Vector3.UnitY;
        return length - margins;
    }

    /// <summary>Moves a along a unit direction until it touches b. Shapes that overlap at the start count as distance 0.</summary>
    public static bool Sweep(in Convex a, Vector3 direction, float length, in Convex b, out float distance, out Vector3 normal)
    {
        distance = 0;
        var gap = 0f;
        normal = -direction;
        for (var i = 0; i < 40; i++)
        {
            gap = Between(a.MovedBy(direction * distance), b, out normal);
            if (gap <= Touching) return true;
            var approach = -Vector3.Dot(direction, normal);
            if (approach <= 1e-6f) return false;
            // Close to the surface the normal is inexact. Without this limit, a shape gliding along it could step right through.
            distance += gap / MathF.Max(approach, 0.02f);
            if (distance > length) return false;
        }
        return gap < Touching * 5;
    }

    /// <summary>
    /// The point of the shapes' difference that is nearest to the origin: its length is their distance.
    /// Walks a simplex towards the origin until nothing lies nearer.
    /// </summary>
    private static Vector3 ClosestOfDifference(in Convex a, in Convex b)
    {
        Span<Vector3> simplex = stackalloc Vector3[4];
        var count = 0;
        var closest = a.Center - b.Center;
        if (closest == Vector3.Zero) closest = Vector3.UnitX;
        var best = float.MaxValue;
        for (var i = 0; i < 24; i++)
        {
            var corner = a.Support(-closest) - b.Support(closest);
            var reached = closest.LengthSquared();
            if (count > 0 && reached - Vector3.Dot(closest, corner) <= reached * 1e-5f + 1e-9f) break;
            simplex[count++] = corner;
            closest = Reduce(simplex, ref count);
            var squared = closest.LengthSquared();
            if (count == 4 || squared < 1e-10f) return Vector3.Zero;
            // Because of rounding, a step may bring nothing nearer. The search would then never end.
            if (squared >= best) break;
            best = squared;
        }
        return closest;
    }

    /// <summary>Nearest point of the simplex to the origin; keeps only the corners that carry it.</summary>
    private static Vector3 Reduce(Span<Vector3> s, ref int count)
    {
        switch (count)
        {
            case 1:
                return s[0];
            case 2:
                return Segment(s, ref count);
            case 3:
                return Triangle(s, ref count);
            default:
                return Tetrahedron(s, ref count);
        }
    }

    private static Vector3 Segment(Span<Vector3> s, ref int count)
    {
        var way = s[1] - s[0];
        var t = -Vector3.Dot(s[0], way);
        var squared = way.LengthSquared();
        if (t <= 0 || squared < 1e-12f)
        {
            count = 1;
            return s[0];
        }
        if (t >= squared)
        {
            s[0] = s[1];
            count = 1;
            return s[0];
        }
        return s[0] + way * (t / squared);
    }

    private static Vector3 Triangle(Span<Vector3> s, ref int count)
    {
        var (a, b, c) = (s[0], s[1], s[2]);
        var (ab, ac) = (b - a, c - a);
        var (d1, d2) = (-Vector3.Dot(ab, a), -Vector3.Dot(ac, a));
        if (d1 <= 0 && d2 <= 0) return Keep(s, ref count, a);
        var (d3, d4) = (-Vector3.Dot(ab, b), -Vector3.Dot(ac, b));
        if (d3 >= 0 && d4 <= d3) return Keep(s, ref count, b);
        var vc = d1 * d4 - d3 * d2;
        if (vc <= 0 && d1 >= 0 && d3 <= 0) return Keep(s, ref count, a, b, d1 / (d1 - d3));
        var (d5, d6) = (-Vector3.Dot(ab, c), -Vector3.Dot(ac, c));
        if (d6 >= 0 && d5 <= d6) return Keep(s, ref count, c);
        var vb = d5 * d2 - d1 * d6;
        if (vb <= 0 && d2 >= 0 && d6 <= 0) return Keep(s, ref count, a, c, d2 / (d2 - d6));
        var va = d3 * d6 - d5 * d4;
        if (va <= 0 && d4 - d3 >= 0 && d5 - d6 >= 0) return Keep(s, ref count, b, c, (d4 - d3) / (d4 - d3 + (d5 - d6)));
        var sum = va + vb + vc;
        return sum > 0 ? a + ab * (vb / sum) + ac * (vc / sum) : Keep(s, ref count, a);
    }

    private static Vector3 Tetrahedron(Span<Vector3> s, ref int count)
    {
        Span<Vector3> face = stackalloc Vector3[3];
        Span<Vector3> bestFace = stackalloc Vector3[3];
        var (best, bestCount, closest) = (float.MaxValue, 0, Vector3.Zero);
        for (var left = 0; left < 4; left++)
        {
            var n = 0;
            for (var i = 0; i < 4; i++)
            {
                if (i != left) face[n++] = s[i];
            }
            var normal = Vector3.Cross(face[1] - face[0], face[2] - face[0]);
            var (toOrigin, toCorner) = (-Vector3.Dot(normal, face[0]), Vector3.Dot(normal, s[left] - face[0]));
            // The origin lies behind this face if it is on the same side as the fourth corner.
            // Four corners of one side of a box make a flat simplex, which has no inside.
            var isFlat = toCorner * toCorner < 1e-8f * normal.LengthSquared();
            if (!isFlat && toOrigin * toCorner > 0) continue;
            var kept = 3;
            var point = Triangle(face, ref kept);
            if (point.LengthSquared() >= best) continue;
            (best, bestCount, closest) = (point.LengthSquared(), kept, point);
            face.CopyTo(bestFace);
        }
        if (bestCount == 0) return Vector3.Zero;
        bestFace[..bestCount].CopyTo(s);
        count = bestCount;
        return closest;
    }

    private static Vector3 Keep(Span<Vector3> s, ref int count, Vector3 corner)
    {
        s[0] = corner;
        count = 1;
        return corner;
    }

    private static Vector3 Keep(Span<Vector3> s, ref int count, Vector3 a, Vector3 b, float t)
    {
        (s[0], s[1]) = (a, b);
        count = 2;
        return a + (b - a) * t;
    }
}
