using Quarry.Engine;

namespace Ambervale.Lodestar.Services.SoundService.Components;

/// <summary>Names a sound event of the hub, so that views and clips can play it.</summary>
public sealed class AudioMeta : Component
{
    [Authored] private string m_eventName = "";

    [Authored(Meaning = "How its pitch differs from time to time")] private SoundPitchParams? m_pitchParams;

    public string eventName => m_eventName;

    // The service may come later than the component.
    private static IAudioService<AudioServiceItem> audioService => ServiceLocator.Get<IAudioService<AudioServiceItem>>();

    [AuthoredAction]
    public void Play() => audioService.PlayEvent(m_eventName, m_pitchParams);

    public void Play(SoundPitchParams? pitch) => audioService.PlayEvent(m_eventName, pitch);

    [AuthoredAction]
    public void Stop() => audioService.StopEvent(m_eventName);

    public void Pause() => audioService.PauseEvent(m_eventName, true);

    public void UnPause() => audioService.PauseEvent(m_eventName, false);
}
