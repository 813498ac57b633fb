using SkiaSharp;

namespace Quarry.Builder.Films;

/// <summary>How things in films come, go and change.</summary>
internal static class Motion
{
    /// <summary>From 0 to 1, slow at both ends.</summary>
    public static float Smooth(float x) => Math.Clamp(x, 0, 1) is var c ? c * c * (3 - 2 * c) : 0;

    /// <summary>From 0 past 1 and back, like a spring.</summary>
    public static float Spring(float x, float swings = 2.2f) => x <= 0 ? 0 : 1 - MathF.Exp(-4.5f * x) * MathF.Cos(x * swings * MathF.Tau);

    public static SKColor Mix(SKColor a, SKColor b, float share) => new(
        (byte)float.Lerp(a.Red, b.Red, share), (byte)float.Lerp(a.Green, b.Green, share), (byte)float.Lerp(a.Blue, b.Blue, share));
}
