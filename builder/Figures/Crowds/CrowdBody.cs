/*
 * Builds a crowd figure of few faces as one model: eleven bones and three shapes of falling
 * detail. Make sets up the eye material, the nodes and the bones, then has Build run for each
 * detail with a Shape of its own. Build adds trunk, head, limbs and rags, largely through Part and
 * Box. Skin, Column and Material on the Shape stay in force until they are set again, so they have
 * to be set before the faces they are meant for. Each corner follows a single bone, so parts stay
 * rigid and have to overlap at the joints.
 */
using System.Numerics;
using Quarry.Builder.Modelling;
using Quarry.Engine.Drawing;

namespace Quarry.Builder.Figures.Crowds;

/// <summary>
/// A hunched figure in rags, three times: for the foreground, for where most of the horde is, and for the distance. Its colours
/// come from a picture with one column for each of these.
/// </summary>
internal sealed class CrowdBody
{
    /// <summary>
    /// Has to equal the number of members in Column, since Middle divides by it.
    /// </summary>
    private const float Columns = 8;

    private readonly CrowdLook m_look;
    private readonly Shape m_shape;
    /// <summary>
    /// 0 is the finest and 2 the coarsest, so tests such as m_detail &lt; 2 drop things as the
    /// figure gets farther away.
    /// </summary>
    private readonly int m_detail;
    private readonly int m_sides;
    private readonly int m_eyes;

    private CrowdBody(CrowdLook look, Shape shape, int detail, int eyes)
    {
        (m_look, m_shape, m_detail, m_eyes) = (look, shape, detail, eyes);
        m_sides = detail == 0 ? 6 : detail == 1 ? 4 : 3;
    }

    /// <summary>
    /// The order is that of the picture's columns; moving a member recolours whatever uses it.
    /// </summary>
    private enum Column
    {
        Skin,
        Shirt,
        Trousers,
        Flesh,
        Bone,
        Hair,
        Shoe,
        Eye,
    }

    public static Model Make(CrowdLook look)
    {
        var model = new Model();
        var eyes = model.AddMaterial(new ModelMaterial("Eyes"));
        var top = model.Add(look.Name);
        CrowdRig.AddTo(model, top);
        for (var detail = 0; detail < 3; detail++)
        {
            // Closures share the variable of a for loop, so each takes a copy; one that ran after
            // the loop would otherwise see 3.
            var level = detail;
            model.Add(look.Name + level, s =>
            {
                (s.Grain, s.Grounding) = (0.09f, (0, 1));
                new CrowdBody(look, s, level, eyes).Build();
            }, parent: top);
        }
        return model;
    }

    private void Build()
    {
        Trunk();
        Head();
        // -1 is left and 1 is right; the same number mirrors x.
        foreach (var side in (int[])[-1, 1])
        {
            Arm(side);
            Leg(side);
        }
        if (m_detail < 2) Rags();
    }

    private void Trunk()
    {
        var b = m_look.Bulk;
        // Starts at 0.84 and is closed below, so the open tops of the thighs at 0.93 end inside
        // it.
        Part(Bone.Hips, Column.Trousers, 0.62f, false, true, new(0, 0.84f, 0), new(0.13f, 0.1f), new(0, 1.1f, -0.01f), new(0.12f * b, 0.085f * b));
        var shirt = m_look.IsWild ? Column.Skin : Column.Shirt;
        if (m_detail == 2)
        {
            Part(Bone.Chest, shirt, 0.8f, true, false, new(0, 1.04f, -0.01f), new(0.14f * b, 0.1f * b), new(0, 1.48f, -0.02f), new(0.17f * b, 0.1f * b));
            return;
        }
        // The upper ring here and the lower ring of the next part are the same numbers; change
        // both together or the chest splits at 1.34.
        Part(Bone.Chest, shirt, 0.7f, false, false, new(0, 1.05f, -0.01f), new(0.12f * b, 0.09f * b), new(0, 1.34f, -0.02f), new(0.18f * b, 0.125f * b));
        Part(Bone.Chest, shirt, 0.9f, true, false, new(0, 1.34f, -0.02f), new(0.18f * b, 0.125f * b), new(0, 1.5f, -0.02f), new(0.09f, 0.07f));
    }

