/*
 * Builds chests, cupboards, shelves, pallets and a sack as models, put together in code from boxes
 * and other plain solids. All pairs each model with a name and, being an iterator, builds it only
 * when the caller reaches it. A piece that opens takes two steps: its body is added first, and the
 * node that comes back is handed on as the parent of a lid or door drawn relative to its hinge.
 * Hollow, Cabinet, Panel and Prism draw the larger parts. Random numbers start from fixed seeds,
 * so a piece comes out the same on each build.
 */
using System.Numerics;
using Quarry.Builder.Modelling;
using Quarry.Engine.Drawing;

namespace Quarry.Builder.Props;

/// <summary>
/// What holds things to take. Lids are nodes called "Lid" that open by a pitch of -100, doors nodes called "Door" that
/// open by a yaw of -110; both sit at their hinge. Fronts look to +z.
/// </summary>
internal static class Storage
{
    private static readonly Color s_blue = Color.Parse("#3F6C86");
    private static readonly Color s_green = Color.Parse("#5C7A48");

    /// <summary>
    /// The name in the pair is what tells the two shelves apart, as both are built under the inner
    /// name "Shelf". Each new enumeration builds the models again.
    /// </summary>
    public static IEnumerable<(string, Model)> All()
    {
        yield return ("ChestWood", WoodenChest());
        yield return ("ChestMetal", MetalChest());
        yield return ("ToolBox", ToolBox());
        yield return ("Shelf", Shelf(full: false));
        yield return ("ShelfFull", Shelf(full: true));
        yield return ("Locker", Locker());
        yield return ("Fridge", Fridge());
        yield return ("Wardrobe", Wardrobe());
        yield return ("Pallet", Pallet());
        yield return ("PalletSacks", SackPallet());
        yield return ("Sack", Model.Of("Sack", Sack));
    }

    private static Model WoodenChest()
    {
        var model = new Model();
        var wood = Color.Parse("#9A6A38");
        var box = model.Add("Chest", s =>
        {
            s.Grounding = (0.3f, 0.5f);
            Hollow(s, new Vector3(1.1f, 0.46f, 0.62f), 0.05f, wood, Palette.DarkWood);
            // The straps are 0.65 deep on a chest of 0.62, so they stand out by 0.015 at front and
            // back instead of sharing a plane with the wood.
            foreach (var x in (float[])[-0.42f, 0.42f]) s.Box(new Vector3(x, 0.23f, 0), new Vector3(0.07f, 0.47f, 0.65f), Palette.DarkSteel);
            foreach (var x in (float[])[-0.58f, 0.58f]) s.Box(new Vector3(x, 0.3f, 0), new Vector3(0.04f, 0.05f, 0.22f), Palette.Steel);
            s.Box(new Vector3(0, 0.37f, 0.325f), new Vector3(0.14f, 0.13f, 0.03f), Color.Parse("#D09A3C"));
        });
        // The hinge sits on the upper back edge: 0.46 is the height given to Hollow, and -0.315 is
        // half the arch's depth of 0.63, so the closed lid spans z from -0.315 to 0.315. A new
        // chest size has to be carried into these numbers by hand.
        model.Add("Lid", s =>
        {
            // X is depth from the hinge and Y is height. It has to be an array, because the lambda
            // below captures it and a span can't be captured.
            Vector2[] arch = [new(0, 0), new(0.03f, 0.12f), new(0.16f, 0.2f), new(0.47f, 0.2f), new(0.6f, 0.12f), new(0.63f, 0)];
            Prism(s, 1.12f, arch, wood.Times(1.06f));
            // The bands reuse the arch, raised by 0.006 and stretched by 1.04, so their top lies
            // at 0.214 over wood that ends at 0.2.
            foreach (var x in (float[])[-0.42f, 0.42f]) s.At(new Vector3(x, 0.006f, 0), () => Prism(s, 0.07f, arch, Palette.DarkSteel), default, new Vector3(1, 1.04f, 1.01f));
        }, new Vector3(0, 0.46f, -0.315f), box);
        return model;
    }

    private static Model MetalChest()
    {
        var model = new Model();
        var box = model.Add("Chest", s =>
        {
            s.Grounding = (0.3f, 0.4f);
            Hollow(s, new Vector3(1.2f, 0.4f, 0.55f), 0.03f, s_green, s_green.Times(0.5f));
            foreach (var x in (float[])[-0.5f, 0.5f]) s.Box(new Vector3(x, 0.2f, 0.285f), new Vector3(0.05f, 0.4f, 0.02f), s_green.Times(0.8f));
            foreach (var x in (float[])[-0.25f, 0.25f]) s.Box(new Vector3(x, 0.34f, 0.29f), new Vector3(0.08f, 0.12f, 0.03f), Palette.Steel);
            s.Box(new Vector3(0, 0.2f, 0.28f), new Vector3(0.26f, 0.12f, 0.012f), Palette.Trim);
        });
        // Drawn from z = 0 at the hinge forwards to 0.57, which ends at 0.29 when closed and so
        // reaches 0.015 over the front of the box.
        model.Add("Lid", s =>
        {
            s.Box(new Vector3(0, 0.05f, 0.285f), new Vector3(1.22f, 0.1f, 0.57f), s_green.Times(1.08f), 0.03f);
            s.Box(new Vector3(0, 0.11f, 0.285f), new Vector3(0.9f, 0.02f, 0.3f), s_green.Times(0.95f));
        }, new Vector3(0, 0.4f, -0.28f), box);
        return model;
    }

