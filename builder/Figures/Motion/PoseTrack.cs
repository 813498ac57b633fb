/*
 * Interpolates a clip from a few key poses. Add flattens each pose into one row of floats. At
 * reads every channel of that row at its own, slightly late time and builds a new pose from the
 * results. Value blends the two keys around that time with slopes from Slope. Keys must be added
 * in strictly rising time, since the search, Length and the slopes rely on it, and At needs at
 * least one key. A looping track expects its first key at 0 and its last key to repeat the first.
 */
using System.Numerics;

namespace Quarry.Builder.Figures.Motion;

/// <summary>
/// Key poses and smooth movement between them. What stands still between two keys really stands still. The outer parts of
/// the body come a little later than the hips, so that weight travels through the figure.
/// </summary>
internal sealed class PoseTrack(bool loops = false, float drag = 0.03f)
{
    private const int TurnCount = Skeleton.Count;
    /// <summary>
    /// Four numbers a turn, then 21: hips 0 to 2, left foot 3 to 8, right foot 9 to 14, Hold 15,
    /// HoldAt 16 to 18, FreeLegs 19, Rests 20. Numbers, Pose and this sum must change together.
    /// </summary>
    private const int Size = TurnCount * 4 + 21;

    private static readonly float[] s_delays = MakeDelays();

    private readonly List<(float Time, float[] Numbers)> m_keys = [];

    public float Length => m_keys[^1].Time;

    public PoseTrack Add(float time, FigurePose pose)
    {
        m_keys.Add((time, Numbers(pose)));
        if (m_keys.Count < 2) return this;
        // Opposite signs mean the same turn, but the way between them would be the long one.
        var (before, now) = (m_keys[^2].Numbers, m_keys[^1].Numbers);
        for (var i = 0; i < TurnCount * 4; i += 4)
        {
            // A negative dot product marks opposite signs. The key before was already aligned when
            // it was added, so the signs stay consistent along the track.
            if (before[i] * now[i] + before[i + 1] * now[i + 1] + before[i + 2] * now[i + 2] + before[i + 3] * now[i + 3] >= 0) continue;
            for (var j = i; j < i + 4; j++) now[j] = -now[j];
        }
        return this;
    }

    public FigurePose At(float time, Skeleton skeleton)
    {
        var numbers = new float[Size];
        for (var i = 0; i < Size; i++)
        {
            // With the default drag a hand is 2.1 * 0.03 = 0.063 seconds late. Without a loop it
            // therefore reaches its last key only 0.063 seconds after Length, while a loop fetches
            // the time before 0 from its end.
            var own = time - s_delays[i] * drag;
            numbers[i] = Value(i, loops ? own - MathF.Floor(own / Length) * Length : Math.Clamp(own, 0, Length));
        }
        return Pose(numbers, skeleton);
    }

    private float Value(int channel, float time)
    {
        var next = m_keys.FindIndex(k => k.Time >= time);
        if (next <= 0) return m_keys[0].Numbers[channel];
        var (from, to) = (m_keys[next - 1], m_keys[next]);
        var length = to.Time - from.Time;
        var t = (time - from.Time) / length;
        var (a, b) = (from.Numbers[channel], to.Numbers[channel]);
        // Slopes are per second, but the curve runs over t from 0 to 1, so they are scaled by the
        // seconds between the keys.
        var (ma, mb) = (Slope(next - 1, channel) * length, Slope(next, channel) * length);
        var (t2, t3) = (t * t, t * t * t);
        return a * (2 * t3 - 3 * t2 + 1) + ma * (t3 - 2 * t2 + t) + b * (3 * t2 - 2 * t3) + mb * (t3 - t2);
    }

