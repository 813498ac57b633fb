/*
 * Builds the still models of a small farm, such as the well, fence wall, boat and oak, and hands
 * them out through All as pairs of name and model. Nearly every builder gives Model.Of a callback
 * that adds primitives to one shape; the wind pump and the flame make a Model themselves, because
 * one needs a second node and the other its own material. Where a prop looks irregular, its
 * builder owns a Random with a fixed seed, so a rebuild repeats the same numbers and no prop
 * disturbs another. Within one builder the order of draws matters: an added or removed draw
 * changes what comes after it.
 */
using System.Numerics;
using Quarry.Builder.Modelling;
using Quarry.Engine.Drawing;

namespace Quarry.Builder.Props;

/// <summary>What stands around a house where people live off their land.</summary>
internal static class Homestead
{
    /// <summary>
    /// An iterator, so a model is built only when the caller reaches it, and going through the
    /// sequence again builds them again. The string is what tells variants apart: both beds call
    /// themselves "Bed" inside, and both walls "StoneWall".
    /// </summary>
    public static IEnumerable<(string, Model)> All()
    {
        yield return ("WindPump", WindPump());
        yield return ("Well", Well());
        yield return ("VegetableBed", Bed(full: true));
        yield return ("VegetableBedBare", Bed(full: false));
        yield return ("Scarecrow", Scarecrow());
        yield return ("ClothesLine", ClothesLine());
        yield return ("Jetty", Jetty());
        yield return ("Grave", Grave());
        yield return ("StoneWall", StoneWall(broken: false));
        yield return ("StoneWallBroken", StoneWall(broken: true));
        yield return ("OldOak", OldOak());
        yield return ("Boat", Boat());
        yield return ("MapSheet", MapSheet());
        yield return ("OilLamp", OilLamp());
        yield return ("OilFlame", OilFlame());
    }

    /// <summary>Not burning; its flame goes to the same place.</summary>
    private static Model OilLamp() => Model.Of("OilLamp", s =>
    {
        s.Grounding = (0, 1);
        // The profile ends at height 0.1 and the cap below starts at 0.31. OilFlame fills the
        // space from 0.1 to 0.3 when it is put at the same origin, so these heights have to move
        // together.
        s.Lathe(Vector3.Zero, 8, Palette.DarkSteel.Times(1.3f), new Vector2(0.1f, 0), new Vector2(0.11f, 0.06f), new Vector2(0.05f, 0.1f));
        s.Lathe(new Vector3(0, 0.31f, 0), 8, Palette.DarkSteel.Times(1.3f), new Vector2(0.1f, 0), new Vector2(0.04f, 0.06f));
        foreach (var (x, z) in ((int, int)[])[(1, 1), (1, -1), (-1, -1), (-1, 1)]) s.Bar(new Vector3(x * 0.06f, 0.07f, z * 0.06f), new Vector3(x * 0.06f, 0.33f, z * 0.06f), 0.008f, 4, Palette.Steel);
        s.Bar(new Vector3(-0.08f, 0.36f, 0), new Vector3(0, 0.47f, 0), 0.008f, 4, Palette.Steel);
        s.Bar(new Vector3(0.08f, 0.36f, 0), new Vector3(0, 0.47f, 0), 0.008f, 4, Palette.Steel);
    });

    private static Model OilFlame()
    {
        var model = new Model();
        // The flame needs a material of its own because it glows in the lamp's colour and must not
        // cast a shadow.
        var glow = model.AddMaterial(new ModelMaterial("Flame", Glow: 1) { GlowColor = Palette.Lamp, CastsShadows = false });
        model.Add("OilFlame", s =>
        {
            s.Material = glow;
            s.Lathe(new Vector3(0, 0.1f, 0), 6, Palette.Lamp, new Vector2(0.03f, 0), new Vector2(0.05f, 0.07f), new Vector2(0.01f, 0.2f));
        });
        return model;
    }

