using System.Numerics;
using Quarry.Builder.Modelling;
using Quarry.Engine.Drawing;

namespace Quarry.Builder.Props;

/// <summary>The quarry's rock, works and ground, and the nests that the dead come out of.</summary>
internal static class Wilds
{
    private static readonly Color s_rock = Color.Parse("#8D8574");

    public static IEnumerable<(string, Model)> All()
    {
        yield return ("Cliff1", Cliff(1));
        yield return ("Cliff2", Cliff(2));
        yield return ("Gravel", Gravel());
        yield return ("GravelHeap", Heap());
        yield return ("Conveyor", Conveyor());
        yield return ("Hall", Hall());
        yield return ("GunRampart0", Rampart(broken: true));
        yield return ("GunRampart1", Rampart(broken: false));
        yield return ("Hive", Hive());
        yield return ("HiveHusk", HiveHusk());
    }

    /// <summary>8 of quarry face in two steps, 6 high, looking to +z.</summary>
    private static Model Cliff(int seed) => Model.Of("Cliff", s =>
    {
        s.Grain = 0.07f;
        s.Grounding = (0.3f, 3);
        var random = new Random(seed);
        const int Columns = 6;
        float[] heights = [-0.2f, 1.3f, 2.9f, 3.05f, 4.6f, 6, 6.1f];
        float[] depths = [1.6f, 1.3f, 1.1f, 0, -0.25f, -0.5f, -3];
        var points = new Vector3[heights.Length, Columns + 1];
        for (var row = 0; row < heights.Length; row++)
        {
            for (var column = 0; column <= Columns; column++)
            {
                // Edges stay where the next piece expects them.
                var loose = column is 0 or Columns ? 0 : 0.5f;
                points[row, column] = new Vector3(-4 + column * 8f / Columns + (random.NextSingle() - 0.5f) * loose, heights[row] + (random.NextSingle() - 0.5f) * loose * 0.7f, depths[row] + (random.NextSingle() - 0.5f) * loose * 1.4f);
            }
        }
        for (var row = 1; row < heights.Length; row++)
        {
            for (var column = 0; column < Columns; column++)
            {
                var color = s_rock.Times(row is 3 or 6 ? 1.08f : 0.86f + random.NextSingle() * 0.2f);
                var (a, b, c, d) = (points[row - 1, column], points[row - 1, column + 1], points[row, column + 1], points[row, column]);
                var outwards = new Vector3(0, 0.6f, 1);
                s.Facing(color, outwards, a, b, c);
                s.Facing(color.Times(0.95f), outwards, a, c, d);
            }
        }
        for (var i = 0; i < 4; i++)
        {
            s.Rock(
                new Vector3(-3 + i * 1.9f + random.NextSingle(), 0.15f, 1.9f + random.NextSingle() * 0.5f),
                new Vector3(0.3f + random.NextSingle() * 0.4f), s_rock.Times(0.9f), seed * 10 + i);
        }
    });

    /// <summary>20 × 20 of trodden stone with tracks of heavy wheels.</summary>
    private static Model Gravel() => Model.Of("Gravel", s =>
    {
        s.Grain = 0.045f;
        s.Grounding = (0, 1);
        for (var z = 0; z < 16; z++)
        {
            for (var x = 0; x < 16; x++)
            {
                var patch = MathF.Sin(x * 0.8f + z * 0.3f) * MathF.Cos(z * 0.6f);
                var color = Color.Lerp(Color.Parse("#8A806B"), patch > 0 ? Color.Parse("#9A9180") : Color.Parse("#756A56"), MathF.Abs(patch) * 0.7f);
                if (x is 5 or 9) color = color.Times(0.9f);
                Vector3 a = new(x * 1.25f - 10, 0, z * 1.25f - 10), b = a + new Vector3(1.25f, 0, 0), c = a + new Vector3(1.25f, 0, 1.25f), d = a + new Vector3(0, 0, 1.25f);
                if ((x + z) % 2 == 0) (a, b, c, d) = (b, c, d, a);
                s.Facing(color, Vector3.UnitY, a, b, c);
                s.Facing(color, Vector3.UnitY, a, c, d);
            }
        }
    });

