/*
 * Turns each DustedLook into a model on the human's bones. All makes one Dusted per look and calls
 * Make, which adds a glowing material and one mesh, then draws trunk, arms, legs and head, and
 * last the look's Extra. They draw into one Shape, whose Skin and Material hold until set again;
 * so each part sets its own Skin, and Head puts Material back to 0 before Extra runs. Colours,
 * Bulk and Extra are what sets one look apart from another.
 */
using System.Numerics;
using Quarry.Builder.Modelling;
using Quarry.Engine.Drawing;

namespace Quarry.Builder.Figures.Bodies;

/// <summary>How one kind of common enemy looks.</summary>
/// <param name="Bulk">Girth of the trunk; 1 is gaunt.</param>
/// <param name="Extra">Adds what else grows or hangs on the body. Its argument is the number of a glowing material.</param>
internal sealed record DustedLook(string Name, Color Skin, Color? Shirt, Color Trousers, Color Glow, float Bulk = 1, Action<Shape, int>? Extra = null);

/// <summary>
/// The common enemies, on the human's bones: gaunt, bald and pale, in rags of one strong colour each. Colour, outline and the
/// missing hair tell them from the player, and from each other, at any distance.
/// </summary>
internal sealed class Dusted
{
    private static readonly Color s_flesh = Color.Parse("#6E1F22");

    private readonly DustedLook m_look;
    private readonly Color m_skin;
    private readonly Color m_shirt;
    private readonly Color m_trousers;

    private Dusted(DustedLook look)
    {
        // Without a shirt the chest is painted in the skin colour. m_look.Shirt stays null, and
        // Trunk asks that one, not m_shirt, whether there are rags to draw.
        m_look = look;
        (m_skin, m_shirt, m_trousers) = (look.Skin, look.Shirt ?? look.Skin, look.Trousers);
    }

    public static IEnumerable<(string Name, Model Model)> All()
    {
        foreach (var look in DustedLooks.All()) yield return (look.Name, new Dusted(look).Make());
    }

    private Model Make()
    {
        var model = new Model();
        var glow = model.AddMaterial(new ModelMaterial(m_look.Name + "Glow", Glow: 1) { GlowColor = m_look.Glow });
        var top = model.Add(m_look.Name);
        Skeleton.Human.AddTo(model, top);
        model.Add("Body", s =>
        {
            (s.Grain, s.Grounding) = (0.06f, (0.2f, 1));
            Trunk(s);
            foreach (var side in HumanParts.Sides)
            {
                Arm(s, side);
                Leg(s, side);
            }
            Head(s, glow);
            m_look.Extra?.Invoke(s, glow);
        }, parent: top);
        return model;
    }

    private void Trunk(Shape s)
    {
        s.Skin = Flesh.Chain(0.09f, (Bone.Hips, 0), (Bone.Spine, 1.07f), (Bone.Chest, 1.22f));
        // Bands from the bottom: 0 and 1 are trousers up to 0.99, 2 is a darker bare waist up to
        // 1.09, 3 to 5 are shirt up to 1.45, and the rest is neck. Waist and chest follow Bulk,
        // but the lowest two slices and the neck do not, so legs and head fit at any girth.
        s.Tube(i => i < 2 ? m_trousers : i < 3 ? m_skin.Times(0.85f) : i < 6 ? m_shirt : m_skin,
            new(0, 0.85f, 0, 0.11f, 0.085f), new(0, 0.9f, 0, 0.142f, 0.104f), Girth(0.99f, 0.13f, 0.092f), Girth(1.09f, 0.108f, 0.078f),
            Girth(1.22f, 0.152f, 0.11f), new(0, 1.36f, -0.012f, 0.172f * (0.6f + m_look.Bulk * 0.4f), 0.11f * (0.6f + m_look.Bulk * 0.4f)),
            new(0, 1.45f, -0.015f, 0.125f, 0.08f), new(0, 1.49f, -0.012f, 0.058f, 0.055f));
        // Rags and wound sit at fixed depths that suit a trunk of Bulk 1. At 1.75 the waist
        // reaches forward to about 0.18, and a rag at 0.09 would vanish inside it.
        if (m_look.Shirt == null || m_look.Bulk > 1) return;
        // What is left of the shirt hangs in rags, and a wound gapes in the back.
        foreach (var (x, z, length) in new (float, float, float)[] { (-0.09f, 0.085f, 0.16f), (0.02f, 0.095f, 0.09f), (0.1f, 0.07f, 0.2f), (-0.06f, -0.09f, 0.2f), (0.07f, -0.095f, 0.12f) })
        {
            // The frustum starts at its lower, narrow end and widens up to the point at 1.12, so
            // the rag hangs from there and the tilt swings its free end. Front and back tilt in
            // opposite directions.
            s.At(new Vector3(x, 1.12f, z), () => s.Frustum(new Vector3(0, -length, 0), new(0.012f, 0.004f), new(0.045f, 0.008f), length, m_shirt.Times(0.85f)), new Vector3(z > 0 ? -8 : 8, 0, 0));
        }
        s.Box(new Vector3(0.05f, 1.32f, -0.115f), new Vector3(0.1f, 0.15f, 0.02f), s_flesh);
        for (var i = 0; i < 3; i++) s.Box(new Vector3(0.05f, 1.27f + i * 0.05f, -0.124f), new Vector3(0.09f, 0.014f, 0.016f), Color.Parse("#D8CFAE"));
    }

