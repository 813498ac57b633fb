/*
 * Draws a human figure part by part into the Shape it is handed; Human takes the parts nearly
 * bare, Marauder dressed by colour and thickness. Torso, Legs, Feet and Head set s.Skin, which
 * ties points to bones, before they add the tubes and soles that belong to it, so the order of
 * those lines matters. Heights are absolute and shared: the parts overlap at waist, wrist, ankle
 * and neck, and a ring moved in one part can open a gap against its neighbour.
 */
using System.Numerics;
using Quarry.Builder.Modelling;
using Quarry.Engine.Drawing;

namespace Quarry.Builder.Figures.Bodies;

/// <summary>
/// The five parts of a human that are seen: each covers the body in its place, bare or dressed. Cloth has a thickness on
/// top of the body.
/// </summary>
internal static class HumanParts
{
    public static readonly Color Skin = Color.Parse("#D9A27E");
    public static readonly Color Hair = Color.Parse("#3A2620");

    /// <summary>
    /// -1 is left and 1 is right. The same number multiplies x, so one set of measures serves both
    /// halves.
    /// </summary>
    public static readonly int[] Sides = [-1, 1];

    /// <param name="sleeve">How far down the arm the cloth goes: 0 none, 1 to the elbow, 2 to the wrist.</param>
    public static void Torso(Shape s, Color cloth, float sleeve = 0.8f, float thick = 0)
    {
        var hem = cloth.Times(0.82f);
        // The pairs run upwards, each a bone and the height from which it takes over.
        s.Skin = Flesh.Chain(0.09f, (Bone.Hips, 0), (Bone.Spine, 1.07f), (Bone.Chest, 1.22f));
        // Ring 0 is the hem, and rings 5 and 6, at shoulders and collar, are a little darker. The
        // collar takes only 0.6 of the thickness, so 0.014 widens it by 0.0084 and it stays close
        // to the neck.
        s.Tube(i => i == 0 ? hem : cloth.Times(i >= 5 ? 0.93f : 1),
            new(0, 0.95f - thick, 0, 0.162f + thick, 0.113f + thick), new(0, 0.99f, 0, 0.158f + thick, 0.11f + thick), new(0, 1.1f, -0.005f, 0.142f + thick, 0.102f + thick),
            new(0, 1.24f, 0, 0.17f + thick, 0.122f + thick), new(0, 1.36f, -0.005f, 0.187f + thick, 0.122f + thick), new(0, 1.435f, -0.012f, 0.168f + thick, 0.092f + thick),
            new(0, 1.495f, -0.014f, 0.068f + thick * 0.6f, 0.062f + thick * 0.6f));
        foreach (var side in Sides)
        {
            var (upper, fore) = side < 0 ? (Bone.UpperArmL, Bone.ForearmL) : (Bone.UpperArmR, Bone.ForearmR);
            // The sleeve picks one of three cases and is not a measured length: 0 gives none, less
            // than 1.5 ends it at 1.2 with a hem, and from 1.5 it reaches 1.15 and the forearm
            // below is cloth too.
            if (sleeve > 0)
            {
                s.Skin = Flesh.On(upper);
                var end = sleeve >= 1.5f ? 1.15f : 1.2f;
                s.Tube(i => i == 0 && sleeve < 1.5f ? hem : cloth,
                    new(side * 0.205f, end, -0.01f, 0.057f + thick, 0.062f + thick), new(side * 0.204f, end + 0.025f, -0.01f, 0.055f + thick, 0.06f + thick),
                    new(side * 0.2f, 1.34f, -0.01f, 0.054f + thick, 0.061f + thick), new(side * 0.19f, 1.405f, -0.01f, 0.05f + thick, 0.058f + thick),
                    new(side * 0.172f, 1.447f, -0.01f, 0.032f + thick, 0.04f + thick));
            }
            s.Skin = Flesh.Chain(0.05f, (fore, 0), (upper, 1.135f));
            var (color, more) = sleeve >= 1.5f ? (cloth, 0.008f + thick) : (Skin, 0f);
            // The top ring follows the sleeve. Without one the bare arm runs up to 1.4, into the
            // shoulder; with one it stops at 1.23, hidden inside a sleeve that begins at 1.2 or
            // lower.
            s.Tube(i => i == 0 && sleeve >= 1.5f ? hem : color,
                new(side * 0.21f, 0.875f, 0, 0.031f + more, 0.035f + more), new(side * 0.208f, 0.97f, -0.004f, 0.041f + more, 0.045f + more),
                new(side * 0.207f, 1.07f, -0.01f, 0.048f + more, 0.051f + more),
                new(side * 0.205f, 1.135f, -0.01f, 0.041f + more, 0.045f + more), new(side * 0.203f, sleeve > 0 ? 1.23f : 1.4f, -0.01f, 0.044f + more, 0.048f + more));
        }
    }

