using System.Numerics;

namespace Quarry.Engine;

/// <summary>Vector arithmetic as the game relies on it: never NaN, never an exception.</summary>
public static class Vectors
{
    private const float Shortest = 0.00001f;

    /// <summary>Length 1, or the zero vector for anything shorter than can be trusted.</summary>
    public static Vector3 Normalized(this Vector3 v)
    {
        var length = v.Length();
        return length > Shortest ? v / length : Vector3.Zero;
    }

    public static Vector2 Normalized(this Vector2 v)
    {
        var length = v.Length();
        return length > Shortest ? v / length : Vector2.Zero;
    }

    public static bool IsSame(this Vector3 a, Vector3 b) => (a - b).LengthSquared() < 9.9999994e-11f;

    public static Vector3 Flat(this Vector3 v) => new(v.X, 0, v.Z);

    public static Vector3 WithY(this Vector3 v, float y) => new(v.X, y, v.Z);

    /// <summary>Degrees between two directions, 0 where one of them has no length.</summary>
    public static float Angle(Vector3 a, Vector3 b)
    {
        var lengths = MathF.Sqrt(a.LengthSquared() * b.LengthSquared());
        return lengths < 1e-15f ? 0 : MathF.Acos(Math.Clamp(Vector3.Dot(a, b) / lengths, -1, 1)) * Scalars.ToDegrees;
    }

    public static Vector3 Lerp(Vector3 from, Vector3 to, float t) => from + (to - from) * Math.Clamp(t, 0, 1);

    /// <summary>Turns the direction and stretches the length, each by its share.</summary>
    public static Vector3 Slerp(Vector3 from, Vector3 to, float t)
    {
        t = Math.Clamp(t, 0, 1);
        var (a, b) = (from.Length(), to.Length());
        if (a <= Shortest || b <= Shortest) return Lerp(from, to, t);
        var turn = Rotations.FromTo(from, to);
        return Vector3.Transform(from / a, Quaternion.Slerp(Quaternion.Identity, turn, t)) * (a + (b - a) * t);
    }

    /// <summary>At most one step closer, ending exactly on the target.</summary>
    public static Vector3 MoveTowards(Vector3 from, Vector3 to, float step)
    {
        var way = to - from;
        var length = way.Length();
        return length <= step || length == 0 ? to : from + way / length * step;
    }

    /// <summary>Follows a target like a critically damped spring; the caller keeps the velocity.</summary>
    public static Vector3 SmoothDamp(Vector3 from, Vector3 to, ref Vector3 velocity, float seconds, float delta)
    {
        return new Vector3(
            Scalars.SmoothDamp(from.X, to.X, ref velocity.X, seconds, delta),
            Scalars.SmoothDamp(from.Y, to.Y, ref velocity.Y, seconds, delta),
            Scalars.SmoothDamp(from.Z, to.Z, ref velocity.Z, seconds, delta));
    }

    internal static Vector3 DividedBy(this Vector3 a, Vector3 b) => new(
        b.X == 0 ? 0 : a.X / b.X, b.Y == 0 ? 0 : a.Y / b.Y, b.Z == 0 ? 0 : a.Z / b.Z);
}
