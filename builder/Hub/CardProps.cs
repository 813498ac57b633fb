/*
 * Builds the models that CardScenes sets on cards, each from simple solids in a callback given to
 * Model.Of. They are placed around the origin near y = 0, and those with a front turn it to +z, so
 * a scene needs little more than x, z and yaw. Surface details sit a few hundredths before or
 * above what they lie on, so moving a surface means moving its details too. The models are
 * independent of each other; crane and mast share the lattice helper.
 */
using System.Numerics;
using Quarry.Builder.Modelling;
using Quarry.Builder.Props;
using Quarry.Engine.Drawing;

namespace Quarry.Builder.Hub;

/// <summary>What stands on cards and nowhere else.</summary>
internal static class CardProps
{
    private static readonly Color s_amber = Color.Parse("#E9A33B");
    private static readonly Color s_paper = Color.Parse("#D8CBAA");
    private static readonly Color s_water = Color.Parse("#4B7A80");

    public static Model Crane() => Model.Of("Crane", s =>
    {
        // Boxes are placed by their middle: 0.4 with a height of 0.8 stands on the ground and ends
        // at 0.8, where the tower begins.
        s.Box(new Vector3(0, 0.4f, 0), new Vector3(2.6f, 0.8f, 2.6f), Palette.Stone);
        Lattice(s, new Vector3(0, 0.8f, 0), new Vector3(0, 11, 0), 0.55f, s_amber);
        Lattice(s, new Vector3(-3, 11.2f, 0), new Vector3(8, 11.2f, 0), 0.4f, s_amber);
        s.Box(new Vector3(0.3f, 10.3f, 0.9f), new Vector3(1.3f, 1.4f, 1), Palette.Trim);
        s.Box(new Vector3(0.5f, 10.5f, 1.42f), new Vector3(0.8f, 0.7f, 0.04f), Palette.Glass);
        s.Box(new Vector3(-2.7f, 10.6f, 0), new Vector3(1.1f, 1.2f, 1), Palette.DarkSteel);
        // The stays meet the arm at 11.6: its axis at 11.2 plus the lattice's half of 0.4.
        s.Bar(new Vector3(0, 13, 0), new Vector3(7.4f, 11.6f, 0), 0.05f, 4, Palette.DarkSteel);
        s.Bar(new Vector3(0, 13, 0), new Vector3(-2.8f, 11.6f, 0), 0.05f, 4, Palette.DarkSteel);
        s.Bar(new Vector3(0, 11, 0), new Vector3(0, 13, 0), 0.14f, 4, s_amber);
        // Rope and load share x = 6, and the rope ends just over the load's top at 5.35, so they
        // have to be moved together.
        s.Bar(new Vector3(6, 11, 0), new Vector3(6, 5.4f, 0), 0.04f, 4, Palette.DarkSteel);
        s.Box(new Vector3(6, 4.8f, 0), new Vector3(1.5f, 1.1f, 1.2f), Palette.Stone);
    });

    public static Model Mast() => Model.Of("Mast", s =>
    {
        Lattice(s, Vector3.Zero, new Vector3(0, 9.6f, 0), 0.5f, Palette.Steel);
        s.Bar(new Vector3(0, 9.6f, 0), new Vector3(0, 11.6f, 0), 0.06f, 5, Palette.DarkSteel);
        foreach (var side in (float[])[-1, 1])
        {
            s.Bar(new Vector3(0, 8, 0), new Vector3(side * 4, 0, 1.5f), 0.03f, 4, Palette.DarkSteel);
            // The side sets the height as well: one drum hangs at 6, the other at 8.
            s.Cylinder(new Vector3(side * 0.7f, 7 + side, 0.4f), 0.6f, 0.16f, 10, Palette.Trim);
        }
        s.Rock(new Vector3(0, 11.7f, 0), new Vector3(0.2f), Color.Parse("#F0502E"), 2);
    });

    public static Model Siren() => Model.Of("Siren", s =>
    {
        s.Bar(Vector3.Zero, new Vector3(0, 3.2f, 0), 0.12f, 6, Palette.Wood);
        s.Box(new Vector3(0, 3.4f, 0), new Vector3(0.5f, 0.4f, 0.5f), Palette.DarkSteel);
        // The last number is the thickness at the far end, so the horn widens from 0.12 to 0.5.
        foreach (var side in (float[])[-1, 1]) s.Bar(new Vector3(side * 0.2f, 3.45f, 0), new Vector3(side * 1.1f, 3.6f, 0.1f), 0.12f, 10, s_amber, 0.5f);
        s.Box(new Vector3(0, 1.5f, 0.16f), new Vector3(0.5f, 0.6f, 0.14f), Color.Parse("#B4402F"));
    });

