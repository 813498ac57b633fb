using System.Numerics;
using Quarry.Builder.Modelling;
using Quarry.Engine.Drawing;

namespace Quarry.Builder.Figures.Bodies;

/// <summary>
/// What the player can wear, by the names under which items know it. Each is one mesh on the human's bones and takes the
/// place of a whole body part, so a cap comes with the head under it.
/// </summary>
internal static class Clothes
{
    private static readonly Color s_leather = Color.Parse("#5A3B28");
    private static readonly Color s_steel = Color.Parse("#7C868C");
    private static readonly Color s_rubber = Color.Parse("#2B2D2F");

    public static IEnumerable<(string Name, Model Model)> All()
    {
        yield return Worn("TShirt_02", s => HumanParts.Torso(s, Color.Parse("#3E8E8C")));
        yield return Worn("Jacket_03", Jacket);
        yield return Worn("Vest_04", Vest);

        yield return Worn("Pants_02", s => HumanParts.Legs(s, Color.Parse("#4A4F57"), s_leather));
        yield return Worn("Pants_03", Cargo);
        yield return Worn("Pants_04", Padded);

        yield return Worn("Shoes_02", s => HumanParts.Feet(s, Color.Parse("#C9C3B4"), Color.Parse("#A8402F")));
        yield return Worn("Boots_03", s => HumanParts.Feet(s, s_leather.Times(1.15f), s_rubber, shaft: 0.3f));
        yield return Worn("Boots_04", Greaves);

        yield return Worn("Gloves_02", Gloves);

        yield return Worn("Head_02", s => HumanParts.Head(s, () => Cap(s)));
        yield return Worn("Head_03", s => HumanParts.Head(s, () => Hood(s)));
        yield return Worn("Head_04", s => HumanParts.Head(s, () => Helmet(s)));

        yield return ("Backpack_01", Model.Of("Backpack_01", s => Bag(s, 0.8f, Color.Parse("#7D6B45"))));
        yield return ("Backpack_02", Model.Of("Backpack_02", s => Bag(s, 1, Color.Parse("#50684F"))));
        yield return ("Backpack_03", Model.Of("Backpack_03", s => Bag(s, 1.25f, Color.Parse("#8C4A2E"))));
    }

    private static (string, Model) Worn(string name, Action<Shape> make)
    {
        var model = new Model();
        var top = model.Add(name);
        Skeleton.Human.AddTo(model, top);
        model.Add("Cloth", s =>
        {
            (s.Grain, s.Grounding) = (0.03f, (0.16f, 1));
            make(s);
        }, parent: top);
        return (name, model);
    }

    private static void Jacket(Shape s)
    {
        var cloth = Color.Parse("#C2602C");
        HumanParts.Torso(s, cloth, sleeve: 2, thick: 0.014f);
        s.Skin = Flesh.On(Bone.Chest);
        // A turned-up collar, and the shirt where the zip ends.
        s.Tube(cloth.Times(0.8f), new(0, 1.46f, -0.018f, 0.09f, 0.084f), new(0, 1.535f, -0.024f, 0.084f, 0.08f));
        s.Box(new Vector3(0, 1.37f, 0.116f), new Vector3(0.05f, 0.12f, 0.02f), Color.Parse("#D8CDB4"));
        s.Skin = Flesh.Chain(0.09f, (Bone.Hips, 0), (Bone.Spine, 1.07f), (Bone.Chest, 1.22f));
        foreach (var side in HumanParts.Sides) s.Box(new Vector3(side * 0.085f, 1.04f, 0.115f), new Vector3(0.075f, 0.07f, 0.022f), cloth.Times(0.85f));
    }

    private static void Vest(Shape s)
    {
        HumanParts.Torso(s, Color.Parse("#59636B"), sleeve: 2, thick: 0.004f);
        var plate = Color.Parse("#D08A2E");
        s.Skin = Flesh.Chain(0.09f, (Bone.Spine, 0), (Bone.Chest, 1.22f));
        s.Tube(i => plate.Times(i == 0 ? 0.8f : 1), new(0, 1.06f, -0.003f, 0.163f, 0.124f), new(0, 1.1f, -0.003f, 0.165f, 0.126f), new(0, 1.26f, 0, 0.188f, 0.142f), new(0, 1.38f, -0.006f, 0.19f, 0.138f), new(0, 1.46f, -0.014f, 0.13f, 0.092f));
        foreach (var x in (float[])[-0.09f, 0, 0.09f]) s.Box(new Vector3(x, 1.14f, 0.135f), new Vector3(0.07f, 0.09f, 0.04f), plate.Times(0.72f), 0.008f);
        foreach (var side in HumanParts.Sides)
        {
            s.Skin = Flesh.On(side < 0 ? Bone.UpperArmL : Bone.UpperArmR);
            s.Tube(s_steel, new(side * 0.215f, 1.33f, -0.01f, 0.07f, 0.078f), new(side * 0.21f, 1.41f, -0.01f, 0.068f, 0.076f), new(side * 0.185f, 1.47f, -0.01f, 0.036f, 0.044f));
        }
    }

    private static void Cargo(Shape s)
    {
        var cloth = Color.Parse("#77694C");
        HumanParts.Legs(s, cloth, s_leather, thick: 0.008f);
        foreach (var side in HumanParts.Sides)
        {
            s.Skin = HumanParts.LegSkin(side);
            s.Box(new Vector3(side * 0.175f, 0.68f, 0), new Vector3(0.035f, 0.15f, 0.12f), cloth.Times(0.85f), 0.008f);
        }
    }

