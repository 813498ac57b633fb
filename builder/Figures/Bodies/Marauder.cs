/*
 * Builds the enemy as a single mesh on the human skeleton: the shared parts first, then the skirt
 * of the coat and an arm band over them. Hood and scarf go through Head, and so share its scaling.
 */
using Quarry.Builder.Modelling;
using Quarry.Engine.Drawing;

namespace Quarry.Builder.Figures.Bodies;

/// <summary>A healthy enemy: black coat, red scarf before the face, and a gun. The player never wears black.</summary>
internal static class Marauder
{
    public static Model Make()
    {
        var (coat, red) = (Color.Parse("#2A2D33"), Color.Parse("#D3262B"));
        var model = new Model();
        var top = model.Add("Marauder");
        Skeleton.Human.AddTo(model, top);
        model.Add("Body", s =>
        {
            (s.Grain, s.Grounding) = (0.05f, (0.16f, 1));
            HumanParts.Torso(s, coat, sleeve: 2, thick: 0.014f);
            HumanParts.Legs(s, Color.Parse("#4A4A45"), red, thick: 0.006f);
            HumanParts.Feet(s, Color.Parse("#1F2022"), Color.Parse("#151617"), shaft: 0.32f);
            HumanParts.Hands(s, Color.Parse("#1F2022"), 1.05f);
            HumanParts.Head(s, () =>
            {
                s.Tube(coat, new(0, 1.62f, -0.045f, 0.08f, 0.066f), new(0, 1.72f, -0.02f, 0.092f, 0.104f), new(0, 1.79f, -0.014f, 0.08f, 0.096f), new(0, 1.84f, -0.02f, 0.04f, 0.05f));
                s.Tube(red, new(0, 1.545f, 0.02f, 0.05f, 0.07f), new(0, 1.6f, 0.02f, 0.068f, 0.086f), new(0, 1.66f, 0.012f, 0.08f, 0.1f));
            });
            // Head has left s.Skin on the head bone, so it must be set again. The skirt hangs from
            // the hips and does not follow the legs; its top, 0.174 wide, just covers the 0.172 of
            // the torso.
            s.Skin = Flesh.Chain(0.1f, (Bone.Hips, 0), (Bone.Spine, 1.07f));
            s.Tube(i => coat.Times(i == 0 ? 0.8f : 1), new(0, 0.66f, -0.01f, 0.215f, 0.17f), new(0, 0.8f, 0, 0.19f, 0.15f), new(0, 0.99f, 0, 0.174f, 0.127f));
            s.Skin = Flesh.On(Bone.UpperArmL);
            // Wider than the sleeve, 0.074 against about 0.068, or the cloth would swallow it.
            s.Tube(red, new(-0.203f, 1.26f, -0.01f, 0.074f, 0.08f), new(-0.202f, 1.31f, -0.01f, 0.073f, 0.08f));
        }, parent: top);
        return model;
    }
}
