/*
 * Builds small models of raw materials by putting simple bodies together on a Shape. All only
 * pairs names with recipes and builds nothing itself: ItemGenerator sets up a Shape for a pair,
 * runs the recipe on it and writes the model under that name. The recipes share nothing but
 * read-only colours, so their order doesn't matter. Inside a recipe y = 0 is the ground, and At
 * gives a group of bodies one place and one turn.
 */
using System.Numerics;
using Quarry.Builder.Modelling;
using Quarry.Engine.Drawing;

namespace Quarry.Builder.Items;

/// <summary>What things are built from.</summary>
internal static class Materials
{
    private static readonly Color s_bark = Color.Parse("#7A4E2E");
    private static readonly Color s_cut = Color.Parse("#E3B878");
    private static readonly Color s_board = Color.Parse("#CF9A5C");
    private static readonly Color s_steel = Color.Parse("#7F9DB2");
    private static readonly Color s_grey = Color.Parse("#9AA3A8");
    private static readonly Color s_rust = Color.Parse("#B5622F");

    /// <summary>
    /// The name ends up in the path of the model's file, so renaming an entry moves the file that
    /// the data asks for.
    /// </summary>
    public static IEnumerable<(string, Action<Shape>)> All()
    {
        yield return ("Wood", Wood);
        yield return ("Planks", Planks);
        yield return ("Nails", Nails);
        yield return ("ScrapMetal", ScrapMetal);
        yield return ("Steel", Steel);
        yield return ("Cloth", Cloth);
        yield return ("Leather", Leather);
        yield return ("Rope", Rope);
        yield return ("Tape", Tape);
    }

    private static void Wood(Shape s)
    {
        s.Log(new Vector3(0, 0.075f, 0.08f), 0.42f, 0.075f, 8, s_bark, s_cut);
        s.Log(new Vector3(0.02f, 0.075f, -0.08f), 0.42f, 0.075f, 8, s_bark.Times(0.9f), s_cut);
        // Lies in the groove between the lower two: 0.08 aside and 0.135 up puts the axes 0.157
        // apart, just over two radii of 0.075.
        s.Log(new Vector3(0, 0.21f, 0), 0.4f, 0.075f, 8, s_bark.Times(1.15f), s_cut);
    }

    private static void Planks(Shape s)
    {
        for (var i = 0; i < 4; i++)
        {
            // A step of 0.05 under boards 0.042 thick leaves a dark gap of 0.008. Odd boards turn
            // the other way and are lighter, 1.04 instead of 0.88. The lambda reads the loop's one
            // shared i, so it has to run before the loop goes on.
            s.At(new Vector3(0, 0.025f + i * 0.05f, 0), () => s.Box(Vector3.Zero, new Vector3(0.5f, 0.042f, 0.13f), s_board.Times(0.88f + i % 2 * 0.16f)), new Vector3(0, i % 2 == 0 ? 24 : -24, 0));
        }
    }

    private static void Nails(Shape s)
    {
        foreach (var (x, turn) in ((float, float)[])[(-0.08f, 26), (0, 0), (0.08f, -26)])
        {
            // The middle nail stands 0.03 further forward, so that the three don't run into each
            // other where they are close.
            s.At(new Vector3(x, 0, x == 0 ? 0.03f : 0), () =>
            {
                s.Bar(new Vector3(0, 0.07f, 0), new Vector3(0, 0.34f, 0), 0.019f, 5, s_steel.Times(1.1f));
                // Runs downwards so that the thin end, 0.002, is the point. That point is the
                // origin, so it stays on the ground however the nail is turned.
                s.Bar(new Vector3(0, 0.07f, 0), Vector3.Zero, 0.019f, 5, s_steel.Times(1.1f), 0.002f);
                s.Cylinder(new Vector3(0, 0.34f, 0), 0.052f, 0.024f, 7, s_steel.Times(1.25f));
            }, new Vector3(0, 0, turn));
        }
    }

    private static void ScrapMetal(Shape s)
    {
        s.At(new Vector3(-0.06f, 0.17f, 0.05f), () =>
        {
            s.Hoop(Vector3.Zero, 0.1f, 0.035f, 0.03f, 10, s_rust);
            // Eight teeth at 45 degrees close the circle. They begin 0.125 from the axis, inside
            // the ring's outer edge at 0.1 + 0.035, so no gap opens at its flat sides.
            for (var i = 0; i < 8; i++) s.At(Vector3.Zero, () => s.Box(new Vector3(0, 0, 0.15f), new Vector3(0.05f, 0.055f, 0.05f), s_rust.Times(1.1f)), new Vector3(0, i * 45, 0));
        }, new Vector3(74, 0, 12));
        s.At(new Vector3(0.1f, 0.13f, -0.06f), () => s.Box(Vector3.Zero, new Vector3(0.2f, 0.26f, 0.02f), s_grey), new Vector3(-12, 16, -18));
        s.Bar(new Vector3(-0.2f, 0.03f, 0.12f), new Vector3(0.24f, 0.05f, 0.1f), 0.032f, 6, s_grey.Times(0.8f));
    }

