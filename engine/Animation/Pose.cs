using System.Numerics;

namespace Quarry.Engine.Animation;

/// <summary>The values that clips give one bone, as sums with the weights that went into them.</summary>
internal struct BonePose
{
    public Quaternion Rotation;
    public Vector3 Position;
    public float RotationWeight;
    public Vector3 Scale;
    public float PositionWeight;
    public float ScaleWeight;
}

/// <summary>Place of everything that a rig animates, mixed from clips. Numbers are those of the rig's bones and values.</summary>
internal sealed class Pose
{
    public BonePose[] Bones = [];
    public (float Sum, float Weight)[] Values = [];
    public Vector3 MotionPosition;
    public Quaternion MotionRotation;
    public float MotionWeight;

    public void Clear(Rig rig)
    {
        Array.Clear(Bones);
        Array.Clear(Values);
        Fit(rig);
        (MotionPosition, MotionRotation, MotionWeight) = (Vector3.Zero, default, 0);
    }

    /// <summary>Makes room for bones that the rig has met since.</summary>
    public void Fit(Rig rig)
    {
        if (Bones.Length < rig.BoneCount) Array.Resize(ref Bones, rig.BoneCount + 8);
        if (Values.Length < rig.ValueCount) Array.Resize(ref Values, rig.ValueCount + 2);
    }

    /// <summary>Adds a clip's moment, a share of its length.</summary>
    /// <param name="additive">Adds the change since the clip's first moment instead of the pose itself.</param>
    public void Add(ClipBinding binding, float moment, float weight, bool additive)
    {
        var tracks = binding.Clip.Bones;
        for (var i = 0; i < tracks.Length; i++)
        {
            var slot = binding.Bones[i];
            if (slot < 0) continue;
            ref var bone = ref Bones[slot];
            var track = tracks[i];
            if (track.Rotations is { } rotations)
            {
                var turn = At(rotations, moment);
                if (additive) turn = Quaternion.Conjugate(rotations[0]) * turn;
                // A rotation can be written with either sign. Both must have the same one here, or their sum would cancel out.
                bone.Rotation += turn * (Quaternion.Dot(bone.Rotation, turn) < 0 ? -weight : weight);
                bone.RotationWeight += weight;
            }
            if (track.Positions is { } positions)
            {
                bone.Position += (At(positions, moment) - (additive ? positions[0] : Vector3.Zero)) * weight;
                bone.PositionWeight += weight;
            }
            if (track.Scales is { } scales && !additive)
            {
                bone.Scale += At(scales, moment) * weight;
                bone.ScaleWeight += weight;
            }
        }
        var curves = binding.Clip.Curves;
        for (var i = 0; i < curves.Length; i++)
        {
            var slot = binding.Values[i];
            if (slot < 0) continue;
            Values[slot].Sum += curves[i].Curve.At(moment * binding.Clip.Length) * weight;
            Values[slot].Weight += weight;
        }
    }

    /// <summary>Adds a pose kept from before.</summary>
    public void Add(Pose kept, float weight)
    {
        for (var i = 0; i < Math.Min(Bones.Length, kept.Bones.Length); i++)
        {
            ref var bone = ref Bones[i];
            ref var from = ref kept.Bones[i];
            bone.Rotation += from.Rotation * (Quaternion.Dot(bone.Rotation, from.Rotation) < 0 ? -weight : weight);
            bone.RotationWeight += from.RotationWeight * weight;
            bone.Position += from.Position * weight;
            bone.PositionWeight += from.PositionWeight * weight;
            bone.Scale += from.Scale * weight;
            bone.ScaleWeight += from.ScaleWeight * weight;
        }
        for (var i = 0; i < Math.Min(Values.Length, kept.Values.Length); i++)
        {
            Values[i].Sum += kept.Values[i].Sum * weight;
            Values[i].Weight += kept.Values[i].Weight * weight;
        }
    }

    /// <summary>Turns the weighted sums into final values, for a pose that isn't laid over another one.</summary>
    public void Settle()
    {
        for (var i = 0; i < Bones.Length; i++)
        {
            ref var bone = ref Bones[i];
            if (bone.Rotation.LengthSquared() > 1e-6f) bone.Rotation = Quaternion.Normalize(bone.Rotation);
            else bone.RotationWeight = 0;
            if (bone.PositionWeight > 0) bone.Position /= bone.PositionWeight;
            if (bone.ScaleWeight > 0) bone.Scale /= bone.ScaleWeight;
        }
    }

    /// <summary>Adds how far a clip moved the whole figure between two moments.</summary>
    public void AddMotion(AnimationClip clip, double from, double to, float weight)
    {
        if (clip.Motion is not { } motion || to <= from) return;
        var (fromPlace, fromTurn) = MotionAt(motion, clip.Loops, from);
        var (toPlace, toTurn) = MotionAt(motion, clip.Loops, to);
        var back = Quaternion.Conjugate(fromTurn);
        MotionPosition += Vector3.Transform(toPlace - fromPlace, back) * weight;
        var turn = back * toTurn;
        MotionRotation += turn * (turn.W < 0 ? -weight : weight);
        MotionWeight += weight;
    }

    public void CopyFrom(Pose other)
    {
        if (Bones.Length < other.Bones.Length) Bones = new BonePose[other.Bones.Length];
        if (Values.Length < other.Values.Length) Values = new (float, float)[other.Values.Length];
        other.Bones.CopyTo(Bones, 0);
        other.Values.CopyTo(Values, 0);
    }

    private static (Vector3, Quaternion) MotionAt(BoneTrack motion, bool loops, double moment)
    {
        var whole = loops ? (int)Math.Floor(moment) : 0;
        var share = (float)Math.Clamp(moment - whole, 0, 1);
        var place = motion.Positions is { } p ? At(p, share) : Vector3.Zero;
        var turn = motion.Rotations is { } r ? Quaternion.Normalize(At(r, share)) : Quaternion.Identity;
        // A looping clip carries the figure on from where the last round ended. Rotations aren't added up in this way.
        if (whole > 0 && motion.Positions is { } way) place += (way[^1] - way[0]) * whole;
        return (place, turn);
    }

    private static Quaternion At(Quaternion[] samples, float moment)
    {
        var at = moment * (samples.Length - 1);
        var i = (int)at;
        return i >= samples.Length - 1 ? samples[^1] : samples[i] * (1 - (at - i)) + samples[i + 1] * (at - i);
    }

    private static Vector3 At(Vector3[] samples, float moment)
    {
        var at = moment * (samples.Length - 1);
        var i = (int)at;
        return i >= samples.Length - 1 ? samples[^1] : Vector3.Lerp(samples[i], samples[i + 1], at - i);
    }
}
