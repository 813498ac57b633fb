namespace Quarry.Engine.Sound;

/// <summary>Keeps what the mixer gives, left and right in turn.</summary>
public sealed class SoundRecording
{
    public const int Rate = Mixer.Rate;

    private readonly List<float> m_samples = [];
    private float m_owed;

    public IReadOnlyList<float> Samples => m_samples;

    internal void Add(float seconds)
    {
        m_owed += seconds * Rate;
        var block = new float[(int)m_owed * 2];
        m_owed -= (int)m_owed;
        SoundOutput.Render(block);
        m_samples.AddRange(block);
    }
}
