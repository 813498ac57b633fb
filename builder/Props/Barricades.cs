/*
 * Builds barriers out of bars, boxes and frustums, with y up from the floor at 0 and the length
 * along x. All pairs each finished model with its name; the private methods draw into the Shape
 * that Model.Of hands them. Where pieces should look uneven, a Random with a fixed seed supplies
 * the offsets, so a build repeats itself. The order of those draws is part of the result: one more
 * call in a loop changes the pieces that follow.
 */
using System.Numerics;
using Quarry.Builder.Modelling;
using Quarry.Engine.Drawing;

namespace Quarry.Builder.Props;

/// <summary>What people put up against the dead, and against each other.</summary>
internal static class Barricades
{
    /// <summary>
    /// Runs lazily: a model is built only when the caller reaches its entry, and built anew on
    /// another enumeration.
    /// </summary>
    public static IEnumerable<(string, Model)> All()
    {
        yield return ("BarricadeWood", Wooden());
        yield return ("BarricadeSpikes", Spikes());
        yield return ("Sandbags", Sandbags());
        yield return ("RoadBlock", RoadBlock());
        yield return ("TyreWall", TyreWall());
        yield return ("SheetWall", SheetWall());
    }

    /// <summary>Boards nailed to leaning posts, 3 long.</summary>
    private static Model Wooden() => Model.Of("Barricade", s =>
    {
        var random = new Random(3);
        foreach (var x in (float[])[-1.2f, 0.1f, 1.25f])
        {
            s.Bar(new Vector3(x, 0, -0.1f), new Vector3(x, 1.7f, 0.05f), 0.07f, 5, Palette.DarkWood);
            s.Bar(new Vector3(x, 0, -1), new Vector3(x, 1.25f, -0.02f), 0.06f, 5, Palette.DarkWood.Times(0.9f));
        }
        for (var i = 0; i < 5; i++)
        {
            var at = new Vector3((random.NextSingle() - 0.5f) * 0.3f, 0.28f + i * 0.3f, 0.1f + i * 0.015f);
            var size = new Vector3(2.7f + random.NextSingle() * 0.5f, 0.2f, 0.05f);
            // The tilt is an argument, so it is drawn before At can run the callback that draws
            // the shade. It stays within 6 degrees either way.
            s.At(at, () => s.Box(Vector3.Zero, size, Palette.Wood.Times(0.85f + random.NextSingle() * 0.3f)), new Vector3(0, 0, (random.NextSingle() - 0.5f) * 12));
        }
        // The brace's centre at z 0.2 brings its face in front of the top board, whose centre is
        // at 0.16.
        s.At(new Vector3(0.2f, 0.85f, 0.2f), () => s.Box(Vector3.Zero, new Vector3(2.9f, 0.18f, 0.05f), Palette.Wood.Times(1.1f)), new Vector3(0, 0, 24));
    });

    private static Model Spikes() => Model.Of("Spikes", s =>
    {
        s.Bar(new Vector3(-1.5f, 0.55f, 0), new Vector3(1.5f, 0.58f, 0), 0.09f, 6, Palette.DarkWood);
        for (var i = 0; i < 9; i++)
        {
            // Neighbours lean opposite ways. A stake passes z 0 at 0.55 / 1.25 = 44 percent of its
            // length, at height 0.55, which is where the rail runs.
            var (x, side) = (-1.3f + i * 0.325f, i % 2 == 0 ? 1 : -1);
            var (foot, tip) = (new Vector3(x, 0, -0.55f * side), new Vector3(x, 1.25f, 0.7f * side));
            // The top 18 percent is a bar of its own, so that the point can have another colour
            // and taper.
            var neck = Vector3.Lerp(foot, tip, 0.82f);
            s.Bar(foot, neck, 0.055f, 5, Palette.Wood);
            s.Bar(neck, tip, 0.055f, 5, Palette.Trim, 0.004f);
        }
    });

    private static Model Sandbags() => Model.Of("Sandbags", s =>
    {
        s.Grounding = (0.3f, 0.8f);
        var (random, cloth) = (new Random(5), Color.Parse("#8E8468"));
        for (var row = 0; row < 4; row++)
        {
            // Integer division: rows 0 to 2 get four bags, row 3 gets three.
            for (var i = 0; i < 4 - row / 3; i++)
            {
                // Odd rows shift by nearly half a bag, so joints don't stand above each other. The
                // spacing of 0.68 is less than a bag's 0.72, which closes the gaps.
                var x = -1.05f + i * 0.68f + (row % 2) * 0.3f;
                if (MathF.Abs(x) > 1.3f) continue;
                s.At(
                    new Vector3(x, row * 0.21f, (random.NextSingle() - 0.5f) * 0.05f),
                    () => Bag(s, cloth.Times(0.88f + random.NextSingle() * 0.24f)),
                    new Vector3(0, (random.NextSingle() - 0.5f) * 9, 0));
            }
        }
    });

