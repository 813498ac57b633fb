/*
 * Holds the table of common enemies, each a record of colours, girth and an optional method that
 * draws more onto the shared body. Dusted calls that method once the body is complete, with the
 * same Shape and the number of the look's glowing material. Each of these methods therefore sets
 * its own Skin before it draws, and those that switch to the glowing material go back to 0
 * afterwards. Sizes and positions are matched by hand to the slices in Dusted.
 */
using System.Numerics;
using Quarry.Builder.Modelling;
using Quarry.Engine.Drawing;

namespace Quarry.Builder.Figures.Bodies;

/// <summary>The common enemies, which share one body. What each of them wears or grows shows what it can do.</summary>
internal static class DustedLooks
{
    private static readonly Color s_dark = Color.Parse("#3A3533");

    /// <summary>
    /// A null shirt paints the chest in the skin colour. It also makes Dusted leave out the rags
    /// and the wound, as does a Bulk above 1.
    /// </summary>
    public static IEnumerable<DustedLook> All()
    {
        yield return new DustedLook("Sleeper", Color.Parse("#9DB08A"), Color.Parse("#5F7480"), Color.Parse("#4B4640"), Color.Parse("#FFD65A"));
        yield return new DustedLook("Sprinter", Color.Parse("#CDBFAE"), null, Color.Parse("#5B4A6E"), Color.Parse("#FF5A3C"), Extra: Mane);
        yield return new DustedLook("Slinger", Color.Parse("#8FA58C"), Color.Parse("#A8397C"), Color.Parse("#4A4A3C"), Color.Parse("#7CFF4A"), Extra: Flasks);
        yield return new DustedLook("Keg", Color.Parse("#A9B06A"), Color.Parse("#6B5A45"), Color.Parse("#4A4038"), Color.Parse("#FF8A1F"), Bulk: 1.75f, Extra: Boils);
        yield return new DustedLook("Hopper", Color.Parse("#4F8386"), null, Color.Parse("#2F3B40"), Color.Parse("#FF4F2E"), Extra: Spikes);
    }

    /// <summary>Long black hair that stands in the wind, and bandaged fists.</summary>
    private static void Mane(Shape s, int glow)
    {
        s.Skin = Flesh.On(Bone.Head);
        // The tufts run from the forehead to the back of the head: z falls evenly from 0.05 to
        // -0.13, while the height drops with the square of i from 1.8 to 1.704, which follows the
        // curve of the skull.
        for (var i = 0; i < 5; i++)
        {
            var back = i * 0.045f;
            s.At(
                new Vector3(0, 1.8f - i * i * 0.006f, 0.05f - back),
                () => s.Frustum(Vector3.Zero, new(0.022f, 0.03f), new(0.006f, 0.01f), 0.13f, Color.Parse("#231C1E"), new Vector2(0, -0.05f)),
                new Vector3(-i * 17, 0, 0));
        }
        foreach (var side in HumanParts.Sides)
        {
            s.Skin = Flesh.On(side < 0 ? Bone.ForearmL : Bone.ForearmR);
            s.Tube(Color.Parse("#E4DCC8"), new(side * 0.21f, 0.88f, 0, 0.033f, 0.037f), new(side * 0.208f, 1, -0.005f, 0.04f, 0.044f));
        }
    }

    /// <summary>A magenta coat with a hood, and what it throws, glowing at the belt and on the back.</summary>
    private static void Flasks(Shape s, int glow)
    {
        // The same colour as the Slinger's shirt in All; change both together, or the sleeve no
        // longer matches the coat.
        var coat = Color.Parse("#A8397C");
        s.Skin = Flesh.Chain(0.1f, (Bone.Hips, 0), (Bone.Spine, 1.07f), (Bone.Chest, 1.22f));
        s.Tube(
            i => coat.Times(i == 0 ? 0.75f : 0.95f), new(0, 0.72f, 0, 0.2f, 0.16f), new(0, 0.8f, 0, 0.19f, 0.15f), new(0, 1, 0, 0.158f, 0.118f),
            new(0, 1.2f, -0.002f, 0.166f, 0.122f), new(0, 1.42f, -0.012f, 0.17f, 0.108f), new(0, 1.5f, -0.02f, 0.08f, 0.075f));
        s.Skin = Flesh.On(Bone.Head);
        s.Tube(coat, new(0, 1.5f, -0.03f, 0.085f, 0.075f), new(0, 1.6f, -0.045f, 0.1f, 0.085f), new(0, 1.72f, -0.02f, 0.1f, 0.115f), new(0, 1.83f, -0.03f, 0.05f, 0.07f));
        s.Material = glow;
        s.Skin = Flesh.On(Bone.Hips);
        foreach (var x in (float[])[-0.17f, 0.17f]) Flask(new Vector3(x, 0.9f, 0.07f));
        s.Skin = Flesh.On(Bone.Chest);
        foreach (var x in (float[])[-0.07f, 0.07f]) Flask(new Vector3(x, 1.24f, -0.16f));
        s.Material = 0;

        // Takes Skin and Material as they are at the moment of the call, so the belt flasks hang
        // on the hips and the other two on the chest.
        void Flask(Vector3 at) => s.Lathe(at, 6, Color.Parse("#8BE04A"), new(0.03f, 0), new(0.042f, 0.05f), new(0.016f, 0.1f), new(0.018f, 0.13f));
    }

