using System.Numerics;
using Quarry.Engine;

namespace Quarry.Builder.Figures.Motion;

/// <summary>What one frame of a clip needs: the hips' place and every bone's turn.</summary>
internal readonly record struct SolvedPose(Vector3 Hips, Quaternion[] Turns);

/// <summary>Bends the legs so that the feet stand where the pose wants them, and brings the second hand to the weapon.</summary>
internal static class PoseSolver
{
    public static SolvedPose Solve(FigurePose wanted)
    {
        var pose = wanted.With(p => p.Hips += new Vector3(0, -Sinking(p) * (1 - Math.Clamp(p.FreeLegs, 0, 1)), 0));
        foreach (var side in (int[])[-1, 1]) PlaceFoot(pose, side);
        if (pose.Rests > 0)
        {
            pose.Hips -= new Vector3(0, Lowest(pose) * Math.Min(pose.Rests, 1), 0);
            foreach (var side in (int[])[-1, 1]) PlaceFoot(pose, side);
        }
        if (pose.Hold > 0) HoldWithLeft(pose);
        var turns = new Quaternion[Skeleton.Count];
        for (var bone = Bone.Root; bone <= Bone.ToeR; bone++) turns[(int)bone] = Quaternion.Normalize(pose[bone]);
        return new SolvedPose(pose.Skeleton[Bone.Hips] + pose.Hips, turns);
    }

    /// <summary>
    /// How far the hips must go down for the standing feet to stay on the ground. This is what makes a walk rise and fall.
    /// </summary>
    private static float Sinking(FigurePose pose)
    {
        var sinking = 0f;
        foreach (var side in (int[])[-1, 1])
        {
            var foot = side < 0 ? pose.Left : pose.Right;
            var firm = 1 - Math.Clamp(foot.Ground.Y / 0.04f, 0, 1);
            if (firm <= 0) continue;
            var (ankle, _) = Ankle(pose.Skeleton, foot);
            var hip = pose.World(FigurePose.On(side, Bone.ThighL)).Place;
            var reach = LegLength(pose.Skeleton) * 0.992f;
            var flat = (ankle - hip).Flat().Length();
            var highest = ankle.Y + MathF.Sqrt(MathF.Max(reach * reach - flat * flat, 0.04f));
            // Rounds the limit off, or the hips would stop with a jerk.
            var excess = hip.Y - highest;
            const float Soft = 0.012f;
            var needed = excess > Soft ? excess : excess < -Soft ? 0 : (excess + Soft) * (excess + Soft) / (4 * Soft);
            sinking = MathF.Max(sinking, needed * firm);
        }
        return sinking;
    }

    /// <summary>Height of the lowest part of trunk, head and legs; arms give way.</summary>
    private static float Lowest(FigurePose pose)
    {
        var thick = pose.Skeleton[Bone.UpperArmR].X / 0.19f;
        var lowest = float.MaxValue;
        foreach (var (bone, above, radius) in new (Bone, float, float)[]
        {
            (Bone.Hips, -0.04f, 0.115f), (Bone.Spine, 0.05f, 0.105f), (Bone.Chest, 0.1f, 0.125f), (Bone.Head, 0.08f, 0.11f), (Bone.Head, 0.16f, 0.1f),
            (Bone.ShinL, 0, 0.06f), (Bone.ShinR, 0, 0.06f), (Bone.FootL, 0, 0.07f), (Bone.FootR, 0, 0.07f),
        })
        {
            var (place, turn) = pose.World(bone);
            lowest = MathF.Min(lowest, place.Y + Vector3.Transform(new Vector3(0, above, 0), turn).Y - radius * (bone < Bone.ShinL ? thick : 1));
        }
        return lowest;
    }

    private static void PlaceFoot(FigurePose pose, int side)
    {
        var (thigh, shin, sole, toe) = (FigurePose.On(side, Bone.ThighL), FigurePose.On(side, Bone.ShinL), FigurePose.On(side, Bone.FootL), FigurePose.On(side, Bone.ToeL));
        var foot = side < 0 ? pose.Left : pose.Right;
        var (ankle, turn) = Ankle(pose.Skeleton, foot);
        var hips = pose.World(Bone.Hips).Turn;
        // The knee looks where the foot does, and a little where the hips do.
        var knee = (Vector3.Transform(Vector3.UnitZ, Rotations.Yaw(foot.Yaw + side * foot.KneeOut)) * 0.7f + Vector3.Transform(Vector3.UnitZ, hips) * 0.3f).Normalized();
        var (upper, lower) = LimbSolver.Solve(pose.World(thigh).Place, ankle,
            pose.Skeleton.Offset(shin).Length(), pose.Skeleton.Offset(sole).Length(), knee, bendsBack: false);
        // On the ground the toes stay flat while the heel rises.
        var flat = 1 - Math.Clamp(foot.Ground.Y / 0.12f, 0, 1) * 0.8f;
        Blend(thigh, Quaternion.Inverse(hips) * upper);
        Blend(shin, Quaternion.Inverse(upper) * lower);
        Blend(sole, Quaternion.Inverse(lower) * turn);
        Blend(toe, Rotations.Euler(MathF.Min(foot.Pitch, 0) * flat, 0, 0));

        void Blend(Bone bone, Quaternion standing) => pose[bone] = Quaternion.Slerp(standing, pose[bone], Math.Clamp(pose.FreeLegs, 0, 1));
    }

    private static (Vector3 Place, Quaternion Turn) Ankle(Skeleton skeleton, FootPlace foot)
    {
        var height = skeleton[Bone.FootR].Y;
        var ball = skeleton.Offset(Bone.ToeR).Z;
        var pivot = new Vector3(0, 0, foot.Pitch > 0 ? -ball * 0.55f : ball);
        var turn = Rotations.Yaw(foot.Yaw) * Rotations.Euler(-foot.Pitch, 0, 0);
        var rolled = pivot + Vector3.Transform(new Vector3(0, height, 0) - pivot, Rotations.Euler(-foot.Pitch, 0, 0));
        return (foot.Ground + Vector3.Transform(rolled, Rotations.Yaw(foot.Yaw)), turn);
    }

    private static void HoldWithLeft(FigurePose pose)
    {
        var free = pose.With(_ => { });
        var (grip, turn) = pose.World(Bone.GripR);
        var at = grip + Vector3.Transform(pose.HoldAt, turn);
        // Along a barrel the hand lies under it, on a shaft it closes around it like the other one.
        var isShaft = MathF.Abs(pose.HoldAt.Y) > MathF.Abs(pose.HoldAt.Z);
        var fingers = Vector3.Transform(isShaft ? Vector3.UnitZ : new Vector3(0.75f, 0.35f, 0.55f), turn).Normalized();
        var thumb = Vector3.Transform(isShaft ? Vector3.UnitY : new Vector3(-0.5f, 0, 0.8f), turn).Normalized();
        var palm = Vector3.Transform(pose.Skeleton.Offset(Bone.GripL), LimbSolver.Frame(-fingers, thumb));
        pose.Reach(-1, at - palm, new Vector3(-0.6f, -1, -0.1f), fingers, thumb);
        for (var bone = Bone.UpperArmL; bone <= Bone.HandL; bone++) pose[bone] = Quaternion.Slerp(free[bone], pose[bone], Math.Min(pose.Hold, 1));
    }

    private static float LegLength(Skeleton skeleton) => skeleton.Offset(Bone.ShinR).Length() + skeleton.Offset(Bone.FootR).Length();
}
