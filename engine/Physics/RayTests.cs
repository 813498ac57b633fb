/*
 * Works out where a ray meets a sphere, a capsule or a triangle, and whether it meets a box.
 * Capsule tries its side first and leaves its ends to Sphere. A ray that starts inside a sphere or
 * capsule misses it, while a box around the origin counts as touched. The distance and normal
 * handed out mean something only when the result is true.
 */
using System.Numerics;

namespace Quarry.Engine;

/// <summary>Where a ray of unit direction enters a shape from outside.</summary>
internal static class RayTests
{
    public static bool Sphere(
        Vector3 origin, Vector3 direction, float length, Vector3 center, float radius, out float distance, out Vector3 normal)
    {
        distance = 0;
        normal = default;
        var from = origin - center;
        var inside = from.LengthSquared() - radius * radius;
        var approach = Vector3.Dot(from, direction);
        // The origin lies in or on the sphere, or the ray leads away from the centre.
        if (inside <= 0 || approach >= 0) return false;
        var root = approach * approach - inside;
        if (root < 0) return false;
        // The smaller solution of the quadratic is the entry. With the centre 5 ahead and radius
        // 1, approach is -5, inside 24 and root 1, so the distance is 4.
        distance = -approach - MathF.Sqrt(root);
        if (distance > length) return false;
        normal = (from + direction * distance) / radius;
        return true;
    }

    public static bool Capsule(
        Vector3 origin, Vector3 direction, float length, Vector3 a, Vector3 b, float radius, out float distance, out Vector3 normal)
    {
        var axis = b - a;
        var height = axis.Length();
        // Too short to give a direction; dividing by the height would blow up.
        if (height < 1e-5f) return Sphere(origin, direction, length, a, radius, out distance, out normal);
        distance = 0;
        normal = default;
        axis /= height;

        var from = origin - a;
        // The point of the axis nearest to the origin; closer to it than the radius means inside
        // the capsule.
        var along = Math.Clamp(Vector3.Dot(from, axis), 0, height);
        if ((from - axis * along).LengthSquared() <= radius * radius) return false;

        // The side: a circle seen along the axis.
        var flatFrom = from - axis * Vector3.Dot(from, axis);
        // Without its part along the axis the direction is no longer of unit length, so qa has to
        // stay in the quadratic.
        var flatDirection = direction - axis * Vector3.Dot(direction, axis);
        var (qa, qb, qc) = (flatDirection.LengthSquared(), Vector3.Dot(flatFrom, flatDirection), flatFrom.LengthSquared() - radius * radius);
        // Skipped when the ray runs along the axis or starts within the endless cylinder: it can
        // then enter only through an end.
        if (qa > 1e-10f && qc > 0)
        {
            var root = qb * qb - qa * qc;
            // Both ends lie within the endless cylinder, so a ray that misses that misses them
            // too.
            if (root < 0 || qb >= 0) return false;
            var at = (-qb - MathF.Sqrt(root)) / qa;
            var up = Vector3.Dot(from + direction * at, axis);
            if (up >= 0 && up <= height)
            {
                distance = at;
                normal = (flatFrom + flatDirection * at) / radius;
                return at <= length;
            }
        }
        // The nearer of the two round ends.
        var low = Sphere(origin, direction, length, a, radius, out var lowAt, out var lowNormal);
        var high = Sphere(origin, direction, length, b, radius, out var highAt, out var highNormal);
        if (!low && !high) return false;
        (distance, normal) = low && (!high || lowAt <= highAt) ? (lowAt, lowNormal) : (highAt, highNormal);
        return true;
    }

    public static bool Triangle(Vector3 origin, Vector3 direction, float length, Vector3 a, Vector3 b, Vector3 c, out float distance)
    {
        distance = 0;
        var (ab, ac) = (b - a, c - a);
        var p = Vector3.Cross(direction, ac);
        // Positive only if the ray runs against the cross product of ab and ac. Rays from behind,
        // along the plane, or at a triangle without area end here.
        var facing = Vector3.Dot(ab, p);
        if (facing < 1e-9f) return false;
        var from = origin - a;
        var u = Vector3.Dot(from, p);
        // u and v are still multiplied by facing, so they are compared with it instead of 1, and
        // only a hit pays for the division.
        if (u < 0 || u > facing) return false;
        var q = Vector3.Cross(from, ab);
        var v = Vector3.Dot(direction, q);
        if (v < 0 || u + v > facing) return false;
        distance = Vector3.Dot(ac, q) / facing;
        return distance > 0 && distance <= length;
    }

    /// <summary>Whether a ray meets an upright box at all.</summary>
    public static bool Touches(in Bounds box, Vector3 origin, Vector3 inverseDirection, float length)
    {
        var a = (box.Min - origin) * inverseDirection;
        var b = (box.Max - origin) * inverseDirection;
        var near = Vector3.Min(a, b);
        var far = Vector3.Max(a, b);
        // Starting at 0 leaves out boxes behind the origin. The ray meets the box if it has
        // entered all three pairs of planes before leaving any.
        var enter = MathF.Max(MathF.Max(near.X, near.Y), MathF.Max(near.Z, 0));
        var leave = MathF.Min(MathF.Min(far.X, far.Y), MathF.Min(far.Z, length));
        return enter <= leave;
    }
}
