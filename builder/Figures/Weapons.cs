/*
 * Builds the models of the things that figures hold, each from a few simple solids placed by hand
 * in the space of a grip bone. All yields them one by one as it is enumerated, and Held wraps each
 * recipe with the surface settings they share. Bat, Handle and LongGun hold the parts that several
 * recipes start from. The axes matter beyond looks: PoseSolver chooses the left hand's grip by
 * whether its place lies further along y, as on a shaft, or along z, as on a barrel.
 */
using System.Numerics;
using Quarry.Builder.Modelling;
using Quarry.Engine.Drawing;

namespace Quarry.Builder.Figures;

/// <summary>
/// Things for the grip bones: the hand is at the origin, barrels point along z and shafts along y. A little larger than
/// life, so that one sees from above who holds what.
/// </summary>
internal static class Weapons
{
    private static readonly Color s_steel = Color.Parse("#6E777D");
    private static readonly Color s_bright = Color.Parse("#A9B2B7");
    private static readonly Color s_dark = Color.Parse("#30353A");
    private static readonly Color s_wood = Color.Parse("#8A5A34");

    /// <summary>
    /// An iterator: every enumeration builds the models anew, so keep the result if it is needed
    /// twice.
    /// </summary>
    public static IEnumerable<(string Name, Model Model)> All()
    {
        yield return Held("Bat", s => Bat(s, s_wood));
        yield return Held("NailBat", s =>
        {
            Bat(s, s_wood.Times(0.85f));
            for (var i = 0; i < 9; i++)
            {
                // Five heights from 0.42 to 0.66, used again from the sixth nail on. The turn of
                // 137 degrees a nail keeps those apart: nails 0 and 5 share a height but point 35
                // degrees away from each other (5 * 137 = 685, or 325). Each starts in the middle
                // of the bat, whose radius is at most 0.04, so well over half of its 0.105 sticks
                // out.
                s.At(new Vector3(0, 0.42f + i % 5 * 0.06f, 0), () => s.Bar(Vector3.Zero, new Vector3(0, 0, 0.105f), 0.008f, 4, s_bright), new Vector3(i * 9 - 30, i * 137, 0));
            }
        });
        yield return Held("Crowbar", s =>
        {
            var paint = Color.Parse("#A63A2B");
            s.Bar(new Vector3(0, -0.14f, 0), new Vector3(0, 0.44f, 0), 0.016f, 6, paint);
            // Each bar starts where the last one ended, so the hook has no gaps; move such points
            // in pairs.
            s.Bar(new Vector3(0, 0.44f, 0), new Vector3(0, 0.5f, 0.05f), 0.016f, 6, paint);
            s.Bar(new Vector3(0, 0.5f, 0.05f), new Vector3(0, 0.45f, 0.12f), 0.016f, 6, s_steel, 0.006f);
        });
        yield return Held("Axe", s =>
        {
            s.Box(new Vector3(0, 0.18f, 0), new Vector3(0.028f, 0.74f, 0.04f), s_wood);
            s.Box(new Vector3(0, 0.49f, 0.01f), new Vector3(0.05f, 0.1f, 0.1f), s_dark);
            // Starts at the front face of the head (0.01 + 0.1 / 2 = 0.06). The quarter turn lays
            // the solid's own y along z, so it grows forwards, getting thinner and taller towards
            // the edge.
            s.At(new Vector3(0, 0.49f, 0.06f), () => s.Frustum(Vector3.Zero, new(0.02f, 0.05f), new(0.003f, 0.1f), 0.13f, s_bright), new Vector3(90, 0, 0));
        });
        yield return Held("Machete", s =>
        {
            s.Box(new Vector3(0, 0, 0), new Vector3(0.03f, 0.15f, 0.045f), s_dark);
            // The handle is 0.15 long around the origin, so the blade starts at 0.075 and ends at
            // 0.075 + 0.44 = 0.515, shifted by 0.012 along z. The tip below starts at just that
            // place with the same cross-section; change one and the other must follow.
            s.At(new Vector3(0, 0.075f, 0), () => s.Frustum(Vector3.Zero, new(0.006f, 0.026f), new(0.004f, 0.042f), 0.44f, s_bright, new Vector2(0, 0.012f)));
            s.At(new Vector3(0, 0.515f, 0.012f), () => s.Frustum(Vector3.Zero, new(0.004f, 0.042f), new(0.003f, 0.006f), 0.07f, s_bright, new Vector2(0, 0.03f)));
        });
        yield return Held("Sledgehammer", s =>
        {
            s.Box(new Vector3(0, 0.26f, 0), new Vector3(0.032f, 0.9f, 0.04f), s_wood);
            // Spans 0.665 to 0.775 in height and so hides the end of the shaft at 0.71.
            s.Box(new Vector3(0, 0.72f, 0), new Vector3(0.1f, 0.11f, 0.25f), s_steel, 0.015f);
        });

        yield return Held("Grenade", s =>
        {
            var (shell, band) = (Color.Parse("#55603C"), Color.Parse("#E2572F"));
            s.Lathe(new Vector3(0, -0.1f, 0), 8, shell, new(0.04f, 0), new(0.078f, 0.04f), new(0.078f, 0.09f));
            // Fills the gap between the lower shell, which ends at -0.1 + 0.09 = -0.01, and the
            // upper one at 0.02. Its radius is 0.002 larger, so it stands out as a ring.
            s.Lathe(new Vector3(0, -0.01f, 0), 8, band, new(0.08f, 0), new(0.08f, 0.03f));
            s.Lathe(new Vector3(0, 0.02f, 0), 8, shell, new(0.078f, 0), new(0.07f, 0.04f), new(0.03f, 0.065f));
            s.Box(new Vector3(0, 0.11f, 0), new Vector3(0.05f, 0.05f, 0.05f), s_steel);
            s.Bar(new Vector3(0, 0.13f, 0.02f), new Vector3(0, 0.02f, 0.1f), 0.01f, 4, s_bright);
        });

        yield return Held("glock17", s =>
        {
            Handle(s, s_dark, 0.13f);
            s.Box(new Vector3(0, 0.062f, 0.07f), new Vector3(0.036f, 0.05f, 0.25f), s_steel, 0.008f);
            s.Box(new Vector3(0, 0.028f, 0.05f), new Vector3(0.012f, 0.03f, 0.06f), s_dark);
            // Stands right on the slide, whose top is at 0.062 + 0.025 = 0.087.
            s.Box(new Vector3(0, 0.094f, 0.18f), new Vector3(0.008f, 0.014f, 0.014f), s_dark);
        });
        yield return Held("Revolver", s =>
        {
            Handle(s, s_wood, 0.13f);
            s.Box(new Vector3(0, 0.055f, 0.03f), new Vector3(0.03f, 0.06f, 0.12f), s_bright, 0.008f);
            s.At(new Vector3(0, 0.055f, 0.02f), () => s.Cylinder(Vector3.Zero, 0.032f, 0.07f, 6, s_bright.Times(0.85f)), new Vector3(90, 0, 0));
            s.Bar(new Vector3(0, 0.072f, 0.08f), new Vector3(0, 0.072f, 0.27f), 0.014f, 6, s_bright);
        });
        yield return Held("Carbine", s =>
        {
            LongGun(s, s_dark, 0.56f);
            // Turns around a point near the top of the magazine, so the tilt moves mainly its
            // lower end while the top stays inside the receiver.
            s.At(new Vector3(0, 0.02f, 0.15f), () => s.Box(new Vector3(0, -0.07f, 0), new Vector3(0.03f, 0.17f, 0.06f), s_steel), new Vector3(14, 0, 0));
            s.Box(new Vector3(0, 0.062f, 0.33f), new Vector3(0.044f, 0.05f, 0.18f), s_dark, 0.008f);
        });
        yield return Held("HuntingRifle", s =>
        {
            LongGun(s, s_wood, 0.76f);
            s.Box(new Vector3(0, 0.045f, 0.33f), new Vector3(0.04f, 0.04f, 0.24f), s_wood, 0.01f);
            s.At(new Vector3(0, 0.135f, -0.04f), () => s.Lathe(Vector3.Zero, 6, s_dark, new(0.024f, 0), new(0.018f, 0.05f), new(0.018f, 0.16f), new(0.028f, 0.24f)), new Vector3(90, 0, 0));
        });
        yield return Held("Shotgun", s =>
        {
            LongGun(s, s_wood, 0.66f);
            // A second tube below the barrel, ending 0.06 before the muzzle.
            s.Bar(new Vector3(0, 0.04f, 0.22f), new Vector3(0, 0.04f, 0.6f), 0.013f, 6, s_steel.Times(0.8f));
            s.Box(new Vector3(0, 0.036f, 0.33f), new Vector3(0.052f, 0.045f, 0.17f), s_wood, 0.01f);
        });
    }

