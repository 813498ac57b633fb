/*
 * Builds plant models from bars, rocks, cylinders, lathed cones and triangles, drawn into the
 * shape that Model.Of hands to a callback. Broad, Pine and Dead seed a Random from their argument,
 * Tuft from a constant, and Bush draws no random numbers itself. Within one model the draws come
 * from a single Random in a fixed order, so adding, dropping or swapping a draw changes those that
 * come after it.
 */
using System.Numerics;
using Quarry.Builder.Modelling;
using Quarry.Engine;
using Quarry.Engine.Drawing;

namespace Quarry.Builder.Props;

internal static class Trees
{
    public static Model Broad(Color leaves, int seed) => Model.Of("Tree", s =>
    {
        s.Grain = 0.09f;
        s.Grounding = (0.35f, 2.5f);
        var random = new Random(seed);
        var top = new Vector3(0.25f, 2.7f, 0.1f);
        s.Bar(new Vector3(0, -0.1f, 0), top, 0.26f, 6, Palette.DarkWood, 0.16f);
        for (var i = 0; i < 5; i++)
        {
            // Branches stand 72 degrees apart and the random extra stays below one radian, about
            // 57 degrees, so they keep their order round the trunk.
            var turn = MathF.Tau * i / 5 + random.NextSingle();
            var reach = new Vector3(MathF.Sin(turn), 0, MathF.Cos(turn)) * (0.9f + random.NextSingle() * 0.6f);
            var end = top + reach + Vector3.UnitY * (0.6f + random.NextSingle() * 1.1f);
            s.Bar(top - Vector3.UnitY * 0.3f, end, 0.11f, 5, Palette.DarkWood, 0.05f);
            var size = 0.95f + random.NextSingle() * 0.45f;
            s.Rock(end + Vector3.UnitY * 0.2f, new Vector3(size, size * 0.78f, size), Shade(leaves, random), seed * 10 + i);
        }
        s.Rock(top + new Vector3(0, 1.9f, 0), new Vector3(1.35f, 1.1f, 1.3f), leaves.Times(1.1f), seed * 10 + 9);
    });

    public static Model Pine(int seed) => Model.Of("Pine", s =>
    {
        s.Grain = 0.08f;
        s.Grounding = (0.4f, 3);
        var random = new Random(seed);
        s.Cylinder(new Vector3(0, -0.1f, 0), 0.2f, 2, 6, Palette.DarkWood, 0.15f);
        for (var i = 0; i < 6; i++)
        {
            var share = i / 6f;
            // Shrinks from 2 at the lowest tier to about 0.54 at the last, where share is 5/6. A
            // tier is 1.55 tall but the next starts 0.95 higher, so neighbours overlap by 0.6.
            var radius = 1.75f * (1 - share) + 0.25f;
            s.At(new Vector3(0, 1.1f + i * 0.95f, 0), () =>
                s.Lathe(Vector3.Zero, 7, Shade(Palette.Pine, random), new Vector2(radius * 0.55f, 0.16f), new Vector2(radius, 0), new Vector2(0.06f, 1.55f)),
                new Vector3((random.NextSingle() - 0.5f) * 7, random.NextSingle() * 90, (random.NextSingle() - 0.5f) * 7));
        }
    });

    public static Model Dead(int seed) => Model.Of("DeadTree", s =>
    {
        var random = new Random(seed);
        Grow(s, random, new Vector3(0, -0.1f, 0), new Vector3(0.1f, 1, 0).Normalized(), 1.7f, 0.24f, 4);
    });

    public static Model Bush() => Model.Of("Bush", s =>
    {
        s.Grain = 0.1f;
        s.Rock(new Vector3(0, 0.35f, 0), new Vector3(0.7f, 0.5f, 0.6f), Palette.Leaves, 1);
        s.Rock(new Vector3(0.55f, 0.25f, 0.2f), new Vector3(0.45f, 0.36f, 0.45f), Palette.Leaves.Times(0.9f), 2);
        s.Rock(new Vector3(-0.45f, 0.22f, 0.3f), new Vector3(0.4f, 0.3f, 0.4f), Palette.DryGrass, 3);
    });

    public static Model Tuft() => Model.Of("Tuft", s =>
    {
        s.Grounding = (0.35f, 0.4f);
        var random = new Random(2);
        for (var i = 0; i < 9; i++)
        {
            var turn = random.NextSingle() * MathF.Tau;
            var foot = new Vector3(MathF.Sin(turn), 0, MathF.Cos(turn)) * random.NextSingle() * 0.25f;
            var side = new Vector3(MathF.Cos(turn), 0, -MathF.Sin(turn)) * 0.035f;
            var tip = foot * 2.2f + Vector3.UnitY * (0.25f + random.NextSingle() * 0.3f);
            var color = Shade(i % 3 == 0 ? Palette.DryGrass : Palette.Grass, random);
            // The same triangle in both windings, so the blade has a face to either side.
            s.Polygon(color, foot - side, tip, foot + side);
            s.Polygon(color, foot + side, tip, foot - side);
        }
    });

    /// <summary>
    /// Draws one segment, then calls itself for the branches at its far end until depth reaches 0,
    /// so depth must not start negative. From depth 4 the branch counts are 3, 3, 2 and 2, which
    /// makes 1 + 3 + 9 + 18 + 36 = 67 bars. A child starts at 0.6 of the radius, just inside the
    /// 0.62 its parent ends with.
    /// </summary>
    private static void Grow(Shape s, Random random, Vector3 from, Vector3 way, float length, float radius, int depth)
    {
        var to = from + way * length;
        s.Bar(from, to, radius, depth > 2 ? 6 : 4, Palette.DarkWood.Times(1.15f), radius * 0.62f);
        if (depth == 0) return;
        var count = depth > 2 ? 3 : 2;
        for (var i = 0; i < count; i++)
        {
            var turn = MathF.Tau * (i + random.NextSingle() * 0.6f) / count;
            var side = new Vector3(MathF.Sin(turn), 0.15f, MathF.Cos(turn));
            var next = (way + side * (0.55f + random.NextSingle() * 0.35f)).Normalized();
            Grow(s, random, to, next, length * (0.62f + random.NextSingle() * 0.18f), radius * 0.6f, depth - 1);
        }
    }

    private static Color Shade(Color color, Random random) => color.Times(0.9f + random.NextSingle() * 0.2f);
}