    /// <summary>Flat wherever the movement turns back, so that nothing swings past its key.</summary>
    private float Slope(int key, int channel)
    {
        var (before, after) = (key - 1, key + 1);
        var (timeBefore, timeAfter) = (0f, 0f);
        if (before < 0)
        {
            // The last key is the same moment as the first, so the neighbour is the one before it,
            // a lap earlier. With keys at 0, 0.4 and 1, the first key's neighbour lies at -0.6.
            if (!loops) return 0;
            (before, timeBefore) = (m_keys.Count - 2, -Length);
        }
        if (after >= m_keys.Count)
        {
            if (!loops) return 0;
            (after, timeAfter) = (1, Length);
        }
        var here = m_keys[key];
        var left = (here.Numbers[channel] - m_keys[before].Numbers[channel]) / (here.Time - m_keys[before].Time - timeBefore);
        var right = (m_keys[after].Numbers[channel] - here.Numbers[channel]) / (m_keys[after].Time + timeAfter - here.Time);
        // The harmonic mean stays near the gentler side: slopes of 1 and 3 give 1.5, not 2. A
        // channel equal in two keys has a slope of 0 at both and so doesn't move between them.
        return left * right <= 0 ? 0 : 2 * left * right / (left + right);
    }

    private static float[] Numbers(FigurePose pose)
    {
        var numbers = new float[Size];
        for (var bone = 0; bone < TurnCount; bone++) pose[(Bone)bone].AsVector4().CopyTo(numbers.AsSpan(bone * 4));
        var rest = numbers.AsSpan(TurnCount * 4);
        pose.Hips.CopyTo(rest);
        Write(pose.Left, rest[3..]);
        Write(pose.Right, rest[9..]);
        rest[15] = pose.Hold;
        pose.HoldAt.CopyTo(rest[16..]);
        (rest[19], rest[20]) = (pose.FreeLegs, pose.Rests);
        return numbers;

        static void Write(FootPlace foot, Span<float> to)
        {
            foot.Ground.CopyTo(to);
            (to[3], to[4], to[5]) = (foot.Yaw, foot.Pitch, foot.KneeOut);
        }
    }

    private static FigurePose Pose(float[] numbers, Skeleton skeleton)
    {
        var rest = numbers.AsSpan(TurnCount * 4);
        var pose = new FigurePose(skeleton)
        {
            Hips = new Vector3(rest),
            Left = Read(rest[3..]),
            Right = Read(rest[9..]),
            Hold = rest[15],
            HoldAt = new Vector3(rest[16..]),
            FreeLegs = rest[19],
            Rests = rest[20],
        };
        for (var bone = 0; bone < TurnCount; bone++)
        {
            var n = numbers.AsSpan(bone * 4);
            // Blending the four components one by one doesn't keep the length at 1, which a turn
            // needs.
            pose[(Bone)bone] = Quaternion.Normalize(new Quaternion(n[0], n[1], n[2], n[3]));
        }
        return pose;

        static FootPlace Read(Span<float> from) => new(new Vector3(from), from[3], from[4], from[5]);
    }

    /// <summary>
    /// Bones not listed, such as the hips and legs, and the 21 numbers after the turns keep a delay
    /// of 0, so feet and hips stay in step.
    /// </summary>
    private static float[] MakeDelays()
    {
        var delays = new float[Size];
        foreach (var (bone, delay) in new (Bone, float)[]
        {
            (Bone.Spine, 0.3f), (Bone.Chest, 0.7f), (Bone.Neck, 0.9f), (Bone.Head, 1.2f),
            (Bone.ShoulderL, 0.9f), (Bone.UpperArmL, 1.1f), (Bone.ForearmL, 1.6f), (Bone.HandL, 2.1f), (Bone.GripL, 2.1f),
            (Bone.ShoulderR, 0.9f), (Bone.UpperArmR, 1.1f), (Bone.ForearmR, 1.6f), (Bone.HandR, 2.1f), (Bone.GripR, 2.1f),
        })
        {
            delays.AsSpan((int)bone * 4, 4).Fill(delay);
        }
        return delays;
    }
}