    private static Model ToolBox()
    {
        var model = new Model();
        // Green, since in this game red things explode.
        var paint = Color.Parse("#4E7F4C");
        var box = model.Add("ToolBox", s => Hollow(s, new Vector3(0.56f, 0.2f, 0.26f), 0.02f, paint, paint.Times(0.5f)));
        model.Add("Lid", s =>
        {
            // Frustum takes half extents where Box takes full ones: 0.285 and 0.135 make a lid of
            // 0.57 by 0.27 over a box of 0.56 by 0.26.
            s.Frustum(new Vector3(0, 0, 0.135f), new Vector2(0.285f, 0.135f), new Vector2(0.26f, 0.07f), 0.09f, paint.Times(1.08f));
            s.Box(new Vector3(0, 0.12f, 0.135f), new Vector3(0.26f, 0.04f, 0.03f), Palette.Rubber);
        }, new Vector3(0, 0.2f, -0.135f), box);
        return model;
    }

    private static Model Shelf(bool full) => Model.Of("Shelf", s =>
    {
        // One seeded sequence feeds the whole shelf, so an extra or missing draw changes
        // everything placed after it.
        var random = new Random(6);
        foreach (var x in (float[])[-0.72f, 0.72f])
        {
            foreach (var z in (float[])[-0.2f, 0.2f]) s.Box(new Vector3(x, 0.95f, z), new Vector3(0.05f, 1.9f, 0.05f), s_blue.Times(0.85f));
        }
        s.Bar(new Vector3(-0.72f, 0.1f, -0.22f), new Vector3(0.72f, 1.8f, -0.22f), 0.012f, 4, Palette.Steel);
        foreach (var y in (float[])[0.15f, 0.72f, 1.29f, 1.84f])
        {
            s.Box(new Vector3(0, y, 0), new Vector3(1.5f, 0.05f, 0.48f), Palette.Steel.Times(0.95f));
            // The top board at 1.84 stays bare even on a full shelf.
            if (!full || y > 1.8f) continue;
            // Gives five places a board: -0.6, -0.34, -0.08, 0.18 and 0.44. The next, 0.7, would
            // hang over the post.
            for (var x = -0.6f; x < 0.58f; x += 0.26f)
            {
                if (random.NextSingle() < 0.2f) continue;
                // Boards are 0.05 thick and placed by their middle, so 0.025 more is the surface
                // things stand on.
                var at = new Vector3(x + random.NextSingle() * 0.04f, y + 0.025f, (random.NextSingle() - 0.5f) * 0.1f);
                // The bound of Next has to equal the number of colours listed.
                var color = ((Color[])[Color.Parse("#B5622F"), Palette.Trim, Color.Parse("#8E3B30"), s_blue, Palette.Wood])[random.Next(5)];
                var height = 0.16f + random.NextSingle() * 0.2f;
                // A cylinder is placed by its base but a box by its middle, hence the half height
                // in the other branch. Heights stay below 0.36, which fits the 0.52 between two
                // boards.
                if (random.Next(2) == 0) s.Cylinder(at, 0.08f + random.NextSingle() * 0.03f, height, 7, color);
                else s.At(at, () => s.Box(new Vector3(0, height / 2, 0), new Vector3(0.2f, height, 0.3f), color), new Vector3(0, random.NextSingle() * 24 - 12, 0));
            }
        }
    });

    private static Model Locker()
    {
        var model = new Model();
        var box = model.Add("Locker", s => Cabinet(s, new Vector3(0.55f, 1.85f, 0.5f), 0.03f, s_blue.Times(0.8f), shelves: 2));
        // The hinge is at the left front edge, so the panel runs from 0.005 to 0.505 along x and
        // the handle at 0.44 is on the far side from it.
        model.Add("Door", s =>
        {
            s.Box(new Vector3(0.255f, 0.885f, 0), new Vector3(0.5f, 1.77f, 0.025f), s_blue);
            for (var i = 0; i < 3; i++) s.Box(new Vector3(0.255f, 1.5f + i * 0.06f, 0.015f), new Vector3(0.26f, 0.02f, 0.01f), s_blue.Times(0.5f));
            s.Box(new Vector3(0.44f, 0.95f, 0.03f), new Vector3(0.04f, 0.14f, 0.03f), Palette.Steel);
        }, new Vector3(-0.255f, 0.04f, 0.255f), box);
        return model;
    }

