/*
 * Lists the pieces of the avatar and models them. Piece.Build hands a Shape to the builder named
 * in the list, and the builder adds its parts to it, those for the head by way of On, in the
 * head's own measure. Two settings on the Shape steer all parts that follow: Material, which Tier
 * sets for the length of one action, and Skin, the bones a part moves with, which nobody puts
 * back. So the order of statements matters, and a builder has to set Skin again before it turns to
 * another part of the body.
 */
using System.Numerics;
using Quarry.Builder.Figures;
using Quarry.Builder.Figures.Bodies;
using Quarry.Builder.Modelling;
using Quarry.Engine.Drawing;
using static Quarry.Builder.Hub.Avatar.AvatarHead;

namespace Quarry.Builder.Hub.Avatar;

/// <summary>The avatar's clothes, by the names under which the hub's configs know them.</summary>
internal static class Wardrobe
{
    private static readonly Color s_leather = Color.Parse("#5A3B28");
    private static readonly Color s_rubber = Color.Parse("#34383A");
    /// <summary>
    /// Within a tier this gives a darker shade of the tier's colour, not grey.
    /// </summary>
    private static readonly Color s_grey = Color.White.Times(0.8f);

    /// <summary>
    /// The name becomes part of addresses and of the item's key, and the body part decides how the
    /// generator and the stills treat a piece: HEAD gets no pictures, ARM is shown upside down and
    /// one-sided. The two colours are those of the tiers; where a builder uses only one tier, as
    /// for the freckles, both are the same. A piece has at most one bone of its own, and its
    /// position is in the avatar's measure, hence Enlarged for the bobble but not for the scarf.
    /// </summary>
    public static IEnumerable<Piece> All() =>
    [
        new("head", "HEAD", "#FFFFFF", "#FFFFFF", s => MakeHead(s, default), Own: Eyelids) { MakeMood = MakeHead },
        new("hair_cap", "HAIR", "#C8452F", "#F2E4C4", s => On(s, () => Cap(s))),
        new("hair_woolhat", "HAIR", "#3F7D8C", "#F0E3C6", s => On(s, () => WoolHat(s)), Own: new("bobble", Bone.Head, Enlarged(new(0, 1.876f, -0.016f)), new(3.4f, 0.28f, 0, StandsUp: true))),
        new("hair_hardhat", "HAIR", "#F2B230", "#4B565C", s => On(s, () => HardHat(s)), 0.6f),
        new("face_scarf", "FACE", "#D2502F", "#F1C15B", Scarf, Own: new("scarfEnd", Bone.Chest, new(0.07f, 1.45f, 0.125f), new(2, 0.4f, 2))),
        new("face_goggles", "FACE", "#59473A", "#F0A637", s => On(s, () => Goggles(s)), 0.7f),
        new("face_respirator", "FACE", "#4F6B6E", "#F0A637", s => On(s, () => Respirator(s)), 0.3f),
        new("makeup_freckles", "MAKEUP", "#B4704C", "#B4704C", s => On(s, () => Freckles(s))),
        new("makeup_coaldust", "MAKEUP", "#4A4340", "#6A5C54", s => On(s, () => CoalDust(s))),
        new("makeup_nightpaint", "MAKEUP", "#2C4A6E", "#7FD0C8", s => On(s, () => NightPaint(s))),
        new("body_shirt", "BODY", "#E8DCC0", "#B5533A", Shirt),
        new("body_quilted", "BODY", "#D9822B", "#35505C", Quilted, 0.3f),
        new("body_foremancoat", "BODY", "#2F5A4E", "#E3B04B", ForemanCoat, Own: new("coatTails", Bone.Hips, new(0, 0.99f, 0), new(2.4f, 0.5f, 0.8f))),
        new("handles_canvasgloves", "ARM", "#D8C49A", "#8E6A44", s => Gloves(s, 0.93f)),
        new("handles_leathergloves", "ARM", "#7A4A2C", "#D98E3B", s => Gloves(s, 1f), 0.4f),
        new("handles_sleeves", "ARM", "#3B6C74", "#E2C27A", ForearmGuards, 0.3f),
        new("legs_trousers", "LEG", "#46607A", "#6A4630", s => Trousers(s, 0.008f, 0)),
        new("legs_patched", "LEG", "#7C7048", "#D08A4A", Patched),
        new("legs_waders", "LEG", "#55703F", "#31413C", Waders, 0.5f),
    ];

