/*
 * Makes the single pieces that tell a story, such as a cellar hatch, a radio, a crow or scattered
 * letters, each as a Model under the name that All gives it. Simple pieces are drawn into one
 * Shape through Model.Of, while those with parts to turn or materials of their own build a Model
 * node by node. Sheets, FieldStones and Papers are shared shapes that All calls with different
 * sizes. Chance comes only from fixed seeds or from sums on the loop counter, so each build draws
 * the same pieces.
 */
using System.Numerics;
using Quarry.Builder.Modelling;
using Quarry.Engine;
using Quarry.Engine.Drawing;

namespace Quarry.Builder.Props;

/// <summary>Things that stand in one place only and tell what happened there. What moves is a node of its own.</summary>
internal static class Mementos
{
    /// <summary>
    /// Shared by the flag, two of the paint pots, the brush and the band around the flowers, so a
    /// change here recolours them together.
    /// </summary>
    private static readonly Color s_red = Color.Parse("#A63A2B");

    public static IEnumerable<(string, Model)> All()
    {
        // An iterator: a model is built only when the caller asks for the next pair. The name
        // given here is the one the caller sees, whatever the node inside is called; Letters and
        // TimeCards both hold a "Papers".
        yield return ("CellarHatch", CellarHatch());
        yield return ("Radio", Radio());
        yield return ("FlagPole", FlagPole());
        yield return ("Crow", Crow());
        yield return ("Rat", Rat());
        yield return ("PaintPots", PaintPots());
        // Five degrees over a depth of 4.6 put the +z edge about 0.4 lower than the other.
        yield return ("HutRoof", Model.Of("HutRoof", s => s.At(new Vector3(0, 0.1f, 0), () => Sheets(s, 4.6f, 4.6f), new Vector3(5, 0, 0))));
        yield return ("Chute", Chute());
        yield return ("TimeClock", TimeClock());
        yield return ("CellarWall", Model.Of("CellarWall", s => FieldStones(s, 2.4f)));
        yield return ("CellarWallLow", Model.Of("CellarWallLow", s => FieldStones(s, 0.6f)));
        yield return ("CellarSteps", CellarSteps());
        yield return ("Flowers", Flowers());
        // The count is also the seed in Papers, so one sheet more or less shuffles the turns and
        // shades of them all.
        yield return ("Letters", Papers(Palette.Trim.Times(1.1f), 22, 0.9f, new Vector2(0.22f, 0.13f)));
        yield return ("TimeCards", Papers(Palette.Trim.Times(1.25f), 7, 0.45f, new Vector2(0.09f, 0.2f)));
        yield return ("LockedChain", LockedChain());
    }

    /// <summary>Its leaf lies flat. The hinge stands on end, so that it opens by a yaw like any other door.</summary>
    private static Model CellarHatch()
    {
        var model = new Model();
        var frame = model.Add("Frame", s =>
        {
            foreach (var side in (float[])[-1, 1])
            {
                s.Box(new Vector3(side * 0.88f, 0.12f, 0), new Vector3(0.26f, 0.24f, 2), Palette.Stone, 0.04f);
                // A little wider than the 1.5 between the side stones, so the ends run 0.01 into
                // them and no slit is left.
                s.Box(new Vector3(0, 0.12f, side * 0.88f), new Vector3(1.52f, 0.24f, 0.26f), Palette.Stone.Times(0.92f), 0.04f);
            }
            s.Box(new Vector3(0, 0.02f, 0), new Vector3(1.5f, 0.02f, 1.5f), Color.Parse("#15120F"));
            // The steps climb only 0.09 in all within a frame 0.24 high. Their shade, from 0.35 at
            // the lowest to 0.77 at the highest, has to give the feeling of depth.
            for (var i = 0; i < 4; i++) s.Box(new Vector3(0, 0.035f + i * 0.03f, -0.5f + i * 0.3f), new Vector3(1.3f, 0.02f, 0.22f), Palette.DarkWood.Times(0.35f + i * 0.14f));
        });
        var hinge = model.Add("Hinge", null, new Vector3(-0.78f, 0.25f, 0), frame);
        // Turns the hinge's own y axis to lie along z, the edge of the hatch. A yaw on this node
        // then lifts the leaf instead of sliding it round on the ground.
        hinge.Rotation = Rotations.Euler(90, 0, 0);
        // The leaf is drawn flat and turned back by -90, which cancels the turn of the hinge, so
        // it lies closed at rest. It starts at x = 0.015 and reaches to 1.545, all on one side of
        // the hinge; drawn around its middle it would swing through the frame.
        model.Add("Door", s => s.At(Vector3.Zero, () =>
        {
            for (var i = 0; i < 5; i++) s.Box(new Vector3(0.16f + i * 0.31f, 0, 0), new Vector3(0.29f, 0.06f, 1.52f), Palette.Wood.Times(0.95f + i % 2 * 0.16f));
            foreach (var z in (float[])[-0.5f, 0.5f]) s.Box(new Vector3(0.78f, 0.045f, z), new Vector3(1.44f, 0.04f, 0.16f), Palette.DarkWood);
            s.Lathe(new Vector3(1.3f, 0.06f, 0), 8, Palette.Steel, new Vector2(0.11f, 0), new Vector2(0.11f, 0.03f), new Vector2(0.07f, 0.03f));
        }, new Vector3(-90, 0, 0)), parent: hinge);
        return model;
    }

