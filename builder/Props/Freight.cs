/*
 * Builds large props such as a wrecked tank trailer, a floodlight, a ramp, a pipe stack and a
 * cabin out of simple solids, and hands them out by name. The builders don't call one another; the
 * barrier and the cabin share a yellow. Many parts are placed by At, which moves and turns what
 * its callback draws, so the numbers inside are local to that frame. Variation comes from a fixed
 * seed or from remainders of the loop counter, so each build gives the same shapes.
 */
using System.Numerics;
using Quarry.Builder.Modelling;
using Quarry.Engine.Drawing;

namespace Quarry.Builder.Props;

/// <summary>Heavy things of depots and quarries.</summary>
internal static class Freight
{
    private static readonly Color s_yellow = Color.Parse("#B0893A");

    public static IEnumerable<(string, Model)> All()
    {
        yield return ("Tanker", Tanker());
        yield return ("Floodlight", Floodlight());
        yield return ("BoomGate", BoomGate());
        yield return ("Gangway", Gangway());
        yield return ("PipeStack", PipeStack());
        yield return ("StoneColumn", StoneColumn());
        yield return ("StoneBlock", StoneBlock());
        yield return ("SiteHut", SiteHut());
    }

    /// <summary>A fuel trailer, 7.4 long along z, tipped on its side and torn open.</summary>
    private static Model Tanker() => Model.Of("Tanker", s =>
    {
        var shell = Color.Parse("#A9AEB0");
        s.Grounding = (0.35f, 1.6f);
        // The middle is raised by the shell's radius of 1.12, so the tank rests on the ground; the
        // turn of 4 degrees rolls it about its own length.
        s.At(new Vector3(0, 1.12f, 0), () =>
        {
            // Lathe points are radius and distance along the axis, which a turn of 90 degrees
            // about x lays along z. The three pieces must meet: this one covers z from -3.4 to
            // -0.9, the red band goes on to -0.2 and the last piece to 3.4.
            s.At(
                new Vector3(0, 0, -3.4f),
                () => s.Lathe(Vector3.Zero, 12, shell, new Vector2(0.6f, 0), new Vector2(1.05f, 0.25f), new Vector2(1.12f, 0.6f), new Vector2(1.12f, 2.5f)),
                new Vector3(90, 0, 0));
            s.At(new Vector3(0, 0, -0.9f), () => s.Lathe(Vector3.Zero, 12, Color.Parse("#A8442F"), new Vector2(1.14f, 0), new Vector2(1.14f, 0.7f)), new Vector3(90, 0, 0));
            s.At(
                new Vector3(0, 0, -0.2f),
                () => s.Lathe(Vector3.Zero, 12, shell.Times(0.95f), new Vector2(1.12f, 0), new Vector2(1.12f, 3), new Vector2(1.05f, 3.35f), new Vector2(0.6f, 3.6f)),
                new Vector3(90, 0, 0));
            // Wheels hang in the air.
            foreach (var z in (float[])[1.2f, 2.3f])
            {
                // As the trailer lies on its side, the axles stand nearly upright and the wheels
                // are flat discs beside the tank.
                s.Bar(new Vector3(0.9f, -0.8f, z), new Vector3(1.5f, 0.8f, z), 0.08f, 5, Palette.DarkSteel);
                foreach (var y in (float[])[-0.8f, 0.75f])
                {
                    s.At(new Vector3(1.5f, y, z), () => s.Cylinder(Vector3.Zero, 0.48f, 0.28f, 10, Palette.Rubber), new Vector3(0, 0, -8));
                    s.At(new Vector3(1.54f, y + 0.28f, z), () => s.Cylinder(Vector3.Zero, 0.22f, 0.03f, 8, Palette.Steel), new Vector3(0, 0, -8));
                }
            }
            s.Box(new Vector3(1.12f, 0, 0.6f), new Vector3(0.18f, 0.9f, 6), Palette.DarkSteel);
            s.Box(new Vector3(-0.25f, 1.08f, -2), new Vector3(0.7f, 0.12f, 0.9f), Color.Parse("#2A2523"));
            for (var i = 0; i < 5; i++) s.Bar(new Vector3(-0.55f + i * 0.16f, 1.1f, -1.6f), new Vector3(-0.6f + i * 0.2f, 1.4f - i % 2 * 0.12f, -1.35f), 0.05f, 3, shell.Times(0.8f), 0.01f);
        }, new Vector3(0, 0, 4));
    });

