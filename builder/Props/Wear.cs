using System.Numerics;
using Quarry.Builder.Modelling;
using Quarry.Builder.Places;
using Quarry.Engine.Drawing;

namespace Quarry.Builder.Props;

/// <summary>What years outdoors do to painted metal, and light to its windows.</summary>
internal static class Wear
{
    private static readonly Color s_sky = Color.Parse("#9FB6C4");

    /// <summary>Rust that eats into a roof from its edges.</summary>
    /// <param name="middle">On the roof, a hair above it.</param>
    public static void Roof(Shape s, Vector3 middle, Vector2 half, Color paint, int seed)
    {
        // The larger the roof, the more patches of rust.
        for (var i = 0; i < 2 + (int)MathF.Min((half.X + half.Y) / 2, 3); i++)
        {
            // Each patch begins at another side, so that they don't lie in a row.
            var side = (i * 2 + seed) % 4;
            var (along, inward) = side % 2 == 0 ? (half.Y, half.X) : (half.X, half.Y);
            var corners = 5 + (i + seed) % 3;
            var width = MathF.Min(along * 0.45f, 0.35f + Noise.Of(i, seed, 141) * 0.45f);
            var at = (Noise.Of(i, seed, 142) * 2 - 1) * (along - width);
            var depth = MathF.Min(inward * 0.7f, 0.3f + Noise.Of(i, seed, 143) * 0.4f);
            var outline = new Vector3[corners];
            for (var c = 0; c < corners; c++)
            {
                var share = c / (corners - 1f);
                var reach = c == 0 || c == corners - 1 ? 0 : depth * MathF.Sin(share * MathF.PI) * (0.6f + Noise.Of(c, i + seed * 3, 144) * 0.6f);
                var (a, b) = (at + (share * 2 - 1) * width, inward - reach);
                outline[c] = middle + (side switch { 0 => new Vector3(b, 0, a), 1 => new Vector3(a, 0, b), 2 => new Vector3(-b, 0, a), _ => new Vector3(a, 0, -b) });
            }
            s.Facing(Color.Lerp(paint, Palette.Rust, 0.4f + i * 0.12f), Vector3.UnitY, outline);
        }
    }

    /// <summary>Two slanted strips in which a pane shows the sky.</summary>
    /// <param name="middle">On the pane, a hair before it; the pane stands upright and looks along z, or against it.</param>
    public static void Shine(Shape s, Vector3 middle, Vector2 size, float looksTo = 1)
    {
        foreach (var (at, width) in ((float, float)[])[(-0.18f, 0.12f), (-0.03f, 0.05f)])
        {
            var (low, high) = (size.X * at, size.X * at + size.Y * 0.45f);
            s.Facing(s_sky, new Vector3(0, 0, looksTo),
                middle + new Vector3(low, -size.Y / 2, 0), middle + new Vector3(low + width, -size.Y / 2, 0),
                middle + new Vector3(high + width, size.Y / 2, 0), middle + new Vector3(high, size.Y / 2, 0));
        }
    }
}
