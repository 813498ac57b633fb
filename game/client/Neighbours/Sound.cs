/*
 * Declares switches and volumes for sound, with an implementation in which each call returns
 * without effect.
 */
namespace AV.Q4.Client;

public interface IAudioSystem
{
    void EnableSound();

    void DisableSound();

    /// <summary>0 to 1, as the next one.</summary>
    void SetSfxVolume(float volume);

    void SetMusicVolume(float volume);
}

[StandIn]
public sealed class AudioSystem : IAudioSystem
{
    public void EnableSound() { }

    public void DisableSound() { }

    /// <summary>
    /// The value is neither stored nor checked.
    /// </summary>
    public void SetSfxVolume(float volume) { }

    public void SetMusicVolume(float volume) { }
}
