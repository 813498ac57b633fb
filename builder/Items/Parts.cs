/*
 * Builds models of technical parts, from a circuit board to a key, out of boxes, bars, cylinders
 * and turned profiles. All hands out names with recipes, and a recipe draws only when
 * ItemGenerator runs it on a prepared Shape. Details are laid over larger bodies by sinking them
 * in a little and letting them stand out by a few thousandths, so a change to a body's size or
 * profile has to be carried over to what sits on it.
 */
using System.Numerics;
using Quarry.Builder.Modelling;
using Quarry.Engine.Drawing;

namespace Quarry.Builder.Items;

/// <summary>What engines, lamps and guns need.</summary>
internal static class Parts
{
    private static readonly Color s_steel = Color.Parse("#A4AEB4");
    private static readonly Color s_dark = Color.Parse("#3A4248");
    private static readonly Color s_brass = Color.Parse("#E0A83C");

    public static IEnumerable<(string, Action<Shape>)> All()
    {
        yield return ("Electronics", Electronics);
        yield return ("Fuel", Fuel);
        yield return ("Gunpowder", Gunpowder);
        yield return ("GunParts", GunParts);
        yield return ("ForemansKey", ForemansKey);
    }

    /// <summary>
    /// Laid out flat around the board's middle, then tipped by 34 degrees as a whole, so that the
    /// upper side with the parts looks towards the front.
    /// </summary>
    private static void Electronics(Shape s) => s.At(new Vector3(0, 0.16f, 0), () =>
    {
        s.Box(Vector3.Zero, new Vector3(0.42f, 0.025f, 0.32f), Color.Parse("#2FA05A"));
        // The board's upper face is at 0.0125, and this chip, 0.035 high around 0.03, begins
        // exactly there.
        s.Box(new Vector3(-0.04f, 0.03f, -0.02f), new Vector3(0.15f, 0.035f, 0.15f), s_dark);
        s.Box(new Vector3(-0.04f, 0.05f, -0.02f), new Vector3(0.07f, 0.012f, 0.07f), s_steel);
        foreach (var x in (float[])[0.1f, 0.165f]) s.Cylinder(new Vector3(x, 0.01f, -0.08f), 0.026f, 0.09f, 7, Color.Parse("#3E7CC8"));
        s.Box(new Vector3(0.13f, 0.03f, 0.07f), new Vector3(0.1f, 0.03f, 0.05f), Color.Parse("#D8482F"));
        // Contacts are thicker than the board, 0.032 against 0.025, and reach 0.02 past its front
        // edge, so they seem to wrap around it.
        for (var i = 0; i < 6; i++) s.Box(new Vector3(-0.16f + i * 0.05f, 0.002f, 0.155f), new Vector3(0.03f, 0.032f, 0.05f), s_brass);
    }, new Vector3(34, 0, 0));

    private static void Fuel(Shape s)
    {
        var red = Color.Parse("#D23F2B");
        s.Box(new Vector3(0, 0.2f, 0), new Vector3(0.34f, 0.38f, 0.16f), red, 0.035f);
        // The three bars of the handle share their end points, so it has no breaks. Its feet at
        // 0.37 are sunk into the can, whose top is at 0.39.
        s.Bar(new Vector3(-0.13f, 0.37f, 0), new Vector3(-0.1f, 0.45f, 0), 0.02f, 5, red.Times(0.8f));
        s.Bar(new Vector3(-0.1f, 0.45f, 0), new Vector3(0.05f, 0.45f, 0), 0.02f, 5, red.Times(0.8f));
        s.Bar(new Vector3(0.05f, 0.45f, 0), new Vector3(0.07f, 0.37f, 0), 0.02f, 5, red.Times(0.8f));
        s.Bar(new Vector3(0.12f, 0.36f, 0), new Vector3(0.2f, 0.5f, 0), 0.036f, 7, s_brass);
        // The can's front is at z = 0.08 and the strips span 0.075 to 0.089, so they are anchored
        // in it and stand out by 0.009.
        foreach (var turn in (float[])[42, -42]) s.At(new Vector3(0, 0.19f, 0.082f), () => s.Box(Vector3.Zero, new Vector3(0.36f, 0.045f, 0.014f), red.Times(0.7f)), new Vector3(0, 0, turn));
    }

