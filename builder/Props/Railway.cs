/*
 * Builds the models of a railway siding and a mill from solids and hands them out as pairs of name
 * and model. The iterator calls a builder when its consumer asks for the next pair, so a second
 * enumeration builds them anew. Most builders fill a single shape through Model.Of; the mill and
 * the fire barrel assemble their model by hand, for a second node and a glowing material.
 * Irregular looks come from seeded random numbers or from loop indices, so repeated builds agree.
 * Track, buffer stop and both cars repeat the rails' z of 0.72, so change it in all of them.
 */
using System.Numerics;
using Quarry.Builder.Modelling;
using Quarry.Engine.Drawing;

namespace Quarry.Builder.Props;

/// <summary>An old siding and the mill that it served.</summary>
internal static class Railway
{
    private static readonly Color s_brick = Color.Parse("#87594A");

    public static IEnumerable<(string, Model)> All()
    {
        yield return ("Track", Track());
        yield return ("BufferStop", BufferStop());
        yield return ("Boxcar", Boxcar(Color.Parse("#7C4436"), open: false));
        yield return ("BoxcarOpen", Boxcar(Color.Parse("#5A6B58"), open: true));
        yield return ("Flatcar", Flatcar());
        yield return ("LoadingDock", LoadingDock());
        yield return ("Mill", Mill());
        yield return ("Footbridge", Footbridge());
        yield return ("PowerPole", PowerPole(fallen: false));
        yield return ("PowerPoleFallen", PowerPole(fallen: true));
        yield return ("FireBarrel", FireBarrel());
    }

    /// <summary>6 long along x: sleepers and rails on whatever ballast lies there.</summary>
    private static Model Track() => Model.Of("Track", s =>
    {
        var random = new Random(51);
        s.Grounding = (0, 1);
        for (var i = 0; i < 9; i++)
        {
            // The yaw is an argument of At and so takes its random number before the lambda takes
            // one for the tone. It stays within 2.5 degrees either way.
            s.At(
                new Vector3(-2.67f + i * 0.667f, 0.05f, 0),
                () => s.Box(Vector3.Zero, new Vector3(0.24f, 0.12f, 2.3f), Palette.DarkWood.Times(0.85f + random.NextSingle() * 0.35f)),
                new Vector3(0, (random.NextSingle() - 0.5f) * 5, 0));
        }
        foreach (var z in (float[])[-0.72f, 0.72f])
        {
            // The web reaches from 0.09 to 0.21 and sinks into the sleepers, whose top is at 0.11.
            // The extra 0.02 of length makes neighbouring pieces overlap.
            s.Box(new Vector3(0, 0.15f, z), new Vector3(6.02f, 0.12f, 0.04f), Palette.Rust.Times(0.8f));
            s.Box(new Vector3(0, 0.22f, z), new Vector3(6.02f, 0.04f, 0.08f), Palette.Rust.Times(1.25f));
        }
    });

    private static Model BufferStop() => Model.Of("BufferStop", s =>
    {
        foreach (var z in (float[])[-0.72f, 0.72f])
        {
            s.Bar(new Vector3(-1.2f, 0.1f, z), new Vector3(0, 1.2f, z), 0.06f, 4, Palette.Rust);
            s.Bar(new Vector3(0.5f, 0.1f, z), new Vector3(0, 1.2f, z), 0.06f, 4, Palette.Rust);
        }
        s.Box(new Vector3(0.05f, 1.1f, 0), new Vector3(0.2f, 0.4f, 2.3f), Palette.Wood);
        for (var i = 0; i < 4; i++) s.Box(new Vector3(0.16f, 1.1f, -0.85f + i * 0.57f), new Vector3(0.02f, 0.3f, 0.26f), Color.Parse("#B5492F"));
    });