    /// <summary>
    /// Serves both the head at rest and its morphs, so that the eyelids are in all of them and the
    /// meshes keep matching.
    /// </summary>
    private static void MakeHead(Shape s, Mood mood)
    {
        AvatarHead.Make(s, mood);
        MakeEyelids(s);
    }

    /// <summary>
    /// Afterwards the material is Painted again, not what it was before, so tiers must not be
    /// nested: what followed an inner tier would lose the outer one's colour. Skin is left as the
    /// action set it. The numbers are also the layers by which AvatarStills picks what to show.
    /// </summary>
    private static void Tier(Shape s, int material, Action make)
    {
        s.Material = material;
        make();
        s.Material = Piece.Painted;
    }

    private static void Cap(Shape s)
    {
        Tier(s, Piece.First, () => Shell(s, Color.White, (1.727f, 0.096f, 0.11f, -0.004f), (1.782f, 0.093f, 0.107f, -0.004f), (1.826f, 0.072f, 0.084f, -0.006f), (1.842f, 0.038f, 0.046f, -0.008f)));
        Tier(s, Piece.Second, () =>
        {
            // Turned about a point inside the crown, so that the peak dips in front without a gap:
            // it begins near z = 0.09 - 0.008 = 0.082, while the crown reaches 0.106.
            s.At(new Vector3(0, 1.738f, 0.09f), () => s.Box(new Vector3(0, 0, 0.042f), new Vector3(0.15f, 0.013f, 0.1f), Color.White, 0.005f), new Vector3(9, 0, 0));
            s.Box(new Vector3(0, 1.785f, 0.103f), new Vector3(0.044f, 0.036f, 0.01f), Color.White);
            s.Box(new Vector3(0, 1.846f, -0.008f), new Vector3(0.018f, 0.012f, 0.018f), Color.White);
        });
    }

    private static void WoolHat(Shape s)
    {
        Tier(s, Piece.First, () => Shell(s, Color.White, (1.745f, 0.096f, 0.11f, -0.006f), (1.8f, 0.094f, 0.107f, -0.008f), (1.85f, 0.074f, 0.084f, -0.012f), (1.878f, 0.034f, 0.04f, -0.016f)));
        Tier(s, Piece.Second, () =>
        {
            Shell(s, Color.White, (1.718f, 0.102f, 0.116f, -0.004f), (1.738f, 0.107f, 0.121f, -0.004f), (1.763f, 0.102f, 0.116f, -0.004f));
            // From here on parts follow the bobble's bone and not the head, so the bobble comes
            // last. It sits at 1.902, above the bone at 1.876, which is why its swing stands up.
            s.Skin = Flesh.On(OwnBone.Number);
            s.Rock(new Vector3(0, 1.902f, -0.016f), new Vector3(0.034f), Color.White, 4, 0.12f);
        });
    }

    private static void HardHat(Shape s)
    {
        Tier(s, Piece.First, () =>
        {
            // Shifted forward, so the brim reaches 0.148 in front but only 0.136 behind.
            Shell(s, s_grey, (1.722f, 0.116f, 0.142f, 0.006f), (1.735f, 0.112f, 0.136f, 0.004f));
            Shell(s, Color.White, (1.733f, 0.101f, 0.116f, -0.004f), (1.786f, 0.097f, 0.111f, -0.004f), (1.835f, 0.074f, 0.088f, -0.006f), (1.856f, 0.04f, 0.05f, -0.008f));
            s.Box(new Vector3(0, 1.81f, -0.006f), new Vector3(0.034f, 0.112f, 0.166f), Color.White, 0.02f);
        });
        Tier(s, Piece.Second, () => s.Box(new Vector3(0, 1.782f, 0.118f), new Vector3(0.052f, 0.046f, 0.03f), Color.White, 0.008f));
        // Outside a tier, so the lamp's glass keeps its colour whatever the tiers are.
        s.Box(new Vector3(0, 1.782f, 0.134f), new Vector3(0.034f, 0.03f, 0.01f), Color.Parse("#FFF3C8"), 0.004f);
    }