    private static Model Radio() => Model.Of("Radio", s =>
    {
        var grey = Color.Parse("#6F7A74");
        s.Box(new Vector3(0, 0.19f, 0), new Vector3(0.62f, 0.38f, 0.28f), grey, 0.03f);
        s.Box(new Vector3(-0.13f, 0.2f, 0.145f), new Vector3(0.26f, 0.26f, 0.01f), Palette.DarkSteel);
        // Each layer of the front stands a little further out than the last: the case ends at
        // 0.14, the dark plate at 0.15 and these slats at 0.157. On the same plane they would
        // flicker.
        for (var i = 0; i < 4; i++) s.Box(new Vector3(-0.13f, 0.11f + i * 0.06f, 0.152f), new Vector3(0.22f, 0.014f, 0.01f), grey.Times(0.7f));
        s.Box(new Vector3(0.17f, 0.27f, 0.145f), new Vector3(0.2f, 0.08f, 0.012f), Palette.Lamp);
        // A cylinder grows upward from its foot, so 90 degrees about x make the knob point out of
        // the front.
        foreach (var x in (float[])[0.1f, 0.23f]) s.At(new Vector3(x, 0.12f, 0.14f), () => s.Cylinder(Vector3.Zero, 0.035f, 0.03f, 8, Palette.Trim), new Vector3(90, 0, 0));
        s.Bar(new Vector3(-0.24f, 0.38f, -0.08f), new Vector3(-0.3f, 0.8f, -0.1f), 0.008f, 4, Palette.Steel);
        // Starts where the lower piece ends, so the aerial looks bent there; move both points
        // together.
        s.Bar(new Vector3(-0.3f, 0.8f, -0.1f), new Vector3(-0.46f, 1.05f, -0.06f), 0.006f, 4, Palette.Steel);
    });

    private static Model FlagPole()
    {
        var model = new Model();
        var pole = model.Add("Pole", s =>
        {
            s.Rock(new Vector3(0, 0.06f, 0), new Vector3(0.34f, 0.16f, 0.34f), Palette.Stone, 3);
            s.Cylinder(Vector3.Zero, 0.055f, 4.6f, 7, Palette.Trim, 0.035f);
            s.Cylinder(new Vector3(0, 4.6f, 0), 0.07f, 0.08f, 7, Color.Parse("#D09A3C"));
            s.Bar(new Vector3(0.08f, 0.7f, 0), new Vector3(0.06f, 4.5f, 0), 0.007f, 3, Palette.Trim.Times(0.8f));
        });
        // Each strip below is a single face towards +z. Without a double-sided material the flag
        // would vanish from behind.
        var cloth = model.AddMaterial(new ModelMaterial("Cloth", DoubleSided: true));
        model.Add("Flag", s =>
        {
            s.Material = cloth;
            // Hangs in folds; made of strips, so that it doesn't look like a board.
            for (var i = 0; i < 6; i++)
            {
                // Neighbours ask for the same fold, so the end of one strip is exactly the start
                // of the next and the cloth has no gaps.
                var (a, b) = (Fold(i), Fold(i + 1));
                // Three bands from the lower edge up to the rope, 0.85 in all. Each starts where
                // the one below ends.
                foreach (var (low, high, color) in new[] { (-0.85f, -0.5f, s_red), (-0.5f, -0.32f, Palette.Trim), (-0.32f, 0f, s_red) })
                {
                    s.Facing(color, Vector3.UnitZ, a + new Vector3(0, low, 0), b + new Vector3(0, low, 0), b + new Vector3(0, high, 0), a + new Vector3(0, high, 0));
                }
            }
        }, new Vector3(0.06f, 4.4f, 0), pole);
        return model;

        // The place of the cloth's upper edge after i strips. The sag grows with the square: 0.008
        // after one strip, 0.288 after six, while the sine sways it by up to 0.07 to either side.
        static Vector3 Fold(int i) => new(i * 0.21f, -i * i * 0.008f, MathF.Sin(i * 1.6f) * 0.07f);
    }