    /// <summary>9 long along x and 3.5 high, doors to +z.</summary>
    private static Model Boxcar(Color paint, bool open) => Model.Of("Boxcar", s =>
    {
        s.Grounding = (0.3f, 1.4f);
        s.Box(new Vector3(0, 0.95f, 0), new Vector3(9, 0.22f, 2.6f), Palette.DarkSteel);
        foreach (var x in (float[])[-3.2f, -2.1f, 2.1f, 3.2f])
        {
            // Turned by 90 degrees about x, the cylinder's axis lies along z, and going back by
            // half its 0.12 centres the wheel on the rail. Its lowest point, 0.64 - 0.42 = 0.22,
            // lies inside the rail's head.
            foreach (var z in (float[])[-0.72f, 0.72f]) s.At(new Vector3(x, 0.64f, z - 0.06f), () => s.Cylinder(Vector3.Zero, 0.42f, 0.12f, 10, Palette.Rust.Times(0.75f)), new Vector3(90, 0, 0));
        }
        foreach (var x in (float[])[-2.65f, 2.65f]) s.Box(new Vector3(x, 0.7f, 0), new Vector3(1.7f, 0.22f, 1.9f), Palette.DarkSteel.Times(0.8f));
        for (var i = 0; i < 18; i++)
        {
            var x = -4.25f + i * 0.5f;
            // i * 7 % 5 runs through 0, 2, 4, 1, 3 and repeats, so neighbouring boards differ
            // without random numbers: tones go from 0.92 to 1.06.
            var tone = paint.Times(0.92f + i * 7 % 5 * 0.035f);
            // True for the four boards at -0.75, -0.25, 0.25 and 0.75. Leaving them out on the +z
            // side opens a gap from -1.01 to 1.01.
            var isDoor = MathF.Abs(x) < 1.1f;
            s.Box(new Vector3(x, 2.2f, -1.26f), new Vector3(0.48f, 2.3f, 0.08f), tone);
            if (!isDoor) s.Box(new Vector3(x, 2.2f, 1.26f), new Vector3(0.48f, 2.3f, 0.08f), tone);
        }
        foreach (var x in (float[])[-4.5f, 4.5f]) s.Box(new Vector3(x, 2.2f, 0), new Vector3(0.08f, 2.3f, 2.5f), paint.Times(0.9f));
        // The door is 2.2 wide. At x = 0 it covers the gap; at 2.1 it begins at 1.0 and leaves
        // nearly all of it free. Its z of 1.36 keeps it clear of the boards, which end at 1.30.
        s.At(new Vector3(open ? 2.1f : 0, 2.2f, 1.36f), () =>
        {
            s.Box(Vector3.Zero, new Vector3(2.2f, 2.2f, 0.07f), paint.Times(1.12f));
            s.Bar(new Vector3(-1, -1, 0.05f), new Vector3(1, 1, 0.05f), 0.035f, 4, paint.Times(0.75f));
        });
        if (open) s.Box(new Vector3(-0.3f, 1.3f, 0.2f), new Vector3(0.9f, 0.5f, 0.8f), Palette.Wood);
        s.Frustum(new Vector3(0, 3.35f, 0), new Vector2(4.6f, 1.4f), new Vector2(4.5f, 0.7f), 0.3f, Palette.Steel.Times(0.75f));
        Wear.Roof(s, new Vector3(0, 3.656f, 0), new Vector2(4.5f, 0.7f), Palette.Steel.Times(0.75f), 5);
    });

    /// <summary>9 long along x and low enough to look over, with pipes that nobody unloaded.</summary>
    private static Model Flatcar() => Model.Of("Flatcar", s =>
    {
        s.Grounding = (0.3f, 1);
        s.Box(new Vector3(0, 0.9f, 0), new Vector3(9, 0.24f, 2.5f), Palette.Rust.Times(0.9f));
        foreach (var x in (float[])[-3.2f, -2.1f, 2.1f, 3.2f])
        {
            foreach (var z in (float[])[-0.72f, 0.72f]) s.At(new Vector3(x, 0.6f, z - 0.06f), () => s.Cylinder(Vector3.Zero, 0.4f, 0.12f, 10, Palette.DarkSteel), new Vector3(90, 0, 0));
        }
        for (var i = 0; i < 16; i++) s.Box(new Vector3(-4.2f + i * 0.56f, 1.04f, 0), new Vector3(0.53f, 0.06f, 2.4f), Palette.Wood.Times(0.8f + i * 7 % 5 * 0.06f));
        for (var i = 0; i < 5; i++)
        {
            // Two pipes lie on three, midway between them: z of -0.5, -0.04 and 0.42 below, -0.27
            // and 0.19 above.
            var (y, z) = i < 3 ? (1.27f, -0.5f + i * 0.46f) : (1.66f, -0.27f + (i - 3) * 0.46f);
            s.At(new Vector3(-3.6f + i % 2 * 0.3f, y, z), () => s.Cylinder(Vector3.Zero, 0.21f, 4.4f, 8, Color.Parse("#8C8F88").Times(0.9f + i * 0.04f)), new Vector3(0, 0, -90));
        }
        foreach (var x in (float[])[-3, 0.2f]) foreach (var z in (float[])[-0.8f, 0.75f]) s.Box(new Vector3(x, 1.45f, z), new Vector3(0.08f, 0.85f, 0.08f), Palette.DarkSteel);
        s.Box(new Vector3(3, 1.3f, 0.1f), new Vector3(1, 0.5f, 0.9f), Palette.Wood, 0.04f);
    });