    /// <summary>
    /// Bulk 1 leaves the slice as given. At 1.75 the depth grows faster than the width, by 1.75 *
    /// 1.3 - 0.3 = 1.975 against 1.75, and the centre moves 0.0225 forward, so more of the girth
    /// goes to the belly than to the back.
    /// </summary>
    private Slice Girth(float height, float width, float depth) =>
        new(0, height, 0.03f * (m_look.Bulk - 1), width * m_look.Bulk, depth * (m_look.Bulk * 1.3f - 0.3f));

    private void Arm(Shape s, int side)
    {
        var (upper, fore) = side < 0 ? (Bone.UpperArmL, Bone.ForearmL) : (Bone.UpperArmR, Bone.ForearmR);
        s.Skin = Flesh.On(upper);
        // One sleeve is gone.
        var sleeve = side < 0 ? m_shirt : m_skin;
        s.Tube(
            sleeve, new(side * 0.203f, 1.27f, -0.01f, 0.044f, 0.048f), new(side * 0.2f, 1.35f, -0.01f, 0.046f, 0.052f),
            new(side * 0.188f, 1.41f, -0.01f, 0.05f, 0.056f), new(side * 0.17f, 1.445f, -0.01f, 0.03f, 0.036f));
        s.Skin = Flesh.Chain(0.05f, (fore, 0), (upper, 1.135f));
        s.Tube(i => i == 0 ? s_flesh : m_skin,
            new(side * 0.21f, 0.87f, 0, 0.024f, 0.028f), new(side * 0.21f, 0.91f, 0, 0.026f, 0.031f),
            new(side * 0.207f, 1.06f, -0.01f, 0.036f, 0.04f), new(side * 0.205f, 1.135f, -0.01f, 0.032f, 0.036f),
            new(side * 0.204f, 1.28f, -0.01f, 0.036f, 0.04f));
        s.Skin = Flesh.On(side < 0 ? Bone.HandL : Bone.HandR);
        s.Tube(m_skin.Times(0.9f), new(side * 0.21f, 0.795f, 0.01f, 0.018f, 0.042f), new(side * 0.21f, 0.885f, 0, 0.024f, 0.028f));
        for (var finger = 0; finger < 4; finger++)
        {
            s.At(
                new Vector3(side * 0.21f, 0.8f, -0.02f + finger * 0.021f),
                () => s.Frustum(new Vector3(0, -0.1f, 0), new(0.003f, 0.003f), new(0.01f, 0.009f), 0.1f, s_flesh),
                new Vector3((finger - 1.5f) * -9, 0, side * -14));
        }
    }