    private static Model Crow()
    {
        var (black, model) = (Color.Parse("#23252B"), new Model());
        var body = model.Add("Body", s =>
        {
            s.At(new Vector3(0, 0.17f, 0), () =>
            {
                s.Rock(Vector3.Zero, new Vector3(0.09f, 0.09f, 0.19f), black, 2, 0.06f);
                // The tail shares the tilt of the body, which raises the breast at +z and lowers
                // this end.
                s.Frustum(new Vector3(0, -0.01f, -0.26f), new Vector2(0.07f, 0.12f), new Vector2(0.05f, 0.1f), 0.02f, black.Times(0.8f));
            }, new Vector3(-18, 0, 0));
            s.Rock(new Vector3(0, 0.29f, 0.17f), new Vector3(0.065f, 0.065f, 0.075f), black.Times(1.1f), 5, 0.05f);
            s.Bar(new Vector3(0, 0.285f, 0.22f), new Vector3(0, 0.265f, 0.33f), 0.024f, 4, Palette.DarkSteel, 0.004f);
            foreach (var x in (float[])[-0.04f, 0.04f]) s.Bar(new Vector3(x, 0, 0.02f), new Vector3(x, 0.1f, 0), 0.008f, 3, Palette.DarkSteel);
        });
        foreach (var side in (float[])[-1, 1])
        {
            var wing = model.Add(side < 0 ? "WingL" : "WingR", s =>
            {
                // Drawn spread out, with the shoulder at the origin of the node, so that turning
                // the node flaps or folds the wing about the shoulder. Side mirrors it in x.
                Vector3[] outline = [new(0, 0, 0.1f), new(side * 0.26f, 0, 0.12f), new(side * 0.5f, 0, -0.04f), new(side * 0.3f, 0, -0.14f), new(0, 0, -0.14f)];
                s.Facing(black, Vector3.UnitY, outline);
                // The same outline serves for the underside, as Facing is told which way to look.
                s.Facing(black.Times(0.8f), -Vector3.UnitY, outline);
            }, new Vector3(side * 0.06f, 0.22f, 0), body);
            // Folds the wing back along the body at rest. The tip of the right one, at x = 0.5
            // when spread, comes to about x = 0.07 and z = -0.5 from the shoulder.
            wing.Rotation = Rotations.Yaw(side * 78);
        }
        return model;
    }

    private static Model Rat()
    {
        var (fur, model) = (Color.Parse("#968878"), new Model());
        // The inner call runs first, so "Rat" becomes the outer node, "root" hangs below it and
        // the body below that.
        var root = model.Add("root", parent: model.Add("Rat"));
        model.Add("Body", s =>
        {
            s.Rock(new Vector3(0, 0.06f, 0.06f), new Vector3(0.055f, 0.055f, 0.11f), fur, 4, 0.05f);
            s.Rock(new Vector3(0, 0.065f, 0.18f), new Vector3(0.034f, 0.034f, 0.055f), fur.Times(1.12f), 7, 0.05f);
            foreach (var x in (float[])[-0.028f, 0.028f]) s.Rock(new Vector3(x, 0.1f, 0.16f), new Vector3(0.018f, 0.02f, 0.008f), Color.Parse("#A07A70"), 3, 0.02f);
            s.Bar(new Vector3(0, 0.05f, -0.04f), new Vector3(0.03f, 0.015f, -0.26f), 0.011f, 4, Color.Parse("#8C6A62"), 0.003f);
        }, parent: root);
        return model;
    }

