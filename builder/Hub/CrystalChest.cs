/*
 * Assembles the chest from four nodes: the box is the parent, and the lid, the whole crystals and
 * the stumps hang from it. Box and Lid put together planks, iron and brass, while Grow runs twice
 * over one table of crystals, so that each stump stands where its crystal stood. A model holds
 * both crystal nodes at once.
 */
using System.Numerics;
using Quarry.Builder.Modelling;
using Quarry.Engine.Drawing;

namespace Quarry.Builder.Hub;

/// <summary>
/// A miner's strongbox that crystals have grown shut. "Crystals" are whole, "Stumps" what is left of them once it was opened;
/// both are white, since each kind of chest has its own colour. The node "Lid" opens by a pitch of -105.
/// </summary>
internal static class CrystalChest
{
    private static readonly Color s_wood = Color.Parse("#7A5436");
    private static readonly Color s_iron = Color.Parse("#4A545B");
    private static readonly Color s_brass = Color.Parse("#D9A445");
    private static readonly Color s_inside = Color.Parse("#2A1D14");
    private static readonly Color s_lit = Color.Parse("#6B4424");

    /// <summary>Foot, lean (pitch and roll), radius and height of each crystal; the front is +z.</summary>
    private static readonly (Vector3 Foot, Vector2 Lean, float Radius, float Height)[] s_crystals =
    [
        (new(0.02f, 0.62f, 0.6f), new(62, 4), 0.16f, 0.62f),
        (new(-0.2f, 0.56f, 0.6f), new(70, 26), 0.11f, 0.44f),
        (new(0.24f, 0.52f, 0.6f), new(74, -30), 0.12f, 0.46f),
        (new(0.1f, 0.76f, 0.56f), new(34, -14), 0.1f, 0.42f),
        (new(-0.14f, 0.78f, 0.54f), new(30, 18), 0.08f, 0.34f),
        (new(-0.8f, 0.86f, 0.3f), new(12, 34), 0.13f, 0.52f),
        (new(-0.92f, 0.7f, 0.42f), new(40, 58), 0.09f, 0.36f),
        (new(-0.68f, 1, 0.12f), new(-4, 14), 0.1f, 0.4f),
        (new(0.84f, 0.8f, -0.1f), new(-8, -40), 0.14f, 0.56f),
        (new(0.92f, 0.6f, 0.14f), new(24, -66), 0.1f, 0.38f),
        (new(0.7f, 0.98f, -0.24f), new(-16, -16), 0.09f, 0.36f),
        (new(-0.94f, 0.14f, 0.52f), new(36, 40), 0.12f, 0.4f),
        (new(0.96f, 0.1f, 0.48f), new(40, -36), 0.1f, 0.34f),
        (new(0.74f, 0.06f, 0.68f), new(52, -14), 0.08f, 0.28f),
    ];

    /// <param name="crystals">For pictures; in the scene each kind of chest brings its colour along.</param>
    public static Model Make(Color? crystals = null)
    {
        var model = new Model();
        var box = model.Add("Chest", Box);
        // The lid's origin is the upper rear edge of the box, so pitching the node swings it about
        // its hinge. The numbers repeat height and z from Box and must change along with them.
        model.Add("Lid", Lid, new Vector3(0, 0.66f, -0.56f), box);
        model.Add("Crystals", s => Grow(s, 1, crystals ?? Color.White), default, box);
        model.Add("Stumps", s => Grow(s, 0.12f, crystals ?? Color.White), default, box);
        return model;
    }