    private void Leg(Shape s, int side)
    {
        var (thigh, shin, foot, toe) = side < 0 ? (Bone.ThighL, Bone.ShinL, Bone.FootL, Bone.ToeL) : (Bone.ThighR, Bone.ShinR, Bone.FootR, Bone.ToeR);
        var x = side * 0.092f;
        s.Skin = Flesh.Chain(0.07f, (shin, 0), (thigh, 0.5f), (Bone.Hips, 0.93f));
        // One trouser leg ends at the knee.
        s.Tube(i => side > 0 && i < 2 ? m_skin.Times(0.9f) : m_trousers,
            new(x, 0.08f, -0.01f, 0.036f, 0.042f), new(x, 0.3f, -0.018f, 0.046f, 0.052f), new(x, 0.46f, 0, 0.044f, 0.05f),
            new(x, 0.5f, 0.005f, 0.05f, 0.055f), new(x, 0.72f, 0, 0.064f, 0.07f), new(x * 0.95f, 0.9f, 0, 0.07f, 0.08f));
        // Only the slice at 0.11 lies between 0.09 and 0.13 and is shared by foot and toe, so the
        // foot bends there.
        s.Skin = p => p.Z > 0.13f ? BoneWeights.One((int)toe) : p.Z > 0.09f ? BoneWeights.Two((int)foot, (int)toe, 0.5f) : BoneWeights.One((int)foot);
        // The side that lacks half a trouser leg goes barefoot too.
        s.Sole(
            side > 0 ? m_skin.Times(0.8f) : Color.Parse("#3A322C"), x, (-0.075f, 0.034f, 0, 0.08f), (-0.04f, 0.04f, 0, 0.11f),
            (0.03f, 0.042f, 0, 0.1f), (0.11f, 0.05f, 0, 0.06f), (0.19f, 0.036f, 0, 0.035f));
    }

    private void Head(Shape s, int eyes)
    {
        s.Skin = Flesh.Chain(0.05f, (Bone.Chest, 0), (Bone.Neck, 1.475f), (Bone.Head, 1.56f));
        s.Tube(m_skin.Times(0.85f), new(0, 1.43f, -0.015f, 0.05f, 0.05f), new(0, 1.5f, -0.01f, 0.04f, 0.044f), new(0, 1.6f, 0, 0.042f, 0.048f));
        s.Skin = Flesh.On(Bone.Head);
        // The scale makes the head a tenth larger and the shift brings it back down: height h
        // lands at 1.1h - 0.185, so the crown stays near 1.81 while the lowest slice of the skull
        // drops from 1.62 to 1.597. An Extra is drawn outside this call and must use the final
        // heights.
        s.At(new Vector3(0, -0.185f, 0), () =>
        {
            s.Tube(
                m_skin, new(0, 1.62f, 0.02f, 0.054f, 0.07f), new(0, 1.66f, 0.008f, 0.068f, 0.09f), new(0, 1.72f, 0, 0.078f, 0.098f),
                new(0, 1.785f, -0.008f, 0.066f, 0.084f), new(0, 1.815f, -0.012f, 0.03f, 0.04f));
            // The jaw hangs open.
            s.At(new Vector3(0, 1.625f, -0.01f), () => s.Tube(m_skin.Times(0.9f), new(0, -0.07f, 0.07f, 0.03f, 0.026f), new(0, -0.02f, 0.045f, 0.05f, 0.05f)), new Vector3(12, 0, 0));
            s.Box(new Vector3(0, 1.6f, 0.06f), new Vector3(0.07f, 0.04f, 0.05f), s_flesh.Times(0.6f));
            s.Box(new Vector3(0.035f, 1.77f, -0.05f), new Vector3(0.07f, 0.06f, 0.06f), s_flesh);
            foreach (var side in (float[])[-1, 1]) s.Box(new Vector3(side * 0.03f, 1.69f, 0.086f), new Vector3(0.036f, 0.026f, 0.014f), Color.Parse("#23251F"));
            s.Material = eyes;
            // The lit eyes reach z 0.098 and the dark sockets 0.093; set any deeper, they would
            // sink into them.
            foreach (var side in (float[])[-1, 1]) s.Box(new Vector3(side * 0.03f, 1.69f, 0.092f), new Vector3(0.018f, 0.012f, 0.012f), m_look.Glow);
            s.Material = 0;
        }, scale: new Vector3(1.1f));
    }
}
