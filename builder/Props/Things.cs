/*
 * Builds small props, from tyres and tools to heaps of wood and scrap, each as a model drawn in
 * code. All pairs them with names and builds each one as the caller reaches it. Tyre differs from
 * the rest: it draws into a shape it is given, so the single tyre, the stack and the scrap heap
 * share it, moved and turned by At. Heaps take their disorder from a Random with a fixed seed, so
 * they look the same on each build as long as the order of draws is kept. Halo and Sheet are plain
 * white shapes for effects.
 */
using System.Numerics;
using Quarry.Builder.Modelling;
using Quarry.Engine.Drawing;

namespace Quarry.Builder.Props;

/// <summary>Small stuff that lies about.</summary>
internal static class Things
{
    public static IEnumerable<(string, Model)> All()
    {
        yield return ("Tyre", Model.Of("Tyre", Tyre));
        yield return ("TyreStack", Model.Of("Tyres", s =>
        {
            // Tyres are 0.21 high and stacked at 0.215, so they don't cut into each other. The two
            // remainders shift them differently: (0, 0), (0.06, 0.04), (0, 0.08) and (0.06, 0).
            for (var i = 0; i < 4; i++) s.At(new Vector3(i % 2 * 0.06f, i * 0.215f, i % 3 * 0.04f), () => Tyre(s));
            s.At(new Vector3(0.62f, 0.31f, 0.1f), () => Tyre(s), new Vector3(0, 20, 72));
        }));
        yield return ("Ladder", Ladder());
        yield return ("JerryCan", JerryCan());
        yield return ("GasBottle", GasBottle());
        yield return ("Cone", Cone());
        yield return ("Bin", Bin());
        yield return ("MailBox", MailBox());
        yield return ("LogPile", LogPile());
        yield return ("ChoppingBlock", ChoppingBlock());
        yield return ("PlankPile", PlankPile());
        yield return ("Splinter", Model.Of("Splinter", s => s.Box(Vector3.Zero, new Vector3(0.16f, 0.035f, 0.95f), Palette.Wood, 0.005f, 0.8f)));
        yield return ("ScrapPile", ScrapPile());
        yield return ("Cart", Cart());
        yield return ("Suitcase", Suitcase());
        yield return ("Halo", Halo());
        yield return ("Sheet", Sheet());
    }

    /// <summary>Lies flat, 0.62 across and 0.21 high.</summary>
    public static void Tyre(Shape s)
    {
        // The profile runs from the lower inner edge round the tread to the upper inner edge, and
        // leaves out the wall of the hole.
        s.Lathe(Vector3.Zero, 10, Palette.Rubber.Times(1.15f), new Vector2(0.17f, 0.03f), new Vector2(0.27f, 0), new Vector2(0.31f, 0.05f),
            new Vector2(0.31f, 0.16f), new Vector2(0.27f, 0.21f), new Vector2(0.17f, 0.18f));
        // A nearly black disc across the hole, just under the upper inner edge, makes it look
        // deep.
        s.Cylinder(new Vector3(0, 0.17f, 0), 0.165f, 0.014f, 10, Palette.Rubber.Times(0.55f));
    }

    /// <summary>Leans on a wall behind it (at z = 0), 3.2 high.</summary>
    private static Model Ladder() => Model.Of("Ladder", s =>
    {
        // Tilting rails of 3.3 by 14 degrees gives a height of 3.3 × cos 14 = 3.2 and carries the
        // top back by 0.8, from 0.85 to about 0.05 in front of the wall. Length, angle and
        // distance have to change together.
        s.At(new Vector3(0, 0, 0.85f), () =>
        {
            foreach (var x in (float[])[-0.22f, 0.22f]) s.Box(new Vector3(x, 1.65f, 0), new Vector3(0.05f, 3.3f, 0.08f), Palette.Wood);
            for (var i = 0; i < 10; i++) s.Bar(new Vector3(-0.22f, 0.3f + i * 0.3f, 0), new Vector3(0.22f, 0.3f + i * 0.3f, 0), 0.018f, 5, Palette.Wood.Times(1.1f));
        }, new Vector3(-14, 0, 0));
    });