    private static Model PaintPots() => Model.Of("PaintPots", s =>
    {
        foreach (var (at, height, paint) in ((Vector3, float, Color)[])[(new(0, 0, 0), 0.34f, s_red), (new(0.36f, 0, 0.1f), 0.28f, Color.Parse("#B9AE98")), (new(0.16f, 0, 0.36f), 0.24f, s_red.Times(0.8f))])
        {
            s.Cylinder(at, 0.16f, height, 10, Palette.Steel);
            // Narrower than the pot and 0.005 above its rim, so a ring of steel stays visible
            // around the paint.
            s.Cylinder(at + new Vector3(0, height - 0.02f, 0), 0.145f, 0.025f, 10, paint);
            s.Box(at + new Vector3(0, height * 0.5f, 0.155f), new Vector3(0.12f, height * 0.6f, 0.02f), paint);
        }
        // The brush lies over the second pot, whose rim is at 0.28. It doesn't follow if that pot
        // is moved or made higher.
        s.Bar(new Vector3(0.3f, 0.3f, 0.08f), new Vector3(0.58f, 0.36f, -0.06f), 0.018f, 5, Palette.Wood);
        s.Box(new Vector3(0.25f, 0.29f, 0.11f), new Vector3(0.12f, 0.04f, 0.1f), s_red);
    });

    /// <summary>Tin sheets on trestles, from 3.2 up at the origin down to the ground 5 further on.</summary>
    private static Model Chute() => Model.Of("Chute", s =>
    {
        var (top, foot) = (new Vector3(0, 3.12f, 0.1f), new Vector3(0, 0.04f, 5));
        // The angle and length come from the two end points, so moving either is enough to fit the
        // sheets. Here a fall of 3.08 over 4.9 gives about 32 degrees and a length of 5.79.
        var slope = MathF.Atan2(top.Y - foot.Y, foot.Z - top.Z) * Scalars.ToDegrees;
        var length = Vector3.Distance(top, foot);
        s.At((top + foot) / 2, () =>
        {
            for (var i = 0; i < 4; i++)
            {
                var z = -length / 2 + (i + 0.5f) * length / 4;
                // Each sheet is 0.06 longer than its share and every second one lies 0.015 higher,
                // so they overlap without sharing a plane.
                s.Box(new Vector3(0, i % 2 * 0.015f, z), new Vector3(1.3f, 0.03f, length / 4 + 0.06f), Palette.Steel.Times(0.9f + i % 3 * 0.12f));
            }
            foreach (var x in (float[])[-0.66f, 0.66f]) s.Box(new Vector3(x, 0.09f, 0), new Vector3(0.05f, 0.22f, length), Palette.Rust);
        }, new Vector3(slope, 0, 0));
        foreach (var share in (float[])[0.08f, 0.42f, 0.74f])
        {
            // The trestles stand outside the tilted space, in upright coordinates, and take their
            // height from the line of the chute: 2.87 at the first, 0.84 at the last.
            var at = Vector3.Lerp(top, foot, share);
            // The feet stand a quarter further out than the tops, 0.75 against 0.6.
            foreach (var x in (float[])[-0.6f, 0.6f]) s.Bar(new Vector3(x * 1.25f, 0, at.Z), new Vector3(x, at.Y, at.Z), 0.05f, 5, Palette.DarkWood);
            s.Bar(new Vector3(-0.7f, at.Y * 0.45f, at.Z), new Vector3(0.7f, at.Y * 0.45f, at.Z), 0.035f, 5, Palette.Wood);
        }
    });

    /// <summary>A works clock over the slot for the cards, hands at ten past six. Hangs at its back, z = 0.</summary>
    private static Model TimeClock()
    {
        var model = new Model();
        var face = model.AddMaterial(new ModelMaterial("Dial", Glow: 0.35f) { GlowColor = Palette.Trim });
        model.Add("Clock", s =>
        {
            s.Box(new Vector3(0, 0.75f, 0.13f), new Vector3(0.62f, 1.5f, 0.26f), Palette.DarkWood, 0.03f);
            s.At(new Vector3(0, 1.62f, 0.1f), () =>
            {
                s.Cylinder(Vector3.Zero, 0.34f, 0.16f, 16, Palette.DarkSteel);
                s.Material = face;
                // The disc ends at z = 0.27 once turned to the front. The hands lie at 0.285 with
                // a radius of 0.014, so they just clear it; a thicker dial would swallow them.
                s.Cylinder(new Vector3(0, 0.165f, 0), 0.29f, 0.005f, 16, Palette.Trim.Times(1.15f));
                s.Material = 0;
            }, new Vector3(90, 0, 0));
            Hand(s, 185, 0.16f);
            Hand(s, 60, 0.24f);
            s.Box(new Vector3(0, 0.98f, 0.27f), new Vector3(0.34f, 0.06f, 0.02f), Palette.Rubber);
            s.Box(new Vector3(0.02f, 1.06f, 0.26f), new Vector3(0.12f, 0.2f, 0.012f), Palette.Trim);
            // Three columns in two rows: i % 3 picks the column and i / 3 the row. The middle one
            // of the upper row is far darker than the rest.
            for (var i = 0; i < 6; i++) s.Box(new Vector3(-0.2f + i % 3 * 0.2f, 0.44f + i / 3 * 0.26f, 0.268f), new Vector3(0.13f, 0.17f, 0.012f), Palette.Trim.Times(i == 4 ? 0.4f : 0.92f));
        });
        return model;

        static void Hand(Shape s, float degrees, float length)
        {
            var (sin, cos) = MathF.SinCos(degrees * Scalars.ToRadians);
            s.Bar(new Vector3(0, 1.62f, 0.285f), new Vector3(-sin * length, 1.62f + cos * length, 0.285f), 0.014f, 4, Palette.Rubber);
        }
    }

