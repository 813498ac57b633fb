/*
 * Builds two rigged models that share one body and differ only in a last step, which draws work
 * clothes for the second. All calls Make, which adds a glowing material, a top part with the
 * bones, and one mesh filled by Trunk, Arm, Leg and Head in turn. They draw into the same Shape,
 * whose Skin (from corner to bone weights) and Material stay in force until set again. So each
 * method sets its Skin before it draws, and puts Material back to 0 after glowing pieces.
 */
using System.Numerics;
using Quarry.Builder.Modelling;
using Quarry.Engine.Drawing;

namespace Quarry.Builder.Figures.Bodies;

/// <summary>
/// The big ones: a violet hulk with a hump full of glowing blisters, fists like barrels and hardly any head. From above it is
/// twice as wide as anybody else.
/// </summary>
internal static class Brute
{
    private static readonly Color s_hide = Color.Parse("#75658C");
    private static readonly Color s_belly = Color.Parse("#9A8AA0");
    private static readonly Color s_cloth = Color.Parse("#3D3A3E");
    private static readonly Color s_blister = Color.Parse("#FF7A1F");

    public static IEnumerable<(string Name, Model Model)> All()
    {
        yield return ("Hauler", Make("Hauler", null));
        yield return ("Foreman", Make("Foreman", WorkClothes));
    }

    private static Model Make(string name, Action<Shape>? extra)
    {
        var model = new Model();
        var glow = model.AddMaterial(new ModelMaterial("Blisters", Glow: 0.75f, Gloss: 0.7f) { GlowColor = s_blister });
        var top = model.Add(name);
        Skeleton.Brute.AddTo(model, top);
        model.Add("Body", s =>
        {
            (s.Grain, s.Grounding) = (0.06f, (0.25f, 1.2f));
            Trunk(s, glow);
            foreach (var side in (int[])[-1, 1])
            {
                Arm(s, side);
                Leg(s, side);
            }
            Head(s, glow);
            extra?.Invoke(s);
        }, parent: top);
        return model;
    }

    /// <summary>The one who still goes to work: an orange vest with bright stripes, and a yellow helmet.</summary>
    private static void WorkClothes(Shape s)
    {
        var (vest, stripe) = (Color.Parse("#F0641E"), Color.Parse("#F2EDBE"));
        // The same chain as in Trunk, so the vest bends with the hide under it; with other borders
        // the hide could come through when the spine moves.
        s.Skin = Flesh.Chain(0.14f, (Bone.Hips, 0), (Bone.Spine, 1.17f), (Bone.Chest, 1.4f));
        // Band i lies between slices i and i + 1, so 2 and 5 are the thin stripes from 1.27 to
        // 1.33 and from 1.57 to 1.63. A slice put in below them shifts these numbers.
        s.Tube(i => i is 2 or 5 ? stripe : vest,
            new(0, 1.02f, 0.03f, 0.3f, 0.28f), new(0, 1.2f, 0.05f, 0.31f, 0.3f), new(0, 1.27f, 0.05f, 0.32f, 0.3f), new(0, 1.33f, 0.05f, 0.34f, 0.3f),
            new(0, 1.5f, 0, 0.385f, 0.34f), new(0, 1.57f, -0.02f, 0.4f, 0.33f),
            new(0, 1.63f, -0.03f, 0.41f, 0.32f), new(0, 1.72f, -0.05f, 0.39f, 0.28f));
        s.Skin = Flesh.On(Bone.Head);
        s.Tube(
            i => Color.Parse("#FFC61A").Times(i == 0 ? 0.8f : 1), new(0, 1.965f, 0.205f, 0.15f, 0.17f), new(0, 1.985f, 0.2f, 0.125f, 0.14f),
            new(0, 2.06f, 0.185f, 0.11f, 0.12f), new(0, 2.11f, 0.175f, 0.05f, 0.06f));
    }

    private static void Trunk(Shape s, int glow)
    {
        // Chain mixes two bones near a border: a corner at 1.24 is 0.07 above the spine's border
        // of 1.17, so it gets 0.5 - 0.07 / 0.14 / 2 = 0.25 of the hips and the rest of the spine.
        s.Skin = Flesh.Chain(0.14f, (Bone.Hips, 0), (Bone.Spine, 1.17f), (Bone.Chest, 1.4f));
        s.Tube(i => i < 2 ? s_cloth : s_hide,
            new(0, 0.86f, 0, 0.18f, 0.14f), new(0, 0.95f, 0, 0.26f, 0.19f), new(0, 1.08f, 0.01f, 0.26f, 0.2f), new(0, 1.24f, 0.02f, 0.28f, 0.23f),
            new(0, 1.46f, 0.01f, 0.36f, 0.27f), new(0, 1.66f, -0.02f, 0.4f, 0.26f), new(0, 1.8f, -0.05f, 0.3f, 0.2f), new(0, 1.88f, -0.07f, 0.16f, 0.1f));
        s.Tube(s_belly, new(0, 1.05f, 0.13f, 0.16f, 0.1f), new(0, 1.22f, 0.17f, 0.19f, 0.11f), new(0, 1.42f, 0.16f, 0.2f, 0.12f), new(0, 1.56f, 0.12f, 0.14f, 0.1f));
        s.Skin = Flesh.On(Bone.Chest);
        s.Tube(s_hide.Times(0.85f), new(0.05f, 1.4f, -0.2f, 0.2f, 0.1f), new(0.06f, 1.62f, -0.24f, 0.26f, 0.16f), new(0.05f, 1.82f, -0.2f, 0.24f, 0.16f), new(0.04f, 1.95f, -0.14f, 0.12f, 0.09f));
        s.Material = glow;
        foreach (var (x, y, z, r) in new (float, float, float, float)[]
        {
            (0.12f, 1.88f, -0.26f, 0.1f), (-0.08f, 1.92f, -0.2f, 0.075f), (0.25f, 1.74f, -0.24f, 0.07f), (-0.2f, 1.78f, -0.2f, 0.085f), (0.04f, 1.7f, -0.38f, 0.09f), (0.02f, 1.98f, -0.1f, 0.055f),
        })
        {
            // The whole number is taken from x, so it differs from blister to blister and is the
            // same in each build: 0.25 gives 25.
            s.Rock(new Vector3(x, y, z), new Vector3(r), s_blister, (int)(x * 100), 0.08f);
        }
        s.Material = 0;
    }

