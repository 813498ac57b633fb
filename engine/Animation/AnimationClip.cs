using System.Numerics;

namespace Quarry.Engine.Animation;

/// <summary>
/// Recorded movement of named bones, with curves and calls beside it. Comes from a model file or is written as text.
/// </summary>
public sealed class AnimationClip : DataAsset
{
    /// <summary>Length of a clip without any content. Never 0, since times are divided by it.</summary>
    public const float EmptyLength = 1;

    private const float Rate = 30;

    [Authored(Meaning = "By default the last part of the clip's address")] private string m_name = "";
    [Authored(Meaning = "Seconds; by default up to the last key")] private float m_length;

    private HashSet<string>? m_reported;
    private BoneTrack[] m_bones = [];
    private CurveTrack[] m_curves = [];
    private BoneTrack? m_motion;
    private bool m_isReady;

    public string Name => m_name.Length > 0 ? m_name : Address[(Address.LastIndexOf('/') + 1)..];

    /// <summary>Seconds at normal speed.</summary>
    public float Length => Ready().m_length;

    [Authored(Meaning = "Starts over at its end")] public bool Loops { get; set; }

    [Authored(Meaning = "The way of the first bone moves the whole figure instead of the bone")]
    public bool MovesFigure { get; set; }

    [Authored] public List<ClipTrack> Tracks { get; set; } = [];

    [Authored(Meaning = "Operations that the clip calls on its object at certain moments")]
    public List<ClipCall> Calls { get; set; } = [];

    /// <summary>False for empty clips, which only mark a place where another clip is put in.</summary>
    public bool HasData => Bones.Length > 0 || Curves.Length > 0 || Motion != null || Calls.Count > 0;

    internal BoneTrack[] Bones => Ready().m_bones;

    internal CurveTrack[] Curves => Ready().m_curves;

    /// <summary>How the whole figure moves, or null.</summary>
    internal BoneTrack? Motion => Ready().m_motion;

    internal static AnimationClip Of(string name, float length, BoneTrack[]? bones = null, CurveTrack[]? curves = null) =>
        new() { m_name = name, m_length = length, m_bones = bones ?? [], m_curves = curves ?? [] };

    internal static AnimationClip Of(string name, float length, List<ClipTrack> tracks) =>
        new() { m_name = name, m_length = length, Tracks = tracks };

    /// <summary>True the first time a missing target of this clip is mentioned.</summary>
    internal bool ReportsFirst(string target) => (m_reported ??= []).Add(target);

    private AnimationClip Ready() => m_isReady ? this : Prepare();

    private AnimationClip Prepare()
    {
        m_isReady = true;
        if (!(m_length > 0) || !float.IsFinite(m_length)) m_length = Tracks.Select(t => t.End).DefaultIfEmpty().Max();
        if (m_length <= 0) m_length = EmptyLength;
        m_bones = [.. m_bones, .. Tracks.Where(t => t.MovesTransform).GroupBy(t => t.Path).Select(g => ClipTrack.Sample(g, m_length, Rate))];
        m_curves = [.. m_curves, .. Tracks.Where(t => !t.MovesTransform).SelectMany(t => t.ToCurves())];
        if (!MovesFigure || m_bones.Length == 0) return this;
        m_motion = m_bones[0];
        m_bones = m_bones[1..];
        return this;
    }
}

/// <summary>One bone's way, sampled evenly from the clip's start to its end. A single sample stands for all.</summary>
internal sealed record BoneTrack(string Path, Vector3[]? Positions, Quaternion[]? Rotations, Vector3[]? Scales);

/// <summary>A number over time, for a parameter of the animator or for a field of a component.</summary>
internal sealed record CurveTrack(string Path, string Field, string Parameter, Curve Curve);

/// <summary>Calls a marked operation on a component of the animated object.</summary>
public sealed class ClipCall : IAuthoredRecord
{
    [Authored(Meaning = "Seconds from the start of the clip")] public float At { get; set; }

    [Authored(Meaning = "Component.Operation, or just the operation")] public string Do { get; set; } = "";

    [Authored] public string Value { get; set; } = "";
}
