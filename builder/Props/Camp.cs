/*
 * Builds camp furniture, tents and fires from simple solids and single sheets of cloth. All pairs
 * the finished models with their names, and some methods serve two entries, with another cloth or
 * with the fire out. Models that need a second material create the Model themselves and add the
 * material before drawing; the others use Model.Of. Shape.Material is state that holds for
 * whatever is drawn next, so methods switch it around cloth or flames. Variation comes from loop
 * indices, not from chance.
 */
using System.Numerics;
using Quarry.Builder.Modelling;
using Quarry.Engine.Drawing;

namespace Quarry.Builder.Props;

/// <summary>Where someone slept, cooked and left.</summary>
internal static class Camp
{
    private static readonly Color s_canvas = Color.Parse("#7A7F5A");

    public static IEnumerable<(string, Model)> All()
    {
        yield return ("Tent", Tent(s_canvas));
        yield return ("TentOrange", Tent(Color.Parse("#9A6440")));
        yield return ("Tarp", Tarp());
        yield return ("CampFire", Fire(lit: true));
        yield return ("CampFireOut", Fire(lit: false));
        yield return ("FireKitchen", Kitchen());
        yield return ("Bench", Bench());
        yield return ("LogSeat", LogSeat());
        yield return ("SleepingMat", SleepingMat());
        yield return ("PicnicTable", PicnicTable());
    }

    /// <summary>A ridge tent for two, 2.8 deep, open towards +z.</summary>
    private static Model Tent(Color cloth)
    {
        var model = new Model();
        // The cloth has no thickness, and its inside shows through the open front, so it must be
        // drawn from both sides.
        var both = model.AddMaterial(new ModelMaterial("Canvas", DoubleSided: true));
        model.Add("Tent", s =>
        {
            const float Half = 1.15f;
            const float High = 1.5f;
            const float Long = 1.4f;
            s.Material = both;
            for (var i = 0; i < 4; i++)
            {
                // The ridge sags between its poles.
                float Sag(int at) => High - MathF.Sin(at / 4f * MathF.PI) * 0.12f;
                // Four stretches of 0.7 run from -1.4 to 1.4. A stretch ends with Sag(i + 1),
                // where the next begins, so the cloth has no gaps. The ridge is 1.5 high at both
                // ends and 1.38 in the middle.
                var (z0, z1) = (-Long + i * Long / 2, -Long + (i + 1) * Long / 2);
                foreach (var side in (float[])[-1, 1])
                {
                    var (foot0, foot1) = (new Vector3(side * Half, 0.02f, z0), new Vector3(side * Half, 0.02f, z1));
                    // Halfway in, a straight side would be at about half the ridge's height; 0.46
                    // puts it lower, so the cloth hangs inwards.
                    var (mid0, mid1) = (new Vector3(side * Half * 0.5f, Sag(i) * 0.46f, z0), new Vector3(side * Half * 0.5f, Sag(i + 1) * 0.46f, z1));
                    var (top0, top1) = (new Vector3(0, Sag(i), z0), new Vector3(0, Sag(i + 1), z1));
                    // Tells Facing which way is out. The same corner order runs the other way
                    // round on the mirrored side, so the order alone can't tell.
                    var outwards = new Vector3(side, 0.7f, 0);
                    s.Facing(cloth.Times(0.92f), outwards, foot0, foot1, mid1, mid0);
                    s.Facing(cloth, outwards, mid0, mid1, top1, top0);
                }
            }
            // Sag is 0 at the ends, so the peak at High meets the ridge exactly.
            s.Facing(cloth.Times(0.8f), -Vector3.UnitZ, new Vector3(-Half, 0, -Long), new Vector3(Half, 0, -Long), new Vector3(0, High, -Long));
            // One flap is closed, the other rolled aside.
            s.Facing(cloth.Times(0.9f), Vector3.UnitZ, new Vector3(0.05f, 0, Long), new Vector3(-Half, 0, Long), new Vector3(0, High, Long));
            // Back to the default material: what follows is solid and needs no second side.
            s.Material = 0;
            s.Bar(new Vector3(0.08f, 1.38f, Long + 0.02f), new Vector3(Half * 0.93f, 0.12f, Long + 0.03f), 0.07f, 6, cloth.Times(1.08f));
            // Narrower than the tent's 2.3 by 2.8, so that its edges don't come through the cloth.
            s.Box(new Vector3(0, 0.02f, 0), new Vector3(2.1f, 0.03f, 2.7f), Palette.Earth.Times(0.8f));
            foreach (var z in (float[])[-Long, Long])
            {
                s.Bar(new Vector3(0, 0, z), new Vector3(0, High + 0.12f, z), 0.025f, 5, Palette.Steel);
                // Scaling z serves both ends: the ropes reach the ground at -2.45 and 2.45, away
                // from the tent, and the pegs lean further out.
                s.Bar(new Vector3(0, High, z), new Vector3(0, 0, z * 1.75f), 0.009f, 3, Palette.Trim);
                s.Bar(new Vector3(0, 0, z * 1.75f), new Vector3(0, 0.14f, z * 1.79f), 0.02f, 4, Palette.DarkWood);
            }
        });
        return model;
    }

