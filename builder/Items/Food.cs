/*
 * Builds the shapes of food and drink out of simple solids. All only pairs each name with the
 * method that draws it; nothing is drawn until a caller invokes that action with a Shape. The
 * methods share two colours and no changing state, so they can run in any order. Within a method
 * the parts are stacked by hand-set heights and radii, so moving one part usually means moving its
 * neighbours too.
 */
using System.Numerics;
using Quarry.Builder.Modelling;
using Quarry.Engine.Drawing;

namespace Quarry.Builder.Items;

/// <summary>What one eats and drinks.</summary>
internal static class Food
{
    private static readonly Color s_tin = Color.Parse("#C4CCD0");
    private static readonly Color s_leaf = Color.Parse("#5FA83C");

    public static IEnumerable<(string, Action<Shape>)> All()
    {
        yield return ("Berries", Berries);
        yield return ("CannedBeans", CannedBeans);
        yield return ("Stew", Stew);
        yield return ("Water", Water);
        yield return ("Coffee", Coffee);
    }

    private static void Berries(Shape s)
    {
        var red = Color.Parse("#D42B4A");
        (float X, float Y, float Z)[] places = [(-0.1f, 0.08f, 0), (0.1f, 0.08f, 0), (0, 0.08f, 0.1f), (0, 0.08f, -0.1f), (-0.05f, 0.2f, 0.03f), (0.08f, 0.2f, 0.03f)];
        // The remainder of i varies the red in three steps, 0.85, 0.98 and 1.11, so that
        // neighbouring berries stand apart. Four lie in a ring at height 0.08 and two on top at
        // 0.2.
        for (var i = 0; i < places.Length; i++) s.Rock(new Vector3(places[i].X, places[i].Y, places[i].Z), new Vector3(0.085f), red.Times(0.85f + i % 3 * 0.13f), i, 0.04f);
        s.Bar(new Vector3(0.01f, 0.24f, 0), new Vector3(0.04f, 0.38f, 0), 0.014f, 5, s_leaf.Times(0.7f));
        // Both leaves use one outline, turned to opposite sides, the second a little smaller.
        foreach (var (turn, size) in ((float, float)[])[(58, 1), (-50, 0.85f)])
        {
            s.At(
                new Vector3(0.02f, 0.29f, 0.03f),
                () => s.Plate(0.015f, s_leaf, new(0, 0), new(0.05f, 0.07f), new(0.04f, 0.14f), new(0, 0.2f), new(-0.04f, 0.14f), new(-0.05f, 0.07f)),
                new Vector3(-12, 0, turn),
                new Vector3(size));
        }
    }

    /// <summary>Opened, with the lid still on.</summary>
    private static void CannedBeans(Shape s)
    {
        s.Cylinder(Vector3.Zero, 0.142f, 0.03f, 12, s_tin);
        s.Cylinder(new Vector3(0, 0.03f, 0), 0.134f, 0.23f, 12, Color.Parse("#E2782B"));
        // The band is 0.003 wider than the can's side, or it would be hidden inside it.
        s.Cylinder(new Vector3(0, 0.1f, 0), 0.137f, 0.09f, 12, Color.Parse("#F3E3BC"));
        s.Hoop(new Vector3(0, 0.275f, 0), 0.133f, 0.012f, 0.018f, 12, s_tin);
        s.Cylinder(new Vector3(0, 0.255f, 0), 0.125f, 0.014f, 12, Color.Parse("#9C3A1E"));
        // Each bean turns 2.4 radians further than the last and takes the next of three rings,
        // 0.03, 0.06 and 0.09, which scatters them without a random source. Bean 4 lies on the
        // ring of 0.06, at about x -0.01 and z -0.06. The outermost ring plus a bean's 0.034 gives
        // 0.124, just within the sauce's 0.125.
        for (var i = 0; i < 7; i++)
        {
            s.Rock(
                new Vector3(MathF.Sin(i * 2.4f) * 0.03f * (i % 3 + 1), 0.275f, MathF.Cos(i * 2.4f) * 0.03f * (i % 3 + 1)),
                new Vector3(0.034f, 0.02f, 0.024f), Color.Parse("#D9663A"), i, 0);
        }
        // The turn happens around the origin of this part, which sits at the can's back rim. The
        // lid is drawn 0.13 in front of that origin, so it swings up around its edge and not its
        // middle.
        s.At(new Vector3(0, 0.285f, -0.135f), () => s.Cylinder(new Vector3(0, 0, 0.13f), 0.128f, 0.012f, 12, s_tin.Times(1.08f)), new Vector3(-68, 0, 0));
    }

