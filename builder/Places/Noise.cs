using System.Numerics;

namespace Quarry.Builder.Places;

/// <summary>Random values that are the same in every run and on every machine.</summary>
internal static class Noise
{
    /// <summary>0 to 1 for each pair of whole numbers.</summary>
    public static float Of(int x, int y, int seed = 0)
    {
        var n = unchecked((uint)(x * 374761393 + y * 668265263 + seed * 974634777));
        n = (n ^ n >> 13) * 1274126177;
        n = (n ^ n >> 16) * 2246822519;
        return ((n ^ n >> 15) & 0xFFFFFF) / (float)0x1000000;
    }

    /// <summary>-1 to 1, changing softly over about the given distance.</summary>
    public static float At(Vector2 p, float size, int seed = 0)
    {
        p /= size;
        var (x, y) = ((int)MathF.Floor(p.X), (int)MathF.Floor(p.Y));
        var (u, v) = (Ease(p.X - x), Ease(p.Y - y));
        var low = float.Lerp(Of(x, y, seed), Of(x + 1, y, seed), u);
        var high = float.Lerp(Of(x, y + 1, seed), Of(x + 1, y + 1, seed), u);
        return float.Lerp(low, high, v) * 2 - 1;
    }

    /// <summary>Coarse and fine together.</summary>
    public static float Rough(Vector2 p, float size, int seed = 0) =>
        At(p, size, seed) * 0.6f + At(p, size * 0.45f, seed + 1) * 0.28f + At(p, size * 0.2f, seed + 2) * 0.12f;

    /// <summary>0 below the first value, 1 above the second, softly between them.</summary>
    public static float Step(float from, float to, float value) => Ease(Math.Clamp((value - from) / (to - from), 0, 1));

    private static float Ease(float t) => t * t * (3 - 2 * t);
}