    /// <summary>10 long and 2.6 deep, 0.9 high; its ramp runs down 3.2 towards -x.</summary>
    private static Model LoadingDock() => Model.Of("LoadingDock", s =>
    {
        var random = new Random(52);
        s.Grounding = (0.35f, 0.9f);
        s.Box(new Vector3(0, 0.4f, 0), new Vector3(9.9f, 0.8f, 2.5f), Color.Parse("#7F7B72"));
        for (var i = 0; i < 20; i++)
        {
            s.Box(
                new Vector3(-4.75f + i * 0.5f, 0.85f, 0), new Vector3(0.47f, 0.09f, 2.6f + random.NextSingle() * 0.06f),
                Palette.Wood.Times(0.8f + random.NextSingle() * 0.35f));
        }
        // Side of the ramp as a triangle. The opposite side reuses its corners at z = -1.2 in the
        // same order, and just the direction passed to Facing tells the two apart.
        Vector3[] left = [new(-8.2f, 0, 1.2f), new(-5, 0.88f, 1.2f), new(-5, 0, 1.2f)];
        s.Facing(Color.Parse("#76726A"), Vector3.UnitZ, left);
        s.Facing(Color.Parse("#76726A"), -Vector3.UnitZ, [.. left.Select(c => c with { Z = -1.2f })]);
        for (var i = 0; i < 6; i++)
        {
            // Start and end of a board as fractions of the slope. With 0.94 instead of 1 a gap of
            // 0.032 remains: the first board covers x from -8.2 to about -7.70.
            var (a, b) = (i / 6f, (i + 0.94f) / 6f);
            s.Facing(
                Palette.Wood.Times(0.8f + random.NextSingle() * 0.3f), Vector3.UnitY, new(-8.2f + a * 3.2f, a * 0.89f + 0.01f, -1.25f),
                new(-8.2f + b * 3.2f, b * 0.89f + 0.01f, -1.25f), new(-8.2f + b * 3.2f, b * 0.89f + 0.01f, 1.25f),
                new(-8.2f + a * 3.2f, a * 0.89f + 0.01f, 1.25f));
        }
        foreach (var x in (float[])[-3, 0, 3]) s.At(new Vector3(x, 0.45f, 1.28f), () => s.Cylinder(Vector3.Zero, 0.26f, 0.12f, 9, Palette.Rubber), new Vector3(90, 0, 0));
    });

