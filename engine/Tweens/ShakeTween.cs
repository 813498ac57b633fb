/*
 * Shakes a transform with fading noise added to its local position. Each step swaps this tween's
 * previous offset for its new one in a sum shared by all shakes of that transform, so overlapping
 * shakes add up and PlaceOf can subtract the sum to find the resting place.
 */
using System.Numerics;
using System.Runtime.CompilerServices;

namespace Quarry.Engine;

internal sealed class ShakeTween : Tween
{
    /// <summary>
    /// Weak keys, so an entry doesn't keep its transform alive.
    /// </summary>
    private static readonly ConditionalWeakTable<Transform, Displacement> s_displaced = [];

    private readonly Transform m_target;
    private readonly float m_strength;
    private readonly float m_vibrato;
    private readonly int m_seed = Luck.Looks.Next(1000);
    private Vector3 m_offset;

    public ShakeTween(Transform target, float seconds, float strength, float vibrato)
        : base(target)
    {
        (m_target, m_strength, m_vibrato) = (target, strength, vibrato);
        Duration = seconds;
    }

    /// <summary>If other code has moved the target since the last frame, its position doesn't contain the offset of the shaking.</summary>
    public static Vector3 PlaceOf(Transform target) =>
        s_displaced.TryGetValue(target, out var displaced) && target.LocalPosition == displaced.LastPosition
            ? target.LocalPosition - displaced.Offset
            : target.LocalPosition;

    private protected override void Apply(float seconds)
    {
        var left = Duration > 0 ? 1 - Math.Clamp(seconds / Duration, 0, 1) : 0;
        // Squaring makes the shake fade quickly: halfway through, a quarter of the strength is
        // left.
        var offset = seconds < 0 ? Vector3.Zero : new Vector3(Wave(seconds, 0), Wave(seconds, 1), 0) * (m_strength * left * left);
        // Must come before the sum changes, since PlaceOf subtracts the sum that was last applied.
        var place = PlaceOf(m_target);
        var displaced = s_displaced.GetOrCreateValue(m_target);
        displaced.Offset += offset - m_offset;
        m_offset = offset;
        // Rounding can leave a tiny remainder in the sum; at the end it is dropped, so the target
        // rests exactly on its place.
        m_target.LocalPosition = left == 0 && displaced.Offset.LengthSquared() < 1e-10f ? place : place + displaced.Offset;
        displaced.LastPosition = m_target.LocalPosition;
    }

    /// <summary>Smooth noise between -1 and 1.</summary>
    private float Wave(float seconds, int axis)
    {
        var at = seconds * m_vibrato;
        var (step, t) = ((int)at, at - MathF.Floor(at));
        // Flattens the slope at both ends of a step, so the wave has no kinks.
        t = t * t * (3 - 2 * t);
        return Noise(step, axis) * (1 - t) + Noise(step + 1, axis) * t;
    }

    private float Noise(int step, int axis)
    {
        // Gives each axis its own numbers: step 3 uses 6 and 7, plus the seed.
        var hash = HashCode(step * 2 + axis + m_seed * 7919);
        return hash / (float)int.MaxValue * 2 - 1;
    }

    private static int HashCode(int value)
    {
        var x = (uint)value * 2654435761u;
        x ^= x >> 15;
        x *= 2246822519u;
        x ^= x >> 13;
        return (int)(x & int.MaxValue);
    }

    private sealed class Displacement
    {
        public Vector3 Offset;
        /// <summary>
        /// NaN equals nothing, so a new entry never matches and the current position counts as the
        /// place.
        /// </summary>
        public Vector3 LastPosition = new(float.NaN);
    }
}
