using System.Text;

namespace Quarry.Engine.Sound;

/// <summary>The plainest form in which sound is kept.</summary>
public static class WaveFile
{
    /// <param name="samples">Frame after frame, one sample for each channel.</param>
    public static byte[] Write(IReadOnlyList<float> samples, int channels, int rate)
    {
        var size = samples.Count * sizeof(short);
        using var file = new MemoryStream();
        using var writer = new BinaryWriter(file, Encoding.ASCII);
        writer.Write("RIFF"u8);
        writer.Write(36 + size);
        writer.Write("WAVEfmt "u8);
        writer.Write(16);
        writer.Write((short)1);
        writer.Write((short)channels);
        writer.Write(rate);
        writer.Write(rate * channels * sizeof(short));
        writer.Write((short)(channels * sizeof(short)));
        writer.Write((short)16);
        writer.Write("data"u8);
        writer.Write(size);
        foreach (var sample in samples) writer.Write((short)(Math.Clamp(sample, -1, 1) * short.MaxValue));
        return file.ToArray();
    }
}
