namespace Quarry.Engine.Sound;

/// <summary>Plays one sound event at its object, wherever that moves. Falls silent with its object.</summary>
public sealed class SoundEmitter : Component
{
    private readonly Dictionary<string, float> m_parameters = [];
    private SoundInstance m_playing = SoundInstance.None;

    /// <summary>A change is heard from the next start on.</summary>
    [Authored] public SoundRef Event { get; set; }

    [Authored(Meaning = "Plays as soon as it is there")] public bool PlaysByItself { get; set; }

    [Authored(Meaning = "Stops as soon as its object is switched off, not only when it is destroyed")] public bool StopsByItself { get; set; }

    public bool IsPlaying => !m_playing.IsOver && m_playing.State != SoundState.Stopping;

    [AuthoredAction]
    public void Play()
    {
        if (Event.IsEmpty) return;
        m_playing.Stop(withFade: true);
        m_playing = SoundEvents.Play(Event, Transform.Position);
        foreach (var (name, value) in m_parameters) m_playing.SetParameter(name, value);
    }

    [AuthoredAction]
    public void Stop() => m_playing.Stop(withFade: true);

    /// <summary>Takes effect at once, and is kept for later starts.</summary>
    public void SetParameter(string name, float value)
    {
        m_parameters[name] = value;
        m_playing.SetParameter(name, value);
    }

    protected override void OnEnable()
    {
        if (PlaysByItself) Play();
    }

    protected override void OnLateUpdate() => m_playing.Position = Transform.Position;

    protected override void OnDisable()
    {
        if (StopsByItself) Stop();
    }

    protected override void OnDestroy() => Stop();
}
