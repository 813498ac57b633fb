using System.Text;
using Raylib_cs;

namespace Quarry.Engine.Sound;

/// <summary>A recorded sound, ready to be mixed.</summary>
/// <param name="rate">Frames a second; a frame has one sample for each channel.</param>
/// <param name="samples">Frame after frame.</param>
public sealed class AudioClip(string name, int rate, int channels, short[] samples)
{
    public string Name { get; } = name;

    public int Rate { get; } = rate;

    public int Channels { get; } = channels;

    public int Frames { get; } = samples.Length / channels;

    /// <summary>Seconds.</summary>
    public float Length => (float)Frames / Rate;

    internal short[] Samples { get; } = samples;

    /// <summary>From -1 to 1, frame after frame.</summary>
    public float[] GetSamples() => Array.ConvertAll(Samples, static s => s / (float)short.MaxValue);

    // The library tells of every sound that it reads.
    static AudioClip() => Raylib.SetTraceLogLevel(TraceLogLevel.Warning);

    /// <summary>Reads WAV or OGG; throws <see cref="InvalidDataException"/> when the file is damaged.</summary>
    public static unsafe AudioClip Read(AssetSource source)
    {
        fixed (byte* data = source.Data.Span)
        fixed (byte* kind = Encoding.ASCII.GetBytes(source.Extension + '\0'))
        {
            var wave = Raylib.LoadWaveFromMemory((sbyte*)kind, data, source.Data.Length);
            if (wave.Data == null || wave.SampleCount == 0) throw new InvalidDataException("the sound is damaged");
            Raylib.WaveFormat(&wave, (int)wave.SampleRate, 16, (int)Math.Min(2, wave.Channels));
            var samples = new ReadOnlySpan<short>(wave.Data, (int)(wave.SampleCount * wave.Channels)).ToArray();
            var clip = new AudioClip(source.Address[(source.Address.LastIndexOf('/') + 1)..], (int)wave.SampleRate, (int)wave.Channels, samples);
            Raylib.UnloadWave(wave);
            return clip;
        }
    }
}