    public static Model Millstone() => Model.Of("Millstone", s =>
    {
        // Built lying flat around its own middle, then lifted by its radius of 1 and tipped by 76
        // degrees, so it stands on its rim with the grooved face to the front.
        s.At(new Vector3(0, 1, 0), () =>
        {
            s.Cylinder(new Vector3(0, -0.2f, 0), 1, 0.4f, 18, Palette.Stone);
            s.Cylinder(new Vector3(0, 0.2f, 0), 0.24f, 0.03f, 8, Palette.DarkSteel);
            // A groove runs from 0.27 to 0.93, between the hub at 0.24 and the rim at 1. Eight
            // turns of 45 degrees close the circle.
            for (var i = 0; i < 8; i++) s.At(Vector3.Zero, () => s.Box(new Vector3(0.6f, 0.215f, 0), new Vector3(0.66f, 0.03f, 0.05f), Palette.Stone.Times(0.7f)), new Vector3(0, i * 45, 0));
        }, new Vector3(76, 0, 0));
    });

    public static Model Oven() => Model.Of("Oven", s =>
    {
        s.Box(new Vector3(0, 0.5f, 0), new Vector3(2.8f, 1, 2.2f), Palette.OldBrick);
        s.Lathe(new Vector3(0, 1, 0), 10, Palette.Brick, new(1.3f, 0), new(1.25f, 0.6f), new(0.8f, 1.15f), new(0.2f, 1.35f));
        s.Box(new Vector3(0, 1.3f, 1.16f), new Vector3(0.9f, 0.7f, 0.12f), Color.Parse("#1B1412"));
        // The glow comes forward to z = 1.25 and the dark mouth to 1.22; set further back it would
        // vanish in the black.
        s.Box(new Vector3(0, 1.13f, 1.2f), new Vector3(0.7f, 0.24f, 0.1f), Color.Parse("#FF9A3A"));
        s.Box(new Vector3(0.5f, 2.6f, -0.4f), new Vector3(0.5f, 1.4f, 0.5f), Palette.OldBrick);
    });

    public static Model Loaf() => Model.Of("Loaf", s =>
    {
        s.Box(new Vector3(0, 0.04f, 0), new Vector3(1.5f, 0.08f, 0.9f), Palette.Wood);
        // The profile is 1.2 long and starts at -0.6, so the loaf's middle stays over the board
        // when it is turned on its side.
        s.At(new Vector3(0, 0.3f, 0), () => s.Lathe(new Vector3(0, -0.6f, 0), 14, Color.Parse("#8E5A2B"),
            new(0.04f, 0), new(0.2f, 0.06f), new(0.29f, 0.22f), new(0.33f, 0.6f), new(0.29f, 0.98f), new(0.2f, 1.14f), new(0.04f, 1.2f)), new Vector3(0, 0, 90), new Vector3(0.8f, 1, 1.1f));
        for (var i = -1; i <= 1; i++)
        {
            // The cuts follow the crust: the middle one sits at 0.56, the outer two at 0.54, where
            // the loaf is thinner.
            s.At(
                new Vector3(i * 0.27f, 0.56f - MathF.Abs(i) * 0.02f, 0.02f),
                () => s.Box(Vector3.Zero, new Vector3(0.09f, 0.05f, 0.36f), Color.Parse("#D9B47C")),
                new Vector3(0, 28, 0));
        }
        s.Box(new Vector3(0.55f, 0.12f, 0.34f), new Vector3(0.4f, 0.03f, 0.08f), Palette.Steel);
    });

    public static Model Ledger() => Model.Of("Ledger", s =>
    {
        // The top ends at 0.47, and CardScenes lifts a lantern by that same amount to set it here.
        s.Box(new Vector3(0, 0.42f, 0), new Vector3(1.9f, 0.1f, 1.2f), Palette.Wood);
        foreach (var side in (float[])[-1, 1])
        {
            s.Box(new Vector3(side * 0.75f, 0.2f, 0), new Vector3(0.14f, 0.42f, 1), Palette.DarkWood);
            // Opposite tilts of 7 degrees raise the outer edges, so both pages dip towards the
            // spine.
            s.At(new Vector3(side * 0.32f, 0.53f, 0), () =>
            {
                s.Box(Vector3.Zero, new Vector3(0.62f, 0.07f, 0.84f), s_paper);
                for (var i = 0; i < 6; i++) s.Box(new Vector3(0, 0.04f, -0.3f + i * 0.12f), new Vector3(0.46f, 0.012f, 0.025f), i % 2 == 0 ? Color.Parse("#A0392C") : Palette.DarkWood);
            }, new Vector3(0, 0, side * 7));
        }
    });

