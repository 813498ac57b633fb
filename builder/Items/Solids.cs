using System.Numerics;
using Quarry.Builder.Modelling;
using Quarry.Engine.Drawing;

namespace Quarry.Builder.Items;

/// <summary>Bodies that small things are made of.</summary>
internal static class Solids
{
    /// <summary>A ring around the y axis with an angular section.</summary>
    /// <param name="radius">To the middle of the section.</param>
    public static void Hoop(this Shape s, Vector3 center, float radius, float halfWidth, float halfHeight, int sides, Color color)
    {
        Span<Vector2> section = [new(-1, -0.5f), new(-0.4f, -1), new(0.4f, -1), new(1, -0.5f), new(1, 0.5f), new(0.4f, 1), new(-0.4f, 1), new(-1, 0.5f)];
        var rings = new Vector3[section.Length][];
        for (var i = 0; i < rings.Length; i++)
        {
            var (out0, up) = (radius + section[i].X * halfWidth, section[i].Y * halfHeight);
            rings[i] = [.. Enumerable.Range(0, sides).Select(k => center + new Vector3(MathF.Sin(MathF.Tau * k / sides) * out0, up, MathF.Cos(MathF.Tau * k / sides) * out0))];
        }
        for (var i = 0; i < rings.Length; i++) s.Bridge(rings[i], rings[(i + 1) % rings.Length], color);
    }

    /// <summary>An outline in x and y, as thick as asked for, its front at +z. From its middle one must see every corner.</summary>
    public static void Plate(this Shape s, float thickness, Color color, params ReadOnlySpan<Vector2> outline)
    {
        var middle = Vector2.Zero;
        foreach (var corner in outline) middle += corner / outline.Length;
        var depth = new Vector3(0, 0, thickness / 2);
        for (var i = 0; i < outline.Length; i++)
        {
            var (a, b) = (new Vector3(outline[i], 0), new Vector3(outline[(i + 1) % outline.Length], 0));
            var (m, way) = (new Vector3(middle, 0), b - a);
            var outwards = new Vector3(way.Y, -way.X, 0);
            if (Vector3.Dot(outwards, a - m) < 0) outwards = -outwards;
            s.Facing(color, Vector3.UnitZ, m + depth, a + depth, b + depth);
            s.Facing(color, -Vector3.UnitZ, m - depth, a - depth, b - depth);
            s.Facing(color.Times(0.85f), outwards, a - depth, b - depth, b + depth, a + depth);
        }
    }

    /// <summary>Lies along x with its middle above the place.</summary>
    public static void Log(this Shape s, Vector3 center, float length, float radius, int sides, Color color, Color? ends = null)
    {
        var half = new Vector3(length / 2, 0, 0);
        s.Bar(center - half, center + half, radius, sides, color);
        if (ends is { } cut) s.Bar(center - half * 1.015f, center + half * 1.015f, radius * 0.8f, sides, cut);
    }

    /// <summary>The sign of help, flat on a face that looks to +z.</summary>
    public static void Cross(this Shape s, Vector3 center, float size, Color color)
    {
        s.Box(center, new Vector3(size, size * 0.34f, 0.012f), color);
        s.Box(center, new Vector3(size * 0.34f, size, 0.0125f), color);
    }
}
