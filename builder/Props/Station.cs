/*
 * Builds the models of a petrol station, its signs and a bus stop as pairs of name and model, one
 * at a time as the consumer asks. Plain props go through Model.Of; canopy, shop and bus stop make
 * their model by hand because they add a material. There the order of calls matters: what is added
 * to a shape takes the material set last, and 0 goes back to the default. Signs are stacks of thin
 * layers, whose small steps in depth decide what is seen in front. Flat draws the billboard's
 * layers from outlines in two dimensions.
 */
using System.Numerics;
using Quarry.Builder.Modelling;
using Quarry.Engine.Drawing;

namespace Quarry.Builder.Props;

/// <summary>A petrol station and what stands along roads to be read from cars.</summary>
internal static class Station
{
    private static readonly Color s_red = Color.Parse("#8F453A");
    private static readonly Color s_cream = Color.Parse("#BFB8A6");

    public static IEnumerable<(string, Model)> All()
    {
        yield return ("FuelPump", Pump(standing: true));
        yield return ("FuelPumpFallen", Pump(standing: false));
        yield return ("Canopy", Canopy());
        yield return ("StationShop", Shop());
        yield return ("PriceSign", PriceSign());
        yield return ("Billboard1", Billboard(1));
        yield return ("Billboard2", Billboard(2));
        yield return ("BusStop", BusStop());
    }

    private static Model Pump(bool standing) => Model.Of("Pump", s =>
    {
        s.Box(new Vector3(0, 0.07f, 0), new Vector3(1.4f, 0.14f, 0.9f), Palette.Pavement, 0.04f);
        // The same body serves both pumps. The fallen one is tipped by -76 about z, towards +x,
        // and its origin is raised by 0.36, half the body's width of 0.72, since it now lies on
        // its side.
        s.At(standing ? new Vector3(0, 0.14f, 0) : new Vector3(0.3f, 0.36f, 0.2f), () =>
        {
            s.Box(new Vector3(0, 0.5f, 0), new Vector3(0.72f, 1, 0.42f), s_red, 0.03f);
            s.Box(new Vector3(0, 1.2f, 0), new Vector3(0.78f, 0.4f, 0.46f), s_cream, 0.05f);
            s.Box(new Vector3(0, 1.5f, 0), new Vector3(0.62f, 0.2f, 0.36f), s_red.Times(1.1f), 0.05f);
            // Front and back in one pass. The glass lies at 0.236, just outside the head's half
            // depth of 0.23, and z * 0.9 gives about 0.212 for the panel, just outside the body's
            // 0.21.
            foreach (var z in (float[])[-0.236f, 0.236f])
            {
                s.Box(new Vector3(0, 1.2f, z), new Vector3(0.56f, 0.22f, 0.01f), Palette.Glass);
                s.Box(new Vector3(0, 0.62f, z * 0.9f), new Vector3(0.5f, 0.5f, 0.01f), s_cream.Times(0.9f));
            }
            // The hose hangs down and comes up again.
            Vector3[] hose = [new(0.38f, 1.1f, 0), new(0.54f, 0.7f, 0.05f), new(0.5f, 0.3f, 0.1f), new(0.42f, 0.5f, 0.12f), new(0.39f, 0.92f, 0.12f)];
            // Starts at 1 because a bar joins a point to the one before it: five points make four
            // bars.
            for (var i = 1; i < hose.Length; i++) s.Bar(hose[i - 1], hose[i], 0.022f, 5, Palette.Rubber);
            s.Box(new Vector3(0.4f, 0.95f, 0.12f), new Vector3(0.06f, 0.22f, 0.08f), Palette.Steel);
        }, standing ? default : new Vector3(0, 24, -76));
    });

