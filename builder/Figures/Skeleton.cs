using System.Numerics;
using Quarry.Builder.Modelling;
using Quarry.Engine;

namespace Quarry.Builder.Figures;

/// <summary>The bones that all figures share; clothes and weapons find them by name.</summary>
internal enum Bone
{
    Root,
    Hips,
    Spine,
    Chest,
    Neck,
    Head,
    ShoulderL,
    UpperArmL,
    ForearmL,
    HandL,
    GripL,
    ShoulderR,
    UpperArmR,
    ForearmR,
    HandR,
    GripR,
    ThighL,
    ShinL,
    FootL,
    ToeL,
    ThighR,
    ShinR,
    FootR,
    ToeR,
}

/// <summary>
/// Where the bones are while the figure stands upright with hanging arms. All of them look forward then, so that a turn
/// means the same for each; only the grips are turned: what is held points along z, away from the forearm, with y
/// towards the thumb.
/// </summary>
internal sealed class Skeleton
{
    public const int Count = (int)Bone.ToeR + 1;

    /// <summary>From the left side's bone to the same one on the right.</summary>
    public const int ArmStep = Bone.ShoulderR - Bone.ShoulderL;
    public const int LegStep = Bone.ThighR - Bone.ThighL;

    private static readonly Bone[] s_parents =
    [
        Bone.Root, Bone.Root, Bone.Hips, Bone.Spine, Bone.Chest, Bone.Neck,
        Bone.Chest, Bone.ShoulderL, Bone.UpperArmL, Bone.ForearmL, Bone.HandL,
        Bone.Chest, Bone.ShoulderR, Bone.UpperArmR, Bone.ForearmR, Bone.HandR,
        Bone.Hips, Bone.ThighL, Bone.ShinL, Bone.FootL,
        Bone.Hips, Bone.ThighR, Bone.ShinR, Bone.FootR,
    ];

    private readonly Vector3[] m_places = new Vector3[Count];

    private Skeleton(Vector3 hips, Vector3 spine, Vector3 chest, Vector3 neck, Vector3 head, Vector3[] arm, Vector3[] leg)
    {
        (this[Bone.Hips], this[Bone.Spine], this[Bone.Chest], this[Bone.Neck], this[Bone.Head]) = (hips, spine, chest, neck, head);
        // Given for the right side.
        for (var i = 0; i < arm.Length; i++) (this[Bone.ShoulderR + i], this[Bone.ShoulderL + i]) = (arm[i], arm[i] with { X = -arm[i].X });
        for (var i = 0; i < leg.Length; i++) (this[Bone.ThighR + i], this[Bone.ThighL + i]) = (leg[i], leg[i] with { X = -leg[i].X });
    }

    public static Skeleton Human { get; } = new(
        hips: new(0, 0.96f, 0), spine: new(0, 1.08f, -0.01f), chest: new(0, 1.24f, -0.015f), neck: new(0, 1.475f, -0.015f), head: new(0, 1.56f, 0),
        arm: [new(0.04f, 1.42f, -0.01f), new(0.19f, 1.41f, -0.01f), new(0.205f, 1.135f, -0.01f), new(0.21f, 0.88f, 0), new(0.21f, 0.8f, 0.012f)],
        leg: [new(0.092f, 0.92f, 0), new(0.092f, 0.5f, 0.005f), new(0.092f, 0.09f, -0.01f), new(0.092f, 0.03f, 0.12f)]);

    /// <summary>Half a head taller, twice as wide, with arms down to the knees.</summary>
    public static Skeleton Brute { get; } = new(
        hips: new(0, 1.02f, 0), spine: new(0, 1.18f, -0.02f), chest: new(0, 1.42f, -0.03f), neck: new(0, 1.76f, 0.1f), head: new(0, 1.84f, 0.17f),
        arm: [new(0.1f, 1.72f, 0), new(0.4f, 1.7f, 0), new(0.46f, 1.27f, 0), new(0.48f, 0.83f, 0.02f), new(0.48f, 0.68f, 0.04f)],
        leg: [new(0.17f, 0.97f, 0), new(0.18f, 0.54f, 0.01f), new(0.18f, 0.11f, -0.02f), new(0.18f, 0.04f, 0.15f)]);

    public Vector3 this[Bone bone]
    {
        get => m_places[(int)bone];
        private set => m_places[(int)bone] = value;
    }

    public static Bone Parent(Bone bone) => s_parents[(int)bone];

    /// <summary>Place within the parent bone.</summary>
    public Vector3 Offset(Bone bone) => bone == Bone.Root ? Vector3.Zero : this[bone] - this[Parent(bone)];

    public static Quaternion Rest(Bone bone) => bone is Bone.GripL or Bone.GripR ? Rotations.Euler(90, 0, 0) : Quaternion.Identity;

    public static string Name(Bone bone) => char.ToLowerInvariant(bone.ToString()[0]) + bone.ToString()[1..];

    /// <summary>Adds one node a bone, which the model's shapes can then follow.</summary>
    public void AddTo(Model model, ModelNode? parent)
    {
        for (var bone = Bone.Root; bone <= Bone.ToeR; bone++)
        {
            var node = model.Add(Name(bone), null, Offset(bone), bone == Bone.Root ? parent : model.Bones[(int)Parent(bone)]);
            node.Rotation = Rest(bone);
            model.Bones.Add(node);
        }
    }
}