    private static void Box(Shape s)
    {
        s.Grounding = (0.35f, 0.7f);
        const float Wall = 0.07f;
        var (x, z, height) = (0.95f, 0.56f, 0.66f);
        for (var plank = 0; plank < 3; plank++)
        {
            // Each plank gets a third of the height, 0.22, less a gap of 0.012: it is 0.208 tall,
            // and the middles lie at 0.11, 0.33 and 0.55.
            var (middle, tall) = (height * (plank + 0.5f) / 3, height / 3 - 0.012f);
            foreach (var side in (float[])[-1, 1])
            {
                // Moving the middle in by half a wall keeps the outer face at z. The long walls
                // take the full width, and the end walls fill the 0.98 left between them, so the
                // corners do not overlap.
                s.Box(new Vector3(0, middle, side * (z - Wall / 2)), new Vector3(x * 2, tall, Wall), s_wood.Times(0.94f + plank * 0.05f));
                s.Box(new Vector3(side * (x - Wall / 2), middle, 0), new Vector3(Wall, tall, (z - Wall) * 2), s_wood.Times(0.9f + plank * 0.05f));
            }
        }
        s.Box(new Vector3(0, 0.04f, 0), new Vector3(x * 2 - 0.1f, 0.08f, z * 2 - 0.1f), s_inside);
        foreach (var band in (float[])[-0.62f, 0.62f])
        {
            // The iron is 0.045 thick and its middle lies 0.012 outside the wood, so its back is
            // sunk into the planks and no two faces share a plane.
            foreach (var side in (float[])[-1, 1]) s.Box(new Vector3(band, height / 2, side * (z + 0.012f)), new Vector3(0.15f, height + 0.02f, 0.045f), s_iron, 0.015f);
            for (var i = 0; i < 3; i++) s.Box(new Vector3(band, 0.12f + i * 0.21f, z + 0.045f), new Vector3(0.045f, 0.045f, 0.03f), s_iron.Times(1.5f));
        }
        foreach (var side in (float[])[-1, 1])
        {
            foreach (var depth in (float[])[-1, 1]) s.Box(new Vector3(side * x, height / 2, depth * z), new Vector3(0.1f, height + 0.03f, 0.1f), s_iron.Times(0.92f), 0.02f);
            s.Box(new Vector3(side * (x + 0.05f), 0.4f, 0), new Vector3(0.05f, 0.06f, 0.34f), s_brass, 0.02f);
        }
        s.Box(new Vector3(0, 0.53f, z + 0.03f), new Vector3(0.32f, 0.26f, 0.05f), s_brass, 0.03f);
        // The keyhole's front lies at z + 0.07, ahead of the brass plate's at z + 0.055; level
        // with it or behind, it would not show.
        s.Box(new Vector3(0, 0.5f, z + 0.06f), new Vector3(0.05f, 0.1f, 0.02f), s_inside);
    }

