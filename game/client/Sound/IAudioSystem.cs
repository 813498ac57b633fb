using System.Numerics;
using Quarry.Engine.Sound;

namespace AV.Q4.Client;

/// <summary>The game's sounds: banks shared by everyone who needs them, short sounds in the world, volumes.</summary>
public interface IAudioSystem
{
    /// <summary>Whoever loads a bank releases it, too. True when its sounds can be played.</summary>
    /// <param name="silentValidation">Nobody is told when there is no such bank.</param>
    Task<bool> TryLoadBank(string bankName, bool silentValidation = false);

    void ReleaseBank(string bankName);

    void PlayOneShot(string eventPath, Vector3 position);

    void PlayOneShot(SoundRef soundEvent, Vector3 position);

    /// <summary>Stops what was started last under that path.</summary>
    void Stop(string eventPath);

    void Stop(SoundRef soundEvent);

    /// <summary>Undoes any number of <see cref="DisableSound"/>.</summary>
    void EnableSound();

    void DisableSound();

    /// <summary>0 to 1, as the next one. Both take effect as soon as there is sound.</summary>
    void SetSfxVolume(float volume);

    void SetMusicVolume(float volume);
}
