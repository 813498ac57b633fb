using Quarry.Engine.Animation;

namespace Quarry.Engine.Timelines;

/// <summary>A small play written down: what moves, appears, sounds and burns when, on the objects below its player.</summary>
public sealed class Timeline : DataAsset
{
    [Authored(Meaning = "Seconds; by default up to the end of its last part")] private float m_length;

    private AnimationClip? m_moves;

    [Authored(Meaning = "Places, switches and fields of objects over time, as in clips written as text")]
    public List<ClipTrack> Moves { get; set; } = [];

    [Authored] public List<TimelineTrack> Tracks { get; set; } = [];

    [Authored(Meaning = "Operations that are called at certain moments")]
    public List<TimelineCall> Calls { get; set; } = [];

    public float Length
    {
        get
        {
            if (m_length > 0) return m_length;
            var parts = Tracks.SelectMany(t => t.Clips).Select(c => c.At + c.Length).Concat(Calls.Select(c => c.At));
            return m_length = MathF.Max(parts.Append(Moves.Select(m => m.End).DefaultIfEmpty().Max()).Max(), 0.01f);
        }
    }

    internal AnimationClip? MovesAsClip =>
        Moves.Count == 0 ? null : m_moves ??= AnimationClip.Of(Address[(Address.LastIndexOf('/') + 1)..], Length, Moves);
}

/// <summary>Clips that follow each other on one object.</summary>
public class TimelineTrack : IAuthoredRecord
{
    [Authored(Meaning = "The object below the player; empty for the player's own")] public string Path { get; set; } = "";

    [Authored] public List<TimelineClip> Clips { get; set; } = [];
}

/// <summary>One part of a track. What it does is up to the behaviour that it makes for each player.</summary>
public abstract class TimelineClip : IAuthoredRecord
{
    [Authored(Meaning = "Seconds from the start")] public float At { get; set; }

    [Authored] public float Length { get; set; } = 1;

    [Authored(Meaning = "Seconds in which its weight grows from 0 to 1")] public float FadeIn { get; set; }

    [Authored(Meaning = "Seconds in which its weight falls back to 0")] public float FadeOut { get; set; }

    protected internal abstract PlayableBehaviour CreatePlayable();

    /// <summary>How much it counts at a moment of its own, 0 to 1.</summary>
    internal float WeightAt(float time)
    {
        var grown = FadeIn > 0 ? time / FadeIn : 1;
        var left = FadeOut > 0 ? (Length - time) / FadeOut : 1;
        return Math.Clamp(MathF.Min(grown, left), 0, 1);
    }
}

public sealed class TimelineCall : IAuthoredRecord
{
    [Authored(Meaning = "Seconds from the start")] public float At { get; set; }

    [Authored(Meaning = "The object below the player; empty for the player's own")] public string Path { get; set; } = "";

    [Authored(Meaning = "Component.Operation, or just the operation")] public string Do { get; set; } = "";

    [Authored] public string Value { get; set; } = "";
}