    /// <summary>The mill that the street is named after: brick, 10 by 6.5, front to +z, its wheel (a node that turns about x) at -x.</summary>
    private static Model Mill()
    {
        var model = new Model();
        var mill = model.Add("Mill", s =>
        {
            // One generator serves bricks, gate boards and window planks in turn, so a change to
            // the number of draws in an earlier part changes the looks of those after it.
            var random = new Random(53);
            s.Grounding = (0.3f, 2);
            s.Box(new Vector3(0, 0.25f, 0), new Vector3(10.3f, 0.5f, 6.8f), Palette.Stone.Times(0.85f));
            s.Box(new Vector3(0, 3.6f, 0), new Vector3(10, 6.4f, 6.5f), s_brick.Times(0.86f));
            // Single bricks stand out where the wall has weathered.
            for (var i = 0; i < 150; i++)
            {
                var (x, y) = (-4.75f + random.Next(0, 20) * 0.5f, 0.65f + random.Next(0, 24) * 0.25f);
                // Keeps the gate free: columns up to 1.25 from the middle and rows up to 2.9 are
                // dropped. No replacement is drawn, so fewer than 150 bricks may appear, and a
                // dropped one takes no number for its tone.
                if (MathF.Abs(x) < 1.5f && y < 3.1f) continue;
                s.Box(new Vector3(x, y, 3.25f), new Vector3(0.46f, 0.22f, 0.08f), s_brick.Times(0.85f + random.NextSingle() * 0.4f));
            }
            // No hole is cut. This dark box stands 0.05 in front of the wall and passes for the
            // open gateway.
            s.Box(new Vector3(0, 1.6f, 3.24f), new Vector3(2.7f, 2.8f, 0.12f), Color.Parse("#231F1D"));
            foreach (var side in (float[])[-1, 1])
            {
                // The origin of a leaf is its hinge, and its boards run from there to the middle
                // through -side. As the leaves point opposite ways, their angles need opposite
                // signs to swing to the same side.
                s.At(new Vector3(side * 1.32f, 0.5f, 3.32f), () =>
                {
                    for (var i = 0; i < 4; i++)
                    {
                        s.Box(
                            new Vector3(-side * (0.16f + i * 0.32f), 1.25f, 0), new Vector3(0.3f, 2.45f, 0.07f),
                            Color.Parse("#5E7468").Times(0.88f + random.NextSingle() * 0.25f));
                    }
                    s.Bar(new Vector3(-side * 0.1f, 0.3f, 0.06f), new Vector3(-side * 1.25f, 2.2f, 0.06f), 0.04f, 4, Palette.DarkWood);
                }, new Vector3(0, side > 0 ? 68 : -24, 0));
                s.Box(new Vector3(side * 3.2f, 2.2f, 3.28f), new Vector3(1.1f, 1.4f, 0.08f), Palette.Glass);
                s.Box(new Vector3(side * 3.2f, 1.42f, 3.34f), new Vector3(1.3f, 0.12f, 0.24f), Palette.Trim);
                s.Box(new Vector3(side * 3.2f, 3, 3.32f), new Vector3(1.35f, 0.2f, 0.16f), s_brick.Times(1.25f));
                for (var i = 0; i < 3; i++)
                {
                    s.At(
                        new Vector3(side * 3.2f, 1.8f + i * 0.4f, 3.36f),
                        () => s.Box(Vector3.Zero, new Vector3(1.3f, 0.16f, 0.04f), Palette.Wood.Times(0.9f)),
                        new Vector3(0, 0, (random.NextSingle() - 0.5f) * 22));
                }
            }
            s.Box(new Vector3(0, 3.25f, 3.3f), new Vector3(3.2f, 0.3f, 0.22f), Palette.DarkWood);
            s.Box(new Vector3(0, 4.1f, 3.34f), new Vector3(4.4f, 0.8f, 0.1f), Color.Parse("#C0B592"));
            for (var i = 0; i < 7; i++) s.Box(new Vector3(-1.6f + i * 0.53f, 4.1f, 3.41f), new Vector3(i % 3 == 1 ? 0.12f : 0.3f, 0.42f, 0.03f), Color.Parse("#7A3A2C"));
            foreach (var side in (float[])[-1, 1])
            {
                s.At(new Vector3(0, 7.7f, 0), () => s.Box(new Vector3(0, -0.05f, side * 2), new Vector3(10.6f, 0.14f, 4.3f), Palette.Roof), new Vector3(side * 22, 0, 0));
            }
            // Axle of the wheel. Its y of 1.6 and z of 0.6 repeat the wheel node's position, so
            // move both together.
            s.Bar(new Vector3(-6.5f, 1.6f, 0.6f), new Vector3(-5, 1.6f, 0.6f), 0.12f, 6, Palette.DarkWood);
        });
        // The wheel is modelled around its own origin and then placed, so a turn about the node's
        // x axis turns it about its axle. The paddles reach 2.15 out and dip 0.55 below y = 0.
        model.Add("Wheel", s =>
        {
            s.Grounding = (0, 1);
            for (var i = 0; i < 12; i++)
            {
                // The lambda reads i, which all passes of a for loop share, so the code relies on
                // At building the parts before it returns.
                s.At(Vector3.Zero, () =>
                {
                    foreach (var x in (float[])[-0.4f, 0.4f])
                    {
                        s.Box(new Vector3(x, 0, 1.92f), new Vector3(0.08f, 1.04f, 0.18f), Palette.Wood.Times(0.9f));
                        if (i % 2 == 0) s.Box(new Vector3(x, 0, 1), new Vector3(0.07f, 0.12f, 1.9f), Palette.DarkWood);
                    }
                    if (i != 7) s.Box(new Vector3(0, 0, 1.9f), new Vector3(0.85f, 0.05f, 0.5f), Palette.Wood.Times(1.05f));
                }, new Vector3(i * 30, 0, 0));
            }
        }, new Vector3(-5.9f, 1.6f, 0.6f), mill);
        return model;
    }

