namespace Quarry.Engine.Sound;

/// <summary>
/// One clip being played. The main thread sets what it wants, the mixer's thread glides there, so that nothing clicks.
/// </summary>
internal sealed class Voice(AudioClip clip) : IVoice
{
    /// <summary>Seconds in which a sound fades when it is stopped. A shorter end sounds as if it were cut off.</summary>
    private const float ShortestEnd = 0.2f;

    // For a sound card the samples are loaded now, on the main thread: its own thread must never wait for a file. Without a card most of
    // them are never needed.
    private readonly short[]? m_samples = SoundOutput.HasDevice ? clip.Samples : null;
    private double m_at;
    private float m_left;
    private float m_right;
    private float m_dampedLeft;
    private float m_dampedRight;
    private bool m_hasBegun;
    private float m_fade;

    public AudioClip Clip { get; } = clip;

    public float Left { get; set; }

    public float Right { get; set; }

    /// <summary>1 as recorded, 2 an octave higher.</summary>
    public float Pitch { get; set; } = 1;

    /// <summary>How much of the high tones is kept, 1 for all. Distant sounds lose them first.</summary>
    public float Clarity { get; set; } = 1;

    public bool Loops { get; set; }

    /// <summary>Seconds in which it comes and goes.</summary>
    public float FadeTime { get; set; }

    /// <summary>Seconds until it begins.</summary>
    public float Delay { get; set; }

    public bool IsPaused { get; set; }

    /// <summary>Asks the mixer to let go of it.</summary>
    public bool IsStopped { get; set; }

    public bool IsOver { get; private set; }

    /// <summary>Seconds from the clip's beginning.</summary>
    public float Time => (float)(m_at / Clip.Rate);

    private bool IsSilent => m_left == 0 && m_right == 0;

    public void Mix(Span<float> output)
    {
        var frames = output.Length / 2;
        if (IsDelayed((float)frames / Mixer.Rate)) return;
        var isEnding = IsPaused || IsStopped;
        var fade = isEnding ? Math.Max(FadeTime, ShortestEnd) : FadeTime;
        var step = fade > 0 ? frames / (fade * Mixer.Rate) : 1;
        m_fade = Math.Clamp(m_fade + (isEnding ? -step : step), 0, 1);
        var (left, right) = (Left * m_fade, Right * m_fade);
        if (!m_hasBegun)
        {
            m_hasBegun = true;
            if (FadeTime == 0) (m_left, m_right) = (left, right);
        }
        if (IsSilent && left == 0 && right == 0)
        {
            if (IsStopped) IsOver = true;
            else Skip((float)frames / Mixer.Rate);
            return;
        }
        var (leftStep, rightStep) = ((left - m_left) / frames, (right - m_right) / frames);
        Add(output, leftStep, rightStep);
        (m_left, m_right) = (left, right);
        if (IsStopped && m_fade == 0) IsOver = true;
    }

    public void Skip(float seconds)
    {
        if (IsStopped) IsOver = true;
        if (IsPaused || IsOver || IsDelayed(seconds)) return;
        m_at += seconds * Clip.Rate * Pitch;
        Wrap();
    }

    private bool IsDelayed(float seconds)
    {
        if (Delay <= 0 || IsStopped) return false;
        if (!IsPaused) Delay -= seconds;
        return true;
    }

    private void Add(Span<float> output, float leftStep, float rightStep)
    {
        var samples = m_samples ?? Clip.Samples;
        var isStereo = Clip.Channels == 2;
        var step = Pitch * Clip.Rate / Mixer.Rate;
        for (var i = 0; i < output.Length && !IsOver; i += 2)
        {
            var frame = (int)m_at;
            var share = (float)(m_at - frame);
            var next = frame + 1 < Clip.Frames ? frame + 1 : Loops ? 0 : frame;
            float first, second;
            if (isStereo)
            {
                first = samples[frame * 2] + (samples[next * 2] - samples[frame * 2]) * share;
                second = samples[frame * 2 + 1] + (samples[next * 2 + 1] - samples[frame * 2 + 1]) * share;
            }
            else
            {
                first = second = samples[frame] + (samples[next] - samples[frame]) * share;
            }
            m_dampedLeft += (first - m_dampedLeft) * Clarity;
            m_dampedRight += (second - m_dampedRight) * Clarity;
            m_left += leftStep;
            m_right += rightStep;
            output[i] += m_dampedLeft * m_left * (1f / short.MaxValue);
            output[i + 1] += m_dampedRight * m_right * (1f / short.MaxValue);
            m_at += step;
            Wrap();
        }
    }

    private void Wrap()
    {
        if (m_at < Clip.Frames) return;
        if (Loops) m_at %= Clip.Frames;
        else IsOver = true;
    }
}