    private static Model Tarp()
    {
        var model = new Model();
        var both = model.AddMaterial(new ModelMaterial("Canvas", DoubleSided: true));
        model.Add("Tarp", s =>
        {
            var cloth = Color.Parse("#4F6E7C");
            Vector3[] corners = [new(-1.6f, 2, 1), new(1.6f, 1.9f, 1), new(1.7f, 0.5f, -1.3f), new(-1.7f, 0.35f, -1.3f)];
            // The corners average 1.19 in height, so a middle at 1 makes the cloth sag.
            var middle = new Vector3(0, 1, -0.1f);
            s.Material = both;
            // Four triangles around the middle, as the corners don't lie in one plane. The
            // remainder joins the last corner to the first.
            for (var i = 0; i < 4; i++) s.Facing(cloth, Vector3.UnitY, corners[i], corners[(i + 1) % 4], middle);
            s.Material = 0;
            foreach (var corner in corners)
            {
                s.Bar(corner with { Y = 0 }, corner + new Vector3(0, 0.1f, 0), 0.035f, 5, Palette.DarkWood);
            }
        });
        return model;
    }

    /// <summary>
    /// Draws the ring and sticks in either case; the embers and flames come only with a lit fire.
    /// When lit, it leaves the shape on the glowing material.
    /// </summary>
    private static Model Fire(bool lit)
    {
        var model = new Model();
        var glow = model.AddMaterial(new ModelMaterial("Embers", Glow: 1) { GlowColor = Color.Parse("#FF8A3A") });
        model.Add("CampFire", s =>
        {
            Ring(s);
            for (var i = 0; i < 6; i++)
            {
                var (sin, cos) = MathF.SinCos(i * MathF.Tau / 6 + 0.3f);
                // The top end lies 0.06 beyond the centre, so the six sticks cross there and seem
                // to hold each other. Without fire they are darker, as if charred.
                s.Bar(new Vector3(sin * 0.38f, 0.05f, cos * 0.38f), new Vector3(-sin * 0.06f, 0.34f, -cos * 0.06f), 0.05f, 5, Palette.DarkWood.Times(lit ? 0.8f : 0.45f));
            }
            // Leaves only the callback; the model is still returned, with its ring and sticks.
            if (!lit) return;
            s.Material = glow;
            s.Rock(new Vector3(0, 0.06f, 0), new Vector3(0.24f, 0.08f, 0.24f), Color.Parse("#E0602A"), 3);
            Flame(s, Vector3.Zero, 0.62f, Color.Parse("#FF9A3C"));
            Flame(s, new Vector3(0.13f, 0, 0.06f), 0.4f, Color.Parse("#FFC25A"));
            Flame(s, new Vector3(-0.1f, 0, 0.1f), 0.46f, Color.Parse("#FF7A2E"));
        });
        return model;
    }

