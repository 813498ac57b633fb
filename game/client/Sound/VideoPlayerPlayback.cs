using Quarry.Engine;
using Quarry.Engine.Sound;
using Quarry.Engine.Video;

namespace AV.Q4.Client;

/// <summary>
/// Plays the sound of the film on its object together with that of the game, so that volume, muting and pausing hold for
/// both. Picture and sound have clocks of their own: the sound runs a little faster or slower to stay with the picture.
/// </summary>
public sealed class VideoPlayerPlayback : Component
{
    private const int LATENCY_MS = 50;
    private const int DRIFT_MS = 1;
    private const float DRIFT_CORRECTION_PERCENTAGE = 0.5f;

    private VideoPlayer? m_videoPlayer;
    private SoundStream? m_sound;
    private int m_sampleRate;
    private int m_driftThreshold;
    private int m_targetLatency;
    private int m_adjustedLatency;
    private float m_actualLatency;
    private int m_minimumSamplesWritten;
    private bool m_isStarted;

    public void Play()
    {
        Release();
        m_videoPlayer = GetComponent<VideoPlayer>()!;
        m_videoPlayer.HandsOutSound = true;
        m_videoPlayer.Prepared += Prepared;
        m_videoPlayer.SoundReceived += SampleFramesAvailable;
        m_videoPlayer.Ended += VideoEnded;
        m_videoPlayer.Prepare();
    }

    /// <summary>Ends the film at once, as if it had been watched.</summary>
    public void SkipPlaying()
    {
        if (m_videoPlayer != null) m_videoPlayer.Time = m_videoPlayer.Length;
    }

    protected override void OnUpdate()
    {
        if (m_sound == null) return;
        m_isStarted |= m_sound.Waiting > m_adjustedLatency;
        m_sound.IsPaused = !m_isStarted || SoundEvents.IsPaused || SoundOutput.IsPaused;
        m_sound.Volume = SoundEvents.IsMuted ? 0 : SoundBus.Effects.Volume;
    }

    protected override void OnDestroy() => Release();

    private void Prepared()
    {
        var player = m_videoPlayer!;
        player.Prepared -= Prepared;
        m_sampleRate = (int)(player.SoundRate * player.PlaybackSpeed);
        m_driftThreshold = m_sampleRate * DRIFT_MS / 1000;
        m_targetLatency = m_adjustedLatency = m_sampleRate * LATENCY_MS / 1000;
        m_actualLatency = m_targetLatency;
        m_minimumSamplesWritten = int.MaxValue;
        m_isStarted = false;
        if (m_sampleRate > 0) m_sound = new SoundStream(m_sampleRate, player.SoundChannels) { IsPaused = true };
        player.Play();
    }

    private void SampleFramesAvailable(ReadOnlyMemory<float> samples)
    {
        if (m_sound == null) return;
        m_sound.Add(samples.Span);
        var written = samples.Length / m_videoPlayer!.SoundChannels;
        if (written > 0 && written < m_minimumSamplesWritten)
        {
            m_minimumSamplesWritten = written;
            m_adjustedLatency = Math.Max(written, m_targetLatency);
        }
        m_actualLatency = 0.93f * m_actualLatency + 0.07f * m_sound.Waiting;
        m_sound.Rate = m_sampleRate + GetCorrection();
    }

    private float GetCorrection()
    {
        var step = m_sampleRate * DRIFT_CORRECTION_PERCENTAGE / 100;
        if (m_actualLatency < m_adjustedLatency - m_driftThreshold) return -step;
        return m_actualLatency > m_adjustedLatency + m_driftThreshold ? step : 0;
    }

    private void VideoEnded() => Release();

    private void Release()
    {
        m_sound?.Dispose();
        m_sound = null;
        if (m_videoPlayer == null) return;
        m_videoPlayer.Prepared -= Prepared;
        m_videoPlayer.SoundReceived -= SampleFramesAvailable;
        m_videoPlayer.Ended -= VideoEnded;
    }
}
