namespace Ambervale.Lodestar.Services.SoundService;

public enum SoundType
{
    SOUND,
    MUSIC,
}

/// <summary>Plays the hub's sounds by the names of their events.</summary>
public interface IAudioService<T>
{
    void PlayEvent(string name);

    void PlayEvent(string name, SoundPitchParams? pitch);

    void StopEvent(string name);

    void PauseEvent(string name, bool isPaused);

    void StopPlayAllEvents(SoundType type);

    bool IsPlaying(string name);

    /// <summary>The latest item of a name counts.</summary>
    void AddSoundPlayerItem(T item);

    /// <param name="volume">Share of what each event is meant to have.</param>
    void SetVolume(SoundType type, float volume);
}