    /// <summary>A sheet on a board; the threads lead from the house into the valley.</summary>
    public static Model WallMap() => Model.Of("WallMap", s =>
    {
        // Each layer begins where the last one ends: the board reaches z = 0.05, the sheet 0.09,
        // the coloured patches 0.11. The threads at 0.16 run clear of them.
        s.Box(new Vector3(0, 1.4f, 0), new Vector3(3, 2.1f, 0.1f), Palette.Wood);
        s.Box(new Vector3(0, 1.4f, 0.07f), new Vector3(2.7f, 1.8f, 0.04f), s_paper);
        s.Box(new Vector3(-0.5f, 1.3f, 0.1f), new Vector3(0.22f, 1.7f, 0.02f), s_water);
        s.Box(new Vector3(0.6f, 1.8f, 0.1f), new Vector3(0.9f, 0.5f, 0.02f), Palette.Leaves);
        Vector3[] pins = [new(0, 1, 0.16f), new(-1, 1.9f, 0.16f), new(1.05f, 2, 0.16f), new(0.9f, 0.8f, 0.16f), new(-0.95f, 0.9f, 0.16f)];
        // Starts at 1, since pin 0 is the point from which the four threads lead; the colours
        // alternate.
        for (var i = 1; i < pins.Length; i++) s.Bar(pins[0], pins[i], 0.025f, 4, i % 2 == 0 ? Color.Parse("#2F6C9C") : Color.Parse("#C03A2B"));
        foreach (var pin in pins) s.Rock(pin, new Vector3(0.075f), s_amber, 3);
        foreach (var side in (float[])[-1, 1]) s.Box(new Vector3(side * 1.3f, 0.2f, 0), new Vector3(0.12f, 0.5f, 0.5f), Palette.DarkWood);
    });

    public static Model Photograph() => Model.Of("Photograph", s =>
    {
        s.At(new Vector3(0, 0.75f, 0), () =>
        {
            s.Box(Vector3.Zero, new Vector3(1.5f, 1.2f, 0.08f), Palette.DarkWood);
            s.Box(new Vector3(0, 0, 0.05f), new Vector3(1.24f, 0.94f, 0.03f), s_paper);
            s.Box(new Vector3(0, -0.26f, 0.07f), new Vector3(1.2f, 0.38f, 0.02f), Palette.DryGrass);
            for (var i = 0; i < 4; i++)
            {
                var x = -0.42f + i * 0.28f;
                var color = ((Color[])[Palette.Brick, Palette.Pine, Palette.PaleBlue, s_amber])[i];
                // Odd figures are 0.08 shorter. A box shrinks from both ends, so the top falls by
                // 0.04, and the head below comes down by as much.
                s.Box(new Vector3(x, -0.1f, 0.09f), new Vector3(0.16f, 0.34f - i % 2 * 0.08f, 0.03f), color);
                s.Rock(new Vector3(x, 0.13f - i % 2 * 0.04f, 0.1f), new Vector3(0.07f, 0.08f, 0.03f), Color.Parse("#D9A782"), 2);
            }
        }, new Vector3(-12, 0, 0));
        s.Box(new Vector3(0, 0.1f, -0.3f), new Vector3(0.1f, 0.2f, 0.5f), Palette.DarkWood);
    });

    public static Model TimeClock() => Model.Of("TimeClock", s =>
    {
        s.Box(new Vector3(0, 1.5f, -0.2f), new Vector3(3, 3, 0.2f), Palette.Plaster);
        s.Box(new Vector3(-0.6f, 1.7f, 0.1f), new Vector3(1, 1.5f, 0.4f), Palette.DarkSteel);
        s.At(new Vector3(-0.6f, 2, 0.3f), () => s.Cylinder(Vector3.Zero, 0.36f, 0.05f, 14, Palette.Trim), new Vector3(90, 0, 0));
        // Both hands begin near the dial's centre at (-0.6, 2): this one reaches up to 2.22, the
        // next one sideways to x = -0.4.
        s.Box(new Vector3(-0.6f, 2.1f, 0.37f), new Vector3(0.04f, 0.24f, 0.03f), Palette.Rubber);
        s.Box(new Vector3(-0.5f, 2, 0.37f), new Vector3(0.2f, 0.04f, 0.03f), Color.Parse("#B4402F"));
        // Three columns and five rows: i % 3 is the column and i / 3 the row. Card 7 falls in
        // column 1, row 2, the middle of the rack.
        for (var i = 0; i < 15; i++) s.Box(new Vector3(0.5f + i % 3 * 0.32f, 2.4f - i / 3 * 0.36f, 0), new Vector3(0.24f, 0.28f, 0.06f), i == 7 ? s_amber : s_paper);
    });