    /// <summary>Four legs, a wheel of blades to +z and a tank at its foot. The wheel is a node that turns about z.</summary>
    private static Model WindPump()
    {
        var model = new Model();
        var steel = Palette.Steel;
        // The returned node is kept because the wheel is hung on it further down.
        var tower = model.Add("WindPump", s =>
        {
            s.Grounding = (0.3f, 2);
            for (var i = 0; i < 4; i++)
            {
                // Counts the corners out of i: 0 gives (-1, -1), 1 gives (1, -1), 2 gives (-1, 1)
                // and 3 gives (1, 1).
                var (x, z) = (i % 2 * 2 - 1, i / 2 * 2 - 1);
                s.Bar(new Vector3(x * 0.85f, 0, z * 0.85f), new Vector3(x * 0.16f, 5.2f, z * 0.16f), 0.05f, 4, steel.Times(0.8f));
            }
            for (var level = 0; level < 4; level++)
            {
                // Follows the lean of the legs. They close in by 0.69 over a height of 5.2, which
                // is about 0.16 for each level of 1.2, so level 0 braces from 0.85 to 0.69 and
                // level 3 from 0.37 to 0.21. Change the legs and this step must change too.
                var (a, b) = (0.85f - level * 0.16f, 0.85f - (level + 1) * 0.16f);
                var (y, up) = (level * 1.2f + 0.15f, level * 1.2f + 1.35f);
                // The corners go round in order, and (z, -x) is a quarter turn of (x, z): (1, 1)
                // leads to (1, -1), that to (-1, -1), and so on back to the start.
                foreach (var (x, z) in ((int, int)[])[(1, 1), (1, -1), (-1, -1), (-1, 1)])
                {
                    // Each side's brace runs from this leg to the next one.
                    s.Bar(new Vector3(x * a, y, z * a), new Vector3(z * b, up, -x * b), 0.025f, 4, Palette.Rust);
                }
            }
            s.Box(new Vector3(0, 5.3f, 0), new Vector3(0.5f, 0.25f, 0.5f), Palette.DarkSteel);
            s.Bar(new Vector3(0, 5.45f, 0.45f), new Vector3(0, 5.45f, -1.7f), 0.04f, 4, Palette.DarkSteel);
            s.At(new Vector3(0, 5.45f, -1.8f), () => s.Box(Vector3.Zero, new Vector3(0.04f, 0.75f, 0.9f), Color.Parse("#9C4B36"), taper: 0.8f));
            // The tank's profile climbs the outside, crosses the rim and comes back down inside
            // only to 0.62. The water in the next step rises from 0.6 to 0.64 and so covers that
            // open lower edge.
            s.Lathe(new Vector3(1.65f, 0, 0.1f), 10, Palette.Rust.Times(1.15f), new Vector2(0.7f, 0), new Vector2(0.7f, 0.85f), new Vector2(0.62f, 0.85f), new Vector2(0.62f, 0.62f));
            s.Lathe(new Vector3(1.65f, 0.6f, 0.1f), 10, Color.Parse("#5C7A80"), new Vector2(0.62f, 0), new Vector2(0.6f, 0.04f));
            // The pipe runs at 0.95, above the tank's rim at 0.85, and ends at x 1.3, which is
            // inside the tank's near edge at 0.95.
            s.Bar(new Vector3(0, 0.95f, 0), new Vector3(1.3f, 0.95f, 0.08f), 0.04f, 5, steel);
        });
        // Modelled round its own origin and then placed at the height of the shaft, 5.45, just in
        // front of the shaft's end at z 0.45. That keeps the hub on the axis when the node turns.
        model.Add("Wheel", s =>
        {
            s.Grounding = (0, 1);
            for (var i = 0; i < 12; i++)
            {
                // Works from the inside out: the blade is twisted by 28 degrees about its own
                // length, moved 0.72 from the hub so that it reaches from 0.32 to 1.14, and then
                // swung round z. Twelve blades at 30 degrees close the circle, and the one with
                // index 4 is rusty.
                s.At(Vector3.Zero, () => s.At(new Vector3(0, 0.72f, 0), () => s.Frustum(new Vector3(0, -0.4f, 0), new Vector2(0.07f, 0.01f), new Vector2(0.19f, 0.01f), 0.82f, i == 4 ? Palette.Rust : steel.Times(1.1f)),
                    new Vector3(0, 28, 0)), new Vector3(0, 0, i * 30));
            }
            // A cylinder stands along y, so a quarter turn about x lays the hub along the axis of
            // the wheel.
            s.At(Vector3.Zero, () => s.Cylinder(Vector3.Zero, 0.12f, 0.15f, 8, Palette.DarkSteel), new Vector3(90, 0, 0));
        }, new Vector3(0, 5.45f, 0.5f), tower);
        return model;
    }