    /// <summary>Half a barrel of planks, hinged at its rear edge.</summary>
    private static void Lid(Shape s)
    {
        s.Grounding = (0, 1);
        const int Planks = 7;
        var (x, depth) = (0.96f, 1.12f);
        for (var i = 0; i < Planks; i++)
        {
            // Neighbouring planks share the point At(i + 1, 1), which keeps the barrel closed.
            var (from, to) = (At(i, 1), At(i + 1, 1));
            Plank(from, to, x, s_wood.Times(0.98f + 0.05f * (i % 2) + i * 0.015f));
        }
        foreach (var side in (float[])[-1, 1])
        {
            // Eight points along the arc make one flat end. At returns depth as X and height as Y,
            // hence the swap; the straight lower edge closes the shape from the last point to the
            // first.
            var edge = Enumerable.Range(0, Planks + 1).Select(i => At(i, 1)).Select(p => new Vector3(side * x, p.Y, p.X)).ToArray();
            s.Facing(s_wood.Times(0.85f), new Vector3(side, 0, 0), edge);
        }
        foreach (var band in (float[])[-0.62f, 0.62f])
        {
            s.At(new Vector3(band, 0, 0), () =>
            {
                // The size of 1.06 lifts the band off the planks: the arc's height grows from 0.4
                // to 0.424, and both ends reach 0.034 past the lid.
                for (var i = 0; i < Planks; i++) Plank(At(i, 1.06f), At(i + 1, 1.06f), 0.075f, s_iron);
            });
        }
        // The lid's inner side, which is seen when the chest is open: boards between two braces, with the light of what lies below on them.
        const int Boards = 5;
        for (var i = 0; i < Boards; i++)
        {
            // Each board gives up 0.01 on either side, which leaves gaps of 0.02. The first runs
            // from -0.95 to -0.586, the second starts at -0.566.
            var (left, right) = (x * (2f * i / Boards - 1) + 0.01f, x * (2f * (i + 1) / Boards - 1) - 0.01f);
            var (near, far) = (s_lit.Times(0.92f + i % 2 * 0.12f), s_inside.Times(1.1f + i % 2 * 0.2f));
            // The colours follow the order of Inner's corners: the first two lie at the hinge and
            // are lit, the last two lie at the front edge and are dark.
            s.Blended(Inner(left, right, 0.01f), [near, near, far, far], -Vector3.UnitY);
        }
        // A dark sheet 0.01 above the boards closes the gaps between them when seen from below.
        s.Facing(s_inside, -Vector3.UnitY, Inner(-x, x, 0.02f));
        foreach (var z in (float[])[0.3f, 0.84f]) s.Box(new Vector3(0, -0.01f, z), new Vector3(x * 1.8f, 0.05f, 0.1f), s_iron);

        Vector3[] Inner(float left, float right, float y) => [new(left, y, 0), new(right, y, 0), new(right, y, depth), new(left, y, depth)];

        Vector2 At(int plank, float size)
        {
            // Runs from 0 at the hinge to half a turn at the front, so At(0, 1) is (0, 0) and
            // At(7, 1) is (1.12, 0). The size scales about the middle of the depth, not about the
            // hinge.
            var angle = MathF.PI * plank / Planks;
            return new Vector2(depth / 2 - MathF.Cos(angle) * depth / 2 * size, MathF.Sin(angle) * 0.4f * size);
        }

        // The direction given to Facing points from the barrel's axis out through the plank's
        // middle, so that the plank faces outward.
        void Plank(Vector2 from, Vector2 to, float half, Color color) => s.Facing(
            color, new Vector3(0, (from.Y + to.Y) / 2 + 0.05f, (from.X + to.X) / 2 - depth / 2),
            new Vector3(-half, from.Y, from.X), new Vector3(half, from.Y, from.X), new Vector3(half, to.Y, to.X), new Vector3(-half, to.Y, to.X));
    }

    /// <summary>
    /// The height is a factor on each crystal's own height and also picks the profile: below 1 a
    /// blunt stump, otherwise a full crystal with a point.
    /// </summary>
    private static void Grow(Shape s, float height, Color color)
    {
        s.Grain = 0.16f;
        s.Grounding = (0, 1);
        foreach (var crystal in s_crystals)
        {
            // The root starts 0.12 below the foot and the profile adds the same 0.12, so Height is
            // what stands clear of it. With a height of 0.62 the crystal is widest at 0.38 and
            // ends at 0.62, while its stump ends at 0.13. The stump is also slimmer at every
            // level, so the whole crystal hides it when both are drawn.
            s.At(crystal.Foot, () => s.Lathe(
                new Vector3(0, -0.12f, 0), 6, color,
                height < 1
                    ? [new Vector2(crystal.Radius * 0.8f, 0), new Vector2(crystal.Radius * 0.86f, 0.12f + crystal.Height * height), new Vector2(crystal.Radius * 0.3f, 0.18f + crystal.Height * height)]
                    : [
                        new Vector2(crystal.Radius * 0.8f, 0), new Vector2(crystal.Radius, 0.12f + crystal.Height * 0.62f),
                        new Vector2(0.001f, 0.12f + crystal.Height)
                    ]), new Vector3(crystal.Lean.X, 0, crystal.Lean.Y));
        }
    }
}
