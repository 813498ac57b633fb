/*
 * Builds the meshes for things to wear: clothes on the human's bones, bags without bones, and hats
 * and gloves once more as loose objects. All hands a drawing method to Worn, which sets up the
 * model, the bones and one mesh and then lets the method draw. Clothes start from a body part
 * drawn by HumanParts and lay further pieces over it. Skin on the Shape stays in force until it is
 * set again, so a piece follows the bones that were chosen last before it.
 */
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

    /// <summary>
    /// Used twice: All draws each hat inside HumanParts.Head, and LaidOut draws it alone under the
    /// same name. The hat methods set no Skin: worn, they take the binding in force during that
    /// call, and alone they are given no skeleton to bind to. A bone set inside a hat would reach
    /// both versions.
    /// </summary>
    private static readonly (string Name, Action<Shape> Make)[] s_hats = [("Head_02", Cap), ("Head_03", HardHat), ("Head_04", Helmet)];

    public static IEnumerable<(string Name, Model Model)> All()
    {
        yield return Worn("TShirt_02", s => HumanParts.Torso(s, Color.Parse("#D6CDB6")));
        yield return Worn("Jacket_03", Jacket);
        yield return Worn("Vest_04", Vest);

        yield return Worn("Pants_02", s => HumanParts.Legs(s, Color.Parse("#4A6C9C"), s_leather));
        yield return Worn("Pants_03", Cargo);
        yield return Worn("Pants_04", Padded);

        yield return Worn("Shoes_02", s => HumanParts.Feet(s, Color.Parse("#C9C3B4"), Color.Parse("#A8402F")));
        yield return Worn("Boots_03", s => HumanParts.Feet(s, s_leather.Times(1.15f), s_rubber, shaft: 0.3f));
        yield return Worn("Boots_04", Greaves);

        yield return Worn("Gloves_02", Gloves);

        foreach (var (name, hat) in s_hats)
        {
            yield return Worn(name, s => HumanParts.Head(s, () =>
            {
                HumanParts.BackHair(s);
                hat(s);
            }));
        }

        // Bags do not go through Worn: they get no skeleton and set no Skin, so each is one stiff
        // model with its origin on the ground.
        yield return ("Backpack_01", Model.Of("Backpack_01", Satchel));
        yield return ("Backpack_02", Model.Of("Backpack_02", s => Backpack(s, Color.Parse("#5B8050"))));
        yield return ("Backpack_03", Model.Of("Backpack_03", ExpeditionPack));
    }

    /// <summary>Hats and gloves as they lie there, without a head or hands.</summary>
    public static IEnumerable<(string Name, Model Model)> LaidOut() =>
        [.. s_hats.Select(h => (h.Name, Model.Of(h.Name, h.Make))), ("Gloves_02", Model.Of("Gloves_02", PairOfGloves))];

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
        var cloth = Color.Parse("#8A4E2C");
        HumanParts.Torso(s, cloth, sleeve: 2, thick: 0.014f);
        s.Skin = Flesh.On(Bone.Chest);
        // A turned-up collar, and a zip up to it.
        s.Tube(cloth.Times(0.8f), new(0, 1.46f, -0.018f, 0.09f, 0.084f), new(0, 1.535f, -0.024f, 0.084f, 0.08f));
        // The zip crosses the borders of three bones. It reaches from 1.01 to 1.43, so its lower
        // end follows hips and spine and its upper end the chest alone.
        s.Skin = Flesh.Chain(0.09f, (Bone.Hips, 0), (Bone.Spine, 1.07f), (Bone.Chest, 1.22f));
        s.Box(new Vector3(0, 1.22f, 0.116f), new Vector3(0.014f, 0.42f, 0.024f), Color.Parse("#7A8286"));
        foreach (var side in HumanParts.Sides) s.Box(new Vector3(side * 0.085f, 1.04f, 0.115f), new Vector3(0.075f, 0.07f, 0.022f), cloth.Times(0.85f));
    }

    private static void Vest(Shape s)
    {
        HumanParts.Torso(s, Color.Parse("#59636B"), sleeve: 2, thick: 0.004f);
        var plate = Color.Parse("#D08A2E");
        // The hips are left out, so the plate's lower edge at 1.06 follows the spine alone and the
        // hips can turn under it.
        s.Skin = Flesh.Chain(0.09f, (Bone.Spine, 0), (Bone.Chest, 1.22f));
        s.Tube(
            i => plate.Times(i == 0 ? 0.8f : 1), new(0, 1.06f, -0.003f, 0.163f, 0.124f), new(0, 1.1f, -0.003f, 0.165f, 0.126f),
            new(0, 1.26f, 0, 0.188f, 0.142f), new(0, 1.38f, -0.006f, 0.19f, 0.138f), new(0, 1.46f, -0.014f, 0.13f, 0.092f));
        foreach (var x in (float[])[-0.09f, 0, 0.09f]) s.Box(new Vector3(x, 1.14f, 0.135f), new Vector3(0.07f, 0.09f, 0.04f), plate.Times(0.72f), 0.008f);
        foreach (var side in HumanParts.Sides)
        {
            // Shoulder plates go with the upper arms, not with the plate on the chest, so they
            // lift with the arm.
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
            // The pad reaches from 0.425 to 0.555, across the knee, but hangs on the shin alone,
            // so it stays stiff when the leg bends. The plate further up is bound to the thigh in
            // the same way.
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
            // Cuffs go with the forearm, so the hand can turn at the wrist without dragging them
            // along.
            s.Skin = Flesh.On(side < 0 ? Bone.ForearmL : Bone.ForearmR);
            s.Tube(Color.Parse("#B0542C"), new(side * 0.21f, 0.865f, 0, 0.038f, 0.042f), new(side * 0.209f, 0.93f, -0.002f, 0.046f, 0.05f));
        }
    }

    private static void Cap(Shape s)
    {
        var cloth = Color.Parse("#B23A2E");
        s.Tube(cloth, new(0, 1.725f, -0.008f, 0.088f, 0.106f), new(0, 1.775f, -0.006f, 0.084f, 0.102f), new(0, 1.82f, -0.008f, 0.05f, 0.062f));
        // The peak tilts about the point given to At, at the cap's front edge. It spans z -0.01 to
        // 0.11 from there, so its back edge stays inside the cap and no gap opens between them.
        s.At(new Vector3(0, 1.732f, 0.085f), () => s.Box(new Vector3(0, 0, 0.05f), new Vector3(0.14f, 0.016f, 0.12f), cloth.Times(0.72f)), new Vector3(20, 0, 0));
    }

    private static void HardHat(Shape s)
    {
        var plastic = Color.Parse("#E8AE30");
        // The brim is moved forward as well as widened: its front is at 0.012 + 0.144 = 0.156
        // against the shell's 0.11, while at the back it stands out by only 0.01.
        s.Tube(plastic.Times(0.9f), new(0, 1.712f, 0.012f, 0.112f, 0.144f), new(0, 1.726f, 0.006f, 0.108f, 0.136f));
        s.Tube(plastic, new(0, 1.724f, -0.006f, 0.098f, 0.116f), new(0, 1.775f, -0.006f, 0.094f, 0.112f), new(0, 1.82f, -0.008f, 0.07f, 0.086f), new(0, 1.842f, -0.01f, 0.036f, 0.05f));
        s.Box(new Vector3(0, 1.8f, -0.008f), new Vector3(0.036f, 0.11f, 0.17f), plastic.Times(1.12f), 0.02f);
    }

    /// <summary>A pot with a welder's mask in front.</summary>
    private static void Helmet(Shape s)
    {
        s.Tube(
            i => i == 0 ? s_steel.Times(0.7f) : s_steel, new(0, 1.66f, -0.014f, 0.1f, 0.114f), new(0, 1.7f, -0.01f, 0.1f, 0.116f),
            new(0, 1.77f, -0.008f, 0.094f, 0.112f), new(0, 1.83f, -0.01f, 0.056f, 0.072f));
        s.Box(new Vector3(0, 1.79f, -0.008f), new Vector3(0.035f, 0.09f, 0.2f), Color.Parse("#D08A2E"), 0.01f);
        s.Tube(s_steel.Times(0.62f), new(0, 1.575f, 0.055f, 0.05f, 0.055f), new(0, 1.63f, 0.045f, 0.08f, 0.088f), new(0, 1.735f, 0.035f, 0.09f, 0.1f));
        s.Box(new Vector3(0, 1.69f, 0.135f), new Vector3(0.12f, 0.05f, 0.022f), s_rubber);
        // The pane's front is at 0.151 and that of the dark frame at 0.146. It has to stand out a
        // little, or the frame would hide it.
        s.Box(new Vector3(0, 1.69f, 0.14f), new Vector3(0.096f, 0.028f, 0.022f), Color.Parse("#E39A3B"));
    }

    private static void PairOfGloves(Shape s)
    {
        // The scale mirrors x when side is 1. Glove has its thumb at x 0.05, which then lands at
        // -0.05, so both thumbs point to the middle of the pair.
        foreach (var side in HumanParts.Sides) s.At(new Vector3(side * 0.075f, 0, side * 0.03f), Glove, new Vector3(0, 0, side * 14), new Vector3(-side, 1, 1));

        void Glove()
        {
            var leather = Color.Parse("#B98A54");
            s.Box(new Vector3(0, 0.035f, 0), new Vector3(0.125f, 0.07f, 0.06f), Color.Parse("#C8502C"));
            s.Box(new Vector3(0, 0.12f, 0), new Vector3(0.12f, 0.11f, 0.05f), leather, 0.012f);
            for (var finger = 0; finger < 4; finger++)
            {
                // The centre at 0.17 + height / 2 gives the fingers one common lower end, just
                // inside the palm's top of 0.175, whatever their length. The outer two end at
                // 0.255 and the middle two at 0.277.
                var height = 0.085f + (finger is 1 or 2 ? 0.022f : 0);
                s.Box(new Vector3(-0.045f + finger * 0.03f, 0.17f + height / 2, 0), new Vector3(0.026f, height, 0.036f), leather.Times(finger % 2 == 0 ? 1.08f : 0.95f), 0.008f);
            }
            // The box is centred half its height above the point, so the thumb turns about its
            // root.
            s.At(new Vector3(0.05f, 0.09f, 0.005f), () => s.Box(new Vector3(0, 0.05f, 0), new Vector3(0.032f, 0.1f, 0.036f), leather.Times(1.05f), 0.008f), new Vector3(0, 0, -42));
        }
    }

    /// <summary>Bags stand on the ground as they would lie there; straps at the back.</summary>
    private static void Satchel(Shape s)
    {
        var cloth = Color.Parse("#A88A4C");
        // A centre at half the height puts the underside at y 0, on the ground; change both
        // together.
        s.Box(new Vector3(0, 0.13f, 0), new Vector3(0.34f, 0.26f, 0.12f), cloth, 0.03f);
        s.Box(new Vector3(0, 0.18f, 0.062f), new Vector3(0.35f, 0.17f, 0.03f), cloth.Times(0.8f), 0.012f);
        foreach (var side in HumanParts.Sides)
        {
            s.Box(new Vector3(side * 0.09f, 0.12f, 0.08f), new Vector3(0.035f, 0.11f, 0.016f), s_leather);
            s.Box(new Vector3(side * 0.09f, 0.1f, 0.088f), new Vector3(0.045f, 0.035f, 0.014f), Color.Parse("#E0B04A"));
            s.Bar(new Vector3(side * 0.165f, 0.2f, -0.02f), new Vector3(side * 0.1f, 0.38f, -0.03f), 0.016f, 5, s_leather);
        }
        s.Bar(new Vector3(-0.1f, 0.38f, -0.03f), new Vector3(0.1f, 0.38f, -0.03f), 0.016f, 5, s_leather);
    }

    private static void Backpack(Shape s, Color cloth)
    {
        s.Box(new Vector3(0, 0.19f, 0), new Vector3(0.31f, 0.38f, 0.18f), cloth, 0.05f, 0.92f);
        s.Box(new Vector3(0, 0.12f, 0.11f), new Vector3(0.22f, 0.16f, 0.07f), cloth.Times(0.8f), 0.025f);
        s.Box(new Vector3(0, 0.35f, 0.02f), new Vector3(0.31f, 0.11f, 0.22f), cloth.Times(1.2f), 0.04f);
        // The grip ends where the two posts drawn in the loop below arrive, at x ±0.045 and y
        // 0.43.
        s.Bar(new Vector3(-0.045f, 0.43f, -0.05f), new Vector3(0.045f, 0.43f, -0.05f), 0.014f, 5, s_leather);
        foreach (var side in HumanParts.Sides)
        {
            s.Box(new Vector3(side * 0.07f, 0.28f, 0.128f), new Vector3(0.03f, 0.13f, 0.016f), s_leather);
            s.Box(new Vector3(side * 0.07f, 0.245f, 0.136f), new Vector3(0.042f, 0.034f, 0.014f), Color.Parse("#E0B04A"));
            s.Box(new Vector3(side * 0.175f, 0.1f, 0), new Vector3(0.06f, 0.17f, 0.12f), cloth.Times(0.9f), 0.02f);
            s.Bar(new Vector3(side * 0.045f, 0.38f, -0.05f), new Vector3(side * 0.045f, 0.43f, -0.05f), 0.014f, 5, s_leather);
            s.Box(new Vector3(side * 0.09f, 0.22f, -0.1f), new Vector3(0.045f, 0.3f, 0.025f), s_leather);
        }
    }

    private static void ExpeditionPack(Shape s)
    {
        // Scaling about the origin keeps the underside on the ground and takes the lid's top from
        // 0.405 to 0.486. The roll drawn next is outside the scaling, so its height of 0.56 has to
        // be changed by hand along with this.
        s.At(Vector3.Zero, () => Backpack(s, Color.Parse("#B85A30")), scale: new Vector3(1.15f, 1.2f, 1.15f));
        s.Bar(new Vector3(-0.24f, 0.56f, 0), new Vector3(0.24f, 0.56f, 0), 0.075f, 8, Color.Parse("#4E86A8"));
        foreach (var side in HumanParts.Sides) s.Bar(new Vector3(side * 0.12f, 0.56f, 0), new Vector3(side * 0.15f, 0.56f, 0), 0.08f, 8, s_leather);
    }
}