    private static Model Well() => Model.Of("Well", s =>
    {
        var random = new Random(9);
        for (var row = 0; row < 4; row++)
        {
            for (var i = 0; i < 9; i++)
            {
                // Nine stones stand 40 degrees apart, and odd rows are shifted by half a stone, 20
                // degrees, so that the joints of neighbouring rows don't line up.
                var turn = 360f * (i + row % 2 * 0.5f) / 9;
                s.At(Vector3.Zero, () => s.Box(new Vector3(0, 0.11f + row * 0.21f, 0.78f), new Vector3(0.54f, 0.2f, 0.24f + random.NextSingle() * 0.05f), Palette.Stone.Times(0.85f + random.NextSingle() * 0.3f), 0.03f), new Vector3(0, turn, 0));
            }
        }
        s.Cylinder(new Vector3(0, 0.3f, 0), 0.68f, 0.02f, 9, Color.Parse("#26343A"));
        foreach (var x in (float[])[-0.95f, 0.95f]) s.Box(new Vector3(x, 1.05f, 0), new Vector3(0.13f, 2.1f, 0.13f), Palette.DarkWood);
        s.Bar(new Vector3(-0.95f, 1.45f, 0), new Vector3(1.15f, 1.45f, 0), 0.06f, 6, Palette.Wood);
        // The rope ends at 0.95, exactly the top of the bucket, which starts at 0.68 and is 0.27
        // high.
        s.Bar(new Vector3(0.1f, 1.45f, 0.05f), new Vector3(0.1f, 0.95f, 0.05f), 0.015f, 4, Palette.Trim);
        s.Cylinder(new Vector3(0.1f, 0.68f, 0.05f), 0.13f, 0.27f, 7, Color.Parse("#7E8B8E"), 0.16f);
        foreach (var side in (float[])[-1, 1])
        {
            for (var i = 0; i < 3; i++)
            {
                // The boards are laid flat, outwards from the ridge, and then tilted together
                // about it; side flips both the direction and the angle, so the two halves slope
                // away from each other. Boards are 0.31 deep but only 0.3 apart, so they overlap
                // slightly, and each lies 0.01 lower than the last.
                s.At(
                    new Vector3(0, 2.42f, 0),
                    () => s.Box(new Vector3(0, -i * 0.01f, side * (0.16f + i * 0.3f)), new Vector3(2.4f, 0.05f, 0.31f), Palette.Wood.Times(0.9f + random.NextSingle() * 0.25f)),
                    new Vector3(side * 32, 0, 0));
            }
        }
    });

    /// <summary>2.6 by 1.2, boards around dark soil.</summary>
    private static Model Bed(bool full) => Model.Of("Bed", s =>
    {
        var random = new Random(full ? 5 : 6);
        s.Grounding = (0.25f, 0.4f);
        s.Box(new Vector3(0, 0.12f, 0), new Vector3(2.5f, 0.24f, 1.1f), Color.Parse("#4A3A2C"));
        foreach (var z in (float[])[-0.58f, 0.58f]) s.Box(new Vector3(0, 0.16f, z), new Vector3(2.66f, 0.32f, 0.07f), Palette.Wood.Times(0.95f));
        foreach (var x in (float[])[-1.3f, 1.3f]) s.Box(new Vector3(x, 0.16f, 0), new Vector3(0.07f, 0.32f, 1.1f), Palette.Wood.Times(0.85f));
        for (var row = -1; row <= 1; row++)
        {
            for (var i = 0; i < 7; i++)
            {
                // One draw for each of the 21 places decides whether it stays empty: about a tenth
                // do in the full bed, three quarters in the bare one. That leaves some 19 plants
                // or some 5.
                if (random.NextSingle() < (full ? 0.1f : 0.75f)) continue;
                var at = new Vector3(-1.1f + i * 0.36f, 0.26f, row * 0.34f);
                if (row == 0)
                {
                    // Cabbages between rows of carrots.
                    s.Rock(at, new Vector3(0.15f, 0.12f, 0.15f), Color.Parse("#7FA05A"), i + 3);
                    continue;
                }
                for (var leaf = 0; leaf < 4; leaf++)
                {
                    // Steps of 1.6 radians are a little over a quarter turn, so four leaves go
                    // round the plant. Adding i turns each plant differently from its neighbour.
                    var (sin, cos) = MathF.SinCos(leaf * 1.6f + i);
                    var tip = at + new Vector3(sin * 0.11f, 0.2f, cos * 0.11f);
                    // At right angles to the direction the leaf points in, which gives the leaf
                    // its width. The triangle is then added in both windings, so it has a face on
                    // either side.
                    var side = new Vector3(cos, 0, -sin) * 0.035f;
                    s.Polygon(Color.Parse("#6E9A48"), at - side, tip, at + side);
                    s.Polygon(Color.Parse("#6E9A48"), at + side, tip, at - side);
                }
                s.Cylinder(at - new Vector3(0, 0.02f, 0), 0.035f, 0.04f, 5, Color.Parse("#C8692C"));
            }
        }
    });