    /// <summary>5 high, its lamp to +z.</summary>
    private static Model Floodlight()
    {
        var model = new Model();
        var glow = model.AddMaterial(new ModelMaterial("LampGlass", Glow: 1) { GlowColor = Color.Parse("#FFC27A") });
        model.Add("Floodlight", s =>
        {
            s.Box(new Vector3(0, 0.2f, 0), new Vector3(0.6f, 0.4f, 0.6f), Palette.Pavement, 0.05f);
            s.Bar(new Vector3(0, 0.3f, 0), new Vector3(0, 4.9f, 0), 0.07f, 6, Palette.Steel);
            s.Box(new Vector3(0, 4.9f, 0.05f), new Vector3(1.3f, 0.1f, 0.1f), Palette.DarkSteel);
            foreach (var x in (float[])[-0.42f, 0.42f])
            {
                // The turn of 38 degrees about x points the lamp's +z face forwards and down.
                s.At(new Vector3(x, 4.85f, 0.2f), () =>
                {
                    // The first lamp leaves the glow material set, so without this the second
                    // housing would shine too.
                    s.Material = 0;
                    s.Box(Vector3.Zero, new Vector3(0.56f, 0.4f, 0.22f), Palette.DarkSteel);
                    s.Material = glow;
                    s.Box(new Vector3(0, 0, 0.12f), new Vector3(0.48f, 0.32f, 0.03f), Palette.Lamp);
                }, new Vector3(38, 0, 0));
            }
        });
        return model;
    }

    /// <summary>A bar across 5 of road along x, broken at the far end.</summary>
    private static Model BoomGate() => Model.Of("BoomGate", s =>
    {
        s.Box(new Vector3(-2.6f, 0.55f, 0), new Vector3(0.45f, 1.1f, 0.45f), s_yellow, 0.05f);
        for (var i = 0; i < 7; i++)
        {
            // Pieces step 0.6 across and 0.09 down, an angle of 8.5 degrees, so the turned pieces
            // form one straight bar. The callback reads i, which the whole loop shares, so it
            // relies on At running it at once.
            s.At(
                new Vector3(-2.3f + i * 0.6f, 0.95f - i * 0.09f, 0),
                () => s.Box(Vector3.Zero, new Vector3(0.61f, 0.12f, 0.07f), i % 2 == 0 ? Color.Parse("#B2402C") : Palette.Trim),
                new Vector3(0, 0, -8.5f));
        }
    });

    /// <summary>Leads from the ground at x = -3.7 up to a container's roof at the origin's edge.</summary>
    private static Model Gangway() => Model.Of("Gangway", s =>
    {
        const float Run = 3.7f;
        const float Rise = 2.05f;
        // The frame is centred on the middle of the slope and turned by about 29 degrees, so that
        // its x runs up the ramp from -length / 2 to length / 2, with length about 4.23.
        var slope = float.RadiansToDegrees(MathF.Atan2(Rise, Run));
        var length = MathF.Sqrt(Run * Run + Rise * Rise);
        s.At(new Vector3(-Run / 2, Rise / 2, 0), () =>
        {
            for (var i = 0; i < 15; i++)
            {
                var x = (i + 0.5f) / 15 * length - length / 2;
                var wood = Palette.Wood.Times(0.88f + i * 7 % 5 * 0.06f);
                s.Box(new Vector3(x, -0.04f, 0), new Vector3(length / 15 - 0.03f, 0.05f, 1.5f), wood);
            }
            foreach (var z in (float[])[-0.68f, 0.68f])
            {
                s.Box(new Vector3(0, -0.09f, z), new Vector3(length, 0.12f, 0.08f), Palette.DarkSteel);
            }
        }, new Vector3(0, 0, slope));
        foreach (var side in (int[])[-1, 1])
        {
            // At x = -1.2 the ramp is 1.39 high, and 0.64 of Rise, 1.31, ends inside the side
            // beam. The factor and the x values don't follow Run, so they must be fitted again
            // when it changes.
            s.Bar(new Vector3(-1.2f, 0, side * 0.66f), new Vector3(-1.2f, Rise * 0.64f, side * 0.66f), 0.05f, 5, Palette.Rust);
            s.Bar(new Vector3(-2.4f, 0, side * 0.66f), new Vector3(-1.2f, Rise * 0.5f, side * 0.66f), 0.035f, 5, Palette.Rust);
        }
    });

