using System.Numerics;
using Quarry.Builder.Figures.Motion;

namespace Quarry.Builder.Figures.Clips;

/// <summary>How the human stands ready with each kind of weapon; attacks begin and end here.</summary>
internal static class Stances
{
    /// <summary>Where the left hand lies on a long gun.</summary>
    public static readonly Vector3 Barrel = new(0, -0.01f, 0.33f);

    public static readonly Vector3 Handle = new(-0.02f, -0.01f, 0.02f);

    /// <summary>Left foot in front, knees soft.</summary>
    public static FigurePose Ready(float breath = 0) => new FigurePose(Skeleton.Human).With(p =>
    {
        p.Pelvis(new Vector3(0, -0.07f + breath * 0.003f, 0), 4, 18, 0);
        p.Foot(-1, 0.12f, 0.17f, -2);
        p.Foot(1, 0.14f, -0.2f, 38);
        p.Trunk(6 - breath, 4, 0);
        p.Face(4);
    });

    public static FigurePose Fists(float breath = 0) => Ready(breath).With(p =>
    {
        p.Trunk(10 - breath, 6, 0);
        p.Face(2);
        p.Reach(-1, new(-0.13f, 1.3f + breath * 0.006f, 0.38f), new(-0.7f, -1, 0), new(0.25f, 0.75f, 0.6f), new(0.4f, 0.5f, -0.7f));
        p.Reach(1, new(0.14f, 1.28f + breath * 0.006f, 0.22f), new(0.8f, -1, 0), new(-0.25f, 0.8f, 0.5f), new(-0.4f, 0.5f, -0.7f));
    });

    public static FigurePose Club(float breath = 0) => Ready(breath).With(p =>
    {
        p.Reach(1, new(0.33f, 1.13f + breath * 0.006f, 0.12f), new(0.6f, -0.6f, -0.8f), new(-0.1f, 0.15f, 1), new(0.25f, 1, -0.25f));
        p.Reach(-1, new(-0.19f, 1.16f + breath * 0.006f, 0.32f), new(-0.5f, -1, -0.2f), new(0.4f, 0.35f, 0.8f), new(0.3f, 0.9f, -0.3f));
    });

    public static FigurePose Pistol(float breath = 0) => Ready(breath).With(p =>
    {
        // Hips straight: on the move the legs belong to the walk, and the gun must still point ahead.
        p.Pelvis(p.Hips, 4, 4);
        p.Trunk(5, -6, 0);
        p.Face(2);
        p.Reach(1, new(0.05f, 1.36f + breath * 0.005f, 0.42f), new(1, -0.8f, -0.1f), Vector3.UnitZ, Vector3.UnitY);
        (p.Hold, p.HoldAt) = (1, Handle);
    });

    public static FigurePose Rifle(float breath = 0) => Ready(breath).With(p =>
    {
        p.Pelvis(p.Hips, 4, 4);
        p.Trunk(8, 12, 0);
        p.Face(5, 0, 4);
        p.Reach(1, new(0.13f, 1.29f + breath * 0.005f, 0.17f), new(1, -0.55f, -0.1f), Vector3.UnitZ, Vector3.UnitY);
        (p.Hold, p.HoldAt) = (1, Barrel);
    });
}