    private static void FieldStones(Shape s, float height)
    {
        // The seed is the same for both heights, so the low wall repeats the two lowest rows of
        // the high one.
        var random = new Random(21);
        s.Grain = 0.1f;
        // A dark core 0.3 deep. The stones are 0.38 to 0.44 deep and stick out on both faces, so
        // the gaps between them read as joints.
        s.Box(new Vector3(0, height / 2, 0), new Vector3(3, height, 0.3f), Palette.Stone.Times(0.5f));
        var row = 0;
        for (var y = 0f; y < height - 0.1f; y += 0.3f, row++)
        {
            // Odd rows start 0.2 further left, so that the joints don't line up. The next line
            // cuts their first stone at -1.5 to keep the end of the wall straight.
            for (var x = -1.5f + row % 2 * -0.2f; x < 1.5f; x += 0.46f)
            {
                var (from, to) = (MathF.Max(x, -1.5f), MathF.Min(x + 0.42f + random.NextSingle() * 0.03f, 1.5f));
                if (to - from < 0.1f) continue;
                var color = Color.Lerp(Palette.Stone, Palette.Earth, random.NextSingle() * 0.5f).Times(0.8f + random.NextSingle() * 0.25f);
                s.Box(new Vector3((from + to) / 2, y + 0.14f, 0), new Vector3(to - from, MathF.Min(0.27f, height - y), 0.38f + random.NextSingle() * 0.06f), color, 0.04f);
            }
        }
    }

    /// <summary>Treads between walls of field stones. One sees them from behind, so they end where the light comes in.</summary>
    private static Model CellarSteps() => Model.Of("CellarSteps", s =>
    {
        const int Steps = 6;
        const float Rise = 0.24f;
        const float Length = 0.34f;
        for (var i = 0; i < Steps; i++)
        {
            var (top, z) = ((i + 1) * Rise, (i + 0.5f) * Length);
            s.Box(new Vector3(0, top / 2 - 0.04f, z + 0.03f), new Vector3(1.3f, top - 0.08f, Length - 0.06f), Palette.Stone.Times(0.3f));
            // Reaches 0.1 further forward than the dark block under it, so each step has a nose
            // with shadow below. The shade goes from 0.7 at the bottom to 1 at the top.
            s.Box(new Vector3(0, top - 0.035f, z - 0.02f), new Vector3(1.36f, 0.07f, Length + 0.04f), Palette.Wood.Times(0.7f + i * 0.06f), 0.015f);
            foreach (var side in (float[])[-0.82f, 0.82f]) Stones(new Vector3(side, 0, z), new Vector3(0.3f, top + 0.26f, Length - 0.02f), i * 7 + (side > 0 ? 3 : 0));
        }
        // Closes the back behind the last step. The two outer piles rise 0.26 above the top tread
        // like the side walls, the two inner ones stay 0.06 below it and leave the way out open.
        for (var i = 0; i < 4; i++) Stones(new Vector3(-0.73f + i * 0.486f, 0, Steps * Length + 0.11f), new Vector3(0.46f, Steps * Rise + (i is 0 or 3 ? 0.26f : -0.06f), 0.24f), i * 5 + 60);

        void Stones(Vector3 foot, Vector3 size, int seed)
        {
            // Rounds to layers of about 0.3 and then shares the height out evenly: 0.5 beside the
            // first step makes two of 0.25, 1.7 beside the last makes six of 0.28.
            var layers = Math.Max(1, (int)MathF.Round(size.Y / 0.3f));
            for (var i = 0; i < layers; i++)
            {
                // Shade and shift come from remainders instead of a Random, so a pile depends only
                // on its seed. The shade stays between 0.66 and about 0.84.
                var shade = 0.66f + (seed * 13 + i * 29) % 17 * 0.011f;
                s.Box(foot + new Vector3((seed + i) % 3 * 0.015f, (i + 0.5f) * size.Y / layers, 0), new Vector3(size.X, size.Y / layers - 0.02f, size.Z), Palette.Stone.Times(shade), 0.05f);
            }
        }
    });

