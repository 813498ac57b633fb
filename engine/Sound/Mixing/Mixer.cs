namespace Quarry.Engine.Sound;

/// <summary>One of the things that are heard at a time.</summary>
internal interface IVoice
{
    /// <summary>True when the sound has ended and the mixer can drop it.</summary>
    bool IsOver { get; }

    /// <summary>Adds its next frames to those of the others.</summary>
    /// <param name="output">Left and right in turn.</param>
    void Mix(Span<float> output);

    /// <summary>Goes on without being heard.</summary>
    void Skip(float seconds);
}

/// <summary>Adds up all voices. Called by the sound card's thread, or stepped frame by frame when there is no card.</summary>
internal sealed class Mixer
{
    public const int Rate = 48000;

    private const float Loudest = 0.72f;

    private readonly Lock m_lock = new();
    private readonly List<IVoice> m_voices = [];
    private float m_gain = 1;

    public int Count
    {
        get
        {
            lock (m_lock) return m_voices.Count;
        }
    }

    public void Play(IVoice voice)
    {
        lock (m_lock) m_voices.Add(voice);
    }

    /// <param name="output">Left and right in turn.</param>
    public void Render(Span<float> output)
    {
        output.Clear();
        lock (m_lock)
        {
            foreach (var voice in m_voices) voice.Mix(output);
            m_voices.RemoveAll(static v => v.IsOver);
        }
        Limit(output);
    }

    public void Skip(float seconds)
    {
        lock (m_lock)
        {
            foreach (var voice in m_voices) voice.Skip(seconds);
            m_voices.RemoveAll(static v => v.IsOver);
        }
    }

    /// <summary>Many shots at once press everything down for a moment instead of crackling.</summary>
    private void Limit(Span<float> output)
    {
        var peak = 0f;
        foreach (var sample in output) peak = Math.Max(peak, Math.Abs(sample));
        var wanted = peak * m_gain > Loudest ? Loudest / peak : Math.Min(Math.Min(1, m_gain * 1.02f), peak > 0 ? Loudest / peak : 1);
        var first = 0;
        while (first < output.Length && Math.Abs(output[first]) * m_gain <= Loudest) first++;
        // The volume must be down before the first sample that is too loud, but takes at most a millisecond: the crack
        // of a shot is very short.
        var step = (wanted - m_gain) / (wanted < m_gain ? Math.Clamp(first / 2, 1, 48) : output.Length / 2f);
        for (var i = 0; i < output.Length; i += 2)
        {
            m_gain = step < 0 ? Math.Max(wanted, m_gain + step) : m_gain + step;
            output[i] = Math.Clamp(output[i] * m_gain, -1, 1);
            output[i + 1] = Math.Clamp(output[i + 1] * m_gain, -1, 1);
        }
        m_gain = wanted;
    }
}
