/*
 * Builds the models of healing items, each by one recipe that All lists under its name and that
 * ItemGenerator later runs on a fresh Shape. The recipes put a main body down first and then lay
 * labels, bands and crosses on its surface. Those offsets are worked out from the body's own
 * measures, so both have to change together.
 */
using System.Numerics;
using Quarry.Builder.Modelling;
using Quarry.Engine.Drawing;

namespace Quarry.Builder.Items;

/// <summary>What heals.</summary>
internal static class Remedies
{
    private static readonly Color s_white = Color.Parse("#F0EEE6");
    private static readonly Color s_red = Color.Parse("#E0342E");

    public static IEnumerable<(string, Action<Shape>)> All()
    {
        yield return ("Herbs", Herbs);
        yield return ("Tonic", Tonic);
        yield return ("Bandage", Bandage);
        yield return ("FirstAidKit", FirstAidKit);
    }

    private static void Herbs(Shape s)
    {
        for (var i = 0; i < 5; i++)
        {
            // Declared inside the loop, so each leaf's lambda keeps its own green.
            var green = Color.Parse(i % 2 == 0 ? "#4FA03A" : "#84C24A");
            // Turns of -54 to 54 degrees in steps of 27 make a fan. Odd leaves are 0.03 further
            // forward, more than a leaf's 0.014, so neighbours pass in front of each other instead
            // of cutting through.
            s.At(new Vector3(0, 0.07f, i % 2 * 0.03f), () =>
            {
                s.Bar(new Vector3(0, -0.08f, 0), new Vector3(0, 0.12f, 0), 0.012f, 5, green.Times(0.8f));
                s.Plate(0.014f, green, new(0, 0.06f), new(0.05f, 0.14f), new(0.055f, 0.21f), new(0.03f, 0.29f), new(0, 0.35f), new(-0.03f, 0.29f), new(-0.055f, 0.21f), new(-0.05f, 0.14f));
                // The vein reaches z = 0.012 and the leaf's front 0.007, so it shows on the front
                // only.
                s.Box(new Vector3(0, 0.2f, 0.008f), new Vector3(0.01f, 0.24f, 0.008f), green.Times(0.7f));
            }, new Vector3(-6, 0, (i - 2) * 27));
        }
        // The tie sits at z = 0.015, midway between the two layers of stems, and is deep enough to
        // enclose both.
        s.Box(new Vector3(0, 0.085f, 0.015f), new Vector3(0.075f, 0.045f, 0.07f), Color.Parse("#E0B868"), 0.01f);
    }

    private static void Tonic(Shape s)
    {
        var glass = Color.Parse("#35B890");
        s.Lathe(Vector3.Zero, 10, glass, new(0.11f, 0), new(0.165f, 0.06f), new(0.175f, 0.13f), new(0.14f, 0.21f), new(0.05f, 0.27f), new(0.045f, 0.35f));
        s.Hoop(new Vector3(0, 0.345f, 0), 0.05f, 0.012f, 0.014f, 9, glass.Times(1.3f));
        s.Cylinder(new Vector3(0, 0.35f, 0), 0.04f, 0.06f, 7, Color.Parse("#B98350"));
        // A label all around: 0.18 is just wider than the bottle's widest 0.175, so the glass
        // doesn't poke through.
        s.Cylinder(new Vector3(0, 0.075f, 0), 0.18f, 0.09f, 10, s_white);
        // This place is about 0.183 from the axis, just outside the label. The turn of 18 degrees
        // follows the round there, as atan(0.05 / 0.176) is about 16.
        s.At(new Vector3(0.05f, 0.12f, 0.176f), () => s.Plate(0.02f, Color.Parse("#2F8A3E"), new(-0.05f, -0.035f), new(-0.03f, 0.02f), new(0.05f, 0.035f), new(0.03f, -0.02f)), new Vector3(0, 18, 0));
    }

    private static void Bandage(Shape s)
    {
        // The roll is built upright and then laid on its side. Its middle is as high as its
        // radius, 0.15, so it rests on the ground, and its upper face with the windings becomes
        // the front.
        s.At(new Vector3(0, 0.15f, 0), () =>
        {
            s.Cylinder(new Vector3(0, -0.1f, 0), 0.15f, 0.2f, 12, s_white);
            foreach (var radius in (float[])[0.115f, 0.065f]) s.Hoop(new Vector3(0, 0.1f, 0), radius, 0.01f, 0.008f, 12, s_white.Times(0.72f));
            s.Cylinder(new Vector3(0, 0.095f, 0), 0.03f, 0.012f, 7, s_white.Times(0.5f));
        }, new Vector3(90, 0, 0));
        s.Box(new Vector3(0.17f, 0.014f, 0), new Vector3(0.32f, 0.022f, 0.2f), s_white.Times(0.95f));
        // Cross looks to +z, and -90 degrees about x makes it look up. At 0.028 it is sunk 0.003
        // into the strip, whose top is at 0.025.
        s.At(new Vector3(0.23f, 0.028f, 0), () => s.Cross(Vector3.Zero, 0.13f, s_red), new Vector3(-90, 0, 0));
    }

    private static void FirstAidKit(Shape s)
    {
        s.Box(new Vector3(0, 0.16f, 0), new Vector3(0.44f, 0.32f, 0.17f), s_red, 0.035f);
        s.Bar(new Vector3(-0.08f, 0.31f, 0), new Vector3(-0.07f, 0.385f, 0), 0.017f, 5, s_white.Times(0.9f));
        s.Bar(new Vector3(-0.07f, 0.385f, 0), new Vector3(0.07f, 0.385f, 0), 0.017f, 5, s_white.Times(0.9f));
        s.Bar(new Vector3(0.07f, 0.385f, 0), new Vector3(0.08f, 0.31f, 0), 0.017f, 5, s_white.Times(0.9f));
        // The box's front is at z = 0.085. The cross is 0.012 thick around 0.088, so its back is
        // hidden inside and its front stands out.
        s.Cross(new Vector3(0, 0.15f, 0.088f), 0.21f, s_white.Times(1.05f));
    }
}
