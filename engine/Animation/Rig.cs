namespace Quarry.Engine.Animation;

/// <summary>Which of a rig's bones and values the tracks of a clip drive; -1 for what the rig lacks.</summary>
internal sealed record ClipBinding(AnimationClip Clip, int[] Bones, int[] Values);

/// <summary>Everything below an object that clips have driven so far, found once by name.</summary>
internal sealed class Rig(Component owner, Func<string, RigValue?> findParameter)
{
    private readonly Dictionary<AnimationClip, ClipBinding> m_bindings = new(ReferenceEqualityComparer.Instance);
    private readonly Dictionary<string, int> m_boneNumbers = [];
    private readonly Dictionary<(string, string, string), int> m_valueNumbers = [];
    private readonly List<Transform> m_bones = [];
    private readonly List<BonePose> m_rest = [];
    private readonly List<RigValue> m_values = [];

    public int BoneCount => m_bones.Count;

    public int ValueCount => m_values.Count;

    public Transform BoneAt(int index) => m_bones[index];

    public ClipBinding Bind(AnimationClip clip) => m_bindings.TryGetValue(clip, out var known) ? known : BindNew(clip);

    /// <summary>Sets a pose to the one in which the object was authored.</summary>
    public void Rest(Pose pose)
    {
        pose.Clear(this);
        for (var i = 0; i < m_rest.Count; i++) pose.Bones[i] = m_rest[i];
    }

    /// <summary>Moves the bones and writes the values that something drives.</summary>
    public void Write(Pose pose)
    {
        for (var i = 0; i < m_bones.Count; i++)
        {
            var bone = m_bones[i];
            if (bone.IsDestroyed) continue;
            ref var wanted = ref pose.Bones[i];
            if (wanted.RotationWeight > 0) bone.LocalRotation = wanted.Rotation;
            if (wanted.PositionWeight > 0) bone.LocalPosition = wanted.Position;
            if (wanted.ScaleWeight > 0) bone.LocalScale = wanted.Scale;
        }
        for (var i = 0; i < m_values.Count; i++)
        {
            var (sum, weight) = pose.Values[i];
            if (m_values[i].Rest is { } rest) m_values[i].Write(sum + rest * MathF.Max(0, 1 - weight));
            else if (weight > 0) m_values[i].Write(sum / weight);
        }
    }

    private ClipBinding BindNew(AnimationClip clip)
    {
        var bones = clip.Bones.Select(t => FindBone(clip, t)).ToArray();
        var values = clip.Curves.Select(c => FindValue(clip, c)).ToArray();
        return m_bindings[clip] = new ClipBinding(clip, bones, values);
    }

    private int FindBone(AnimationClip clip, BoneTrack track)
    {
        if (!m_boneNumbers.TryGetValue(track.Path, out var number))
        {
            number = -1;
            if (FindObject(track.Path) is { } found)
            {
                number = m_bones.Count;
                m_bones.Add(found.Transform);
                m_rest.Add(new BonePose
                {
                    Rotation = found.Transform.LocalRotation,
                    Position = found.Transform.LocalPosition,
                    Scale = found.Transform.LocalScale,
                });
            }
            m_boneNumbers.Add(track.Path, number);
        }
        if (number < 0)
        {
            Report(clip, track.Path);
            return -1;
        }
        // The animator writes only what some clip moves. Everything else stays free for code to set.
        var rest = m_rest[number];
        if (track.Rotations != null) rest.RotationWeight = 1;
        if (track.Positions != null) rest.PositionWeight = 1;
        if (track.Scales != null) rest.ScaleWeight = 1;
        m_rest[number] = rest;
        return number;
    }

    private int FindValue(AnimationClip clip, CurveTrack track)
    {
        var key = (track.Path, track.Field, track.Parameter);
        if (m_valueNumbers.TryGetValue(key, out var number)) return number;
        RigValue? value;
        if (track.Parameter.Length > 0)
        {
            value = findParameter(track.Parameter);
        }
        else
        {
            value = FindObject(track.Path) is { } found ? FieldWriter.Find(found, track.Field) : null;
            if (value == null) Report(clip, $"{track.Path} {track.Field}".Trim());
        }
        number = value == null ? -1 : m_values.Count;
        if (value != null) m_values.Add(value);
        m_valueNumbers.Add(key, number);
        return number;
    }

    private SceneObject? FindObject(string path) => path.Length == 0
        ? owner.Object
        : owner.Object.FindChild(path) ?? owner.Object.FindDescendant(path[(path.LastIndexOf('/') + 1)..]);

    private void Report(AnimationClip clip, string target)
    {
        if (clip.ReportsFirst(target)) EngineLog.Warning($"The clip \"{clip.Name}\" moves \"{target}\", which isn't there.", owner);
    }
}

/// <summary>A number that clips write.</summary>
/// <param name="Rest">What it goes back to where no clip writes it; null if it then keeps its value.</param>
internal sealed record RigValue(Action<float> Write, float? Rest = null);