    private static Model JerryCan() => Model.Of("JerryCan", s =>
    {
        var red = Color.Parse("#A63A2B");
        s.Box(new Vector3(0, 0.2f, 0), new Vector3(0.32f, 0.4f, 0.15f), red, 0.03f);
        s.Bar(new Vector3(-0.1f, 0.44f, 0), new Vector3(0.07f, 0.44f, 0), 0.014f, 4, red.Times(0.8f));
        s.Bar(new Vector3(0.12f, 0.38f, 0), new Vector3(0.17f, 0.46f, 0), 0.03f, 6, Palette.Steel);
        // One strip on each broad face, its middle 0.002 outside the body's half depth of 0.075,
        // so most of its thickness of 0.01 is sunk in.
        foreach (var z in (float[])[-0.077f, 0.077f]) s.At(new Vector3(0, 0.2f, z), () => s.Box(Vector3.Zero, new Vector3(0.3f, 0.03f, 0.01f), red.Times(0.82f)), new Vector3(0, 0, 40));
    });

    private static Model GasBottle() => Model.Of("GasBottle", s =>
    {
        var blue = Color.Parse("#3F6C86");
        s.Lathe(Vector3.Zero, 9, blue, new Vector2(0.15f, 0), new Vector2(0.16f, 0.05f), new Vector2(0.16f, 0.42f), new Vector2(0.1f, 0.52f), new Vector2(0.03f, 0.54f), new Vector2(0.03f, 0.6f));
        // A collar around the valve. Its last two points share a height, which turns the upper
        // edge inwards as a lip.
        s.Lathe(new Vector3(0, 0.52f, 0), 7, Palette.Steel, new Vector2(0.08f, 0), new Vector2(0.08f, 0.1f), new Vector2(0.07f, 0.1f));
    });

    private static Model Cone() => Model.Of("Cone", s =>
    {
        var orange = Color.Parse("#C5602B");
        s.Box(new Vector3(0, 0.02f, 0), new Vector3(0.36f, 0.04f, 0.36f), orange.Times(0.8f));
        // Three pieces, since a lathe takes one colour. Each starts at the height and radius where
        // the one below ends: 0.24 with 0.1, then 0.36 with 0.07.
        s.Lathe(new Vector3(0, 0.04f, 0), 8, orange, new Vector2(0.14f, 0), new Vector2(0.1f, 0.2f));
        s.Lathe(new Vector3(0, 0.24f, 0), 8, Palette.Trim, new Vector2(0.1f, 0), new Vector2(0.07f, 0.12f));
        s.Lathe(new Vector3(0, 0.36f, 0), 8, orange, new Vector2(0.07f, 0), new Vector2(0.025f, 0.22f));
    });

    private static Model Bin() => Model.Of("Bin", s =>
    {
        var green = Color.Parse("#4C6353");
        // Half extents, so the bin widens from 0.48 by 0.52 at the bottom to 0.6 by 0.68 at the
        // top, which the lid of 0.64 by 0.74 covers.
        s.Frustum(new Vector3(0, 0.06f, 0), new Vector2(0.24f, 0.26f), new Vector2(0.3f, 0.34f), 0.88f, green);
        s.At(new Vector3(0, 0.97f, -0.02f), () => s.Box(new Vector3(0, 0.03f, 0.02f), new Vector3(0.64f, 0.07f, 0.74f), green.Times(1.12f), 0.03f), new Vector3(-7, 0, 0));
        // A cylinder grows upwards from its base. Starting it half its length lower centres it on
        // the pivot before the roll of 90 lays it on its side; with the radius equal to the height
        // of 0.1 the wheel touches the ground.
        foreach (var x in (float[])[-0.24f, 0.24f]) s.At(new Vector3(x, 0.1f, -0.28f), () => s.Cylinder(new Vector3(0, -0.03f, 0), 0.1f, 0.06f, 8, Palette.Rubber), new Vector3(0, 0, 90));
    });

