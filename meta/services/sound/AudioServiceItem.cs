using Ambervale.Lodestar.Services.Logger;
using Quarry.Engine;
using Quarry.Engine.Sound;

namespace Ambervale.Lodestar.Services.SoundService;

/// <summary>One sound event, tied to a source for as long as it plays.</summary>
public sealed class AudioServiceItem(AudioEventConfig config, AudioClip clip, SoundType type)
{
    private const string LOG_PREFIX = "[SoundPlayerItem]:";

    private AudioSource? m_audioSource;
    private float m_volume = config.volume;

    public string m_label => config.eventName;

    public SoundType m_type => type;

    /// <summary>Frame in which it was last started.</summary>
    public int m_lastPlayedFrame { get; private set; } = -1;

    public void Play(AudioSource source)
    {
        m_lastPlayedFrame = Time.Frame;
        m_audioSource = source;
        (source.Clip, source.Volume, source.Loop) = (clip, m_volume, config.isLoop);
        // The volumes in the game's settings apply to the hub's sounds as well.
        source.Bus = type == SoundType.MUSIC ? SoundBus.Music : SoundBus.Effects;
        source.Play();
    }

    public void Pause(bool isPaused)
    {
        if (!m_audioSource.IsAlive())
        {
            LogService.LogWarning("Empty audiosource or clip", LOG_PREFIX);
        }
        else if (isPaused)
        {
            m_audioSource.Pause();
        }
        else
        {
            m_audioSource.Volume = m_volume;
            m_audioSource.Resume();
        }
    }

    public void Stop()
    {
        m_audioSource.OrNull()?.Stop();
        m_audioSource = null;
    }

    public bool IsPlaying() => m_audioSource.OrNull()?.IsPlaying == true;

    /// <summary>Another event takes the source over.</summary>
    public void GiveUp(AudioSource source)
    {
        if (m_audioSource == source) m_audioSource = null;
    }

    public void ClearAudioSourceIfNotPlaying()
    {
        if (!IsPlaying()) m_audioSource = null;
    }

    /// <param name="share">Of the volume that the event is meant to have.</param>
    public void SetVolume(float share)
    {
        m_volume = config.volume * share;
        m_audioSource.OrNull()?.Volume = m_volume;
    }
}
