using System.Numerics;
using Quarry.Builder.Modelling;
using Quarry.Engine.Drawing;

namespace Quarry.Builder.Figures.Bodies;

/// <summary>
/// The player: a plain shirt, trousers and shoes. Torso, legs, feet, hands and head are meshes of their own, so that clothes
/// can take the place of each.
/// </summary>
internal static class Human
{
    private static readonly Color s_skin = Color.Parse("#D9A27E");
    private static readonly Color s_shirt = Color.Parse("#E0A03A");
    private static readonly Color s_trousers = Color.Parse("#3F5068");
    private static readonly Color s_shoes = Color.Parse("#4A342B");
    private static readonly Color s_hair = Color.Parse("#3A2620");

    public static Model Make()
    {
        var model = new Model();
        var top = model.Add("Human");
        Skeleton.Human.AddTo(model, top);
        foreach (var (name, make) in new (string, Action<Shape>)[]
        {
            ("Torso", Torso), ("Legs", Legs), ("Feet", Feet), ("Hands", Hands), ("Head", Head),
        })
        {
            model.Add(name, s =>
            {
                (s.Grain, s.Grounding) = (0.03f, (0.16f, 1));
                make(s);
            }, parent: top);
        }
        return model;
    }

    private static void Torso(Shape s)
    {
        s.Skin = Flesh.Chain(0.09f, (Bone.Hips, 0), (Bone.Spine, 1.07f), (Bone.Chest, 1.22f));
        s.Tube(i => s_shirt.Times(i == 0 ? 0.82f : i >= 5 ? 0.93f : 1),
            new(0, 0.95f, 0, 0.162f, 0.113f), new(0, 0.99f, 0, 0.158f, 0.11f), new(0, 1.1f, -0.005f, 0.142f, 0.102f),
            new(0, 1.24f, 0, 0.17f, 0.122f), new(0, 1.36f, -0.005f, 0.187f, 0.122f), new(0, 1.435f, -0.012f, 0.168f, 0.092f), new(0, 1.495f, -0.014f, 0.068f, 0.062f));
        foreach (var side in (int[])[-1, 1])
        {
            var (upper, fore) = side < 0 ? (Bone.UpperArmL, Bone.ForearmL) : (Bone.UpperArmR, Bone.ForearmR);
            s.Skin = Flesh.On(upper);
            s.Tube(i => i == 0 ? s_shirt.Times(0.82f) : s_shirt,
                new(side * 0.205f, 1.2f, -0.01f, 0.057f, 0.062f), new(side * 0.204f, 1.225f, -0.01f, 0.055f, 0.06f), new(side * 0.2f, 1.34f, -0.01f, 0.054f, 0.061f),
                new(side * 0.19f, 1.405f, -0.01f, 0.05f, 0.058f), new(side * 0.172f, 1.447f, -0.01f, 0.032f, 0.04f));
            s.Skin = Flesh.Chain(0.05f, (fore, 0), (upper, 1.135f));
            s.Tube(s_skin,
                new(side * 0.21f, 0.875f, 0, 0.031f, 0.035f), new(side * 0.208f, 0.97f, -0.004f, 0.041f, 0.045f), new(side * 0.207f, 1.07f, -0.01f, 0.048f, 0.051f),
                new(side * 0.205f, 1.135f, -0.01f, 0.041f, 0.045f), new(side * 0.205f, 1.23f, -0.01f, 0.044f, 0.048f));
        }
    }

    private static void Legs(Shape s)
    {
        s.Skin = Flesh.On(Bone.Hips);
        s.Tube(i => i == 2 ? s_shoes : s_trousers,
            new(0, 0.84f, 0, 0.1f, 0.09f), new(0, 0.89f, -0.002f, 0.16f, 0.118f), new(0, 0.96f, 0, 0.15f, 0.104f), new(0, 0.995f, 0, 0.148f, 0.102f));
        foreach (var side in (int[])[-1, 1])
        {
            var (thigh, shin) = side < 0 ? (Bone.ThighL, Bone.ShinL) : (Bone.ThighR, Bone.ShinR);
            s.Skin = Flesh.Chain(0.07f, (shin, 0), (thigh, 0.5f), (Bone.Hips, 0.93f));
            var x = side * 0.092f;
            s.Tube(i => s_trousers.Times(i == 0 ? 0.8f : 1),
                new(x, 0.1f, -0.012f, 0.055f, 0.06f), new(x, 0.13f, -0.012f, 0.054f, 0.06f), new(x, 0.32f, -0.02f, 0.059f, 0.065f), new(x, 0.45f, -0.002f, 0.056f, 0.062f),
                new(x, 0.5f, 0.005f, 0.058f, 0.064f), new(x, 0.56f, 0.002f, 0.063f, 0.068f), new(x * 0.98f, 0.76f, 0, 0.079f, 0.086f), new(x * 0.9f, 0.9f, 0, 0.078f, 0.09f));
        }
    }

