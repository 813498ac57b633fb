using System.Numerics;
using Quarry.Builder.Modelling;
using Quarry.Engine.Drawing;

namespace Quarry.Builder.Figures.Bodies;

/// <summary>One cross-section of a body part.</summary>
/// <param name="Sharp">0 round, 1 with corners.</param>
internal readonly record struct Slice(Vector3 Center, float HalfWidth, float HalfDepth, float Sharp = 0.3f)
{
    public Slice(float x, float y, float z, float halfWidth, float halfDepth) : this(new Vector3(x, y, z), halfWidth, halfDepth) { }
}

/// <summary>Body parts put together from cross-sections, each corner bound to the bones around it.</summary>
internal static class Flesh
{
    private const int Sides = 8;

    /// <summary>Upright slices from the lowest to the highest, closed at both ends.</summary>
    public static void Tube(this Shape shape, Color color, params ReadOnlySpan<Slice> slices) => Tube(shape, _ => color, slices);

    /// <param name="paint">Colour of each band between two slices.</param>
    public static void Tube(this Shape shape, Func<int, Color> paint, params ReadOnlySpan<Slice> slices)
    {
        var last = Ring(slices[0]);
        shape.Polygon(paint(0).Times(0.75f), [.. last.Reverse()]);
        for (var i = 1; i < slices.Length; i++)
        {
            var next = Ring(slices[i]);
            shape.Bridge(last, next, paint(i - 1));
            last = next;
        }
        shape.Polygon(paint(slices.Length - 1), last);
    }

    /// <summary>Slices along z from back to front, each with half width, foot and top: shoes and snouts.</summary>
    public static void Sole(this Shape shape, Color color, float x, params ReadOnlySpan<(float Z, float HalfWidth, float Low, float High)> slices)
    {
        var last = Cut(slices[0]);
        shape.Polygon(color, [.. last.Reverse()]);
        for (var i = 1; i < slices.Length; i++)
        {
            var next = Cut(slices[i]);
            shape.Bridge(last, next, color);
            last = next;
        }
        shape.Polygon(color, last);

        Vector3[] Cut((float Z, float HalfWidth, float Low, float High) s) =>
        [
            new(x + s.HalfWidth * 0.8f, s.High, s.Z), new(x - s.HalfWidth * 0.8f, s.High, s.Z),
            new(x - s.HalfWidth, s.Low, s.Z), new(x + s.HalfWidth, s.Low, s.Z),
        ];
    }

    /// <summary>A half-closed hand below a wrist: at rest when empty, and around whatever is put into it.</summary>
    public static void Fist(Shape shape, Color skin, int side, Vector3 wrist, float size)
    {
        shape.Skin = On(side < 0 ? Bone.HandL : Bone.HandR);
        shape.At(wrist, () =>
        {
            shape.Tube(skin, new(0, -0.085f, 0.01f, 0.021f, 0.042f), new(0, -0.04f, 0.008f, 0.023f, 0.045f), new(0, 0.012f, 0, 0.026f, 0.031f));
            shape.At(new Vector3(side * -0.004f, -0.083f, 0.012f), () =>
                shape.Tube(skin.Times(0.94f), new(0, -0.052f, 0, 0.014f, 0.036f), new(0, 0.006f, 0, 0.019f, 0.041f)), new Vector3(0, 0, side * -38));
            shape.At(new Vector3(side * -0.012f, -0.045f, 0.05f), () =>
                shape.Tube(skin.Times(0.97f), new(0, -0.045f, 0, 0.011f, 0.012f), new(0, 0.012f, -0.008f, 0.014f, 0.018f)), new Vector3(10, 0, side * -24));
        }, scale: new Vector3(size));
    }

    public static Func<Vector3, BoneWeights> On(Bone bone) => _ => BoneWeights.One((int)bone);

    /// <summary>
    /// Binds corners to bones by height. Each bone counts from its own height upwards; near the border between two bones, within the
    /// given reach, both count.
    /// </summary>
    public static Func<Vector3, BoneWeights> Chain(float reach, params (Bone Bone, float From)[] bones) => corner =>
    {
        var at = 0;
        while (at + 1 < bones.Length && corner.Y > bones[at + 1].From) at++;
        // Near the lower border the bone below has its share, near the upper one the bone above.
        var below = at > 0 ? 0.5f - (corner.Y - bones[at].From) / reach / 2 : 0;
        var above = at + 1 < bones.Length ? 0.5f - (bones[at + 1].From - corner.Y) / reach / 2 : 0;
        if (below > 0 && below >= above) return BoneWeights.Two((int)bones[at].Bone, (int)bones[at - 1].Bone, below);
        return above > 0 ? BoneWeights.Two((int)bones[at].Bone, (int)bones[at + 1].Bone, above) : BoneWeights.One((int)bones[at].Bone);
    };

    private static Vector3[] Ring(Slice slice)
    {
        var ring = new Vector3[Sides];
        for (var i = 0; i < Sides; i++)
        {
            var turn = MathF.Tau * (i + 0.5f) / Sides;
            var (sin, cos) = MathF.SinCos(turn);
            // Blends between a circle and the square around it.
            var stretch = 1 + slice.Sharp * (1 / MathF.Max(MathF.Abs(sin), MathF.Abs(cos)) - 1);
            ring[i] = slice.Center + new Vector3(sin * slice.HalfWidth, 0, cos * slice.HalfDepth) * stretch;
        }
        return ring;
    }
}