    private static Model MailBox() => Model.Of("MailBox", s =>
    {
        s.Box(new Vector3(0, 0.5f, 0), new Vector3(0.1f, 1, 0.1f), Palette.Wood);
        s.Box(new Vector3(0, 1.12f, 0.08f), new Vector3(0.2f, 0.24f, 0.48f), Palette.Steel, 0.07f);
        s.Box(new Vector3(0.115f, 1.22f, 0.1f), new Vector3(0.02f, 0.2f, 0.04f), Color.Parse("#A63A2B"));
        s.Box(new Vector3(0.115f, 1.31f, 0.14f), new Vector3(0.02f, 0.07f, 0.12f), Color.Parse("#A63A2B"));
    });

    private static Model LogPile() => Model.Of("LogPile", s =>
    {
        var random = new Random(4);
        for (var row = 0; row < 3; row++)
        {
            // Rows of 5, 4 and 3 logs.
            for (var i = 0; i < 5 - row; i++)
            {
                var radius = 0.12f + random.NextSingle() * 0.02f;
                // Each row moves by half a log and so rests in the hollows of the one below. With
                // logs 0.26 apart, the rise is the root of 0.26² - 0.13², about 0.225.
                var (x, y, z) = (-0.52f + i * 0.26f + row * 0.13f, 0.13f + row * 0.225f, (random.NextSingle() - 0.5f) * 0.14f);
                s.Bar(new Vector3(x, y, z - 0.75f), new Vector3(x, y, z + 0.75f), radius, 7, Palette.DarkWood.Times(1 + random.NextSingle() * 0.3f));
                // The cut face is a thin disc 0.007 beyond the end; at 0.84 of the radius it
                // leaves a ring of bark around it.
                s.Bar(new Vector3(x, y, z + 0.75f), new Vector3(x, y, z + 0.757f), radius * 0.84f, 7, Palette.Trim.Times(0.82f));
                s.Bar(new Vector3(x, y, z - 0.757f), new Vector3(x, y, z - 0.75f), radius * 0.84f, 7, Palette.Trim.Times(0.82f));
            }
        }
        // The stakes clear the lowest row: its outer logs reach 0.66 at most, and the stakes begin
        // at 0.665.
        foreach (var x in (float[])[-0.7f, 0.7f]) s.Bar(new Vector3(x, 0, 0.2f), new Vector3(x * 1.04f, 0.7f, 0.2f), 0.035f, 5, Palette.DarkWood);
    });

    /// <summary>With what was split on it last, and the chips of years.</summary>
    private static Model ChoppingBlock() => Model.Of("ChoppingBlock", s =>
    {
        s.Cylinder(Vector3.Zero, 0.37f, 0.52f, 9, Palette.DarkWood.Times(1.15f), 0.33f);
        s.Cylinder(new Vector3(0, 0.52f, 0), 0.29f, 0.012f, 9, Palette.Trim.Times(0.85f));
        var random = new Random(6);
        foreach (var (x, z, yaw) in ((float, float, float)[])[(0.72f, 0.2f, 20), (0.62f, -0.3f, 75), (-0.5f, 0.55f, 130), (0.86f, 0.5f, -35)])
        {
            // The roll is drawn before the shade, as arguments are worked out before the lambda
            // can run. Next leaves out its upper bound, so the roll is -20 to 19.
            s.At(new Vector3(x, 0.08f, z), () =>
            {
                s.Box(Vector3.Zero, new Vector3(0.15f, 0.13f, 0.46f), Palette.Trim.Times(0.8f + random.NextSingle() * 0.15f), 0.03f);
                s.Box(new Vector3(0, -0.03f, 0), new Vector3(0.19f, 0.08f, 0.44f), Palette.DarkWood, 0.02f);
            }, new Vector3(0, yaw, random.Next(-20, 20)));
        }
        for (var i = 0; i < 46; i++)
        {
            var (sin, cos) = MathF.SinCos(random.NextSingle() * MathF.Tau);
            // Chips lie between 0.42, just outside the block, and 1.52. The power draws them
            // inwards: a draw of 0.5 gives 0.81 where an even spread would give 0.97.
            var far = 0.42f + MathF.Pow(random.NextSingle(), 1.5f) * 1.1f;
            var size = new Vector3(0.06f + random.NextSingle() * 0.05f, 0.025f, 0.1f + random.NextSingle() * 0.09f);
            var color = Palette.Trim.Times(0.75f + random.NextSingle() * 0.25f);
            s.At(new Vector3(sin * far, 0.04f, cos * far), () => s.Box(Vector3.Zero, size, color), new Vector3(random.Next(-12, 12), random.Next(360), 0));
        }
    });