    private void Head()
    {
        Part(Bone.Head, Column.Skin, 0.8f, false, true, new(0, 1.5f, 0.035f), new(0.05f, 0.055f), new(0, 1.62f, 0.015f), new(0.075f, 0.095f));
        Part(Bone.Head, m_look.IsWild ? Column.Hair : Column.Skin, 0.92f, true, false, new(0, 1.62f, 0.01f), new(0.078f, 0.1f), new(0, 1.75f, -0.015f), new(0.05f, 0.06f));
        if (m_detail == 0) Box(Bone.Head, Column.Flesh, 0.5f, new(0, 1.515f, 0.085f), new(0.06f, 0.045f, 0.03f));
        // The models for the distance have larger eyes, or they couldn't be seen there.
        var size = 0.012f + m_detail * 0.005f;
        m_shape.Skin = Follow(Bone.Head);
        (m_shape.Material, m_shape.Column) = (m_eyes, Middle(Column.Eye));
        foreach (var x in (float[])[-0.034f, 0.034f])
        {
            // Keeps the eyes ahead of the face: with six sides its front lies at about 0.01 + 0.1
            // * 1.05 * cos 30° = 0.101 where the two head parts meet.
            var z = m_detail == 2 ? 0.125f : 0.112f;
            m_shape.Polygon(Color.White, new(x - size, 1.605f - size, z), new(x + size, 1.605f - size, z), new(x + size, 1.605f + size, z), new(x - size, 1.605f + size, z));
        }
        // Limbs and rags go into the same Shape next and don't set a material themselves, so they
        // would get that of the eyes.
        m_shape.Material = 0;
    }

    private void Arm(int side)
    {
        var (upper, fore) = side < 0 ? (Bone.UpperArmL, Bone.ForearmL) : (Bone.UpperArmR, Bone.ForearmR);
        // Arms take on only half of the extra girth: a Bulk of 1.22 gives 1.11.
        var thick = 0.5f + m_look.Bulk * 0.5f;
        // One sleeve is gone.
        Part(upper, side < 0 && !m_look.IsWild ? Column.Shirt : Column.Skin, 0.8f, m_detail < 2, false,
            new(side * 0.205f, 1.11f, -0.01f), new(0.036f * thick, 0.042f * thick), new(side * 0.19f, 1.44f, -0.01f), new(0.056f * thick, 0.06f * thick));
        // Reaches up to 1.16 while the upper arm ends at 1.11, which covers the elbow when it
        // bends.
        Part(fore, Column.Skin, 0.85f, false, m_detail < 2,
            new(side * 0.21f, 0.83f, 0.005f), new(0.026f, 0.04f), new(side * 0.205f, 1.16f, -0.01f), new(0.04f * thick, 0.045f * thick));
        if (m_detail > 0) return;
        for (var finger = 0; finger < 3; finger++)
        {
            // Each finger is 0.13 long around a middle at 0.77, so its top at 0.835 just enters
            // the forearm, which ends at 0.83.
            var at = new Vector3(side * 0.21f, 0.84f, -0.018f + finger * 0.022f);
            Box(fore, Column.Flesh, 0.7f, at - new Vector3(0, 0.07f, 0), new(0.014f, 0.13f, 0.014f));
        }
    }

    private void Leg(int side)
    {
        var (thigh, shin) = side < 0 ? (Bone.ThighL, Bone.ShinL) : (Bone.ThighR, Bone.ShinR);
        var x = side * 0.092f;
        Part(thigh, Column.Trousers, 0.7f, false, false, new(x, 0.47f, 0), new(0.056f, 0.062f), new(x, 0.93f, 0), new(0.075f, 0.085f));
        // One trouser leg ends at the knee.
        Part(shin, side > 0 ? Column.Skin : Column.Trousers, 0.6f, false, false, new(x, 0.05f, -0.01f), new(0.04f, 0.046f), new(x, 0.52f, 0.005f), new(0.055f, 0.06f));
        // Spans heights 0 to 0.08 and so hides the open end of the shin at 0.05.
        if (m_detail < 2) Box(shin, Column.Shoe, 0.8f, new(x, 0.04f, 0.05f), new(0.085f, 0.08f, 0.25f));
    }