    /// <summary>11 by 7, high enough for trucks, on two pairs of posts.</summary>
    private static Model Canopy()
    {
        var model = new Model();
        var dead = model.AddMaterial(new ModelMaterial("LampGlass", Glow: 0.25f) { GlowColor = Palette.Lamp });
        model.Add("Canopy", s =>
        {
            foreach (var x in (float[])[-3.3f, 3.3f])
            {
                s.Box(new Vector3(x, 0.12f, 0), new Vector3(1, 0.24f, 3.4f), Palette.Pavement, 0.05f);
                foreach (var z in (float[])[-1.2f, 1.2f])
                {
                    s.Box(new Vector3(x, 2.4f, z), new Vector3(0.28f, 4.5f, 0.28f), s_cream.Times(0.92f));
                    s.Box(new Vector3(x, 0.7f, z), new Vector3(0.3f, 0.9f, 0.3f), s_red);
                }
            }
            s.Box(new Vector3(0, 4.95f, 0), new Vector3(11, 0.5f, 7), s_cream, 0.04f);
            s.Box(new Vector3(0, 4.98f, 0), new Vector3(11.06f, 0.2f, 7.06f), s_red);
            // The lamps alone take the dim glow, so the material is set back to 0 before the
            // cladding and the roof wear.
            s.Material = dead;
            foreach (var x in (float[])[-3.3f, 0, 3.3f])
            {
                foreach (var z in (float[])[-1.8f, 1.8f]) s.Box(new Vector3(x, 4.68f, z), new Vector3(1.1f, 0.05f, 0.5f), Palette.Trim);
            }
            s.Material = 0;
            // One corner of the cladding came down.
            s.At(new Vector3(5.3f, 4.3f, 3.1f), () => s.Box(Vector3.Zero, new Vector3(0.05f, 0.45f, 1.7f), s_red.Times(0.85f)), new Vector3(28, 0, 0));
            Wear.Roof(s, new Vector3(0, 5.206f, 0), new Vector2(5.44f, 3.44f), s_cream, 4);
        });
        return model;
    }

    private static Model Shop()
    {
        var model = new Model();
        var glass = model.AddMaterial(new ModelMaterial("Glass", Gloss: 0.9f));
        model.Add("Shop", s =>
        {
            s.Grounding = (0.35f, 1.6f);
            s.Box(new Vector3(0, 0.08f, 0.4f), new Vector3(9.6f, 0.16f, 7), Palette.Pavement);
            // The body is solid, with its front at z = 2.7. Windows and door are panes 0.08 thick
            // centred on that front, so they stand out by 0.04 and no wall is cut.
            s.Box(new Vector3(0, 1.75f, -0.1f), new Vector3(9, 3.3f, 5.6f), s_cream);
            s.Box(new Vector3(0, 0.45f, -0.1f), new Vector3(9.06f, 0.6f, 5.66f), s_red.Times(0.8f));
            s.Box(new Vector3(0, 3.35f, 0), new Vector3(9.6f, 0.6f, 6.2f), s_red, 0.05f);
            s.Box(new Vector3(0, 3.35f, 3.12f), new Vector3(5.2f, 0.34f, 0.03f), s_cream);
            for (var i = 0; i < 9; i++) s.Box(new Vector3(-1.8f + i * 0.45f, 3.35f, 3.14f), new Vector3(0.26f, i % 4 == 3 ? 0.08f : 0.2f, 0.02f), s_red.Times(0.9f));
            s.Material = glass;
            foreach (var x in (float[])[-3.2f, -1.7f, 2.4f]) s.Box(new Vector3(x, 1.65f, 2.7f), new Vector3(1.3f, 1.7f, 0.08f), Palette.Glass);
            s.Box(new Vector3(0.35f, 1.3f, 2.7f), new Vector3(1.5f, 2.3f, 0.08f), Palette.Glass.Times(0.7f));
            s.Material = 0;
            foreach (var x in (float[])[-3.9f, -2.45f, -0.98f, 1.68f, 3.12f]) s.Box(new Vector3(x, 1.65f, 2.74f), new Vector3(0.1f, 1.9f, 0.1f), Palette.Steel);
            s.Box(new Vector3(0.35f, 1.3f, 2.76f), new Vector3(0.06f, 2.3f, 0.06f), Palette.Steel);
            for (var i = 0; i < 3; i++) s.At(new Vector3(2.4f, 1.1f + i * 0.5f, 2.8f), () => s.Box(Vector3.Zero, new Vector3(1.6f, 0.24f, 0.05f), Palette.Wood), new Vector3(0, 0, i * 7 - 6));
            s.Box(new Vector3(-2.6f, 3.85f, -1), new Vector3(1.3f, 0.5f, 1), Palette.Steel, 0.05f);
            s.Box(new Vector3(3.9f, 0.75f, 3.2f), new Vector3(0.9f, 1.2f, 0.6f), Color.Parse("#5E7F8C"), 0.05f);
            s.Box(new Vector3(3.9f, 0.85f, 3.51f), new Vector3(0.7f, 0.7f, 0.02f), s_cream);
        });
        return model;
    }