    private static Model Scarecrow() => Model.Of("Scarecrow", s =>
    {
        var coat = Color.Parse("#8C4A36");
        s.Bar(Vector3.Zero, new Vector3(0, 1.75f, 0), 0.04f, 5, Palette.DarkWood);
        s.Bar(new Vector3(-0.85f, 1.3f, 0), new Vector3(0.85f, 1.36f, 0), 0.035f, 5, Palette.DarkWood);
        s.Frustum(new Vector3(0, 0.62f, 0), new Vector2(0.34f, 0.17f), new Vector2(0.24f, 0.13f), 0.8f, coat);
        foreach (var side in (float[])[-1, 1])
        {
            s.Bar(new Vector3(side * 0.2f, 1.3f, 0), new Vector3(side * 0.72f, 1.32f, 0), 0.1f, 6, coat.Times(0.9f), 0.12f);
            // Straws fan out of the sleeve's end: their tips rise from 1.22 to 1.4 in steps of
            // 0.06 and alternate between -0.05 and 0.05 in z.
            for (var i = 0; i < 4; i++) s.Bar(new Vector3(side * 0.7f, 1.32f, 0), new Vector3(side * 0.9f, 1.22f + i * 0.06f, i % 2 * 0.1f - 0.05f), 0.015f, 3, Palette.DryGrass.Times(1.3f));
        }
        s.Rock(new Vector3(0, 1.65f, 0), new Vector3(0.17f, 0.2f, 0.17f), Color.Parse("#B59C6E"), 4, 0.1f);
        s.Lathe(new Vector3(0, 1.74f, 0), 9, Color.Parse("#5A4A38"), new Vector2(0.34f, 0), new Vector2(0.32f, 0.03f), new Vector2(0.17f, 0.05f), new Vector2(0.13f, 0.24f));
    });

    /// <summary>4 long, with the wash of someone who may still be about.</summary>
    private static Model ClothesLine() => Model.Of("ClothesLine", s =>
    {
        foreach (var x in (float[])[-2, 2])
        {
            s.Bar(new Vector3(x, 0, 0), new Vector3(x * 1.02f, 1.95f, 0), 0.05f, 5, Palette.DarkWood);
            s.Bar(new Vector3(x * 1.02f, 1.9f, -0.35f), new Vector3(x * 1.02f, 1.9f, 0.35f), 0.035f, 4, Palette.DarkWood);
        }
        foreach (var z in (float[])[-0.3f, 0.3f])
        {
            // Two straight pieces stand for the sag, from 1.92 at the posts down to 1.78 in the
            // middle. Cloth hangs everything from 1.82, between the two, and doesn't follow the
            // line.
            s.Bar(new Vector3(-2, 1.92f, z), new Vector3(0, 1.78f, z), 0.01f, 3, Palette.Trim);
            s.Bar(new Vector3(0, 1.78f, z), new Vector3(2, 1.92f, z), 0.01f, 3, Palette.Trim);
        }
        Cloth(-1.2f, 0.95f, 0.9f, -0.3f, Color.Parse("#C3BBA6"));
        Cloth(-0.1f, 0.55f, 0.62f, -0.3f, Color.Parse("#5F7F92"));
        Cloth(0.9f, 0.8f, 0.7f, 0.3f, Color.Parse("#A8583F"));
        Cloth(-0.8f, 0.5f, 0.55f, 0.3f, Color.Parse("#C3BBA6"));

        // Here x is the middle of the cloth, z the line it hangs on, and length how far it drops.
        // The cloth is cut into four upright strips.
        void Cloth(float x, float width, float length, float z, Color color)
        {
            for (var i = 0; i < 4; i++)
            {
                var (a, b) = (x + width * (i / 4f - 0.5f), x + width * ((i + 1) / 4f - 0.5f));
                // The lower edge swings between 0 and 0.09 from strip to strip. A strip's next is
                // the sway of the one after it, so neighbours meet without a gap and the cloth
                // falls in folds.
                var (sway, next) = (i % 2 * 0.09f, (i + 1) % 2 * 0.09f);
                Vector3[] face = [new(a, 1.82f, z), new(b, 1.82f, z), new(b, 1.82f - length, z + next + 0.08f), new(a, 1.82f - length, z + sway + 0.08f)];
                // The same corners are used for front and back, the back a tenth darker.
                s.Facing(color, Vector3.UnitZ, face);
                s.Facing(color.Times(0.9f), -Vector3.UnitZ, face);
            }
        }
    });