    private static void Scarf(Shape s)
    {
        // Made in the measure of the body, without On, because it lies on the chest and neck.
        s.Skin = Flesh.Chain(0.05f, (Bone.Chest, 0), (Bone.Neck, 1.5f));
        Tier(s, Piece.First, () => s.Tube(i => Color.White.Times(i == 1 ? 0.9f : 1),
            new(0, 1.44f, 0, 0.128f, 0.112f), new(0, 1.475f, 0.004f, 0.138f, 0.124f), new(0, 1.5f, 0.004f, 0.128f, 0.114f),
            new(0, 1.53f, 0.006f, 0.132f, 0.118f), new(0, 1.55f, 0.004f, 0.112f, 0.1f)));
        s.Skin = Flesh.On(OwnBone.Number);
        // The end hangs from the very point at which the list puts the bone scarfEnd. The two must
        // be moved together, or it would swing about a place beside its knot.
        Tier(
            s, Piece.First,
            () => s.At(new Vector3(0.07f, 1.45f, 0.125f), () => s.Box(new Vector3(0, -0.11f, 0), new Vector3(0.075f, 0.2f, 0.024f), Color.White, 0.006f, 0.8f), new Vector3(-7, 0, 8)));
        // The same point and angles as the end itself, so the stripes stay on it. They are 0.004
        // wider and deeper, which lets them stand out by 0.002 on every side.
        Tier(s, Piece.Second, () => s.At(new Vector3(0.07f, 1.45f, 0.125f), () =>
        {
            s.Box(new Vector3(0, -0.17f, 0), new Vector3(0.079f, 0.02f, 0.028f), Color.White);
            s.Box(new Vector3(0, -0.215f, 0), new Vector3(0.079f, 0.018f, 0.028f), Color.White);
        }, new Vector3(-7, 0, 8)));
    }

    private static void Goggles(Shape s)
    {
        Tier(s, Piece.First, () =>
        {
            Shell(s, s_grey, (1.672f, 0.091f, 0.101f, 0.001f), (1.694f, 0.091f, 0.101f, 0.001f));
            foreach (var side in HumanParts.Sides) s.At(new Vector3(side * 0.035f, 1.683f, 0.1f), () => s.Cylinder(Vector3.Zero, 0.033f, 0.02f, 8, Color.White), new Vector3(90, 0, 0));
        });
        Tier(s, Piece.Second, () =>
        {
            foreach (var side in HumanParts.Sides) s.At(new Vector3(side * 0.035f, 1.683f, 0.119f), () => s.Cylinder(Vector3.Zero, 0.025f, 0.004f, 8, Color.White), new Vector3(90, 0, 0));
        });
        // The shift of 0.008 is not mirrored: both glasses catch the same light, as do the eyes in
        // AvatarHead.
        foreach (var side in HumanParts.Sides) s.Box(new Vector3(side * 0.035f - 0.008f, 1.692f, 0.124f), new Vector3(0.008f, 0.008f, 0.002f), Color.White);
    }

    private static void Respirator(Shape s)
    {
        Tier(s, Piece.First, () => Shell(s, Color.White, (1.57f, 0.034f, 0.034f, 0.082f), (1.605f, 0.05f, 0.044f, 0.09f), (1.645f, 0.036f, 0.034f, 0.092f)));
        Tier(s, Piece.Second, () =>
        {
            foreach (var side in HumanParts.Sides) s.At(new Vector3(side * 0.044f, 1.596f, 0.112f), () => s.Cylinder(Vector3.Zero, 0.022f, 0.024f, 8, Color.White), new Vector3(90, side * 34, 0));
        });
        Shell(s, s_rubber, (1.612f, 0.086f, 0.095f, 0.003f), (1.624f, 0.087f, 0.096f, 0.002f));
    }

    private static void Freckles(Shape s) => Tier(s, Piece.First, () =>
    {
        foreach (var side in HumanParts.Sides)
        {
            foreach (var (x, y) in ((float, float)[])[(0.02f, 1.655f), (0.03f, 1.648f), (0.04f, 1.656f), (0.025f, 1.638f), (0.036f, 1.637f)])
            {
                // The front lies at 0.0968 + 0.002 = 0.0988, while the face is at 0.098 there, so
                // a freckle stands out by less than a thousandth.
                s.Box(new Vector3(side * x, y, 0.0968f), new Vector3(0.005f, 0.005f, 0.004f), Color.White);
            }
        }
    });

