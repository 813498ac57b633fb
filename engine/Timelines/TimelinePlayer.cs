using Quarry.Engine.Animation;

namespace Quarry.Engine.Timelines;

/// <summary>
/// Plays a timeline on the objects below its own. What the timeline wrote last stays when it has ended or was stopped.
/// </summary>
public sealed class TimelinePlayer : AnimatedComponent
{
    private readonly List<Part> m_parts = [];
    private ClipPoser? m_poser;
    private Timeline? m_bound;
    private float m_time;
    private bool m_isNew;

    /// <summary>Raised inside <see cref="Stop"/>, or from the frame in which the timeline ends.</summary>
    public event Action<TimelinePlayer>? Stopped;

    /// <summary>May be none: playing that ends in the next frame. Changing it in mid-play raises nothing.</summary>
    [Authored] public Timeline? Asset { get; set; }

    [Authored(Meaning = "Starts whenever its object becomes active. Others can still switch that off in their own wake")]
    public bool PlayOnWake { get; set; } = true;

    [Authored(Meaning = "Where playing begins")] public float StartTime { get; set; }

    [Authored] public bool Loops { get; set; }

    public bool IsPlaying { get; private set; }

    public float Duration => Asset?.Length ?? 0;

    /// <summary>Seconds since the timeline's start. To show a moment at once, set it and <see cref="Evaluate"/>.</summary>
    public float Position
    {
        get => m_time;
        set => m_time = float.IsFinite(value) ? MathF.Max(value, 0) : 0;
    }

    /// <summary>From the start, or from a position that was set while it stood still. An inactive player doesn't play.</summary>
    [AuthoredAction]
    public void Play()
    {
        if (!IsActiveAndEnabled) return;
        if (IsPlaying) m_time = StartTime;
        m_isNew = false;
        IsPlaying = true;
        // Shows the first moment already in this frame, or objects would be drawn in their old places once.
        Evaluate();
    }

    [AuthoredAction]
    public void JumpTo(float seconds) => Position = seconds;

    [AuthoredAction]
    public void Stop()
    {
        if (!IsPlaying) return;
        IsPlaying = false;
        m_time = StartTime;
        foreach (var part in m_parts) part.Leave();
        Raise();
    }

    /// <summary>Poses everything as it is at this position, without playing.</summary>
    public void Evaluate()
    {
        if (Asset is not { } asset) return;
        if (asset != m_bound) Bind(asset);
        if (asset.MovesAsClip is { } moves) (m_poser ??= new ClipPoser(this)).Show(moves, m_time);
        foreach (var part in m_parts) part.Show(m_time);
    }

    /// <summary>For a timeline that was broken off: what it moves is where it would have left it. Parts that hadn't begun stay out.</summary>
    public void ShowEnd()
    {
        m_time = Duration;
        Evaluate();
        m_time = StartTime;
    }

    protected override void OnWake() => m_time = StartTime;

    protected override void OnEnable() => m_isNew = true;

    /// <summary>An object that is switched off ends its timeline, so that code waiting for the end goes on.</summary>
    protected override void OnDisable() => Stop();

    protected override void AdvanceFrame(float seconds)
    {
        if (m_isNew)
        {
            m_isNew = false;
            if (PlayOnWake && !IsPlaying) Play();
        }
        if (!IsPlaying) return;
        var (from, length) = (m_time, Duration);
        m_time = MathF.Min(from + seconds, length);
        Evaluate();
        Call(from, m_time);
        // One of the calls may have stopped the timeline or started it again.
        if (!IsPlaying || m_time < length) return;
        if (Loops && length > 0) m_time = 0;
        else Stop();
    }

    private void Bind(Timeline asset)
    {
        foreach (var part in m_parts) part.Leave();
        m_parts.Clear();
        m_bound = asset;
        foreach (var track in asset.Tracks)
        {
            if (Find(track.Path) is not { } target) continue;
            foreach (var clip in track.Clips) m_parts.Add(new Part(clip, target));
        }
    }

    private void Call(float from, float to)
    {
        if (Asset is not { Calls.Count: > 0 } asset) return;
        foreach (var call in asset.Calls.ToArray())
        {
            var isDue = call.At >= from && (call.At < to || call.At <= to && to >= asset.Length);
            if (isDue && Find(call.Path) is { } target) new AuthoredCall { Target = target, Do = call.Do, Value = call.Value }.Invoke();
            if (!IsPlaying) return;
        }
    }

    private SceneObject? Find(string path)
    {
        if (path.Length == 0) return Object;
        var found = Object.FindChild(path) ?? Object.FindDescendant(path[(path.LastIndexOf('/') + 1)..]);
        if (found == null) EngineLog.Warning($"The timeline \"{Asset?.Address}\" needs \"{path}\", which isn't there.", this);
        return found;
    }

    private void Raise()
    {
        foreach (var handler in Delegate.EnumerateInvocationList(Stopped))
        {
            try
            {
                handler(this);
            }
            catch (Exception e)
            {
                EngineLog.Exception(e, this);
            }
        }
    }

    /// <summary>One clip as this player plays it.</summary>
    private sealed class Part
    {
        private readonly TimelineClip m_clip;
        private readonly PlayableBehaviour m_behaviour;
        private bool m_isInside;

        public Part(TimelineClip clip, SceneObject target)
        {
            m_clip = clip;
            m_behaviour = clip.CreatePlayable();
            m_behaviour.Target = target;
            m_behaviour.OnPlayableCreate();
        }

        public void Show(float time)
        {
            var own = time - m_clip.At;
            if (own >= 0 && own < m_clip.Length)
            {
                if (!m_isInside)
                {
                    m_isInside = true;
                    m_behaviour.OnBegin();
                }
                m_behaviour.ProcessFrame(own, m_clip.WeightAt(own));
                return;
            }
            if (!m_isInside) return;
            // Shows the clip's exact end, which frames seldom hit, so that a fade is complete.
            if (own >= m_clip.Length) m_behaviour.ProcessFrame(m_clip.Length, m_clip.WeightAt(m_clip.Length));
            Leave();
        }

        public void Leave()
        {
            if (!m_isInside) return;
            m_isInside = false;
            if (m_behaviour.Target.IsAlive()) m_behaviour.OnEnd();
        }
    }
}
