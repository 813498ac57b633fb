using System.Runtime.InteropServices;

namespace Quarry.Engine.Sound;

/// <summary>A recorded sound, ready to be mixed.</summary>
public sealed class AudioClip
{
    private readonly AssetSource? m_file;
    private short[]? m_samples;

    /// <param name="rate">Frames a second; a frame has one sample for each channel.</param>
    /// <param name="samples">Frame after frame.</param>
    public AudioClip(string name, int rate, int channels, short[] samples)
    {
        (Name, Rate, Channels, Frames, m_samples) = (name, rate, channels, samples.Length / channels, samples);
    }

    /// <summary>A clip that reads its samples when it is first played, since most sounds of a place are never heard.</summary>
    private AudioClip(AssetSource file, int rate, int channels)
    {
        (Name, Rate, Channels, Frames, m_file) = (file.Name, rate, channels, (file.Size - WaveFile.HeaderSize) / sizeof(short) / channels, file);
    }

    public string Name { get; }

    public int Rate { get; }

    public int Channels { get; }

    public int Frames { get; }

    /// <summary>Seconds.</summary>
    public float Length => (float)Frames / Rate;

    internal short[] Samples => m_samples ??= MemoryMarshal.Cast<byte, short>(m_file!.ReadStart(m_file.Size).Span[WaveFile.HeaderSize..]).ToArray();

    /// <summary>From -1 to 1, frame after frame.</summary>
    public float[] GetSamples() => Array.ConvertAll(Samples, static s => s / (float)short.MaxValue);

    /// <summary>Reads WAV files as <see cref="WaveFile"/> writes them; throws <see cref="InvalidDataException"/> for all others.</summary>
    public static AudioClip Read(AssetSource source) =>
        WaveFile.IsPlain(source.ReadStart(WaveFile.HeaderSize).Span, source.Size, out var rate, out var channels)
            ? new AudioClip(source, rate, channels)
            : throw new InvalidDataException("the sound is damaged, or no plain WAV file of 16 bits");
}