    private static void CoalDust(Shape s)
    {
        Tier(s, Piece.First, () =>
        {
            // So far to the side the face bends back, so the smudge is turned by 18 degrees to lie
            // against the cheek; the one on the other cheek turns the opposite way.
            s.At(new Vector3(0.046f, 1.643f, 0.092f), () => s.Box(Vector3.Zero, new Vector3(0.034f, 0.014f, 0.008f), Color.White), new Vector3(0, 18, 24));
            s.At(new Vector3(-0.03f, 1.735f, 0.094f), () => s.Box(Vector3.Zero, new Vector3(0.04f, 0.01f, 0.008f), Color.White), new Vector3(0, 0, -12));
        });
        Tier(s, Piece.Second, () => s.At(new Vector3(-0.044f, 1.632f, 0.0915f), () => s.Box(Vector3.Zero, new Vector3(0.03f, 0.01f, 0.008f), Color.White), new Vector3(0, -18, -14)));
    }

    private static void NightPaint(Shape s)
    {
        foreach (var side in HumanParts.Sides)
        {
            Tier(s, Piece.First, () => s.Box(new Vector3(side * 0.036f, 1.651f, 0.0955f), new Vector3(0.042f, 0.01f, 0.006f), Color.White));
            Tier(s, Piece.Second, () => s.Box(new Vector3(side * 0.036f, 1.637f, 0.0945f), new Vector3(0.03f, 0.006f, 0.006f), Color.White));
        }
    }

    private static void Shirt(Shape s)
    {
        Tier(s, Piece.First, () => HumanParts.Torso(s, Color.White, sleeve: 2, thick: 0.007f));
        // The braces run from the hips to the chest, so they are shared by the bones of the trunk
        // according to height and bend with it.
        Tier(s, Piece.Second, () =>
        {
            // Braces.
            s.Skin = Flesh.Chain(0.09f, (Bone.Hips, 0), (Bone.Spine, 1.07f), (Bone.Chest, 1.22f));
            foreach (var side in HumanParts.Sides)
            {
                // Straight up to 1.23, where the leaning upper half takes over from 1.22. The
                // overlap hides the joint.
                s.Box(new Vector3(side * 0.075f, 1.1f, 0.112f), new Vector3(0.028f, 0.26f, 0.014f), Color.White);
                s.At(new Vector3(side * 0.075f, 1.33f, 0.125f), () => s.Box(Vector3.Zero, new Vector3(0.028f, 0.22f, 0.014f), Color.White), new Vector3(-2, 0, 0));
                s.Box(new Vector3(side * 0.07f, 1.28f, -0.13f), new Vector3(0.028f, 0.4f, 0.014f), Color.White);
                s.Box(new Vector3(side * 0.073f, 1.465f, -0.005f), new Vector3(0.028f, 0.022f, 0.2f), Color.White);
            }
        });
        s.Skin = Flesh.On(Bone.Chest);
        Tier(s, Piece.First, () =>
        {
            foreach (var side in HumanParts.Sides)
            {
                s.At(
                    new Vector3(side * 0.045f, 1.475f, 0.085f),
                    () => s.Box(Vector3.Zero, new Vector3(0.07f, 0.035f, 0.03f), Color.White, 0.006f),
                    new Vector3(16, 0, side * 24));
            }
        });
        // Made outside a tier, so the buttons stay leather brown.
        foreach (var y in (float[])[1.1f, 1.22f, 1.34f]) s.Box(new Vector3(0, y, 0.128f), new Vector3(0.014f, 0.014f, 0.012f), s_leather);
    }