    private static void Feet(Shape s)
    {
        foreach (var side in (int[])[-1, 1])
        {
            var (foot, toe) = side < 0 ? (Bone.FootL, Bone.ToeL) : (Bone.FootR, Bone.ToeR);
            var x = side * 0.094f;
            s.Skin = p => p.Z > 0.13f ? BoneWeights.One((int)toe) : p.Z > 0.09f ? BoneWeights.Two((int)foot, (int)toe, 0.5f) : BoneWeights.One((int)foot);
            s.Sole(s_shoes, x, (-0.085f, 0.036f, 0.02f, 0.09f), (-0.05f, 0.044f, 0.02f, 0.125f), (0.03f, 0.046f, 0.02f, 0.115f), (0.11f, 0.052f, 0.02f, 0.072f), (0.17f, 0.046f, 0.02f, 0.058f), (0.2f, 0.028f, 0.02f, 0.04f));
            s.Sole(s_shoes.Times(0.55f), x, (-0.09f, 0.04f, 0, 0.02f), (0.03f, 0.047f, 0, 0.02f), (0.11f, 0.055f, 0, 0.02f), (0.17f, 0.049f, 0, 0.02f), (0.205f, 0.03f, 0, 0.02f));
        }
    }

    private static void Hands(Shape s)
    {
        foreach (var side in (int[])[-1, 1]) Flesh.Fist(s, s_skin, side, new Vector3(side * 0.21f, 0.88f, 0), 1);
    }

    private static void Head(Shape s)
    {
        s.Skin = Flesh.Chain(0.05f, (Bone.Chest, 0), (Bone.Neck, 1.475f), (Bone.Head, 1.56f));
        s.Tube(s_skin.Times(0.9f), new(0, 1.43f, -0.015f, 0.062f, 0.06f), new(0, 1.5f, -0.01f, 0.056f, 0.058f), new(0, 1.6f, 0.0f, 0.053f, 0.058f));
        s.Skin = Flesh.On(Bone.Head);
        // A little larger than life: it is the smallest thing that still has to be read from above.
        s.At(new Vector3(0, -0.185f, 0), () => Face(s), scale: new Vector3(1.1f));
    }

    private static void Face(Shape s)
    {
        s.Tube(s_skin,
            new(0, 1.565f, 0.034f, 0.034f, 0.046f), new(0, 1.6f, 0.02f, 0.058f, 0.074f), new(0, 1.66f, 0.008f, 0.073f, 0.092f), new(0, 1.72f, 0.004f, 0.075f, 0.094f),
            new(0, 1.78f, -0.002f, 0.062f, 0.08f), new(0, 1.8f, -0.006f, 0.03f, 0.04f));
        s.Box(new Vector3(0, 1.655f, 0.105f), new Vector3(0.022f, 0.04f, 0.03f), s_skin.Times(1.04f), taper: 0.5f);
        foreach (var side in (float[])[-1, 1])
        {
            s.Box(new Vector3(side * 0.031f, 1.683f, 0.094f), new Vector3(0.021f, 0.011f, 0.012f), Color.Parse("#2A211E"));
            s.Box(new Vector3(side * 0.031f, 1.7f, 0.094f), new Vector3(0.03f, 0.009f, 0.014f), s_hair);
            s.Box(new Vector3(side * 0.078f, 1.67f, -0.005f), new Vector3(0.014f, 0.045f, 0.028f), s_skin.Times(0.94f));
        }
        // Full at the back and to one side, so that from above one sees where the figure looks.
        s.Tube(s_hair, new(0, 1.61f, -0.052f, 0.062f, 0.048f), new(0, 1.68f, -0.042f, 0.08f, 0.068f), new(0, 1.735f, -0.014f, 0.086f, 0.1f),
            new(0.004f, 1.79f, -0.004f, 0.078f, 0.096f), new(0.01f, 1.828f, -0.004f, 0.045f, 0.06f));
        s.Tube(s_hair.Times(1.15f), new(-0.02f, 1.745f, 0.085f, 0.04f, 0.016f), new(-0.012f, 1.79f, 0.075f, 0.05f, 0.026f), new(0, 1.815f, 0.05f, 0.04f, 0.03f));
    }
}