    private static Model PriceSign() => Model.Of("PriceSign", s =>
    {
        foreach (var x in (float[])[-0.75f, 0.75f]) s.Box(new Vector3(x, 2.8f, 0), new Vector3(0.16f, 5.6f, 0.2f), Palette.Steel);
        s.Box(new Vector3(0, 5.3f, 0), new Vector3(2, 1.2f, 0.3f), s_red, 0.05f);
        foreach (var z in (float[])[-0.16f, 0.16f])
        {
            // Turned by 45 degrees, the square becomes a diamond. It is centred 0.01 outside the
            // sign's face at 0.15 and is 0.02 thick, so its back touches the face.
            s.At(new Vector3(0, 5.3f, z), () => s.Box(Vector3.Zero, new Vector3(0.5f, 0.5f, 0.02f), s_cream), new Vector3(0, 0, 45));
            for (var row = 0; row < 3; row++)
            {
                var y = 4.3f - row * 0.62f;
                s.Box(new Vector3(0, y, z * 0.7f), new Vector3(1.5f, 0.54f, 0.06f), s_cream);
                // Rows get 3, 2 and 3 digits through row % 2. The row's board ends at 0.112 + 0.03
                // = 0.142 from the middle; the sign of z moves the digits out by 0.035 on either
                // face, so they rest on it.
                for (var i = 0; i < 3 - row % 2; i++) s.Box(new Vector3(-0.35f + i * 0.34f, y, z * 0.7f + MathF.Sign(z) * 0.035f), new Vector3(0.2f, 0.32f, 0.01f), Palette.Rubber);
            }
        }
    });

    /// <summary>Pictures without words: a road into the sun, and a family car.</summary>
    private static Model Billboard(int kind) => Model.Of("Billboard", s =>
    {
        foreach (var x in (float[])[-2, 2])
        {
            s.Box(new Vector3(x, 2.6f, -0.2f), new Vector3(0.22f, 5.2f, 0.22f), Palette.DarkSteel);
            s.Bar(new Vector3(x, 0, -1.6f), new Vector3(x, 3, -0.25f), 0.06f, 5, Palette.DarkSteel);
        }
        s.Box(new Vector3(0, 3.9f, -0.02f), new Vector3(6.2f, 3, 0.12f), Palette.Wood.Times(0.8f));
        s.Box(new Vector3(0, 2.32f, 0.35f), new Vector3(6.2f, 0.06f, 0.7f), Palette.Steel);
        s.Grain = 0.02f;
        // The picture's origin is the middle of the board, and at z = 0.05 it lies 0.01 in front
        // of the wood, which ends at 0.04.
        s.At(new Vector3(0, 3.9f, 0.05f), () =>
        {
            // Kind 1 is the road into the sun; any other value gives the car.
            var (sky, land) = kind == 1 ? (Color.Parse("#D08A4E"), Color.Parse("#6A4A44")) : (Color.Parse("#7FA3AE"), Color.Parse("#8B9560"));
            // Sky and land may share depth 0 because they meet at y = -0.3 and do not overlap.
            Flat(s, sky, 0, new(-3, -0.3f), new(3, -0.3f), new(3, 1.4f), new(-3, 1.4f));
            Flat(s, land, 0, new(-3, -1.4f), new(3, -1.4f), new(3, -0.3f), new(-3, -0.3f));
            if (kind == 1)
            {
                // Nine points from 0 to 180 degrees make the upper half of a sun with radius 0.8
                // on the horizon, closed by the line along it. It shares its depth with the road,
                // which stays below the horizon.
                Flat(s, Color.Parse("#F2C97A"), 0.01f, [.. Enumerable.Range(0, 9).Select(i => new Vector2(MathF.Cos(i * MathF.PI / 8) * 0.8f, -0.3f + MathF.Sin(i * MathF.PI / 8) * 0.8f))]);
                Flat(s, Palette.Asphalt, 0.01f, new(-1.3f, -1.4f), new(1.3f, -1.4f), new(0.08f, -0.3f), new(-0.08f, -0.3f));
                Flat(s, s_cream, 0.02f, new(-0.06f, -1.4f), new(0.06f, -1.4f), new(0.02f, -0.6f), new(-0.02f, -0.6f));
            }
            else
            {
                Flat(s, s_cream, 0.01f, new(-3, 0.3f), new(-1.4f, 0.9f), new(0.2f, 0.2f), new(0.2f, -0.3f), new(-3, -0.3f));
                Flat(s, s_red, 0.02f, new(-1.5f, -0.9f), new(1.7f, -0.9f), new(1.7f, -0.35f), new(0.9f, -0.25f), new(0.4f, 0.2f), new(-0.8f, 0.2f), new(-1.3f, -0.25f), new(-1.5f, -0.35f));
                foreach (var x in (float[])[-0.9f, 1.1f])
                {
                    // Eight points, 45 degrees apart, and the last stops short of the first, as
                    // the outline closes itself.
                    Flat(
                        s, Palette.Rubber, 0.03f,
                        [.. Enumerable.Range(0, 8).Select(i => new Vector2(x + MathF.Cos(i * MathF.Tau / 8) * 0.28f, -0.92f + MathF.Sin(i * MathF.Tau / 8) * 0.28f))]);
                }
            }
            // Weather has torn off a corner.
            Flat(s, Palette.Wood.Times(0.7f), 0.035f, new(1.9f, 1.42f), new(2.3f, 0.7f), new(2.7f, 0.9f), new(3.02f, 0.2f), new(3.02f, 1.42f));
        });
        // The frame's front at 0.03 + 0.07 = 0.10 stands before the foremost layer of the picture
        // at 0.05 + 0.035 = 0.085.
        foreach (var x in (float[])[-3.05f, 3.05f]) s.Box(new Vector3(x, 3.9f, 0.03f), new Vector3(0.1f, 3, 0.14f), Palette.Trim.Times(0.8f));
        foreach (var y in (float[])[2.42f, 5.38f]) s.Box(new Vector3(0, y, 0.03f), new Vector3(6.2f, 0.1f, 0.14f), Palette.Trim.Times(0.8f));
    });