    /// <summary>Reaches 3.4 out over the water to +z, its deck 0.12 above the ground it starts from.</summary>
    private static Model Jetty() => Model.Of("Jetty", s =>
    {
        var random = new Random(12);
        for (var i = 0; i < 12; i++)
        {
            // Planks are 0.26 deep and 0.29 apart, leaving gaps of 0.03, and each is turned by up
            // to 2 degrees either way. The angle is an argument of At, so it is drawn before the
            // width and shade inside the callback.
            s.At(
                new Vector3(0, 0.08f, 0.15f + i * 0.29f),
                () => s.Box(Vector3.Zero, new Vector3(1.3f + random.NextSingle() * 0.15f, 0.06f, 0.26f), Palette.Wood.Times(0.85f + random.NextSingle() * 0.3f)),
                new Vector3(0, (random.NextSingle() - 0.5f) * 4, 0));
        }
        foreach (var x in (float[])[-0.55f, 0.55f])
        {
            s.Box(new Vector3(x, 0, 1.7f), new Vector3(0.1f, 0.1f, 3.4f), Palette.DarkWood);
            // The posts go down to -1.6 to reach below the water. Only the pair at the far end, z
            // 3.4, rises to 0.7; the others stop at 0.2.
            foreach (var z in (float[])[1, 2.2f, 3.4f]) s.Bar(new Vector3(x * 1.25f, -1.6f, z), new Vector3(x * 1.25f, z > 3 ? 0.7f : 0.2f, z), 0.08f, 6, Palette.DarkWood);
        }
    });