    private static Model Heap() => Model.Of("Heap", s =>
    {
        s.Grain = 0.06f;
        s.Lathe(new Vector3(0, -0.05f, 0), 9, s_rock.Times(1.1f), new Vector2(2.6f, 0), new Vector2(1.9f, 0.65f), new Vector2(0.9f, 1.6f), new Vector2(0.2f, 2.05f));
        s.Lathe(new Vector3(1.7f, -0.05f, 0.8f), 8, s_rock, new Vector2(1.5f, 0), new Vector2(0.8f, 0.6f), new Vector2(0.1f, 1.1f));
        for (var i = 0; i < 8; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 0.9f);
            s.Rock(new Vector3(sin * 2.7f, 0.08f, cos * 2.6f), new Vector3(0.2f + i % 3 * 0.08f), s_rock.Times(0.9f), i);
        }
    });

    /// <summary>Carries stone from -z, on the ground, up to 4.2 at +z; 10 long.</summary>
    private static Model Conveyor() => Model.Of("Conveyor", s =>
    {
        Vector3 low = new(0, 0.7f, -4.6f), high = new(0, 4.2f, 4.6f);
        var way = high - low;
        foreach (var x in (float[])[-0.55f, 0.55f])
        {
            var side = new Vector3(x, 0, 0);
            s.Bar(low + side, high + side, 0.07f, 4, Color.Parse("#8A6A3C"));
            s.Bar(low + side - new Vector3(0, 0.45f, 0), high + side - new Vector3(0, 0.45f, 0), 0.05f, 4, Color.Parse("#8A6A3C"));
            for (var i = 0; i < 8; i++)
            {
                var at = low + side + way * (i / 8f);
                s.Bar(at - new Vector3(0, 0.45f, 0), at + way / 8, 0.025f, 4, Color.Parse("#8A6A3C").Times(0.9f));
            }
            foreach (var t in (float[])[0.35f, 0.85f])
            {
                var at = low + side + way * t;
                s.Bar(at with { Y = 0, X = x * 2 }, at, 0.06f, 5, Palette.DarkSteel);
            }
        }
        s.At(
            (low + high) / 2 + new Vector3(0, 0.06f, 0),
            () => s.Box(Vector3.Zero, new Vector3(0.95f, 0.05f, way.Length()), Palette.Rubber.Times(1.2f)),
            new Vector3(-MathF.Atan2(way.Y, way.Z) * 180 / MathF.PI, 0, 0));
        for (var i = 0; i < 6; i++) s.Rock(low + way * (0.1f + i * 0.13f) + new Vector3(i % 2 * 0.3f - 0.15f, 0.16f, 0), new Vector3(0.16f), s_rock, i);
        s.Frustum(new Vector3(0, 0.5f, -4.8f), new Vector2(0.6f, 0.4f), new Vector2(1, 0.8f), 1, Palette.Rust);
    });

    /// <summary>A depot's hall, 14 wide and 9 deep, with two gates to +z; one stands half open.</summary>
    private static Model Hall() => Model.Of("Hall", s =>
    {
        var (sheet, frame) = (Color.Parse("#7C8580"), Palette.DarkSteel);
        s.Grounding = (0.35f, 2);
        s.Box(new Vector3(0, 0.1f, 0), new Vector3(14.6f, 0.2f, 9.6f), Palette.Pavement);
        for (var i = 0; i < 28; i++)
        {
            var x = -6.75f + i * 0.5f;
            var isGate = MathF.Abs(MathF.Abs(x) - 3.5f) < 2;
            var foot = isGate ? 4 : 0.2f;
            s.Box(new Vector3(x, (foot + 5.4f) / 2, 4.5f), new Vector3(0.48f, 5.4f - foot, 0.1f + i % 2 * 0.05f), sheet.Times(0.97f + i % 3 * 0.03f));
            s.Box(new Vector3(x, 2.8f, -4.5f), new Vector3(0.48f, 5.2f, 0.1f + i % 2 * 0.05f), sheet.Times(0.97f + i % 3 * 0.03f));
        }
        foreach (var side in (float[])[-1, 1])
        {
            for (var i = 0; i < 18; i++) s.Box(new Vector3(side * 7, 2.8f, -4.25f + i * 0.5f), new Vector3(0.1f + i % 2 * 0.05f, 5.2f, 0.48f), sheet.Times(0.95f + i % 3 * 0.03f));
            s.Facing(sheet, new Vector3(side, 0, 0), new(side * 7.02f, 5.38f, 4.5f), new(side * 7.02f, 6.8f, 0), new(side * 7.02f, 5.38f, -4.5f));
            foreach (var x in (float[])[-2.1f, 2.1f]) s.Box(new Vector3(side * 3.5f + x, 2.1f, 4.56f), new Vector3(0.2f, 4, 0.2f), Color.Parse("#B08A35"));
            s.Box(new Vector3(side * 3.5f, 4.1f, 4.6f), new Vector3(4.4f, 0.3f, 0.3f), frame);
            var open = side > 0 ? 2.3f : 0.2f;
            for (var y = 3.75f; y > open; y -= 0.35f) s.Box(new Vector3(side * 3.5f, y, 4.48f), new Vector3(4, 0.33f, 0.06f), Color.Parse("#4F6E7C").Times(0.9f + (int)(y * 3) % 2 * 0.08f));
            s.At(new Vector3(0, 6.86f, 0), () =>
            {
                for (var i = 0; i < 10; i++)
                {
                    s.Box(
                        new Vector3(-6.75f + i * 1.5f, -i % 2 * 0.03f, 2.45f), new Vector3(1.5f, 0.08f, 5),
                        (i == 6 ? Palette.Rust : Palette.Steel).Times(0.85f + i % 3 * 0.04f));
                }
            }, new Vector3(MathF.Atan2(1.42f, 4.5f) * 180 / MathF.PI, side > 0 ? 0 : 180, 0));
        }
    });

    /// <summary>6 of cover with a gap for a mounted gun in the middle; the enemy comes from +z.</summary>
    private static Model Rampart(bool broken) => Model.Of("Rampart", s =>
    {
        var random = new Random(21);
        foreach (var side in (float[])[-1, 1])
        {
            for (var i = 0; i < 3; i++)
            {
                var x = side * (0.95f + i * 0.95f);
                if (broken && i == 1 && side > 0) continue;
                s.Bar(new Vector3(x, 0, -0.2f), new Vector3(x, 1.7f, -0.1f), 0.09f, 5, Palette.DarkWood);
                s.Bar(new Vector3(x, 0, -1.2f), new Vector3(x, 1.2f, -0.15f), 0.07f, 5, Palette.DarkWood);
            }
            for (var row = 0; row < (broken ? 3 : 6); row++)
            {
                var length = broken ? 1.3f + random.NextSingle() * 0.9f : 2.3f;
                s.At(
                    new Vector3(side * (0.75f + length / 2), 0.2f + row * 0.27f, 0),
                    () => s.Box(Vector3.Zero, new Vector3(length, 0.25f, 0.07f), Palette.Wood.Times(0.85f + random.NextSingle() * 0.3f)),
                    new Vector3(0, 0, (random.NextSingle() - 0.5f) * (broken ? 14 : 2)));
            }
            if (broken) continue;
            s.At(new Vector3(side * 1.9f, 0.85f, 0.12f), () => s.Box(Vector3.Zero, new Vector3(1.6f, 1.2f, 0.04f), side > 0 ? Palette.Rust : Color.Parse("#5E6E74")), new Vector3(0, 0, side * 2));
        }
        for (var row = 0; row < (broken ? 1 : 4); row++)
        {
            for (var i = 0; i < 2; i++)
            {
                s.Box(
                    new Vector3(-0.35f + i * 0.7f + row % 2 * 0.1f, 0.11f + row * 0.21f, 0.1f), new Vector3(0.66f, 0.21f, 0.42f),
                    Color.Parse("#8E8468").Times(0.9f + random.NextSingle() * 0.2f), 0.06f);
            }
        }
        if (broken) Masonry.Debris(s, new Vector3(1.8f, 0, 0.4f), 1, 9, Palette.Wood, 7);
    });

    /// <summary>Grown over bones and rubbish; it breathes light.</summary>
    private static Model Hive()
    {
        var model = new Model();
        var glow = model.AddMaterial(new ModelMaterial("Sores", Glow: 0.9f) { GlowColor = Color.Parse("#E8B02E") });
        model.Add("Hive", s =>
        {
            var flesh = Color.Parse("#7C2A36");
            s.Grain = 0.09f;
            s.Grounding = (0.4f, 0.8f);
            s.Rock(new Vector3(0, 0.55f, 0), new Vector3(0.85f, 0.95f, 0.8f), flesh, 3);
            s.Rock(new Vector3(0.5f, 0.3f, 0.35f), new Vector3(0.55f, 0.55f, 0.5f), flesh.Times(0.85f), 5);
            s.Rock(new Vector3(-0.55f, 0.28f, 0.1f), new Vector3(0.5f, 0.5f, 0.55f), flesh.Times(0.92f), 8);
            s.Rock(new Vector3(0.05f, 1.35f, -0.05f), new Vector3(0.42f, 0.4f, 0.4f), flesh.Times(1.15f), 9);
            for (var i = 0; i < 7; i++)
            {
                // Roots crawl away over the ground.
                var (sin, cos) = MathF.SinCos(i * 0.93f);
                var (a, b) = (new Vector3(sin * 0.6f, 0.25f, cos * 0.6f), new Vector3(sin * 1.25f, 0.06f, cos * 1.2f));
                s.Bar(a, b, 0.13f, 5, flesh.Times(0.7f), 0.07f);
                s.Bar(b, b + new Vector3(sin * 0.5f + cos * 0.25f, -0.05f, cos * 0.5f - sin * 0.25f), 0.07f, 5, flesh.Times(0.6f), 0.01f);
            }
            for (var i = 0; i < 5; i++) s.Bar(new Vector3(-0.4f + i * 0.2f, 0.9f, -0.3f), new Vector3(-0.7f + i * 0.35f, 1.75f - i % 2 * 0.2f, -0.55f), 0.05f, 5, Palette.Trim, 0.005f);
            s.Material = glow;
            foreach (var (x, y, z, r) in ((float, float, float, float)[])[(0.1f, 0.85f, 0.66f, 0.2f), (0.62f, 0.5f, 0.72f, 0.14f), (-0.62f, 0.55f, 0.5f, 0.15f), (-0.25f, 1.25f, 0.3f, 0.12f), (0.75f, 0.75f, -0.1f, 0.13f), (-0.3f, 0.6f, -0.72f, 0.17f)])
            {
                s.Rock(new Vector3(x, y, z), new Vector3(r), Color.Parse("#E0A52E"), (int)(x * 100) + 70, 0.1f);
            }
        });
        return model;
    }

    /// <summary>What is left of a nest: fallen in, grey and dark.</summary>
    private static Model HiveHusk() => Model.Of("HiveHusk", s =>
    {
        var ash = Color.Parse("#4A4644");
        s.Grain = 0.09f;
        s.Grounding = (0.3f, 0.7f);
        s.Rock(new Vector3(0, 0.2f, 0), new Vector3(0.95f, 0.42f, 0.9f), ash, 3);
        s.Rock(new Vector3(0.55f, 0.14f, 0.38f), new Vector3(0.55f, 0.26f, 0.5f), ash.Times(0.85f), 5);
        s.Rock(new Vector3(-0.6f, 0.13f, 0.12f), new Vector3(0.5f, 0.24f, 0.55f), ash.Times(1.12f), 8);
        for (var i = 0; i < 7; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 0.93f);
            s.Bar(new Vector3(sin * 0.7f, 0.14f, cos * 0.7f), new Vector3(sin * 1.45f, 0.03f, cos * 1.4f), 0.1f, 5, ash.Times(0.7f), 0.02f);
        }
        // The bones stay.
        for (var i = 0; i < 5; i++)
        {
            var tip = new Vector3(-0.8f + i * 0.4f, 0.85f - i % 2 * 0.2f, -0.7f);
            s.Bar(new Vector3(-0.4f + i * 0.2f, 0.3f, -0.3f), tip, 0.05f, 5, Palette.Trim, 0.005f);
        }
    });
}