    /// <summary>An open keg, full to the brim.</summary>
    private static void Gunpowder(Shape s)
    {
        var wood = Color.Parse("#B0743C");
        s.Lathe(Vector3.Zero, 10, wood, new(0.13f, 0), new(0.165f, 0.1f), new(0.17f, 0.17f), new(0.165f, 0.24f), new(0.14f, 0.33f));
        // These radii follow the keg's profile: at y = 0.25 it is about 0.162 wide, so 0.172
        // stands out by 0.01. Change them along with the profile.
        foreach (var (y, radius) in ((float, float)[])[(0.05f, 0.158f), (0.25f, 0.172f)]) s.Cylinder(new Vector3(0, y, 0), radius, 0.035f, 10, s_dark);
        s.Lathe(new Vector3(0, 0.33f, 0), 9, Color.Parse("#23262A"), new(0.125f, 0), new(0.1f, 0.05f), new(0.02f, 0.1f));
        // No turn here, At only moves the origin to the keg's widest radius, 0.17, so that the
        // label can be drawn around zero.
        s.At(new Vector3(0, 0.165f, 0.17f), () =>
        {
            s.Plate(0.02f, Color.Parse("#F0902C"), new(0, 0.075f), new(0.075f, 0), new(0, -0.075f), new(-0.075f, 0));
            // Thicker by 0.008 than the orange plate around the same middle, so it comes out 0.004
            // in front of it.
            s.Plate(0.028f, s_dark, new(0, 0.035f), new(0.03f, -0.005f), new(0.015f, -0.035f), new(-0.015f, -0.035f), new(-0.03f, -0.005f));
        });
    }

    /// <summary>A revolver's drum, a spring and two rounds.</summary>
    private static void GunParts(Shape s)
    {
        s.At(new Vector3(-0.06f, 0.15f, 0.02f), () =>
        {
            s.Cylinder(new Vector3(0, -0.09f, 0), 0.13f, 0.18f, 12, s_steel);
            // Dark discs stand in for holes: they end at 0.094, just above the drum's face at
            // 0.09. Six on a circle of 0.078 are 0.078 apart, more than their width of 0.06, so
            // they don't touch.
            for (var i = 0; i < 6; i++) s.Cylinder(new Vector3(MathF.Sin(i * MathF.Tau / 6) * 0.078f, 0.06f, MathF.Cos(i * MathF.Tau / 6) * 0.078f), 0.03f, 0.034f, 7, s_dark.Times(0.6f));
            s.Cylinder(new Vector3(0, 0.06f, 0), 0.022f, 0.05f, 6, s_brass);
        }, new Vector3(68, 0, 0));
        foreach (var (x, z) in ((float, float)[])[(0.13f, 0.02f), (0.22f, 0.06f)])
        {
            s.Cylinder(new Vector3(x, 0, z), 0.038f, 0.16f, 8, s_brass);
            // Starts where the case ends, with a radius of 0.034 against 0.038, which leaves a
            // small step between case and bullet.
            s.Lathe(new Vector3(x, 0.16f, z), 8, Color.Parse("#B5562F"), new(0.034f, 0), new(0.03f, 0.04f), new(0.008f, 0.085f));
        }
    }

    /// <summary>An old key on a wire, with the red tag of the quarry.</summary>
    private static void ForemansKey(Shape s) => s.At(new Vector3(0, 0.22f, 0), () =>
    {
        Vector3 OnRing(int i) => new(MathF.Cos(i * MathF.Tau / 8) * 0.085f - 0.14f, MathF.Sin(i * MathF.Tau / 8) * 0.085f, 0);
        // The last bar runs to OnRing(8), a full turn and so the same place as OnRing(0), which
        // closes the ring without a special case.
        for (var i = 0; i < 8; i++) s.Bar(OnRing(i), OnRing(i + 1), 0.022f, 6, s_brass);
        s.Bar(new Vector3(-0.06f, 0, 0), new Vector3(0.24f, 0, 0), 0.022f, 6, s_brass);
        // Half the length downwards puts the upper end of each bit on the shaft's axis, so bits of
        // different length all hang from the shaft.
        foreach (var (x, length) in ((float, float)[])[(0.15f, 0.08f), (0.21f, 0.11f)]) s.Box(new Vector3(x, -length / 2, 0), new Vector3(0.035f, length, 0.026f), s_brass);
        // Leaves from within the ring's bar and ends at y = -0.15, 0.005 below the tag's upper
        // edge, so that ring, wire and tag hold together.
        s.Bar(new Vector3(-0.2f, -0.05f, 0), new Vector3(-0.17f, -0.15f, 0.02f), 0.008f, 4, s_dark);
        s.Box(new Vector3(-0.15f, -0.21f, 0.02f), new Vector3(0.13f, 0.13f, 0.02f), Color.Parse("#D23F2B"), 0.015f);
    }, new Vector3(0, 0, 20));
}