    private static Model Fridge()
    {
        var model = new Model();
        var white = Color.Parse("#C4C3B8");
        var box = model.Add("Fridge", s => Cabinet(s, new Vector3(0.68f, 1.65f, 0.6f), 0.05f, white.Times(0.92f), shelves: 3));
        // Both panels belong to one node and swing together. They cover 0.01 to 1.05 and 1.08 to
        // 1.58, and the 0.03 between them reads as the seam of two doors.
        model.Add("Door", s =>
        {
            s.Box(new Vector3(0.33f, 0.53f, 0), new Vector3(0.66f, 1.04f, 0.06f), white, 0.02f);
            s.Box(new Vector3(0.33f, 1.33f, 0), new Vector3(0.66f, 0.5f, 0.06f), white, 0.02f);
            s.Box(new Vector3(0.58f, 0.85f, 0.045f), new Vector3(0.03f, 0.26f, 0.04f), Palette.Steel);
            s.Box(new Vector3(0.58f, 1.2f, 0.045f), new Vector3(0.03f, 0.16f, 0.04f), Palette.Steel);
            s.Box(new Vector3(0.1f, 0.2f, 0.032f), new Vector3(0.14f, 0.3f, 0.005f), Palette.Rust);
        }, new Vector3(-0.33f, 0.03f, 0.335f), box);
        return model;
    }

    private static Model Wardrobe()
    {
        var model = new Model();
        var wood = Color.Parse("#80583A");
        var box = model.Add("Wardrobe", s =>
        {
            Cabinet(s, new Vector3(1.2f, 1.95f, 0.58f), 0.04f, wood, shelves: 1);
            s.Box(new Vector3(0, 2, 0), new Vector3(1.32f, 0.08f, 0.68f), wood.Times(1.1f), 0.02f);
            // The right half is part of the body and doesn't open; a knob of 0 leaves it without
            // one.
            s.At(new Vector3(0.3f, 1, 0.3f), () => Panel(s, 0.56f, wood.Times(1.05f), 0));
        });
        // Hinge plus offset puts this panel at x = -0.3 and y = 1, the mirror of the fixed one,
        // with its knob at -0.08 near the middle.
        model.Add("Door", s => s.At(new Vector3(0.28f, 0.96f, 0), () => Panel(s, 0.56f, wood.Times(1.05f), 0.22f)), new Vector3(-0.58f, 0.04f, 0.3f), box);
        return model;
    }

    private static Model Pallet() => Model.Of("Pallet", Boards);

    private static Model SackPallet() => Model.Of("PalletSacks", s =>
    {
        Boards(s);
        var random = new Random(2);
        for (var i = 0; i < 7; i++)
        {
            // Four sacks below and three above. For i = 5 that is row 1, place 1: x = 0.28 + 0.12
            // = 0.4, y = 0.35, z = -0.21. The shift of 0.12 keeps the upper row from standing
            // exactly on the lower.
            var (row, place) = (i / 4, i % 4);
            var at = new Vector3((place % 2 - 0.5f) * 0.56f + row * 0.12f, 0.15f + row * 0.2f, (place / 2 - 0.5f) * 0.42f);
            // The turn is drawn before the shade, since arguments are worked out before At can run
            // the lambda.
            s.At(
                at,
                () => s.Box(new Vector3(0, 0.1f, 0), new Vector3(0.56f, 0.2f, 0.4f), Color.Parse("#A08F6B").Times(0.9f + random.NextSingle() * 0.2f), 0.07f),
                new Vector3(0, random.NextSingle() * 16 - 8, 0));
        }
    });

    private static void Boards(Shape s)
    {
        // Slats lie on skids that end at 0.11 and have their own top at 0.14, just under the 0.15
        // where the sacks start.
        for (var i = 0; i < 6; i++) s.Box(new Vector3(0, 0.125f, -0.42f + i * 0.168f), new Vector3(1.2f, 0.03f, 0.12f), Palette.Wood.Times(0.9f + i % 3 * 0.08f));
        foreach (var x in (float[])[-0.53f, 0, 0.53f]) s.Box(new Vector3(x, 0.055f, 0), new Vector3(0.12f, 0.11f, 0.96f), Palette.DarkWood);
    }

    private static void Sack(Shape s)
    {
        var cloth = Color.Parse("#A08F6B");
        // The profile is pairs of radius and height from the ground up; it is narrowest at 0.62,
        // where the cord below goes round.
        s.Lathe(Vector3.Zero, 8, cloth, new Vector2(0.2f, 0), new Vector2(0.29f, 0.1f), new Vector2(0.29f, 0.34f), new Vector2(0.2f, 0.54f), new Vector2(0.07f, 0.62f), new Vector2(0.14f, 0.74f));
        s.Cylinder(new Vector3(0, 0.6f, 0), 0.085f, 0.04f, 6, Palette.DarkWood);
    }

