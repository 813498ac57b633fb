/*
 * Stateless scalar maths for angles in degrees, interpolation and damped motion. Repeat does the
 * wrapping for DeltaAngle and PingPong. SmoothDamp's velocity belongs to the caller, who passes it
 * in again on the next call.
 */
namespace Quarry.Engine;

public static class Scalars
{
    public const float ToDegrees = 180 / MathF.PI;
    public const float ToRadians = MathF.PI / 180;

    public static float Lerp(float from, float to, float t) => from + (to - from) * Math.Clamp(t, 0, 1);

    public static float MoveTowards(float from, float to, float step) =>
        MathF.Abs(to - from) <= step ? to : from + MathF.Sign(to - from) * step;

    /// <summary>The shorter way from one angle to another, -180 to 180 degrees.</summary>
    public static float DeltaAngle(float from, float to)
    {
        // From 350 to 10, -340 wraps to 20; from 10 to 350, 340 stays and then becomes -20.
        var delta = Repeat(to - from, 360);
        return delta > 180 ? delta - 360 : delta;
    }

    /// <summary>
    /// Floor rounds down, so negatives wrap upwards: -30 with length 360 gives 330.
    /// </summary>
    public static float Repeat(float value, float length) => Math.Clamp(value - MathF.Floor(value / length) * length, 0, length);

    public static float PingPong(float value, float length)
    {
        value = Repeat(value, length * 2);
        return length - MathF.Abs(value - length);
    }

    /// <summary>Equal up to a millionth of the larger value.</summary>
    public static bool Approximately(float a, float b) =>
        MathF.Abs(b - a) < MathF.Max(1e-6f * MathF.Max(MathF.Abs(a), MathF.Abs(b)), float.Epsilon * 8);

    public static float SmoothDamp(float from, float to, ref float velocity, float seconds, float delta)
    {
        if (delta <= 0) return from;
        var omega = 2 / MathF.Max(0.0001f, seconds);
        var x = omega * delta;
        // Approximates e^-x and stays between 0 and 1 for positive x, so a long frame can't make
        // the spring blow up.
        var decay = 1 / (1 + x + 0.48f * x * x + 0.235f * x * x * x);
        var change = from - to;
        var temp = (velocity + omega * change) * delta;
        velocity = (velocity - omega * temp) * decay;
        var result = to + (change + temp) * decay;
        // Stops at the target instead of running past it.
        if (to - from > 0 != result > to) return result;
        // Leftover speed would carry the next call past the target.
        velocity = 0;
        return to;
    }

    /// <summary>
    /// The result isn't wrapped: from 350 to 10 it heads for 370.
    /// </summary>
    public static float SmoothDampAngle(float from, float to, ref float velocity, float seconds, float delta) =>
        SmoothDamp(from, from + DeltaAngle(from, to), ref velocity, seconds, delta);
}