    /// <summary>A pot on a tripod over the fire, and what a cook needs around it.</summary>
    private static Model Kitchen()
    {
        var model = Fire(lit: true);
        // Fire adds a single node, so the first one holds the whole fire, and drawing goes on in
        // its shape. The model was made for this call, so the plain campfire stays as it is.
        var s = model.Nodes[0].Shape!;
        // Needed because the lit fire left the glow switched on; without it the poles and pot
        // would shine.
        s.Material = 0;
        var top = new Vector3(0, 1.55f, 0);
        for (var i = 0; i < 3; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 3 + 0.5f);
            // The legs run past the axis and end 0.08 beyond it, so they cross at about 1.47 and
            // their ends stick out above.
            s.Bar(new Vector3(sin * 0.75f, 0, cos * 0.75f), top + new Vector3(-sin, 0.9f, -cos) * 0.08f, 0.03f, 5, Palette.DarkWood.Times(1.2f));
        }
        s.Bar(top, new Vector3(0, 0.98f, 0), 0.012f, 3, Palette.Steel);
        // Each pair is a radius and a height above the pot's foot. The rim reaches 0.93, just
        // under the chain's end at 0.98, and the foot at 0.66 touches the tip of the tallest flame
        // at 0.67.
        s.Lathe(new Vector3(0, 0.66f, 0), 9, Palette.DarkSteel, new Vector2(0.14f, 0), new Vector2(0.21f, 0.08f), new Vector2(0.2f, 0.25f), new Vector2(0.22f, 0.27f), new Vector2(0.17f, 0.25f));
        // The top of this plank is at 0.35, the height at which the things below are set down.
        s.Box(new Vector3(1.05f, 0.32f, 0.1f), new Vector3(0.5f, 0.06f, 0.9f), Palette.Wood);
        foreach (var z in (float[])[-0.28f, 0.48f]) s.Box(new Vector3(1.05f, 0.14f, z), new Vector3(0.4f, 0.3f, 0.08f), Palette.DarkWood);
        s.Cylinder(new Vector3(1.05f, 0.35f, -0.15f), 0.09f, 0.13f, 8, Color.Parse("#B5622F"));
        s.Cylinder(new Vector3(1.08f, 0.35f, 0.14f), 0.06f, 0.1f, 7, Palette.Steel);
        s.Box(new Vector3(1, 0.37f, 0.38f), new Vector3(0.22f, 0.04f, 0.16f), Palette.Trim);
        return model;
    }

    private static Model Bench() => Model.Of("Bench", s =>
    {
        foreach (var x in (float[])[-0.65f, 0.65f])
        {
            s.Box(new Vector3(x, 0.21f, 0.02f), new Vector3(0.08f, 0.42f, 0.4f), Palette.DarkSteel);
            s.At(new Vector3(x, 0.62f, -0.23f), () => s.Box(Vector3.Zero, new Vector3(0.08f, 0.5f, 0.06f), Palette.DarkSteel), new Vector3(-12, 0, 0));
        }
        for (var i = 0; i < 3; i++) s.Box(new Vector3(0, 0.45f, -0.12f + i * 0.15f), new Vector3(1.7f, 0.05f, 0.13f), Palette.Wood.Times(0.92f + i * 0.06f));
        for (var i = 0; i < 2; i++)
        {
            // Each slat is 0.17 higher and 0.035 further back, which matches the lean of 12
            // degrees, so the slats follow the posts.
            s.At(
                new Vector3(0, 0.66f + i * 0.17f, -0.22f - i * 0.035f),
                () => s.Box(Vector3.Zero, new Vector3(1.7f, 0.13f, 0.045f), Palette.Wood.Times(1.04f - i * 0.08f)),
                new Vector3(-12, 0, 0));
        }
    });

    private static Model LogSeat() => Model.Of("Log", s =>
    {
        s.Bar(new Vector3(-0.9f, 0.2f, 0), new Vector3(0.9f, 0.21f, 0.05f), 0.2f, 8, Palette.DarkWood.Times(1.15f));
        // The cut end is a thin disc just beyond the log. Its radius of 0.16 against 0.2 leaves a
        // rim of bark around it.
        s.Bar(new Vector3(0.905f, 0.21f, 0.05f), new Vector3(0.915f, 0.21f, 0.05f), 0.16f, 8, Palette.Trim.Times(0.85f));
        s.Bar(new Vector3(-0.915f, 0.2f, 0), new Vector3(-0.905f, 0.2f, 0), 0.16f, 8, Palette.Trim.Times(0.85f));
        s.Bar(new Vector3(0.3f, 0.3f, 0), new Vector3(0.42f, 0.55f, 0.1f), 0.05f, 5, Palette.DarkWood);
    });

    private static Model SleepingMat() => Model.Of("SleepingMat", s =>
    {
        s.Box(new Vector3(0, 0.04f, 0), new Vector3(0.75f, 0.08f, 1.95f), Color.Parse("#4F6E7C"), 0.03f);
        // Sinks 0.01 into the mat so that no slit shows, and ends at z 0.425 to leave the head end
        // free.
        s.Box(new Vector3(0, 0.12f, -0.25f), new Vector3(0.72f, 0.1f, 1.35f), Color.Parse("#7A4B3E"), 0.04f);
        s.Box(new Vector3(0, 0.13f, 0.75f), new Vector3(0.5f, 0.1f, 0.3f), Palette.Trim, 0.04f);
    });

    private static Model PicnicTable() => Model.Of("PicnicTable", s =>
    {
        // Planks are 0.14 wide and 0.15 apart, which leaves a gap of 0.01 between them.
        for (var i = 0; i < 5; i++) s.Box(new Vector3(0, 0.75f, -0.3f + i * 0.15f), new Vector3(1.8f, 0.05f, 0.14f), Palette.Wood.Times(0.9f + i % 3 * 0.07f));
        foreach (var side in (float[])[-1, 1])
        {
            for (var i = 0; i < 2; i++) s.Box(new Vector3(0, 0.45f, side * (0.66f + i * 0.15f)), new Vector3(1.8f, 0.05f, 0.14f), Palette.Wood.Times(1.02f - i * 0.08f));
            foreach (var x in (float[])[-0.65f, 0.65f])
            {
                // The legs lean inwards and end at 0.73, just inside the top, whose underside is
                // at 0.725.
                s.Bar(new Vector3(x, 0, side * 0.55f), new Vector3(x, 0.73f, side * 0.22f), 0.045f, 4, Palette.DarkWood);
                s.Box(new Vector3(x, 0.41f, 0), new Vector3(0.07f, 0.07f, 1.6f), Palette.DarkWood);
            }
        }
    });

    private static void Ring(Shape s)
    {
        for (var i = 0; i < 9; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 9);
            // The last argument differs from stone to stone, so that they don't all look alike;
            // the shade repeats after three.
            s.Rock(new Vector3(sin * 0.52f, 0.07f, cos * 0.52f), new Vector3(0.16f, 0.12f, 0.14f), Palette.Stone.Times(0.8f + i % 3 * 0.1f), i + 20);
        }
        // The dark bed is 0.46 wide from the middle, so its edge disappears under the stones,
        // which stand at 0.52.
        s.Cylinder(new Vector3(0, 0, 0), 0.46f, 0.03f, 9, Palette.Rubber.Times(1.3f));
    }

    /// <summary>
    /// Heights scale with the flame but radii don't, so a short flame looks stouter. At 0.62 the
    /// widest place is 0.17 up, and the radius of 0 at the end closes the tip.
    /// </summary>
    private static void Flame(Shape s, Vector3 foot, float height, Color color) =>
        s.Lathe(foot + new Vector3(0, 0.05f, 0), 5, color, new Vector2(0.05f, 0), new Vector2(0.13f, height * 0.28f), new Vector2(0.07f, height * 0.62f), new Vector2(0, height));
}