    private static void Arm(Shape s, int side)
    {
        var (upper, fore) = side < 0 ? (Bone.UpperArmL, Bone.ForearmL) : (Bone.UpperArmR, Bone.ForearmR);
        s.Skin = Flesh.On(upper);
        s.Tube(
            s_hide, new(side * 0.45f, 1.36f, 0, 0.1f, 0.11f), new(side * 0.44f, 1.52f, 0, 0.125f, 0.135f), new(side * 0.41f, 1.68f, 0, 0.14f, 0.15f),
            new(side * 0.37f, 1.8f, -0.01f, 0.085f, 0.09f));
        // The slice at 1.27 lies right on the elbow's border and is shared half and half; those at
        // 1.14 and 1.4 are out of reach and follow one bone each.
        s.Skin = Flesh.Chain(0.1f, (fore, 0), (upper, 1.27f));
        s.Tube(s_hide.Times(0.95f),
            new(side * 0.48f, 0.82f, 0.02f, 0.1f, 0.11f), new(side * 0.48f, 0.98f, 0.01f, 0.135f, 0.145f), new(side * 0.47f, 1.14f, 0, 0.115f, 0.12f),
            new(side * 0.46f, 1.27f, 0, 0.09f, 0.1f), new(side * 0.45f, 1.4f, 0, 0.1f, 0.105f));
        // Fist leaves Skin on the hand, so whatever is drawn next must bind itself anew.
        Flesh.Fist(s, s_belly.Times(0.85f), side, new Vector3(side * 0.48f, 0.85f, 0.02f), 2.5f);
    }

    private static void Leg(Shape s, int side)
    {
        var (thigh, shin, foot, toe) = side < 0 ? (Bone.ThighL, Bone.ShinL, Bone.FootL, Bone.ToeL) : (Bone.ThighR, Bone.ShinR, Bone.FootR, Bone.ToeR);
        var x = side * 0.18f;
        s.Skin = Flesh.Chain(0.1f, (shin, 0), (thigh, 0.54f), (Bone.Hips, 0.99f));
        s.Tube(i => i < 2 ? s_hide.Times(0.9f) : s_cloth,
            new(x, 0.1f, -0.02f, 0.085f, 0.09f), new(x, 0.34f, -0.02f, 0.11f, 0.115f), new(x, 0.5f, 0.01f, 0.1f, 0.11f),
            new(x, 0.58f, 0.01f, 0.115f, 0.125f), new(x * 0.97f, 0.8f, 0, 0.14f, 0.15f), new(x * 0.9f, 0.97f, 0, 0.13f, 0.14f));
        // Feet are bound by z, not by height. Of the slices below, only the one at 0.15 falls
        // between 0.11 and 0.16 and is shared, so the foot bends there; moving a slice across
        // these limits moves the bend.
        s.Skin = p => p.Z > 0.16f ? BoneWeights.One((int)toe) : p.Z > 0.11f ? BoneWeights.Two((int)foot, (int)toe, 0.5f) : BoneWeights.One((int)foot);
        s.Sole(s_hide.Times(0.75f), x, (-0.12f, 0.075f, 0, 0.1f), (-0.07f, 0.09f, 0, 0.15f), (0.05f, 0.095f, 0, 0.14f), (0.15f, 0.115f, 0, 0.09f), (0.25f, 0.08f, 0, 0.05f));
    }

    private static void Head(Shape s, int glow)
    {
        // The borders are so close that a slice can be in reach of both. At 1.78 the chest's share
        // is 0.25 and the head's 0.125; Chain keeps the larger, so neck and chest count.
        s.Skin = Flesh.Chain(0.08f, (Bone.Chest, 0), (Bone.Neck, 1.74f), (Bone.Head, 1.84f));
        s.Tube(s_hide, new(0, 1.66f, 0.1f, 0.14f, 0.12f), new(0, 1.78f, 0.14f, 0.12f, 0.11f), new(0, 1.88f, 0.17f, 0.09f, 0.09f));
        s.Skin = Flesh.On(Bone.Head);
        s.Tube(s_belly, new(0, 1.8f, 0.25f, 0.07f, 0.06f), new(0, 1.86f, 0.23f, 0.095f, 0.095f), new(0, 1.95f, 0.2f, 0.088f, 0.1f), new(0, 2.03f, 0.18f, 0.05f, 0.06f));
        s.Box(new Vector3(0, 1.945f, 0.29f), new Vector3(0.17f, 0.03f, 0.05f), s_hide.Times(0.7f));
        s.Box(new Vector3(0, 1.83f, 0.31f), new Vector3(0.1f, 0.025f, 0.02f), Color.Parse("#2A1E2C"));
        s.Material = glow;
        foreach (var side in (float[])[-1, 1]) s.Box(new Vector3(side * 0.036f, 1.915f, 0.315f), new Vector3(0.022f, 0.016f, 0.014f), s_blister);
        s.Material = 0;
    }
}