    private static void Quilted(Shape s)
    {
        Tier(s, Piece.First, () =>
        {
            HumanParts.Torso(s, Color.White, sleeve: 2, thick: 0.014f);
            s.Skin = Flesh.Chain(0.09f, (Bone.Hips, 0), (Bone.Spine, 1.07f), (Bone.Chest, 1.22f));
            // Padded rolls, 0.105 apart and 0.104 high: the one at 1.07 ends at 1.122 and the next
            // begins at 1.123. Each is 0.016 narrower at its edges, which makes the seams.
            foreach (var (y, w, d) in ((float, float, float)[])[(0.965f, 0.186f, 0.138f), (1.07f, 0.178f, 0.136f), (1.175f, 0.188f, 0.146f), (1.28f, 0.2f, 0.152f), (1.385f, 0.196f, 0.144f)])
            {
                s.Tube(Color.White, new(0, y - 0.052f, 0, w - 0.016f, d - 0.016f), new(0, y - 0.022f, 0, w, d), new(0, y + 0.022f, 0, w, d), new(0, y + 0.052f, 0, w - 0.016f, d - 0.016f));
            }
            foreach (var side in HumanParts.Sides)
            {
                // Negative sides are the left. The elbow is at 1.135, so the roll at 1.13 is
                // shared by both bones of the arm.
                s.Skin = Flesh.Chain(0.05f, (side < 0 ? Bone.ForearmL : Bone.ForearmR, 0), (side < 0 ? Bone.UpperArmL : Bone.UpperArmR, 1.135f));
                foreach (var y in (float[])[0.95f, 1.04f, 1.13f, 1.22f, 1.31f])
                {
                    s.Tube(
                        Color.White, new(side * 0.207f, y - 0.042f, -0.005f, 0.058f, 0.062f), new(side * 0.207f, y, -0.005f, 0.072f, 0.076f),
                        new(side * 0.207f, y + 0.042f, -0.005f, 0.058f, 0.062f));
                }
            }
        });
        Tier(s, Piece.Second, () =>
        {
            // Skin is still that of the arm made last; without this the collar would move with it.
            s.Skin = Flesh.On(Bone.Chest);
            s.Tube(Color.White, new(0, 1.44f, -0.01f, 0.128f, 0.108f), new(0, 1.5f, -0.008f, 0.128f, 0.112f), new(0, 1.53f, -0.008f, 0.112f, 0.098f));
            s.Skin = Flesh.Chain(0.09f, (Bone.Hips, 0), (Bone.Spine, 1.07f), (Bone.Chest, 1.22f));
            s.Box(new Vector3(0, 1.17f, 0.142f), new Vector3(0.024f, 0.5f, 0.026f), Color.White);
            s.Tube(Color.White, new(0, 0.9f, 0, 0.17f, 0.122f), new(0, 0.935f, 0, 0.176f, 0.128f));
        });
    }

    private static void ForemanCoat(Shape s)
    {
        Tier(s, Piece.First, () =>
        {
            HumanParts.Torso(s, Color.White, sleeve: 2, thick: 0.016f);
            // Below 0.94 the skirts follow the coat's own bone and swing; above it they keep to
            // the hips, so they do not come loose at the waist.
            s.Skin = Flesh.Chain(0.12f, (OwnBone.Number, 0), (Bone.Hips, 0.94f));
            s.Tube(
                i => Color.White.Times(i == 0 ? 0.88f : 1), new(0, 0.66f, 0.01f, 0.29f, 0.235f), new(0, 0.72f, 0.01f, 0.275f, 0.225f),
                new(0, 0.88f, 0.01f, 0.232f, 0.19f), new(0, 0.96f, 0, 0.19f, 0.15f), new(0, 1.0f, 0, 0.176f, 0.128f));
        });
        // Takes the belt off the swinging bone. It starts at 1.0, where the skirts end, and is
        // wider than they are there, 0.184 against 0.176, so it covers their upper edge.
        s.Skin = Flesh.On(Bone.Hips);
        s.Tube(s_leather, new(0, 1.0f, 0, 0.184f, 0.136f), new(0, 1.045f, 0, 0.178f, 0.134f));
        Tier(s, Piece.Second, () =>
        {
            s.Box(new Vector3(0, 1.022f, 0.138f), new Vector3(0.055f, 0.05f, 0.02f), Color.White, 0.006f);
            s.Skin = Flesh.On(Bone.Chest);
            s.Tube(Color.White, new(0, 1.43f, -0.02f, 0.13f, 0.106f), new(0, 1.49f, -0.018f, 0.138f, 0.118f), new(0, 1.52f, -0.018f, 0.126f, 0.108f));
            foreach (var side in HumanParts.Sides)
            {
                s.At(new Vector3(side * 0.052f, 1.36f, 0.14f), () => s.Box(Vector3.Zero, new Vector3(0.05f, 0.2f, 0.016f), Color.White, 0.005f, 0.9f), new Vector3(-3, 0, side * 14));
                foreach (var y in (float[])[1.11f, 1.2f]) s.Box(new Vector3(side * 0.045f, y, 0.142f), new Vector3(0.02f, 0.02f, 0.014f), Color.White);
                s.Skin = Flesh.On(side < 0 ? Bone.UpperArmL : Bone.UpperArmR);
                s.At(new Vector3(side * 0.2f, 1.455f, -0.01f), () => s.Box(Vector3.Zero, new Vector3(0.12f, 0.022f, 0.13f), Color.White, 0.008f), new Vector3(0, 0, side * -24));
                s.Skin = Flesh.On(side < 0 ? Bone.ForearmL : Bone.ForearmR);
                s.Tube(Color.White, new(side * 0.21f, 0.87f, 0, 0.06f, 0.064f), new(side * 0.209f, 0.93f, -0.002f, 0.062f, 0.066f));
                // The turn has gone on to the upper arm and the forearm; the next one begins with
                // a lapel, which belongs to the chest.
                s.Skin = Flesh.On(Bone.Chest);
            }
        });
    }