    private static void Stew(Shape s)
    {
        var bowl = Color.Parse("#3F78A8");
        s.Lathe(Vector3.Zero, 12, bowl, new(0.09f, 0), new(0.1f, 0.02f), new(0.18f, 0.08f), new(0.215f, 0.17f));
        s.Hoop(new Vector3(0, 0.172f, 0), 0.21f, 0.014f, 0.014f, 12, bowl.Times(1.35f));
        // The surface ends at 0.177, and the chunks below are placed around 0.18 so that they rise
        // out of it.
        s.Cylinder(new Vector3(0, 0.165f, 0), 0.198f, 0.012f, 12, Color.Parse("#B5622A"));
        s.Box(new Vector3(-0.08f, 0.18f, 0.03f), new Vector3(0.08f, 0.05f, 0.07f), Color.Parse("#F0C04A"), 0.015f);
        s.Box(new Vector3(0.02f, 0.18f, 0.1f), new Vector3(0.07f, 0.05f, 0.06f), Color.Parse("#F07A2A"), 0.015f);
        s.Box(new Vector3(0.03f, 0.18f, -0.05f), new Vector3(0.09f, 0.05f, 0.08f), Color.Parse("#7A3A20"), 0.015f);
        s.Rock(new Vector3(-0.04f, 0.185f, -0.11f), new Vector3(0.035f), s_leaf, 2, 0);
        // It starts within the stew and ends at x 0.29, beyond the bowl's rim at 0.215, so it
        // leans out over the edge.
        s.Bar(new Vector3(0.07f, 0.17f, 0), new Vector3(0.29f, 0.36f, -0.06f), 0.018f, 5, Color.Parse("#D9A25A"));
    }

    private static void Water(Shape s)
    {
        var blue = Color.Parse("#4FB4EA");
        // The parts meet end to end: this one reaches 0.09, the label 0.21, the shoulder and neck
        // 0.41, where the cap begins. A change to one height has to be carried through those
        // above.
        s.Lathe(Vector3.Zero, 10, blue, new(0.1f, 0), new(0.108f, 0.02f), new(0.108f, 0.09f));
        s.Cylinder(new Vector3(0, 0.09f, 0), 0.112f, 0.12f, 10, Color.Parse("#F2F6F8"));
        s.Lathe(new Vector3(0, 0.21f, 0), 10, blue.Times(1.1f), new(0.108f, 0), new(0.108f, 0.08f), new(0.045f, 0.17f), new(0.042f, 0.2f));
        s.Cylinder(new Vector3(0, 0.41f, 0), 0.052f, 0.05f, 9, Color.Parse("#2563B8"));
        // A drop on the label.
        s.At(new Vector3(0, 0.145f, 0.11f), () => s.Plate(0.02f, Color.Parse("#2F86D8"), new(0, 0.05f), new(0.03f, 0), new(0.024f, -0.028f), new(0, -0.04f), new(-0.024f, -0.028f), new(-0.03f, 0)));
    }

    private static void Coffee(Shape s)
    {
        var mug = Color.Parse("#E8E2D2");
        s.Lathe(Vector3.Zero, 12, mug, new(0.125f, 0), new(0.135f, 0.02f), new(0.135f, 0.25f));
        s.Hoop(new Vector3(0, 0.25f, 0), 0.13f, 0.013f, 0.013f, 12, Color.Parse("#2B5F8F"));
        s.Cylinder(new Vector3(0, 0.243f, 0), 0.12f, 0.01f, 12, Color.Parse("#4A2614"));
        // A hoop lies flat, so a quarter turn around x stands it up as a handle. Its centre is
        // only 0.015 outside the mug's wall, so the inner part of the ring disappears in the mug.
        s.At(new Vector3(0.15f, 0.135f, 0), () => s.Hoop(Vector3.Zero, 0.07f, 0.018f, 0.022f, 10, mug.Times(0.95f)), new Vector3(90, 0, 0));
        // Each wisp of steam is two bars that bend sideways at half height and thin out at the
        // top. With 0.17 it goes from 0.29 over 0.375 to 0.46, and x from 0.045 to 0.07 and back.
        // The second bar has to start with the place and thickness at which the first ends, or the
        // bend shows a break.
        foreach (var (x, high) in ((float, float)[])[(-0.045f, 0.13f), (0.045f, 0.17f)])
        {
            s.Bar(new Vector3(x, 0.29f, 0), new Vector3(x + 0.025f, 0.29f + high / 2, 0), 0.012f, 5, Color.White, 0.018f);
            s.Bar(new Vector3(x + 0.025f, 0.29f + high / 2, 0), new Vector3(x, 0.29f + high, 0), 0.018f, 5, Color.White, 0.004f);
        }
    }
}