    private static Model PlankPile() => Model.Of("PlankPile", s =>
    {
        var random = new Random(8);
        foreach (var z in (float[])[-0.7f, 0.7f]) s.Box(new Vector3(0, 0.04f, z), new Vector3(0.9f, 0.08f, 0.1f), Palette.DarkWood);
        for (var i = 0; i < 18; i++)
        {
            // Four planks to a layer, so 18 make four full layers and two on top. Whole-number
            // division gives the layer: i = 17 is layer 4, place 1, at x = -0.115 and y = 0.313.
            // Layers are 0.052 apart for planks of 0.045.
            var at = new Vector3(-0.34f + i % 4 * 0.225f, 0.105f + i / 4 * 0.052f, (random.NextSingle() - 0.5f) * 0.3f);
            s.At(at, () => s.Box(Vector3.Zero, new Vector3(0.2f, 0.045f, 2.2f), Palette.Wood.Times(0.9f + random.NextSingle() * 0.3f)), new Vector3(0, random.NextSingle() * 3 - 1.5f, 0));
        }
    });

    private static Model ScrapPile() => Model.Of("ScrapPile", s =>
    {
        var random = new Random(14);
        s.Rock(new Vector3(0, 0.05f, 0), new Vector3(0.9f, 0.35f, 0.7f), Palette.Rust.Times(0.6f), 4);
        Color[] paints = [Palette.Rust, Palette.Steel, Palette.DarkSteel, Color.Parse("#5E6E74"), Palette.Rust.Times(1.2f)];
        for (var i = 0; i < 16; i++)
        {
            // A step of 2.4 radians, about 137.5 degrees, is close to the golden angle, so pieces
            // spread around the heap without lining up in rays.
            var (sin, cos) = MathF.SinCos(i * 2.4f);
            var far = 0.15f + i * 0.045f;
            // Pieces sink as they move out, from about 0.37 at the middle to 0.13 at the rim,
            // which follows the slope of the mound. The 0.8 makes the heap shallower than it is
            // wide, like the rock under it.
            var at = new Vector3(sin * far, 0.42f - far * 0.35f, cos * far * 0.8f);
            // Drawn for both kinds, before the choice between them; plates then draw two more
            // numbers for their size and pipes none.
            var turn = new Vector3(random.NextSingle() * 90 - 45, random.NextSingle() * 360, random.NextSingle() * 90 - 45);
            // Pieces 0, 4, 8 and 12 are pipes, the other twelve plates. A pipe starts 0.4 below
            // its pivot to turn about near its middle. The remainder by 5 has to match the number
            // of paints.
            if (i % 4 == 0) s.At(at, () => s.Cylinder(new Vector3(0, -0.4f, 0), 0.035f, 0.9f, 6, paints[i % 5]), turn);
            else s.At(at, () => s.Box(Vector3.Zero, new Vector3(0.2f + random.NextSingle() * 0.4f, 0.03f + i % 3 * 0.06f, 0.2f + random.NextSingle() * 0.25f), paints[i % 5]), turn);
        }
        s.At(new Vector3(0.75f, 0.1f, 0.45f), () => Tyre(s), new Vector3(14, 0, 20));
    });