    /// <summary>What hangs and stands off breaks the outline.</summary>
    private void Rags()
    {
        m_shape.Skin = Follow(Bone.Hips);
        m_shape.Column = Middle(m_look.IsWild ? Column.Trousers : Column.Shirt);
        foreach (var (x, z, length) in new (float, float, float)[] { (-0.08f, 0.12f, 0.3f), (0.07f, -0.12f, 0.36f) })
        {
            // A triangle whose tip stands farther out than its upper edge (1.3 against 0.85 of z);
            // the sign of z puts one flap in front and one behind.
            Vector3[] flap = [new(x - 0.07f, 1.06f, z * 0.85f), new(x + 0.06f, 1.06f, z * 0.85f), new(x + 0.02f, 1.06f - length, z * 1.3f)];
            m_shape.Facing(new Color(0.6f, 0.6f, 0.6f), new Vector3(0, 0, z), flap);
        }
        if (!m_look.IsWild || m_detail > 0) return;
        m_shape.Skin = Follow(Bone.Chest);
        m_shape.Column = Middle(Column.Bone);
        // Bones that grew through the shoulders.
        foreach (var x in (float[])[-0.13f, 0.13f])
        {
            // The last angle is 15.6 on one side and -15.6 on the other, so the two spikes mirror
            // each other.
            m_shape.At(new Vector3(x, 1.42f, -0.06f), () => m_shape.Lathe(Vector3.Zero, 3, new Color(0.9f, 0.9f, 0.9f), new(0.035f, 0), new(0.001f, 0.24f)), new Vector3(-44, 0, x * -120));
        }
    }

    /// <summary>Something between two cross-sections, each with a middle and half sizes; open ends are hidden in the next part.</summary>
    private void Part(Bone bone, Column column, float bright, bool top, bool foot, Vector3 low, Vector2 lowHalf, Vector3 high, Vector2 highHalf)
    {
        m_shape.Skin = Follow(bone);
        m_shape.Column = Middle(column);
        var (from, to) = (Ring(low, lowHalf), Ring(high, highHalf));
        var gray = new Color(bright, bright, bright).Times(1.12f);
        m_shape.Bridge(from, to, gray);
        if (top) m_shape.Polygon(gray.Times(1.1f), to);
        // Rings run counterclockwise seen from above, which suits the top; the underside needs
        // them reversed to face down.
        if (foot) m_shape.Polygon(gray.Times(0.7f), [.. from.Reverse()]);
    }

    private void Box(Bone bone, Column column, float bright, Vector3 center, Vector3 size)
    {
        m_shape.Skin = Follow(bone);
        m_shape.Column = Middle(column);
        m_shape.Box(center, size, new Color(bright, bright, bright));
    }

    private Vector3[] Ring(Vector3 center, Vector2 half)
    {
        var ring = new Vector3[m_sides];
        for (var i = 0; i < m_sides; i++)
        {
            // The half step puts a flat side in front instead of a corner: three sides have their
            // corners 60, 180 and 300 degrees from +Z.
            var (sin, cos) = MathF.SinCos(MathF.Tau * (i + 0.5f) / m_sides);
            // Few sides cut corners off; larger ones give the same girth.
            ring[i] = center + new Vector3(sin * half.X, 0, cos * half.Y) * (m_sides == 3 ? 1.45f : m_sides == 4 ? 1.25f : 1.05f);
        }
        return ring;
    }

    /// <summary>
    /// Aims at the middle of a column, away from its neighbours: Skin is 0.5 / 8 = 0.0625 and Eye
    /// 7.5 / 8 = 0.9375.
    /// </summary>
    private static float Middle(Column column) => ((int)column + 0.5f) / Columns;

    private static Func<Vector3, BoneWeights> Follow(Bone bone)
    {
        // The index counts in CrowdRig.Bones, the order in which AddTo fills the model's bones and
        // ClipBaker writes matrices. A bone missing there would give -1, so parts may only name
        // bones from that list.
        var index = Array.IndexOf(CrowdRig.Bones, bone);
        return _ => BoneWeights.One(index);
    }
}