    private static void Padded(Shape s)
    {
        HumanParts.Legs(s, Color.Parse("#3C4248"), s_steel, thick: 0.006f);
        foreach (var side in HumanParts.Sides)
        {
            s.Skin = Flesh.On(side < 0 ? Bone.ShinL : Bone.ShinR);
            s.Box(new Vector3(side * 0.092f, 0.49f, 0.066f), new Vector3(0.1f, 0.13f, 0.045f), Color.Parse("#D08A2E"), 0.015f, 0.8f);
            s.Skin = Flesh.On(side < 0 ? Bone.ThighL : Bone.ThighR);
            s.Box(new Vector3(side * 0.15f, 0.73f, 0.02f), new Vector3(0.05f, 0.18f, 0.14f), s_steel.Times(0.7f), 0.012f);
        }
    }

    private static void Greaves(Shape s)
    {
        HumanParts.Feet(s, s_rubber.Times(1.4f), s_rubber, shaft: 0.36f);
        foreach (var side in HumanParts.Sides)
        {
            s.Skin = Flesh.On(side < 0 ? Bone.ShinL : Bone.ShinR);
            s.Box(new Vector3(side * 0.094f, 0.25f, 0.055f), new Vector3(0.09f, 0.2f, 0.03f), s_steel, 0.01f);
        }
    }

    private static void Gloves(Shape s)
    {
        HumanParts.Hands(s, s_leather, 1.08f);
        foreach (var side in HumanParts.Sides)
        {
            s.Skin = Flesh.On(side < 0 ? Bone.ForearmL : Bone.ForearmR);
            s.Tube(Color.Parse("#B0542C"), new(side * 0.21f, 0.865f, 0, 0.038f, 0.042f), new(side * 0.209f, 0.93f, -0.002f, 0.046f, 0.05f));
        }
    }

    private static void Cap(Shape s)
    {
        var cloth = Color.Parse("#B23A2E");
        HumanParts.BackHair(s);
        s.Tube(cloth, new(0, 1.725f, -0.008f, 0.088f, 0.106f), new(0, 1.775f, -0.006f, 0.084f, 0.102f), new(0, 1.82f, -0.008f, 0.05f, 0.062f));
        s.At(new Vector3(0, 1.732f, 0.085f), () => s.Box(new Vector3(0, 0, 0.05f), new Vector3(0.13f, 0.014f, 0.11f), cloth.Times(0.8f)), new Vector3(8, 0, 0));
    }

    private static void Hood(Shape s)
    {
        var cloth = Color.Parse("#5D6B4E");
        s.Tube(cloth, new(0, 1.57f, -0.04f, 0.078f, 0.062f), new(0, 1.66f, -0.036f, 0.096f, 0.084f), new(0, 1.74f, -0.02f, 0.094f, 0.102f), new(0, 1.8f, -0.014f, 0.078f, 0.094f), new(0, 1.84f, -0.022f, 0.04f, 0.05f));
        s.Box(new Vector3(0, 1.735f, 0.088f), new Vector3(0.13f, 0.042f, 0.03f), s_rubber, 0.006f);
        foreach (var side in HumanParts.Sides) s.Box(new Vector3(side * 0.033f, 1.735f, 0.104f), new Vector3(0.05f, 0.03f, 0.01f), Color.Parse("#E39A3B"));
    }

    private static void Helmet(Shape s)
    {
        s.Tube(i => i == 0 ? s_steel.Times(0.7f) : s_steel, new(0, 1.66f, -0.014f, 0.1f, 0.114f), new(0, 1.7f, -0.01f, 0.1f, 0.116f), new(0, 1.77f, -0.008f, 0.094f, 0.112f), new(0, 1.83f, -0.01f, 0.056f, 0.072f));
        s.Box(new Vector3(0, 1.79f, -0.008f), new Vector3(0.035f, 0.09f, 0.2f), Color.Parse("#D08A2E"), 0.01f);
        s.Box(new Vector3(0, 1.6f, 0.03f), new Vector3(0.13f, 0.06f, 0.15f), s_rubber, 0.012f);
    }

    /// <summary>Stands on the ground as it would lie there; straps at the back.</summary>
    private static void Bag(Shape s, float size, Color cloth) => s.At(Vector3.Zero, () =>
    {
        s.Box(new Vector3(0, 0.2f, 0), new Vector3(0.32f, 0.4f, 0.19f), cloth, 0.05f, 0.9f);
        s.Box(new Vector3(0, 0.13f, 0.115f), new Vector3(0.22f, 0.16f, 0.06f), cloth.Times(0.85f), 0.02f);
        s.Box(new Vector3(0, 0.4f, 0.01f), new Vector3(0.28f, 0.06f, 0.2f), cloth.Times(0.75f), 0.02f);
        s.Lathe(new Vector3(0, 0.43f, 0), 6, s_leather, new(0.045f, 0), new(0.045f, 0.04f));
        foreach (var side in HumanParts.Sides) s.Box(new Vector3(side * 0.09f, 0.22f, -0.105f), new Vector3(0.04f, 0.32f, 0.02f), s_leather);
    }, scale: new Vector3(size));
}