    /// <summary>From a supermarket, long ago.</summary>
    private static Model Cart() => Model.Of("Cart", s =>
    {
        // Corners of the basket's floor, in the same order as those of its rim below; the uprights
        // join equal indices, so the two lists have to stay in step.
        Vector3[] low = [new(-0.2f, 0.5f, 0.42f), new(0.2f, 0.5f, 0.42f), new(0.24f, 0.52f, -0.32f), new(-0.24f, 0.52f, -0.32f)];
        Vector3[] high = [new(-0.25f, 0.88f, 0.5f), new(0.25f, 0.88f, 0.5f), new(0.3f, 0.98f, -0.36f), new(-0.3f, 0.98f, -0.36f)];
        for (var i = 0; i < 4; i++)
        {
            var next = (i + 1) % 4;
            s.Bar(low[i], low[next], 0.014f, 4, Palette.Steel);
            s.Bar(high[i], high[next], 0.016f, 4, Palette.Steel);
            // Stops at 4/5, because the wire at the far corner is the first one of the next side.
            // The f matters: whole numbers would divide to 0.
            for (var part = 0; part < 5; part++) s.Bar(Vector3.Lerp(low[i], low[next], part / 5f), Vector3.Lerp(high[i], high[next], part / 5f), 0.008f, 3, Palette.Steel);
        }
        // Floor wires run from the left edge to the right. They leave out both ends, where the
        // frame already has its bars.
        for (var part = 1; part < 6; part++) s.Bar(Vector3.Lerp(low[0], low[3], part / 6f), Vector3.Lerp(low[1], low[2], part / 6f), 0.008f, 3, Palette.Steel);
        foreach (var x in (float[])[-0.22f, 0.22f])
        {
            s.Bar(new Vector3(x, 0.14f, 0.4f), new Vector3(x, 0.16f, -0.36f), 0.016f, 4, Palette.Steel);
            // Ends at x = ±0.286 and the height of 1.02, where the handle below lies across both.
            s.Bar(new Vector3(x, 0.16f, -0.36f), new Vector3(x * 1.3f, 1.02f, -0.46f), 0.018f, 4, Palette.Steel);
            foreach (var z in (float[])[-0.34f, 0.38f]) s.At(new Vector3(x, 0.07f, z), () => s.Cylinder(new Vector3(0, -0.02f, 0), 0.06f, 0.04f, 7, Palette.Rubber), new Vector3(0, 0, 90));
        }
        s.Bar(new Vector3(-0.3f, 1.02f, -0.46f), new Vector3(0.3f, 1.02f, -0.46f), 0.022f, 5, Color.Parse("#A63A2B"));
    });

    private static Model Suitcase() => Model.Of("Suitcase", s =>
    {
        var leather = Color.Parse("#7A4B3E");
        s.Box(new Vector3(0, 0.1f, 0), new Vector3(0.7f, 0.2f, 0.46f), leather, 0.03f);
        // The straps are a little higher and deeper than the case, 0.0075 at front and back, so
        // they lie over the leather and not in its plane.
        foreach (var x in (float[])[-0.2f, 0.2f]) s.Box(new Vector3(x, 0.1f, 0), new Vector3(0.04f, 0.21f, 0.475f), leather.Times(0.7f));
        s.Box(new Vector3(0, 0.1f, 0.25f), new Vector3(0.16f, 0.03f, 0.03f), Palette.Rubber);
    });

    /// <summary>One unit square and flat, for mist and hot air.</summary>
    private static Model Sheet() => Model.Of("Sheet", s =>
        s.Facing(Color.White, Vector3.UnitY, new(-0.5f, 0, -0.5f), new(-0.5f, 0, 0.5f), new(0.5f, 0, 0.5f), new(0.5f, 0, -0.5f)));

    /// <summary>A ball of radius 1, for the light around what can be picked up.</summary>
    private static Model Halo() => Model.Of("Halo", s =>
    {
        // Bands from pole to pole; the profile needs one point more, hence the size and the loop
        // that includes Rows.
        const int Rows = 14;
        var profile = new Vector2[Rows + 1];
        for (var i = 0; i <= Rows; i++)
        {
            // Walks half a circle from the lower pole up: i = 0 gives radius 0 at height -1, i = 7
            // radius 1 at height 0, and i = 14 is back at the axis at height 1. The minus keeps
            // the order from bottom to top, as in the other lathe profiles.
            var (sin, cos) = MathF.SinCos(MathF.PI * i / Rows);
            profile[i] = new Vector2(sin, -cos);
        }
        s.Lathe(Vector3.Zero, 24, Color.White, profile);
    });
}