    private static Model PipeStack() => Model.Of("PipeStack", s =>
    {
        for (var i = 0; i < 9; i++)
        {
            // Rows of four, three and two: i = 5 is the middle pipe of row 1.
            var (row, place) = i < 4 ? (0, i) : i < 7 ? (1, i - 4) : (2, i - 7);
            // Centres each row, which puts its pipes over the gaps of the row below: row 0 starts
            // at -0.78 and row 1 at -0.52. With 0.45 between rows, neighbours are 0.52 apart along
            // the slant too.
            var z = (place - (3 - row) / 2f) * 0.52f;
            s.At(new Vector3(-1.9f + i % 3 * 0.12f, 0.26f + row * 0.45f, z), () => s.Lathe(Vector3.Zero, 8, Color.Parse("#8A7F70").Times(0.88f + i % 4 * 0.06f), new Vector2(0.18f, 0.05f), new Vector2(0.25f, 0), new Vector2(0.25f, 3.7f), new Vector2(0.18f, 3.65f)), new Vector3(0, 0, -90));
        }
        foreach (var x in (float[])[-1.2f, 1.2f]) foreach (var z in (float[])[-1.1f, 1.1f]) s.Box(new Vector3(x, 0.5f, z), new Vector3(0.1f, 1, 0.1f), Palette.DarkWood);
    });

    /// <summary>Left standing when everything around it was cut away: thick enough to stop whoever runs into it.</summary>
    private static Model StoneColumn() => Model.Of("StoneColumn", s =>
    {
        var random = new Random(61);
        s.Grain = 0.07f;
        s.Grounding = (0.3f, 2);
        var stone = Color.Parse("#9C8F78");
        for (var i = 0; i < 5; i++)
        {
            var size = 1.75f - i * 0.12f + random.NextSingle() * 0.15f;
            // The turn is drawn before the shade, since arguments are evaluated before At can run
            // the callback. The courses are 0.77 high but 0.76 apart, so that they overlap and
            // leave no slit.
            s.At(
                new Vector3((random.NextSingle() - 0.5f) * 0.12f, 0.38f + i * 0.76f, 0),
                () => s.Box(Vector3.Zero, new Vector3(size, 0.77f, size), stone.Times(0.85f + random.NextSingle() * 0.25f), 0.12f),
                new Vector3(0, random.NextSingle() * 24, 0));
        }
        for (var i = 0; i < 7; i++) s.Rock(new Vector3(MathF.Sin(i * 0.9f) * 1.3f, 0.12f, MathF.Cos(i * 0.9f) * 1.3f), new Vector3(0.2f + i % 3 * 0.07f), stone.Times(0.9f), i);
    });

    private static Model StoneBlock() => Model.Of("StoneBlock", s =>
    {
        var stone = Color.Parse("#A39780");
        s.Grain = 0.06f;
        s.Box(new Vector3(0, 0.6f, 0), new Vector3(2.2f, 1.2f, 1.3f), stone, 0.08f);
        for (var i = 0; i < 6; i++) s.Box(new Vector3(-0.9f + i * 0.36f, 0.95f, 0.655f), new Vector3(0.05f, 0.5f, 0.02f), stone.Times(0.65f));
    });

    /// <summary>The foreman's cabin on skids, 4 by 2.4, door and window to +z.</summary>
    private static Model SiteHut()
    {
        var model = new Model();
        var glow = model.AddMaterial(new ModelMaterial("LitWindow", Glow: 0.9f) { GlowColor = Palette.Lamp });
        model.Add("SiteHut", s =>
        {
            s.Box(new Vector3(0, 0.15f, 0), new Vector3(4.2f, 0.3f, 1.6f), Palette.DarkSteel);
            // Alternate panels are 0.03 thicker, which gives the walls their ribs. No opening is
            // cut: door and window are set on the front of the closed wall.
            for (var i = 0; i < 10; i++) foreach (var z in (float[])[-1.2f, 1.2f]) s.Box(new Vector3(-1.8f + i * 0.4f, 1.5f, z), new Vector3(0.38f, 2.4f, 0.08f + i % 2 * 0.03f), s_yellow.Times(0.9f + i % 3 * 0.05f));
            foreach (var x in (float[])[-2, 2]) s.Box(new Vector3(x, 1.5f, 0), new Vector3(0.08f, 2.4f, 2.4f), s_yellow.Times(0.85f));
            s.Box(new Vector3(0, 2.76f, 0), new Vector3(4.3f, 0.12f, 2.8f), Palette.Steel.Times(0.8f));
            s.Box(new Vector3(-1, 1.3f, 1.26f), new Vector3(0.9f, 2, 0.06f), Palette.DarkSteel);
            s.Material = glow;
            s.Box(new Vector3(0.8f, 1.75f, 1.26f), new Vector3(1.3f, 0.8f, 0.05f), Palette.Lamp);
            // The bars over the window must not glow.
            s.Material = 0;
            foreach (var x in (float[])[0.4f, 0.8f, 1.2f]) s.Box(new Vector3(x, 1.75f, 1.31f), new Vector3(0.04f, 0.85f, 0.04f), Palette.DarkSteel);
        });
        return model;
    }
}
