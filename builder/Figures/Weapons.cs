using System.Numerics;
using Quarry.Builder.Modelling;
using Quarry.Engine.Drawing;

namespace Quarry.Builder.Figures;

/// <summary>
/// Things for the grip bones: the hand is at the origin, barrels point along z and shafts along y. A little larger than
/// life, so that one sees from above who holds what.
/// </summary>
internal static class Weapons
{
    private static readonly Color s_steel = Color.Parse("#6E777D");
    private static readonly Color s_dark = Color.Parse("#30353A");
    private static readonly Color s_wood = Color.Parse("#8A5A34");

    public static IEnumerable<(string Name, Model Model)> All()
    {
        yield return ("Club", Model.Of("Club", s => Held(s, () =>
        {
            s.Lathe(new Vector3(0, -0.14f, 0), 8, s_wood, new(0.026f, 0), new(0.026f, 0.02f), new(0.016f, 0.035f), new(0.017f, 0.25f));
            s.Lathe(new Vector3(0, 0.11f, 0), 8, s_wood.Times(1.25f), new(0.017f, 0), new(0.036f, 0.3f), new(0.04f, 0.56f), new(0.026f, 0.62f));
        })));
        yield return ("Axe", Model.Of("Axe", s => Held(s, () =>
        {
            s.Box(new Vector3(0, 0.18f, 0), new Vector3(0.028f, 0.74f, 0.04f), s_wood);
            s.Box(new Vector3(0, 0.49f, 0.01f), new Vector3(0.05f, 0.1f, 0.1f), s_dark);
            s.At(new Vector3(0, 0.49f, 0.06f), () => s.Frustum(Vector3.Zero, new(0.02f, 0.05f), new(0.003f, 0.1f), 0.13f, s_steel.Times(1.4f)), new Vector3(90, 0, 0));
        })));
        yield return ("Pistol", Model.Of("Pistol", s => Held(s, () =>
        {
            s.At(Vector3.Zero, () => s.Box(new Vector3(0, -0.02f, -0.005f), new Vector3(0.034f, 0.13f, 0.052f), s_dark), new Vector3(-12, 0, 0));
            s.Box(new Vector3(0, 0.062f, 0.07f), new Vector3(0.036f, 0.05f, 0.25f), s_steel, 0.008f);
            s.Box(new Vector3(0, 0.028f, 0.05f), new Vector3(0.012f, 0.03f, 0.06f), s_dark);
            s.Box(new Vector3(0, 0.094f, 0.18f), new Vector3(0.008f, 0.014f, 0.014f), s_dark);
        })));
        yield return ("Rifle", Model.Of("Rifle", s => Held(s, () =>
        {
            Long(s, s_dark, 0.62f);
            s.At(new Vector3(0, 0.02f, 0.15f), () => s.Box(new Vector3(0, -0.07f, 0), new Vector3(0.03f, 0.17f, 0.06f), s_steel), new Vector3(14, 0, 0));
            s.Box(new Vector3(0, 0.125f, 0.06f), new Vector3(0.032f, 0.03f, 0.16f), s_steel.Times(0.8f));
        })));
        yield return ("Shotgun", Model.Of("Shotgun", s => Held(s, () =>
        {
            Long(s, s_wood, 0.66f);
            s.Box(new Vector3(0, 0.028f, 0.33f), new Vector3(0.05f, 0.045f, 0.17f), s_wood, 0.01f);
        })));
    }

    private static void Held(Shape s, Action make)
    {
        (s.Grain, s.Grounding) = (0.04f, (0, 1));
        make();
    }

    private static void Long(Shape s, Color stock, float barrel)
    {
        s.At(Vector3.Zero, () => s.Box(new Vector3(0, -0.02f, 0), new Vector3(0.034f, 0.12f, 0.05f), stock), new Vector3(-16, 0, 0));
        s.Box(new Vector3(0, 0.065f, 0.08f), new Vector3(0.042f, 0.075f, 0.3f), s_steel.Times(0.85f), 0.01f);
        s.At(new Vector3(0, 0.06f, -0.07f), () => s.Frustum(Vector3.Zero, new(0.02f, 0.03f), new(0.022f, 0.06f), 0.24f, stock, new Vector2(0, -0.03f)), new Vector3(-90, 0, 0));
        s.Bar(new Vector3(0, 0.075f, 0.22f), new Vector3(0, 0.075f, barrel), 0.014f, 6, s_steel);
    }
}