    private static Model Flowers() => Model.Of("Flowers", s =>
    {
        Color[] blossoms = [Color.Parse("#D9B545"), Color.Parse("#C9685A"), Palette.Trim.Times(1.1f), Color.Parse("#8E7BB0")];
        for (var i = 0; i < 11; i++)
        {
            // Steps of 2.4 radians, about 137.5 degrees, keep the heads from lining up in rows.
            // The stems start close together at -z and spread towards +z.
            var (sin, cos) = MathF.SinCos(i * 2.4f);
            var end = new Vector3(sin * 0.13f, 0.1f + i % 3 * 0.03f, 0.26f + cos * 0.1f);
            s.Bar(new Vector3(sin * 0.02f, 0.04f, -0.26f), end, 0.008f, 3, Palette.Leaves);
            s.Rock(end, new Vector3(0.05f, 0.04f, 0.05f), blossoms[i % 4], i, 0.2f);
        }
        s.Box(new Vector3(0, 0.05f, -0.05f), new Vector3(0.1f, 0.06f, 0.05f), s_red);
    });

    private static Model Papers(Color paper, int count, float reach, Vector2 size) => Model.Of("Papers", s =>
    {
        var random = new Random(count);
        s.Grounding = (0, 1);
        for (var i = 0; i < count; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 2.4f);
            // The root spreads the sheets evenly over the disc instead of crowding the middle.
            // With 22 sheets and a reach of 0.9 the first lies 0.14 out and the last 0.89.
            var far = reach * MathF.Sqrt((i + 0.5f) / count);
            // Each sheet lies 0.002 higher than the one before, so overlapping ones don't share a
            // plane. The turn is an argument, so its three draws come before the one for the shade
            // inside the lambda; pulling that out would change the whole heap.
            s.At(new Vector3(sin * far, 0.012f + i * 0.002f, cos * far), () => s.Box(Vector3.Zero, new Vector3(size.X, 0.008f, size.Y), paper.Times(0.85f + random.NextSingle() * 0.2f)),
                new Vector3(random.NextSingle() * 6, random.NextSingle() * 360, random.NextSingle() * 6));
        }
    });

    /// <summary>Slung twice around a bar that lies along x at the origin, with a lock in front (+z).</summary>
    private static Model LockedChain() => Model.Of("Chain", s =>
    {
        for (var i = 0; i < 22; i++)
        {
            // Eleven links make one turn, so 22 go round twice. The steps of 0.018 along x set the
            // second turn about 0.2 beside the first.
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 11);
            var at = new Vector3((i - 11) * 0.018f, sin * 0.17f, cos * 0.17f);
            s.At(at, () => s.Box(Vector3.Zero, new Vector3(0.035f, 0.035f, 0.09f), Palette.Steel.Times(0.8f + i % 2 * 0.35f)), new Vector3(i * -33f, 0, i % 2 * 45));
        }
        s.Box(new Vector3(0, -0.26f, 0.18f), new Vector3(0.17f, 0.19f, 0.07f), Color.Parse("#C9952E"), 0.02f);
        foreach (var x in (float[])[-0.05f, 0.05f]) s.Bar(new Vector3(x, -0.18f, 0.18f), new Vector3(x, -0.08f, 0.18f), 0.014f, 5, Palette.Steel);
    });

    private static void Sheets(Shape s, float width, float depth)
    {
        const int Count = 6;
        for (var i = 0; i < Count; i++)
        {
            var x = -width / 2 + (i + 0.5f) * width / Count;
            var color = Color.Lerp(Palette.Steel, Palette.Rust, i * 0.37f % 1).Times(0.85f);
            // Sheets are 0.05 wider than their share and lie high and low by turns, so they
            // overlap at the seams.
            s.Box(new Vector3(x, i % 2 * 0.03f, 0), new Vector3(width / Count + 0.05f, 0.035f, depth), color);
            // The ribs keep their distance of 0.25 whatever the width. Below a width of 3 the
            // outer ones would stick out over the sheet's edge.
            for (var rib = -1; rib <= 1; rib++) s.Box(new Vector3(x + rib * 0.25f, 0.03f + i % 2 * 0.03f, 0), new Vector3(0.05f, 0.03f, depth), color.Times(1.12f));
        }
    }
}