    public static Model Weir() => Model.Of("Weir", s =>
    {
        // The upper water ends at 0.95, level with the wall, and the lower at 0.08; the falling
        // strips cover the drop between them.
        s.Box(new Vector3(0, 0.9f, -2.6f), new Vector3(9, 0.1f, 3), s_water.Times(0.6f));
        s.Box(new Vector3(0, 0.45f, -1), new Vector3(9, 1, 0.35f), Palette.Stone);
        // Strips 0.62 wide at steps of 0.8 leave gaps of 0.18 where the wall shows, and every
        // second one stands 0.08 further forward.
        for (var i = 0; i < 11; i++) s.Box(new Vector3(-4 + i * 0.8f, 0.45f, -0.72f + i % 2 * 0.08f), new Vector3(0.62f, 0.95f, 0.14f), s_water.Times(0.95f));
        s.Box(new Vector3(0, 0.03f, 1.6f), new Vector3(9, 0.1f, 4.6f), s_water.Times(0.5f));
        for (var i = 0; i < 9; i++) s.Rock(new Vector3(-3.8f + i * 0.95f, 0.1f, -0.35f + i % 3 * 0.16f), new Vector3(0.34f, 0.13f, 0.2f), Palette.Trim.Times(1.1f), i);
        foreach (var side in (float[])[-1, 1]) s.Box(new Vector3(side * 4.3f, 0.9f, -1), new Vector3(0.7f, 1.8f, 1), Palette.OldBrick);
    });

    public static Model StormLantern() => Model.Of("StormLantern", s =>
    {
        // Foot, glass and cap are stacked: the foot ends at 0.24, the glass at 0.68, the cap at
        // 0.88. A change to one height shifts what stands above it.
        s.Lathe(Vector3.Zero, 10, Color.Parse("#B4402F"), new(0.3f, 0), new(0.32f, 0.16f), new(0.2f, 0.24f));
        s.Lathe(new Vector3(0, 0.24f, 0), 10, Color.Parse("#FFD27A"), new(0.17f, 0), new(0.25f, 0.2f), new(0.16f, 0.44f));
        s.Lathe(new Vector3(0, 0.68f, 0), 10, Color.Parse("#B4402F"), new(0.22f, 0), new(0.2f, 0.08f), new(0.1f, 0.2f));
        foreach (var side in (float[])[-1, 1])
        {
            s.Bar(new Vector3(side * 0.3f, 0.1f, 0), new Vector3(side * 0.32f, 0.75f, 0), 0.03f, 5, Palette.DarkSteel);
            s.Bar(new Vector3(side * 0.32f, 0.75f, 0), new Vector3(0, 1.16f, 0), 0.022f, 5, Palette.DarkSteel);
        }
    });

    public static Model OreCart() => Model.Of("OreCart", s =>
    {
        // The tub rests on the chassis, which ends at 0.42, and its rim is at 1.27, so ore at 1.28
        // and 1.36 heaps over it.
        s.Frustum(new Vector3(0, 0.42f, 0), new Vector2(0.62f, 0.42f), new Vector2(0.95f, 0.62f), 0.85f, Palette.Rust);
        s.Box(new Vector3(0, 0.36f, 0), new Vector3(1.5f, 0.12f, 0.9f), Palette.DarkSteel);
        for (var i = 0; i < 7; i++) s.Rock(new Vector3(-0.6f + i * 0.2f, 1.28f + i % 2 * 0.08f, i % 3 * 0.3f - 0.3f), new Vector3(0.26f, 0.2f, 0.24f), Palette.Stone, i);
        // i % 2 picks x and the whole-number i / 2 picks z, which gives the four corners at 0.5
        // either way; the turn stands the wheels on their rims.
        for (var i = 0; i < 4; i++) s.At(new Vector3(i % 2 * 1 - 0.5f, 0.24f, i / 2 * 1 - 0.5f), () => s.Cylinder(Vector3.Zero, 0.22f, 0.1f, 10, Palette.Steel), new Vector3(90, 0, 0));
    });