    /// <summary>A box without a top, with an inside.</summary>
    private static void Hollow(Shape s, Vector3 size, float wall, Color color, Color inside)
    {
        // Middle lines of the walls, set in by half a wall so that the outer faces meet the given
        // size: 1.1 wide with walls of 0.05 gives 0.525.
        var (x, z) = (size.X / 2 - wall / 2, size.Z / 2 - wall / 2);
        // The floor alone takes the inside colour. It ends in the middle of the walls, so its
        // edges are hidden in them.
        s.Box(new Vector3(0, wall / 2, 0), new Vector3(size.X - wall, wall, size.Z - wall), inside);
        foreach (var side in (float[])[-1, 1])
        {
            s.Box(new Vector3(side * x, size.Y / 2, 0), new Vector3(wall, size.Y, size.Z), color);
            // Two walls shorter than the full width, to fit between the side walls without
            // overlapping them.
            s.Box(new Vector3(0, size.Y / 2, side * z), new Vector3(size.X - wall * 2, size.Y, wall), color.Times(1.03f));
        }
    }

    /// <summary>A cupboard open to the front.</summary>
    private static void Cabinet(Shape s, Vector3 size, float wall, Color color, int shelves)
    {
        s.Box(new Vector3(0, size.Y / 2, -size.Z / 2 + wall / 2), new Vector3(size.X, size.Y, wall), color.Times(0.75f));
        foreach (var side in (float[])[-1, 1]) s.Box(new Vector3(side * (size.X - wall) / 2, size.Y / 2, 0), new Vector3(wall, size.Y, size.Z), color);
        // Floor and top are boards of the same row, so there are two more than shelves asks for.
        // With 0 shelves just those two remain; -1 would divide zero by zero.
        for (var i = 0; i <= shelves + 1; i++)
        {
            // Spreads the boards evenly between floor and top. A height of 1.85 with walls of 0.03
            // and 2 shelves gives about 0.015, 0.62, 1.23 and 1.835.
            var y = wall / 2 + (size.Y - wall) * i / (shelves + 1);
            s.Box(new Vector3(0, y, 0), new Vector3(size.X - wall * 2, wall, size.Z - 0.01f), color.Times(i > shelves ? 1.05f : 0.85f));
        }
    }

    /// <summary>
    /// Drawn around its own middle, so the caller has to move it into place; knob is the distance
    /// along x from there, and 0 or less means none.
    /// </summary>
    private static void Panel(Shape s, float width, Color color, float knob)
    {
        s.Box(Vector3.Zero, new Vector3(width, 1.86f, 0.03f), color);
        foreach (var y in (float[])[-0.48f, 0.42f]) s.Box(new Vector3(0, y, 0.018f), new Vector3(width - 0.18f, y < 0 ? 0.7f : 0.84f, 0.015f), color.Times(0.88f));
        if (knob > 0) s.Box(new Vector3(knob, 0, 0.04f), new Vector3(0.04f, 0.04f, 0.05f), Color.Parse("#D09A3C"));
    }

    /// <summary>An outline of depth and height, drawn out along x; its last corner joins the first along the ground.</summary>
    private static void Prism(Shape s, float width, ReadOnlySpan<Vector2> outline, Color color)
    {
        var (left, right) = (new Vector3[outline.Length], new Vector3[outline.Length]);
        for (var i = 0; i < outline.Length; i++)
        {
            left[i] = new Vector3(-width / 2, outline[i].Y, outline[i].X);
            right[i] = left[i] with { X = width / 2 };
        }
        // Both ends pass their corners in the same order; the direction given to Facing is what
        // sets them apart.
        s.Facing(color, -Vector3.UnitX, left);
        s.Facing(color, Vector3.UnitX, right);
        // A point on the ground halfway to the last corner. It serves as the inside only for a
        // bulging outline that starts at depth 0.
        var middle = new Vector3(0, 0, outline[^1].X / 2);
        for (var i = 0; i < outline.Length; i++)
        {
            var next = (i + 1) % outline.Length;
            // The closing edge needs a direction of its own: its midpoint is the middle itself, so
            // the difference would be zero. For the top of the chest's arch the difference is (0.2
            // up, 0 along z), straight up.
            var outwards = next == 0 ? -Vector3.UnitY : (left[i] + left[next]) / 2 - middle;
            // The midpoint lies on the left end, so its x has to be dropped or the direction would
            // lean to that side.
            s.Facing(color, outwards with { X = 0 }, left[i], right[i], right[next], left[next]);
        }
    }
}
