using System.Numerics;
using Quarry.Builder.Figures.Motion;
using Quarry.Builder.Modelling;

namespace Quarry.Builder.Figures.Crowds;

/// <summary>The few bones that can be told apart in a crowd. Each corner of a body follows one of them alone.</summary>
internal static class CrowdRig
{
    public static readonly Bone[] Bones =
    [
        Bone.Hips, Bone.Chest, Bone.Head, Bone.UpperArmL, Bone.ForearmL, Bone.UpperArmR, Bone.ForearmR, Bone.ThighL, Bone.ShinL, Bone.ThighR, Bone.ShinR,
    ];

    public static void AddTo(Model model, ModelNode top)
    {
        foreach (var bone in Bones) model.Bones.Add(model.Add(Skeleton.Name(bone), null, Skeleton.Human[bone], top));
    }

    /// <summary>Moves a bone's part of the body from where it was modelled to where it is in a pose.</summary>
    public static Matrix4x4 Bend(Bone bone, SolvedPose pose) => Matrix4x4.CreateTranslation(-Skeleton.Human[bone]) * World(bone, pose);

    private static Matrix4x4 World(Bone bone, SolvedPose pose)
    {
        if (bone == Bone.Root) return Matrix4x4.Identity;
        var place = bone == Bone.Hips ? pose.Hips : Skeleton.Human.Offset(bone);
        return Matrix4x4.CreateFromQuaternion(pose.Turns[(int)bone]) * Matrix4x4.CreateTranslation(place) * World(Skeleton.Parent(bone), pose);
    }
}
