using System.Runtime.InteropServices;
using Quarry.Engine.Drawing;
using Quarry.Engine.Sound;

namespace Quarry.Engine.Video;

/// <summary>
/// Shows a film in a texture. It runs in real time, also while the game stands still, and its sound is heard while all
/// other sound is held, unless <see cref="HandsOutSound"/> leaves that to somebody else.
/// </summary>
public sealed class VideoPlayer : Component
{
    /// <summary>Seconds of sound in hand, so that a slow frame isn't heard.</summary>
    private const double SoundAhead = 0.15;

    private VideoClip? m_open;
    private double m_time;
    private AviReader? m_pictures;
    private ReadOnlyMemory<byte>? m_next;
    private Task<Picture?>? m_unpacking;
    private double m_nextAt;
    private AviReader? m_sounds;
    private SoundStream? m_sound;
    private double m_soundTime;
    private bool m_startsWhenReady;
    private CancellationTokenSource? m_preparing;

    /// <summary>Everything is known about the film, and it can start at once.</summary>
    public event Action? Prepared;

    /// <summary>The last picture has been shown; it stays.</summary>
    public event Action? Ended;

    /// <summary>Raised when the film can't be shown, with the reason.</summary>
    public event Action<VideoPlayer, string>? Failed;

    /// <summary>The film's next sound, in whole frames.</summary>
    public event Action<ReadOnlyMemory<float>>? SoundReceived;

    [Authored] public VideoClip? Clip { get; set; }

    [Authored(Meaning = "File or web address, where there is no clip")] public string Url { get; set; } = "";

    [Authored] public float PlaybackSpeed { get; set; } = 1;

    [Authored(Meaning = "Others play the sound")] public bool HandsOutSound { get; set; }

    [Authored] public bool IsMuted { get; set; }

    /// <summary>Where the pictures go; it should be as large as the film.</summary>
    public RenderTexture? Target { get; set; }

    public bool IsPrepared => m_open != null;

    public bool IsPlaying { get; private set; }

    public bool IsPaused { get; private set; }

    public int Width => m_open?.Width ?? 0;

    public int Height => m_open?.Height ?? 0;

    /// <summary>Seconds.</summary>
    public double Length => m_open?.Length ?? 0;

    public int SoundRate => m_open?.Info.Rate ?? 0;

    public int SoundChannels => m_open?.Info.Channels ?? 0;

    /// <summary>Seconds from the beginning. Going to the end ends the film.</summary>
    public double Time
    {
        get => m_time;
        set
        {
            if (m_open == null) return;
            if (value < m_time) Rewind();
            m_time = Math.Clamp(value, 0, Length);
            HandOnSound(isHeard: false);
        }
    }

    public void Prepare()
    {
        if (m_open != null || m_preparing != null) return;
        m_preparing = new CancellationTokenSource();
        PrepareAsync(m_preparing.Token).Forget(this);
    }

    /// <summary>From the beginning, or from where it was paused.</summary>
    public void Play()
    {
        IsPaused = false;
        if (m_open == null)
        {
            m_startsWhenReady = true;
            Prepare();
            return;
        }
        if (m_time >= Length) Time = 0;
        (IsPlaying, m_startsWhenReady) = (true, false);
    }

    /// <summary>Also before the film is ready: then it waits for <see cref="Play"/>.</summary>
    public void Pause()
    {
        if (!IsPlaying && !m_startsWhenReady) return;
        (IsPlaying, IsPaused, m_startsWhenReady) = (false, true, false);
        m_sound?.IsPaused = true;
    }

    /// <summary>Lets go of the film.</summary>
    public void Stop()
    {
        IsPlaying = IsPaused = m_startsWhenReady = false;
        m_preparing?.Cancel();
        m_preparing = null;
        m_sound?.Dispose();
        (m_open, m_pictures, m_sounds, m_sound, m_unpacking, m_next, m_time) = (null, null, null, null, null, null, 0);
    }

    protected override void OnUpdate()
    {
        if (!IsPlaying) return;
        m_time = Math.Min(m_time + Engine.Time.UnscaledDelta * PlaybackSpeed, Length);
        if (m_sound != null)
        {
            m_sound.IsPaused = false;
            m_sound.Volume = IsMuted ? 0 : 1;
        }
        HandOnSound(isHeard: true);
        ShowDue();
        if (m_time < Length) return;
        IsPlaying = false;
        Ended?.Invoke();
    }

    protected override void OnDisable() => Pause();

    protected override void OnDestroy() => Stop();

    private async Task PrepareAsync(CancellationToken token)
    {
        try
        {
            var clip = Clip ?? await VideoFiles.Open(Url, token);
            if (token.IsCancellationRequested) return;
            (m_open, m_preparing) = (clip, null);
            Rewind();
            Prepared?.Invoke();
            if (m_startsWhenReady) Play();
        }
        catch (Exception e) when (e is IOException or InvalidDataException or UnauthorizedAccessException or ArgumentException)
        {
            if (token.IsCancellationRequested) return;
            (m_startsWhenReady, m_preparing) = (false, null);
            if (Failed == null) EngineLog.Error("The film can't be shown: " + e.Message, this);
            Failed?.Invoke(this, e.Message);
        }
    }

    private void Rewind()
    {
        m_sound?.Dispose();
        m_sound = HandsOutSound || SoundRate == 0 ? null : new SoundStream(SoundRate, SoundChannels) { IsPaused = true };
        (m_pictures, m_sounds) = (m_open!.Open(), m_open.Open());
        m_nextAt = m_soundTime = m_time = 0;
        FindNext();
        Unpack();
    }

    /// <summary>Shows the newest picture that is due; those that nobody would see are never unpacked.</summary>
    private void ShowDue()
    {
        if (m_next == null || m_nextAt > m_time) return;
        var (due, unpacking) = (m_next.Value, m_unpacking);
        FindNext();
        while (m_next != null && m_nextAt <= m_time)
        {
            (due, unpacking) = (m_next.Value, null);
            FindNext();
        }
        Show(unpacking != null ? unpacking.Result : Picture.Decode(due.Span));
        Unpack();
    }

    private void Show(Picture? picture)
    {
        if (picture == null || Target is not { } target || (target.Width, target.Height) != (picture.Width, picture.Height)) return;
        target.Texture.Update(0, 0, picture.Width, picture.Height, picture.Flipped().Pixels);
    }

    private void FindNext()
    {
        if (m_next != null) m_nextAt += m_open!.Info.FrameTime;
        m_next = null;
        while (m_next == null && m_pictures!.Next(out var isPicture, out var content))
        {
            if (isPicture) m_next = content;
        }
    }

    /// <summary>Works on the next picture while this one is looked at.</summary>
    private void Unpack() => m_unpacking = m_next is { } next ? Task.Run(() => Picture.Decode(next.Span)) : null;

    private void HandOnSound(bool isHeard)
    {
        if (SoundRate == 0) return;
        var until = m_time + (HandsOutSound || !isHeard ? 0 : SoundAhead);
        while (m_soundTime < until && m_sounds!.Next(out var isPicture, out var content))
        {
            if (isPicture) continue;
            var sound = MemoryMarshal.Cast<byte, short>(content.Span);
            m_soundTime += (double)sound.Length / SoundChannels / SoundRate;
            if (isHeard) HandOn(sound);
        }
    }

    private void HandOn(ReadOnlySpan<short> sound)
    {
        var samples = new float[sound.Length];
        for (var i = 0; i < samples.Length; i++) samples[i] = sound[i] / 32768f;
        m_sound?.Add(samples);
        SoundReceived?.Invoke(samples);
    }
}