    /// <summary>Runs towards the horizon.</summary>
    public static Model Lane() => Model.Of("Lane", s =>
    {
        for (var i = 0; i < 10; i++)
        {
            // Slabs 3 long at steps of 3 join without a gap from z = 7.5 to -22.5. The middle
            // stripe is half as long, which makes the dashes.
            s.Box(new Vector3(0, 0.02f, 6 - i * 3), new Vector3(5, 0.04f, 3), Palette.Asphalt);
            s.Box(new Vector3(0, 0.05f, 6 - i * 3), new Vector3(0.18f, 0.03f, 1.5f), Palette.Trim);
            foreach (var side in (float[])[-1, 1]) s.Box(new Vector3(side * 2.3f, 0.05f, 6 - i * 3), new Vector3(0.12f, 0.03f, 3), Palette.Trim);
        }
    });

    /// <summary>Still water, about as wide as asked for, darker towards its middle.</summary>
    public static Model Water(float width, float depth) => Model.Of("Pond", s =>
    {
        const int Sides = 22;
        // The fixed seed gives the same shore on each call, so a size has one shape.
        var random = new Random(5);
        var shore = new Vector3[Sides];
        for (var i = 0; i < Sides; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / Sides);
            // The factor lies between 0.46 and 0.54, a radius of about half the width: a width of
            // 9 reaches 4.1 to 4.9 from the middle.
            shore[i] = new Vector3(cos * width, 0, sin * depth) * (0.46f + random.NextSingle() * 0.08f);
        }
        for (var i = 0; i < Sides; i++)
        {
            // The remainder joins the last point to the first and closes the shore.
            var (a, b) = (shore[i], shore[(i + 1) % Sides]);
            // The earth is 5% wider than the water but 0.02 lower, so it shows only as a rim
            // outside it.
            s.Facing(Palette.Earth.Times(0.8f), Vector3.UnitY, Vector3.UnitY * 0.03f, a * 1.05f + Vector3.UnitY * 0.03f, b * 1.05f + Vector3.UnitY * 0.03f);
            // The outer ring is a four-sided piece cut into two triangles of slightly different
            // shade; the third water triangle fills the middle.
            s.Facing(s_water.Times(0.62f), Vector3.UnitY, a * 0.6f + Vector3.UnitY * 0.05f, a + Vector3.UnitY * 0.05f, b + Vector3.UnitY * 0.05f);
            s.Facing(s_water.Times(0.56f), Vector3.UnitY, a * 0.6f + Vector3.UnitY * 0.05f, b + Vector3.UnitY * 0.05f, b * 0.6f + Vector3.UnitY * 0.05f);
            s.Facing(s_water.Times(0.44f), Vector3.UnitY, Vector3.UnitY * 0.05f, a * 0.6f + Vector3.UnitY * 0.05f, b * 0.6f + Vector3.UnitY * 0.05f);
        }
    });

    public static Model Horse(bool grazes) => Model.Of("Horse", s =>
    {
        var coat = grazes ? Color.Parse("#94623F") : Color.Parse("#6B4E3B");
        // These two points carry the pose: neck, head, ears and mane hang on them, while trunk and
        // legs are the same either way.
        var (poll, muzzle) = grazes ? (new Vector3(0, 0.72f, 1.5f), new Vector3(0, 0.12f, 1.72f)) : (new Vector3(0, 2.2f, 1.22f), new Vector3(0, 1.82f, 1.78f));
        s.Bar(new Vector3(0, 1.34f, -0.78f), new Vector3(0, 1.3f, 0.1f), 0.36f, 8, coat, 0.35f);
        s.Bar(new Vector3(0, 1.3f, 0.1f), new Vector3(0, 1.38f, 0.78f), 0.35f, 8, coat, 0.33f);
        s.Bar(new Vector3(0, 1.45f, 0.6f), poll, 0.32f, 7, coat, 0.17f);
        // Begins a tenth of the head's length behind the poll, so head and neck overlap at the
        // bend.
        s.Bar(poll - (muzzle - poll) * 0.1f, muzzle, 0.19f, 7, coat.Times(1.06f), 0.11f);
        foreach (var side in (float[])[-1, 1]) s.Bar(poll + new Vector3(side * 0.09f, 0.1f, 0), poll + new Vector3(side * 0.12f, 0.32f, 0.02f), 0.05f, 4, coat, 0.01f);
        s.Bar(new Vector3(0, 1.76f, 0.56f), poll + new Vector3(0, 0.16f, -0.1f), 0.11f, 4, Palette.Rubber, 0.07f);
        s.Bar(new Vector3(0, 1.5f, -1.05f), new Vector3(0, 0.62f, -1.3f), 0.12f, 5, Palette.Rubber, 0.05f);
        for (var i = 0; i < 4; i++)
        {
            // Whole-number division pairs the legs: i = 0 and 1 stand at z = -0.78, 2 and 3 at
            // 0.58, with x at -0.18 or 0.18.
            var (x, z) = (i % 2 * 0.36f - 0.18f, i / 2 * 1.36f - 0.78f);
            s.Bar(new Vector3(x, 1.15f, z), new Vector3(x, 0.56f, z + 0.05f), 0.15f, 6, coat.Times(0.94f), 0.08f);
            // Starts 0.02 above the end of the upper leg to close the knee. Odd legs set the foot
            // 0.12 further forward, so the stance is uneven.
            s.Bar(new Vector3(x, 0.58f, z + 0.05f), new Vector3(x, 0, z + 0.02f + i % 2 * 0.12f), 0.075f, 5, coat.Times(0.85f), 0.07f);
        }
    });

    /// <summary>The gable of a dark house with one lit window.</summary>
    public static Model Gable(bool isLit) => Model.Of("Gable", s =>
    {
        s.Box(new Vector3(0, 1.4f, 0), new Vector3(5, 2.8f, 0.5f), Palette.Plaster.Times(0.85f));
        s.Polygon(Palette.Plaster.Times(0.8f), new(-2.5f, 2.8f, 0.25f), new(0, 5.4f, 0.25f), new(2.5f, 2.8f, 0.25f));
        foreach (var side in (float[])[-1, 1]) s.Bar(new Vector3(side * 2.9f, 2.4f, 0.3f), new Vector3(0, 5.6f, 0.3f), 0.2f, 4, Palette.Roof);
        // Frame, pane and crossbars step forwards to z = 0.37, 0.4 and 0.44, so none covers the
        // next.
        s.Box(new Vector3(0, 3.4f, 0.3f), new Vector3(1.3f, 1.5f, 0.14f), Palette.Trim);
        s.Box(new Vector3(0, 3.4f, 0.38f), new Vector3(1.05f, 1.25f, 0.04f), isLit ? Color.Parse("#FFC766") : Palette.Glass);
        s.Box(new Vector3(0, 3.4f, 0.42f), new Vector3(0.08f, 1.25f, 0.04f), Palette.Trim);
        s.Box(new Vector3(0, 3.4f, 0.42f), new Vector3(1.05f, 0.08f, 0.04f), Palette.Trim);
    });

    /// <summary>Ties two ends with four rails and crosses between them.</summary>
    private static void Lattice(Shape s, Vector3 from, Vector3 to, float half, Color color)
    {
        // The ends must differ, for a zero length has no direction. They should not run along z
        // either, since the rails are spread along that axis.
        var along = Vector3.Normalize(to - from);
        var side = MathF.Abs(along.Y) > 0.5f ? Vector3.UnitX : Vector3.UnitY;
        // Listed in order round the square, so that rail r and rail r + 1 are neighbours and the
        // braces stay on the faces.
        Vector3[] rails = [side * half + Vector3.UnitZ * half, side * half - Vector3.UnitZ * half, -side * half - Vector3.UnitZ * half, -side * half + Vector3.UnitZ * half];
        foreach (var rail in rails) s.Bar(from + rail, to + rail, 0.09f, 4, color);
        // A step is about as long as the lattice is wide: the crane's tower is 10.2 long with a
        // half of 0.55, which gives 8 steps. Short runs still get 2.
        var steps = Math.Max(2, (int)(Vector3.Distance(from, to) / (half * 2.2f)));
        for (var i = 0; i < steps; i++)
        {
            var (a, b) = (Vector3.Lerp(from, to, i / (float)steps), Vector3.Lerp(from, to, (i + 1) / (float)steps));
            // Each brace climbs from one rail to the next one round; the remainder leads rail 3
            // back to rail 0.
            for (var r = 0; r < 4; r++) s.Bar(a + rails[r], b + rails[(r + 1) % 4], 0.05f, 4, color.Times(0.9f));
        }
    }
}