    /// <summary>A belly that is about to burst.</summary>
    private static void Boils(Shape s, int glow)
    {
        s.Skin = Flesh.Chain(0.1f, (Bone.Hips, 0), (Bone.Spine, 1.02f), (Bone.Chest, 1.25f));
        // The belly reaches forward to 0.09 + 0.23 = 0.32. The first four boils are placed on its
        // front and the other three, with z below 0, on the back, so a belly of another size needs
        // the four moved.
        s.Rock(new Vector3(0, 1.1f, 0.09f), new Vector3(0.25f, 0.24f, 0.23f), Color.Parse("#B9BE74"), 3, 0.05f);
        s.Material = glow;
        foreach (var (x, y, z, r) in new (float, float, float, float)[]
        {
            (0.1f, 1.24f, 0.26f, 0.06f), (-0.14f, 1.12f, 0.25f, 0.075f), (0.2f, 1.05f, 0.16f, 0.06f), (0.02f, 1, 0.3f, 0.055f),
            (-0.12f, 1.3f, -0.12f, 0.07f), (0.12f, 1.38f, -0.1f, 0.08f), (0, 1.18f, -0.17f, 0.075f),
        })
        {
            s.Rock(new Vector3(x, y, z), new Vector3(r), Color.Parse("#FF8A1F"), (int)(y * 100), 0.08f);
        }
        s.Material = 0;
    }

    /// <summary>Bones that grew through the back, and claws for feet.</summary>
    private static void Spikes(Shape s, int glow)
    {
        s.Material = glow;
        for (var i = 0; i < 5; i++)
        {
            // The spikes start at 1.08, 1.17, 1.26 and so on. The trunk passes from spine to chest
            // at 1.22, between the second and the third, so each spike moves with the flesh it
            // stands in.
            s.Skin = Flesh.On(i < 2 ? Bone.Spine : Bone.Chest);
            // Lengths vary with the sine of i in radians: about 0.16, 0.194, 0.196, 0.166 and
            // 0.13. The lambda reads the loop variable itself, so At has to run it before i moves
            // on.
            s.At(
                new Vector3(0, 1.08f + i * 0.09f, -0.08f),
                () => s.Frustum(Vector3.Zero, new(0.022f, 0.03f), new(0.003f, 0.004f), 0.16f + 0.04f * MathF.Sin(i), Color.Parse("#FF6A3C")),
                new Vector3(-110 + i * 9, 0, 0));
        }
        foreach (var side in HumanParts.Sides)
        {
            s.Skin = Flesh.On(side < 0 ? Bone.UpperArmL : Bone.UpperArmR);
            s.At(new Vector3(side * 0.2f, 1.4f, -0.02f), () => s.Frustum(Vector3.Zero, new(0.02f, 0.02f), new(0.003f, 0.003f), 0.13f, Color.Parse("#FF6A3C")), new Vector3(-40, 0, side * -40));
        }
        s.Material = 0;
        // A loop of its own after the reset, because these dark bands round the shins must not
        // glow.
        foreach (var side in HumanParts.Sides)
        {
            s.Skin = Flesh.On(side < 0 ? Bone.ShinL : Bone.ShinR);
            s.Tube(s_dark, new(side * 0.092f, 0.2f, -0.015f, 0.05f, 0.056f), new(side * 0.092f, 0.3f, -0.018f, 0.052f, 0.058f));
        }
    }
}
