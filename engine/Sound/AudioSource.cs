namespace Quarry.Engine.Sound;

/// <summary>Plays one clip, equally loud wherever its object is. For code that has no banks and sound events, such as the hub.</summary>
public sealed class AudioSource : Component
{
    /// <summary>Looping clips fade in and out for this many seconds, since music that starts or stops abruptly is startling.</summary>
    private const float LoopFade = 0.6f;

    private static readonly List<AudioSource> s_active = [];

    /// <summary>Follows <see cref="ListenerVolume"/>: up at once, down slowly.</summary>
    private static float s_heard;

    private Voice? m_voice;
    private bool m_isPaused;

    /// <summary>The volume of all audio sources together, independent of that of the sound events. 0 until the hub is opened.</summary>
    public static float ListenerVolume
    {
        get;
        set
        {
            field = value;
            s_heard = Math.Max(s_heard, value);
        }
    }

    [Authored] public AudioClip? Clip { get; set; }

    [Authored] public float Volume { get; set; } = 1;

    /// <summary>The group of sounds whose volume also applies here, such as music; null for none.</summary>
    public SoundBus? Bus { get; set; }

    [Authored] public float Pitch { get; set; } = 1;

    [Authored] public bool Loop { get; set; }

    [Authored(Meaning = "Is heard while all other sound is held")] public bool IgnoresPause { get; set; }

    public bool IsPlaying => m_voice is { IsOver: false, IsStopped: false } && !m_isPaused;

    /// <summary>Seconds from the clip's beginning.</summary>
    public float PlaybackTime => m_voice?.Time ?? 0;

    /// <summary>From the beginning, in place of what it plays now.</summary>
    public void Play()
    {
        Stop();
        if (Clip == null || !IsActiveAndEnabled) return;
        m_voice = new Voice(Clip) { FadeTime = Loop ? LoopFade : 0 };
        Apply();
        SoundOutput.Mixer.Play(m_voice);
        if (ListenerVolume * OwnVolume > 0) SoundOutput.Tell(Clip.Name);
    }

    public void Pause() => m_isPaused = true;

    public void Resume() => m_isPaused = false;

    public void Stop()
    {
        m_voice?.IsStopped = true;
        m_voice = null;
        m_isPaused = false;
    }

    internal static void UpdateAll()
    {
        s_heard = Math.Max(ListenerVolume, s_heard - Time.UnscaledDelta / LoopFade);
        foreach (var source in s_active) source.Apply();
    }

    internal static void Reset()
    {
        s_active.Clear();
        ListenerVolume = s_heard = 0;
    }

    protected internal override void OnAttached() => s_active.Add(this);

    protected internal override void OnDetached()
    {
        Stop();
        s_active.Remove(this);
    }

    private float OwnVolume => Math.Max(0, Volume) * (Bus?.Volume ?? 1);

    private void Apply()
    {
        if (m_voice == null) return;
        m_voice.Left = m_voice.Right = OwnVolume * s_heard;
        m_voice.Pitch = Math.Clamp(Pitch, 0.01f, 8);
        m_voice.Loops = Loop;
        m_voice.IsPaused = m_isPaused || SoundOutput.IsPaused && !IgnoresPause;
    }
}