    /// <summary>Over a ditch 2 wide along x, 1.3 wide.</summary>
    private static Model Footbridge() => Model.Of("Footbridge", s =>
    {
        for (var i = 0; i < 10; i++) s.Box(new Vector3(-1.35f + i * 0.3f, 0.03f, 0), new Vector3(0.28f, 0.06f, 1.4f), Palette.Wood.Times(0.85f + i % 3 * 0.12f));
        foreach (var z in (float[])[-0.68f, 0.68f])
        {
            foreach (var x in (float[])[-1.3f, 0, 1.3f]) s.Box(new Vector3(x, 0.45f, z), new Vector3(0.08f, 0.9f, 0.08f), Palette.DarkWood);
            s.Box(new Vector3(0, 0.9f, z), new Vector3(2.8f, 0.07f, 0.09f), Palette.Wood);
        }
    });

    /// <summary>A mast for wires, 6 high or lying along x.</summary>
    private static Model PowerPole(bool fallen) => Model.Of("PowerPole", s =>
    {
        var random = new Random(54);
        // Standing and fallen mast share their parts. The fallen one starts at x = -3 and tips by
        // -87 about z, so its 6 of height run towards +x.
        s.At(fallen ? new Vector3(-3, 0.2f, 0) : Vector3.Zero, () =>
        {
            s.Bar(Vector3.Zero, new Vector3(0, 6, 0), 0.13f, 6, Palette.DarkWood.Times(1.15f), 0.1f);
            foreach (var y in (float[])[5.1f, 5.6f])
            {
                s.Box(new Vector3(0, y, 0.12f), new Vector3(1.7f, 0.11f, 0.09f), Palette.DarkWood);
                foreach (var x in (float[])[-0.75f, -0.4f, 0.4f, 0.75f]) s.Cylinder(new Vector3(x, y + 0.05f, 0.12f), 0.045f, 0.14f, 5, Color.Parse("#8FB3A8"));
            }
        }, fallen ? new Vector3(0, 25, -87) : new Vector3(2, 0, -4));
        if (!fallen) return;
        for (var line = 0; line < 3; line++)
        {
            var from = new Vector3(2.2f, 0.25f, -0.5f + line * 0.5f);
            for (var i = 0; i < 7; i++)
            {
                // The with binds tighter than the plus, so it sets the height of the step and not
                // of the sum: the wire drops from 0.25 to 0.05 in its first piece and stays there.
                var to = from + new Vector3(0.55f, i == 0 ? -0.2f : 0, (random.NextSingle() - 0.5f) * 0.8f + (line - 1) * 0.2f) with { Y = i == 0 ? -0.2f : 0 };
                s.Bar(from, to, 0.014f, 3, Palette.Rubber);
                from = to;
            }
        }
    });

    private static Model FireBarrel()
    {
        var model = new Model();
        var fire = model.AddMaterial(new ModelMaterial("Fire", Glow: 1) { GlowColor = Color.Parse("#FFA23C") });
        model.Add("FireBarrel", s =>
        {
            s.Lathe(Vector3.Zero, 10, Palette.Rust.Times(0.85f), new Vector2(0.3f, 0), new Vector2(0.3f, 0.86f), new Vector2(0.25f, 0.86f), new Vector2(0.25f, 0.6f));
            // Shapes added from here on take the glowing material; the barrel was lathed before
            // and keeps the default.
            s.Material = fire;
            for (var i = 0; i < 5; i++)
            {
                // Five steps of 1.3 radians make 6.5, a little over a full turn. The flames reach
                // 0.1 + 0.1 = 0.2 from the middle and stay within the inner radius of 0.25.
                var (sin, cos) = MathF.SinCos(i * 1.3f);
                s.Lathe(new Vector3(sin * 0.1f, 0.62f, cos * 0.1f), 4, Color.Parse("#FFB04A"), new Vector2(0.1f, 0), new Vector2(0.09f, 0.15f), new Vector2(0.005f, 0.4f + i % 3 * 0.13f));
            }
        });
        return model;
    }
}