    private static void Steel(Shape s)
    {
        Bar(new Vector3(-0.1f, 0, 0));
        Bar(new Vector3(0.1f, 0, 0));
        Bar(new Vector3(0, 0.1f, 0));

        // Inside Steel this local function hides nothing of Shape: s.Bar is still the round bar, a
        // plain Bar is an ingot.
        void Bar(Vector3 at) => s.Frustum(at, new Vector2(0.095f, 0.19f), new Vector2(0.065f, 0.16f), 0.095f, s_steel);
    }

    /// <summary>A bolt of cloth with its end hanging out.</summary>
    private static void Cloth(Shape s)
    {
        var cloth = Color.Parse("#7C6BC4");
        s.Log(new Vector3(0, 0.1f, 0), 0.4f, 0.1f, 10, cloth, cloth.Times(0.7f));
        // The core is 0.44 long and the roll's end caps reach 0.4 * 1.015 = 0.406, so 0.017 of it
        // shows on either side.
        s.Log(new Vector3(0, 0.1f, 0), 0.44f, 0.035f, 6, Color.Parse("#D8C39A"));
        s.At(new Vector3(0, 0.02f, 0.13f), () => s.Box(Vector3.Zero, new Vector3(0.4f, 0.025f, 0.24f), cloth.Times(1.15f)), new Vector3(6, 0, 0));
        // The stripes share the flap's turn but lie 0.006 higher and are 0.002 longer, which keeps
        // their faces from coinciding with the flap's.
        foreach (var x in (float[])[-0.13f, 0.13f]) s.At(new Vector3(x, 0.026f, 0.13f), () => s.Box(Vector3.Zero, new Vector3(0.03f, 0.025f, 0.242f), Color.Parse("#E8D9A8")), new Vector3(6, 0, 0));
    }

    private static void Leather(Shape s)
    {
        var hide = Color.Parse("#A85F32");
        s.At(new Vector3(0, 0.22f, 0), () =>
        {
            // Plate fans its triangles out from the average of the corners, so when the outline
            // changes, each corner must still be visible from there.
            s.Plate(0.03f, hide, new(-0.07f, 0.21f), new(0.07f, 0.21f), new(0.1f, 0.16f), new(0.21f, 0.2f), new(0.23f, 0.12f), new(0.16f, 0.06f), new(0.15f, -0.07f),
                new(0.23f, -0.13f), new(0.2f, -0.21f), new(0.1f, -0.17f), new(0, -0.22f), new(-0.1f, -0.17f), new(-0.2f, -0.21f), new(-0.23f, -0.13f), new(-0.15f, -0.07f),
                new(-0.16f, 0.06f), new(-0.23f, 0.12f), new(-0.21f, 0.2f), new(-0.1f, 0.16f));
            // Both plates are centred on z = 0, so the extra 0.006 of thickness lifts this patch
            // 0.003 out of the hide, front and back.
            s.Plate(0.036f, hide.Times(1.35f), new(-0.06f, 0.13f), new(0.06f, 0.13f), new(0.1f, 0), new(0.06f, -0.12f), new(-0.06f, -0.12f), new(-0.1f, 0));
        }, new Vector3(-8, 0, 0));
    }

    private static void Rope(Shape s)
    {
        var hemp = Color.Parse("#D9B36C");
        // Coils are 0.068 high but only 0.052 apart, so they sink into each other. Odd ones are
        // 0.012 smaller and shifted by as much: at +x they still reach 0.16, at -x only 0.136.
        for (var i = 0; i < 4; i++) s.Hoop(new Vector3(i % 2 * 0.012f, 0.035f + i * 0.052f, 0), 0.16f - i % 2 * 0.012f, 0.036f, 0.034f, 12, hemp.Times(i % 2 == 0 ? 1 : 0.82f));
        s.Bar(new Vector3(0.12f, 0.2f, 0.11f), new Vector3(0.2f, 0.03f, 0.17f), 0.03f, 6, hemp.Times(1.1f));
        s.Bar(new Vector3(0.2f, 0.03f, 0.17f), new Vector3(0.3f, 0.03f, 0.13f), 0.03f, 6, hemp.Times(1.1f));
    }

    private static void Tape(Shape s)
    {
        var tape = Color.Parse("#E6C230");
        s.At(new Vector3(0, 0.19f, 0), () =>
        {
            s.Hoop(Vector3.Zero, 0.145f, 0.045f, 0.065f, 14, tape);
            // The cardboard core reaches out to 0.108, past the tape's inner edge at 0.1, and is
            // 0.003 higher on both sides, so its rim shows.
            s.Hoop(Vector3.Zero, 0.096f, 0.012f, 0.068f, 14, Color.Parse("#8A5A34"));
        }, new Vector3(76, 0, 0));
        s.At(new Vector3(0.17f, 0.1f, 0), () => s.Box(new Vector3(0, -0.05f, 0), new Vector3(0.02f, 0.12f, 0.11f), tape.Times(1.1f)), new Vector3(0, 0, 14));
    }
}