    public static void Legs(Shape s, Color cloth, Color belt, float thick = 0)
    {
        s.Skin = Flesh.On(Bone.Hips);
        // Its lowest part hardly slopes, or its shade would look like a codpiece.
        s.Tube(i => i == 2 ? belt : cloth,
            new(0, 0.8f, 0, 0.055f + thick, 0.09f + thick), new(0, 0.89f, -0.002f, 0.16f + thick, 0.11f + thick),
            new(0, 0.96f, 0, 0.15f + thick, 0.104f + thick), new(0, 0.995f, 0, 0.148f, 0.102f));
        foreach (var side in Sides)
        {
            s.Skin = LegSkin(side);
            var x = side * 0.092f;
            // The two upper rings draw inwards, from 0.092 to 0.0828 at the top, which ends at 0.9
            // inside the hip piece.
            s.Tube(i => cloth.Times(i == 0 ? 0.8f : 1),
                new(x, 0.1f, -0.012f, 0.055f + thick, 0.06f + thick), new(x, 0.13f, -0.012f, 0.054f + thick, 0.06f + thick), new(x, 0.32f, -0.02f, 0.059f + thick, 0.065f + thick),
                new(x, 0.45f, -0.002f, 0.056f + thick, 0.062f + thick), new(x, 0.5f, 0.005f, 0.058f + thick, 0.064f + thick), new(x, 0.56f, 0.002f, 0.063f + thick, 0.068f + thick),
                new(x * 0.98f, 0.76f, 0, 0.079f + thick, 0.086f + thick), new(x * 0.9f, 0.9f, 0, 0.078f + thick, 0.09f + thick));
        }
    }

    /// <param name="shaft">Height of a boot's leg; 0 for shoes.</param>
    public static void Feet(Shape s, Color leather, Color sole, float shaft = 0)
    {
        foreach (var side in Sides)
        {
            var x = side * 0.094f;
            // The rings lie at 0.08, 0.04 below the rim, and at the rim, so a shaft must exceed
            // 0.12 to keep them in order. It bends with LegSkin, as the trouser leg inside it
            // does.
            if (shaft > 0)
            {
                s.Skin = LegSkin(side);
                s.Tube(i => leather.Times(i == 1 ? 1.12f : 1),
                    new(x, 0.08f, -0.02f, 0.056f, 0.064f), new(x, shaft - 0.04f, -0.018f, 0.071f, 0.077f), new(x, shaft, -0.018f, 0.074f, 0.08f));
            }
            var (foot, toe) = side < 0 ? (Bone.FootL, Bone.ToeL) : (Bone.FootR, Bone.ToeR);
            // Only z decides: past 0.13 the toe bone leads, between 0.09 and 0.13 both share
            // equally. The ring at 0.11 therefore bends halfway, while those at 0.17 and 0.2 go
            // with the toes.
            s.Skin = p => p.Z > 0.13f ? BoneWeights.One((int)toe) : p.Z > 0.09f ? BoneWeights.Two((int)foot, (int)toe, 0.5f) : BoneWeights.One((int)foot);
            s.Sole(
                leather, x, (-0.085f, 0.036f, 0.02f, 0.09f), (-0.05f, 0.044f, 0.02f, 0.125f), (0.03f, 0.046f, 0.02f, 0.115f),
                (0.11f, 0.052f, 0.02f, 0.072f), (0.17f, 0.046f, 0.02f, 0.058f), (0.2f, 0.028f, 0.02f, 0.04f));
            s.Sole(sole, x, (-0.09f, 0.04f, 0, 0.02f), (0.03f, 0.047f, 0, 0.02f), (0.11f, 0.055f, 0, 0.02f), (0.17f, 0.049f, 0, 0.02f), (0.205f, 0.03f, 0, 0.02f));
        }
    }

    public static void Hands(Shape s, Color color, float size = 1)
    {
        // Sits at the x of the lowest forearm ring and 0.005 above it, so that fist and wrist
        // overlap.
        foreach (var side in Sides) Flesh.Fist(s, color, side, new Vector3(side * 0.21f, 0.88f, 0), size);
    }