    /// <summary>
    /// Two frustums that meet at the widest point make the bulge. Together they are 0.22 high,
    /// while rows rise by 0.21, so each bag sinks a little into the one below.
    /// </summary>
    private static void Bag(Shape s, Color cloth)
    {
        s.Frustum(Vector3.Zero, new Vector2(0.3f, 0.17f), new Vector2(0.36f, 0.23f), 0.1f, cloth);
        s.Frustum(new Vector3(0, 0.1f, 0), new Vector2(0.36f, 0.23f), new Vector2(0.29f, 0.16f), 0.12f, cloth.Times(1.05f));
    }

    /// <summary>Cast concrete, 2 long, with the paint that once warned drivers.</summary>
    private static Model RoadBlock() => Model.Of("RoadBlock", s =>
    {
        var concrete = Color.Parse("#9A978D");
        s.Frustum(Vector3.Zero, new Vector2(1, 0.3f), new Vector2(1, 0.28f), 0.12f, concrete);
        // Starts at the height and half size where the piece below ended; change one and the next
        // must follow.
        s.Frustum(new Vector3(0, 0.12f, 0), new Vector2(1, 0.28f), new Vector2(0.98f, 0.13f), 0.3f, concrete);
        s.Frustum(new Vector3(0, 0.42f, 0), new Vector2(0.98f, 0.13f), new Vector2(0.97f, 0.09f), 0.42f, concrete.Times(1.04f));
        for (var i = 0; i < 4; i++)
        {
            foreach (var z in (float[])[-1, 1])
            {
                // The upper part narrows from 0.13 to 0.09 over 0.42, a slope of about 5.4
                // degrees, so the paint lies flat on it. At height 0.64 the face is at 0.109, and
                // the paint stands out by about 0.01. The sign of z leans both sides inwards.
                s.At(new Vector3(-0.72f + i * 0.48f, 0.64f, z * 0.113f), () => s.Box(Vector3.Zero, new Vector3(0.24f, 0.26f, 0.012f), Color.Parse("#B5622F")), new Vector3(-z * 5.4f, 0, 0));
            }
        }
    });

    private static Model TyreWall() => Model.Of("TyreWall", s =>
    {
        var random = new Random(9);
        for (var row = 0; row < 4; row++)
        {
            for (var i = 0; i < 3; i++)
            {
                var at = new Vector3(-0.72f + i * 0.72f + (random.NextSingle() - 0.5f) * 0.06f, row * 0.215f, (random.NextSingle() - 0.5f) * 0.08f);
                // Leaves out the top tyre at the right, so the wall has eleven.
                if (row == 3 && i == 2) continue;
                s.At(at, () => Things.Tyre(s));
            }
        }
        s.Bar(new Vector3(-0.72f, 0, 0), new Vector3(-0.7f, 1.3f, 0.03f), 0.05f, 5, Palette.DarkWood);
        s.Bar(new Vector3(0.72f, 0, 0), new Vector3(0.74f, 1.1f, 0), 0.05f, 5, Palette.DarkWood);
    });

    /// <summary>Sheet metal on posts, 3 long: the strongest fence that hands can make.</summary>
    private static Model SheetWall() => Model.Of("SheetWall", s =>
    {
        var random = new Random(12);
        foreach (var x in (float[])[-1.45f, 0, 1.45f]) s.Box(new Vector3(x, 1.15f, -0.1f), new Vector3(0.12f, 2.3f, 0.12f), Palette.DarkSteel);
        s.Box(new Vector3(0, 0.55f, -0.06f), new Vector3(3, 0.1f, 0.06f), Palette.Wood.Times(0.8f));
        s.Box(new Vector3(0, 1.75f, -0.06f), new Vector3(3, 0.1f, 0.06f), Palette.Wood.Times(0.8f));
        for (var i = 0; i < 4; i++)
        {
            var paint = (Color[])[Color.Parse("#6F7A78"), Palette.Rust, Color.Parse("#5E6E74"), Palette.Rust.Times(0.8f)];
            var height = 2.1f + random.NextSingle() * 0.35f;
            // Half the height as centre puts the foot on the floor. Sheets are 0.775 wide but 0.75
            // apart, so they overlap, and every other one stands 0.03 forward to keep the overlap
            // out of one plane.
            s.At(new Vector3(-1.125f + i * 0.75f, height / 2, 0.02f + i % 2 * 0.03f), () =>
            {
                for (var fold = 0; fold < 5; fold++)
                {
                    // Reads the loop variable i inside the callback, so At must run it at once:
                    // after the loop i is 4, past the end of paint.
                    s.Box(new Vector3(-0.31f + fold * 0.155f, 0, fold % 2 * 0.03f), new Vector3(0.155f, height, 0.025f), paint[i].Times(fold % 2 == 0 ? 0.94f : 1.04f));
                }
            }, new Vector3(0, 0, (random.NextSingle() - 0.5f) * 3));
        }
    });
}