    /// <summary>
    /// The cuff is the height at which the glove ends, and must be above 0.862, where its cuff
    /// begins: 0.93 gives a short one, 1 a long one.
    /// </summary>
    private static void Gloves(Shape s, float cuff)
    {
        Tier(s, Piece.First, () => HumanParts.Hands(s, Color.White, 1.24f));
        Tier(s, Piece.Second, () =>
        {
            foreach (var side in HumanParts.Sides)
            {
                s.Skin = Flesh.On(side < 0 ? Bone.ForearmL : Bone.ForearmR);
                s.Tube(Color.White, new(side * 0.21f, 0.862f, 0, 0.052f, 0.056f), new(side * 0.209f, cuff, -0.003f, 0.074f, 0.078f));
            }
        });
    }

    private static void ForearmGuards(Shape s)
    {
        foreach (var side in HumanParts.Sides)
        {
            // Set once for both tiers, as Tier leaves Skin alone. The guards end at 1.09, below
            // the elbow, so one bone is enough.
            s.Skin = Flesh.On(side < 0 ? Bone.ForearmL : Bone.ForearmR);
            Tier(
                s, Piece.First,
                () => s.Tube(Color.White, new(side * 0.21f, 0.87f, 0, 0.064f, 0.068f), new(side * 0.208f, 1.0f, -0.004f, 0.074f, 0.078f), new(side * 0.207f, 1.09f, -0.01f, 0.078f, 0.082f)));
            Tier(s, Piece.Second, () =>
            {
                foreach (var y in (float[])[0.9f, 1.05f]) s.Tube(Color.White, new(side * 0.209f, y, -0.002f, 0.076f, 0.08f), new(side * 0.209f, y + 0.022f, -0.002f, 0.078f, 0.082f));
            });
        }
    }

    /// <summary>
    /// Legs take the first tier and footwear the second, so a piece built on this has the colour of
    /// its shoes for what it adds in the second.
    /// </summary>
    private static void Trousers(Shape s, float thick, float shaft)
    {
        Tier(s, Piece.First, () => HumanParts.Legs(s, Color.White, Color.White.Times(0.6f), thick));
        Tier(s, Piece.Second, () => HumanParts.Feet(s, Color.White, Color.White.Times(0.45f), shaft));
    }

    private static void Patched(Shape s)
    {
        Trousers(s, 0.012f, 0.22f);
        Tier(s, Piece.Second, () =>
        {
            // The patches must follow the leg they are sewn to: 1 for the one at positive x, -1
            // for the other.
            s.Skin = HumanParts.LegSkin(1);
            s.At(new Vector3(0.095f, 0.53f, 0.074f), () => s.Box(Vector3.Zero, new Vector3(0.09f, 0.1f, 0.018f), Color.White, 0.004f), new Vector3(0, 0, 6));
            s.Skin = HumanParts.LegSkin(-1);
            s.At(new Vector3(-0.1f, 0.73f, 0.09f), () => s.Box(Vector3.Zero, new Vector3(0.08f, 0.08f, 0.018f), Color.White, 0.004f), new Vector3(6, 0, -9));
        });
    }

    private static void Waders(Shape s)
    {
        Trousers(s, 0.018f, 0.44f);
        // The legs and feet have been made, so the bib needs the bones of the trunk before it is
        // added.
        s.Skin = Flesh.Chain(0.09f, (Bone.Hips, 0), (Bone.Spine, 1.07f), (Bone.Chest, 1.22f));
        Tier(s, Piece.First, () => s.Tube(Color.White, new(0, 0.96f, 0, 0.172f, 0.124f), new(0, 1.08f, 0, 0.162f, 0.12f), new(0, 1.16f, 0, 0.17f, 0.126f)));
        // Begins 0.005 below the top of the bib and is 0.004 wider, so that the band closes over
        // its edge.
        Tier(s, Piece.Second, () => s.Tube(Color.White, new(0, 1.155f, 0, 0.174f, 0.13f), new(0, 1.185f, 0, 0.176f, 0.132f)));
    }
}