    /// <param name="top">Hair or whatever else is on the head, in the head's own measure.</param>
    public static void Head(Shape s, Action top)
    {
        s.Skin = Flesh.Chain(0.05f, (Bone.Chest, 0), (Bone.Neck, 1.475f), (Bone.Head, 1.56f));
        s.Tube(Skin.Times(0.9f), new(0, 1.43f, -0.015f, 0.062f, 0.06f), new(0, 1.5f, -0.01f, 0.056f, 0.058f), new(0, 1.6f, 0.0f, 0.053f, 0.058f));
        // Everything from here on moves stiffly with the head. The shift belongs to the scale:
        // 1.85 × 1.1 − 0.185 = 1.85, so the crown keeps its height while the rest grows down and
        // outwards. Change both together.
        s.Skin = Flesh.On(Bone.Head);
        // The head is a little larger than life, so that it can be recognised from above.
        s.At(new Vector3(0, -0.185f, 0), () =>
        {
            Face(s);
            // Runs inside the same scaling as the face, and is called without a check, so it must
            // not be null.
            top();
        }, scale: new Vector3(1.1f));
    }

    /// <summary>Full at the back and to one side, so that from above one sees where the figure looks.</summary>
    public static void ShortHair(Shape s)
    {
        BackHair(s);
        // Begins at 1.7, below the end of BackHair at 1.735, so that no gap shows between them.
        s.Tube(Hair, new(0, 1.7f, -0.03f, 0.083f, 0.084f), new(0, 1.735f, -0.014f, 0.086f, 0.1f), new(0.004f, 1.79f, -0.004f, 0.078f, 0.096f), new(0.01f, 1.828f, -0.004f, 0.045f, 0.06f));
        s.Tube(Hair.Times(1.15f), new(-0.02f, 1.745f, 0.085f, 0.04f, 0.016f), new(-0.012f, 1.79f, 0.075f, 0.05f, 0.026f), new(0, 1.815f, 0.05f, 0.04f, 0.03f));
    }

    public static void BackHair(Shape s) =>
        s.Tube(Hair, new(0, 1.61f, -0.052f, 0.062f, 0.048f), new(0, 1.68f, -0.042f, 0.08f, 0.068f), new(0, 1.735f, -0.02f, 0.082f, 0.09f));

    /// <summary>
    /// Shared by trouser legs and boot shafts, so that both bend alike at the knee, at 0.5. Any
    /// side that is not negative counts as right.
    /// </summary>
    public static Func<Vector3, BoneWeights> LegSkin(int side)
    {
        var (thigh, shin) = side < 0 ? (Bone.ThighL, Bone.ShinL) : (Bone.ThighR, Bone.ShinR);
        return Flesh.Chain(0.07f, (shin, 0), (thigh, 0.5f), (Bone.Hips, 0.93f));
    }

    private static void Face(Shape s)
    {
        s.Tube(Skin,
            new(0, 1.565f, 0.034f, 0.034f, 0.046f), new(0, 1.6f, 0.02f, 0.058f, 0.074f), new(0, 1.66f, 0.008f, 0.073f, 0.092f), new(0, 1.72f, 0.004f, 0.075f, 0.094f),
            new(0, 1.78f, -0.002f, 0.062f, 0.08f), new(0, 1.8f, -0.006f, 0.03f, 0.04f));
        s.Box(new Vector3(0, 1.655f, 0.105f), new Vector3(0.022f, 0.04f, 0.03f), Skin.Times(1.04f), taper: 0.5f);
        s.Box(new Vector3(0.003f, 1.615f, 0.09f), new Vector3(0.034f, 0.007f, 0.012f), Color.Parse("#8C4038"));
        foreach (var side in Sides)
        {
            s.Box(new Vector3(side * 0.032f, 1.681f, 0.0935f), new Vector3(0.026f, 0.021f, 0.01f), Color.Parse("#EFE6DA"));
            // The pupil lies further out than the white, 0.096 against 0.0935, and is deeper, or
            // it would vanish inside it.
            s.Box(new Vector3(side * 0.031f, 1.681f, 0.096f), new Vector3(0.013f, 0.019f, 0.012f), Color.Parse("#2A211E"));
            s.Box(new Vector3(side * 0.031f, 1.7f, 0.094f), new Vector3(0.03f, 0.009f, 0.014f), Hair);
            s.Box(new Vector3(side * 0.078f, 1.67f, -0.005f), new Vector3(0.014f, 0.045f, 0.028f), Skin.Times(0.94f));
        }
    }
}