    private static Model Grave() => Model.Of("Grave", s =>
    {
        for (var i = 0; i < 12; i++)
        {
            // Twelve stones on an ellipse, 0.5 to the sides and 1.05 lengthwise, centred on the
            // mound at z -0.9. Its head lies at 0.15, just short of the cross at 0.2.
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 12);
            s.Rock(new Vector3(sin * 0.5f, 0.06f, cos * 1.05f - 0.9f), new Vector3(0.14f, 0.11f, 0.14f), Palette.Stone, i);
        }
        s.Frustum(new Vector3(0, 0, -0.9f), new Vector2(0.4f, 0.9f), new Vector2(0.25f, 0.7f), 0.2f, Color.Parse("#65523E"));
        s.Bar(new Vector3(0, 0, 0.2f), new Vector3(0.03f, 1.15f, 0.18f), 0.05f, 4, Palette.Wood);
        s.Bar(new Vector3(-0.33f, 0.82f, 0.14f), new Vector3(0.37f, 0.86f, 0.14f), 0.045f, 4, Palette.Wood);
        foreach (var (x, color) in ((float, string)[])[(-0.1f, "#D0B23E"), (0.08f, "#C8C0D0"), (0.02f, "#D0B23E")]) s.Rock(new Vector3(x, 0.3f, -0.35f + x), new Vector3(0.05f), Color.Parse(color), 2);
    });

    /// <summary>3 long, knee to hip high, of stones from the field.</summary>
    private static Model StoneWall(bool broken) => Model.Of("StoneWall", s =>
    {
        var random = new Random(broken ? 31 : 32);
        s.Grain = 0.08f;
        for (var row = 0; row < 4; row++)
        {
            // The loop has no step of its own; x moves on by the width of each stone at the end of
            // the body, placed or not. Widths are at least 0.3, so it ends.
            for (var x = -1.5f + row % 2 * 0.12f; x < 1.4f;)
            {
                var width = 0.3f + random.NextSingle() * 0.3f;
                // Opens a ragged V around x -0.2 that widens with height. Row 0 can't fall, since
                // the right side is never below 0; row 1 can only within about 0.42 of the middle,
                // row 3 within 1.25. The draw on the right happens only for the broken wall.
                var falls = broken && row > MathF.Abs(x + 0.2f) * 2.4f + random.NextSingle();
                // A stone that would reach 1.62 is left out, which keeps the end of the wall
                // roughly even.
                if (!falls && x + width < 1.62f)
                {
                    var at = new Vector3(x + width / 2, 0.12f + row * 0.23f, (random.NextSingle() - 0.5f) * 0.06f);
                    s.At(
                        at,
                        () => s.Box(Vector3.Zero, new Vector3(width, 0.24f, 0.5f - row * 0.04f), Palette.Stone.Times(0.82f + random.NextSingle() * 0.3f), 0.05f),
                        new Vector3(0, (random.NextSingle() - 0.5f) * 8, (random.NextSingle() - 0.5f) * 5));
                }
                x += width;
            }
        }
        if (!broken) return;
        // The stones missing from the gap lie in front of it, past the wall's face at z 0.25.
        for (var i = 0; i < 9; i++) s.Rock(new Vector3(-0.8f + i * 0.2f, 0.1f, 0.45f + random.NextSingle() * 0.5f), new Vector3(0.13f + random.NextSingle() * 0.1f), Palette.Stone.Times(0.9f), i);
    });

    /// <summary>Older than the house: wide, half bare, with a swing.</summary>
    private static Model OldOak() => Model.Of("OldOak", s =>
    {
        s.Grain = 0.09f;
        s.Grounding = (0.35f, 3);
        var random = new Random(77);
        var bark = Palette.DarkWood.Times(1.1f);
        s.Lathe(new Vector3(0, -0.2f, 0), 8, bark, new Vector2(0.95f, 0), new Vector2(0.6f, 0.6f), new Vector2(0.48f, 1.8f), new Vector2(0.52f, 2.9f));
        for (var i = 0; i < 6; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 6 + 0.4f);
            s.Bar(new Vector3(sin * 0.4f, 0.3f, cos * 0.4f), new Vector3(sin * 1.25f, -0.1f, cos * 1.25f), 0.2f, 5, bark.Times(0.9f), 0.06f);
            var fork = new Vector3(sin * 1.7f, 4 + i % 2 * 0.5f, cos * 1.7f);
            var end = new Vector3(sin * 3.1f, 4.7f + i % 3 * 0.5f, cos * 3.1f);
            // Each limb thins from 0.26 to 0.16 at the fork, and the next piece starts at that
            // 0.16, so the joint doesn't show.
            s.Bar(new Vector3(0, 2.5f, 0), fork, 0.26f, 6, bark, 0.16f);
            s.Bar(fork, end, 0.16f, 5, bark, 0.06f);
            // One limb stays bare. It is left before any draw, so it takes nothing from the random
            // sequence.
            if (i == 3) continue;
            for (var j = 0; j < 3; j++)
            {
                var size = 0.95f + random.NextSingle() * 0.5f;
                // The clumps sit at 0.25, 0.65 and 1.05 of the way from fork to end, so the last
                // one reaches past the tip and hides it.
                var at = Vector3.Lerp(fork, end, 0.25f + j * 0.4f) + new Vector3(random.NextSingle() - 0.5f, 0.5f + random.NextSingle() * 0.6f, random.NextSingle() - 0.5f);
                s.Rock(at, new Vector3(size, size * 0.7f, size), Color.Lerp(Palette.Leaves, Palette.Autumn, random.NextSingle() * 0.75f).Times(0.9f + random.NextSingle() * 0.25f), i * 10 + j);
            }
        }
        s.Rock(new Vector3(0.1f, 6, 0), new Vector3(1.5f, 1, 1.5f), Color.Lerp(Palette.Leaves, Palette.Autumn, 0.35f).Times(1.1f), 99);
        foreach (var x in (float[])[-0.25f, 0.25f]) s.Bar(new Vector3(2.2f + x, 4.4f, -1.3f), new Vector3(2.2f + x, 0.55f, -1.3f), 0.015f, 3, Palette.Trim);
        s.Box(new Vector3(2.2f, 0.53f, -1.3f), new Vector3(0.65f, 0.05f, 0.26f), Color.Parse("#A8583F"));
    });

    /// <summary>The valley on paper, held down by a lamp and a knife.</summary>
    private static Model MapSheet() => Model.Of("MapSheet", s =>
    {
        var paper = Color.Parse("#D8C9A0");
        s.Grounding = (0, 1);
        for (var i = 0; i < 4; i++)
        {
            var x = -0.5f + i * 0.25f;
            // Fold heights alternate between 0 and 0.02, and b of one strip is a of the next, so
            // the creases join up.
            var (a, b) = (i % 2 * 0.02f, (i + 1) % 2 * 0.02f);
            s.Polygon(paper.Times(0.94f + i % 2 * 0.08f), new(x, a, -0.3f), new(x, a, 0.3f), new(x + 0.25f, b, 0.3f), new(x + 0.25f, b, -0.3f));
        }
        foreach (var (x, z, width, depth, color) in ((float, float, float, float, string)[])[(-0.3f, 0.05f, 0.28f, 0.2f, "#7E9A62"), (0.24f, 0.1f, 0.3f, 0.16f, "#7E9A62"), (0, -0.1f, 0.9f, 0.03f, "#5E8FA6"), (0.1f, 0.02f, 0.03f, 0.4f, "#A0553A"), (0.33f, -0.18f, 0.07f, 0.07f, "#C23A2A")])
        {
            // The colours are thin slabs whose underside is at 0.023, just above the highest fold
            // at 0.02, so the paper never cuts through them.
            s.Box(new Vector3(x, 0.025f, z), new Vector3(width, 0.004f, depth), Color.Parse(color));
        }
        s.Lathe(
            new Vector3(0.62f, 0, 0.12f), 7, Color.Parse("#B8452E"), new Vector2(0.09f, 0), new Vector2(0.09f, 0.05f), new Vector2(0.05f, 0.07f),
            new Vector2(0.07f, 0.12f), new Vector2(0.05f, 0.24f), new Vector2(0.06f, 0.27f));
        s.Bar(new Vector3(-0.42f, 0.03f, -0.2f), new Vector3(-0.2f, 0.03f, -0.24f), 0.014f, 4, Palette.Steel);
    });

    private static Model Boat() => Model.Of("Boat", s =>
    {
        var paint = Color.Parse("#6E8A86");
        // Keel and rim list the same five corners in the same order, starting at the bow, so that
        // Bridge can join them pairwise. The inner rim and the floor are scaled from them and keep
        // that order; reorder one list and the other has to follow.
        Vector3[] keel = [new(0, 0, 1.3f), new(0.35f, 0, 0.5f), new(0.35f, 0, -1.2f), new(-0.35f, 0, -1.2f), new(-0.35f, 0, 0.5f)];
        Vector3[] rim = [new(0, 0.55f, 1.75f), new(0.68f, 0.46f, 0.6f), new(0.58f, 0.46f, -1.4f), new(-0.58f, 0.46f, -1.4f), new(-0.68f, 0.46f, 0.6f)];
        var inside = rim.Select(c => c * new Vector3(0.88f, 1, 0.93f)).ToArray();
        var floor = keel.Select(c => c * new Vector3(0.8f, 1, 0.85f) + new Vector3(0, 0.3f, 0)).ToArray();
        // Each bridge starts at the outline where the last one ended: up the hull, over the rim,
        // down the inside. The floor then closes the bottom.
        s.Bridge(keel, rim, paint);
        s.Bridge(rim, inside, Palette.Trim);
        s.Bridge(inside, floor, Palette.Wood.Times(0.8f));
        s.Polygon(Palette.Wood.Times(0.7f), floor);
        foreach (var z in (float[])[-0.75f, 0.25f]) s.Box(new Vector3(0, 0.36f, z), new Vector3(1.1f, 0.05f, 0.26f), Palette.Wood);
        s.Bar(new Vector3(0.3f, 0.42f, -1.2f), new Vector3(-0.45f, 0.55f, 1), 0.025f, 4, Palette.Wood.Times(1.2f));
    });
}