    /// <summary>
    /// The settings come before the recipe runs, so they are in place for every solid it adds.
    /// </summary>
    private static (string, Model) Held(string name, Action<Shape> make) => (name, Model.Of(name, s =>
    {
        (s.Grain, s.Grounding) = (0.04f, (0, 1));
        make(s);
    }));

    private static void Bat(Shape s, Color wood)
    {
        s.Lathe(new Vector3(0, -0.14f, 0), 8, wood, new(0.026f, 0), new(0.026f, 0.02f), new(0.016f, 0.035f), new(0.017f, 0.25f));
        // Continues the grip at -0.14 + 0.25 = 0.11 with the same radius of 0.017, so that no step
        // shows; the bat ends at 0.73.
        s.Lathe(new Vector3(0, 0.11f, 0), 8, wood.Times(1.25f), new(0.017f, 0), new(0.036f, 0.3f), new(0.04f, 0.56f), new(0.026f, 0.62f));
    }

    private static void Handle(Shape s, Color color, float length) =>
        s.At(Vector3.Zero, () => s.Box(new Vector3(0, -0.02f, -0.005f), new Vector3(0.034f, length, 0.052f), color), new Vector3(-12, 0, 0));

    /// <summary>
    /// The barrel's value is where the muzzle lies along z, not a length: 0.56 gives a visible tube
    /// of about 0.34, as it starts at 0.22. It must be above that.
    /// </summary>
    private static void LongGun(Shape s, Color stock, float barrel)
    {
        Handle(s, stock, 0.12f);
        s.Box(new Vector3(0, 0.065f, 0.08f), new Vector3(0.042f, 0.075f, 0.3f), s_steel.Times(0.85f), 0.01f);
        // Starts at the receiver's back face (0.08 - 0.15 = -0.07) and is turned to grow
        // backwards, to -0.31. The last shift lowers the butt by 0.03.
        s.At(new Vector3(0, 0.06f, -0.07f), () => s.Frustum(Vector3.Zero, new(0.02f, 0.03f), new(0.022f, 0.06f), 0.24f, stock, new Vector2(0, -0.03f)), new Vector3(-90, 0, 0));
        s.Bar(new Vector3(0, 0.075f, 0.22f), new Vector3(0, 0.075f, barrel), 0.014f, 6, s_steel);
    }
}