    private static Model BusStop()
    {
        var model = new Model();
        var glass = model.AddMaterial(new ModelMaterial("Pane", Gloss: 0.8f, Opacity: 0.35f, DoubleSided: true));
        model.Add("BusStop", s =>
        {
            s.Box(new Vector3(0, 0.05f, 0), new Vector3(3.6f, 0.1f, 1.7f), Palette.Pavement);
            foreach (var x in (float[])[-1.6f, 0, 1.6f]) s.Box(new Vector3(x, 1.25f, -0.65f), new Vector3(0.09f, 2.4f, 0.09f), Palette.DarkSteel);
            foreach (var x in (float[])[-1.6f, 1.6f]) s.Box(new Vector3(x, 1.25f, 0.5f), new Vector3(0.09f, 2.4f, 0.09f), Palette.DarkSteel);
            // The tilt of -5 about x lifts the edge at +z, so the roof falls towards the back.
            s.At(new Vector3(0, 2.5f, -0.05f), () => s.Box(Vector3.Zero, new Vector3(3.7f, 0.1f, 1.7f), Color.Parse("#4F6E7C"), 0.03f), new Vector3(-5, 0, 0));
            for (var i = 0; i < 3; i++) s.Box(new Vector3(0, 0.5f, -0.5f + i * 0.13f), new Vector3(2.6f, 0.04f, 0.11f), Palette.Wood);
            foreach (var x in (float[])[-1, 1]) s.Box(new Vector3(x, 0.28f, -0.38f), new Vector3(0.06f, 0.42f, 0.34f), Palette.DarkSteel);
            // Set last, so the panes alone are see-through. An opaque part added below would have
            // to set 0 first.
            s.Material = glass;
            s.Box(new Vector3(-0.8f, 1.35f, -0.66f), new Vector3(1.5f, 1.7f, 0.02f), Color.Parse("#A9C0C4"));
            s.Box(new Vector3(1.61f, 1.35f, -0.08f), new Vector3(0.02f, 1.7f, 1.1f), Color.Parse("#A9C0C4"));
        });
        return model;
    }

    /// <summary>
    /// Depth z and outline count from the origin of the enclosing At. The face looks to +z, so
    /// pictures are made to be seen from there.
    /// </summary>
    private static void Flat(Shape s, Color color, float z, params Vector2[] outline) =>
        s.Facing(color, Vector3.UnitZ, [.. outline.Select(p => new Vector3(p, z))]);
}
