/*
 * Each frame, AdvanceFrame moves the playing clip on by scaled time, mixes in the clip that is
 * fading out, writes the pose through the rig and then makes the calls whose moments were passed.
 * Play and CrossFade lead to Start, which only sets the shared fields and leaves the writing to
 * the next frame. While m_playing is null nothing is written.
 */
namespace Quarry.Engine.Animation;

/// <summary>Plays clips without any states: for things that need one or two. What a clip wrote stays when it has ended.</summary>
public sealed class ClipPlayer : AnimatedComponent
{
    private readonly Pose m_pose = new();
    private readonly List<ClipCall> m_calls = [];
    private Rig? m_rig;
    private AnimationClip? m_playing;
    private AnimationClip? m_fading;
    private double m_time;
    private double m_fadingTime;
    private float m_faded;
    private float m_fadeLength;

    [Authored(Meaning = "Played when nothing else is said")] public AnimationClip? Clip { get; set; }

    [Authored(Meaning = "Further clips that can be played by name")] public List<AnimationClip> Clips { get; set; } = [];

    [Authored] public bool PlayOnWake { get; set; } = true;

    [Authored] public float Speed { get; set; } = 1;

    public bool IsPlaying => m_playing != null;

    /// <summary>Seconds since the start of the clip.</summary>
    public float Position
    {
        get => (float)m_time;
        set => m_time = float.IsFinite(value) ? MathF.Max(value, 0) : 0;
    }

    private Rig Rig => m_rig ??= new Rig(this, static _ => null);

    [AuthoredAction]
    public void Play()
    {
        if (Clip != null) Play(Clip);
    }

    public void Play(AnimationClip clip) => Start(clip, 0);

    public void Play(string name)
    {
        if (Find(name) is { } clip) Play(clip);
    }

    /// <summary>Blends to a clip. Asking again for what already plays changes nothing.</summary>
    public void CrossFade(string name, float seconds = 0.3f)
    {
        if (Find(name) is { } clip && clip != m_playing) Start(clip, seconds);
    }

    [AuthoredAction]
    public void Stop() => m_playing = m_fading = null;

    protected override void OnEnable()
    {
        if (PlayOnWake && !IsPlaying) Play();
    }

    protected override void AdvanceFrame(float seconds)
    {
        if (m_playing is not { } clip) return;
        // A negative or non-finite step counts as 0, so the clip stands still. Fades use the same
        // scaled time: at Speed 2, 0.3 seconds of fading take 0.15.
        seconds = float.IsFinite(seconds * Speed) ? MathF.Max(seconds * Speed, 0) : 0;
        var before = m_time;
        m_time += seconds;
        m_fadingTime += seconds;
        m_faded += seconds;
        // Past this line a clip still fading means m_faded is below m_fadeLength, so the division
        // is never by 0. After 0.1 of 0.3 seconds the share is 1/3 and the old clip keeps 2/3.
        if (m_faded >= m_fadeLength) m_fading = null;
        var share = m_fading == null ? 1 : m_faded / m_fadeLength;
        var binding = Rig.Bind(clip);
        var fading = m_fading == null ? null : Rig.Bind(m_fading);
        m_pose.Clear(Rig);
        if (fading != null) m_pose.Add(fading, Moment(fading.Clip, m_fadingTime), 1 - share, false);
        m_pose.Add(binding, Moment(clip, m_time), share, false);
        m_pose.Settle();
        Rig.Write(m_pose);
        // Stopping comes before the calls, so that a clip started by one of them isn't stopped
        // again.
        if (!clip.Loops && m_time >= clip.Length && seconds > 0) Stop();
        Call(clip, before);
    }

    private static float Moment(AnimationClip clip, double time)
    {
        var share = time / clip.Length;
        return (float)(clip.Loops ? share - Math.Floor(share) : Math.Min(share, 1));
    }

    /// <summary>
    /// The old clip's time must be saved before m_time is reset. A fade begun during another drops
    /// the clip that was fading already.
    /// </summary>
    private void Start(AnimationClip clip, float fade)
    {
        (m_fading, m_fadingTime) = (fade > 0 ? m_playing : null, m_time);
        (m_playing, m_time, m_faded, m_fadeLength) = (clip, 0, 0, fade);
    }

    private AnimationClip? Find(string name)
    {
        if (Clip?.Name == name) return Clip;
        foreach (var clip in Clips)
        {
            if (clip.Name == name) return clip;
        }
        EngineLog.Warning($"There is no clip \"{name}\" to play.", this);
        return null;
    }

    private void Call(AnimationClip clip, double before)
    {
        if (clip.Calls.Count == 0) return;
        foreach (var call in clip.Calls)
        {
            var (from, to, at) = (before / clip.Length, m_time / clip.Length, Math.Min(call.At / clip.Length, 1));
            // In a loop the floor rises when the moment is crossed: at 0.25, a step from 0.9 to
            // 1.3 goes from 0 to 1.
            if (clip.Loops ? Math.Floor(to - at) > Math.Floor(from - at) : at >= from && (at < to || to >= 1)) m_calls.Add(call);
        }
        // A call may start a clip and change m_time, so the due ones are gathered first.
        var due = m_calls.ToArray();
        m_calls.Clear();
        foreach (var call in due)
        {
            if (!IsDestroyed) new AuthoredCall { Target = Object, Do = call.Do, Value = call.Value }.Invoke();
        }
    }
}
