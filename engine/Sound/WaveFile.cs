using System.Text;

namespace Quarry.Engine.Sound;

/// <summary>The plainest form in which sound is kept.</summary>
public static class WaveFile
{
    internal const int HeaderSize = 44;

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

    /// <summary>Whether a file has the form in which <see cref="Write"/> leaves it: after the header come samples and nothing else.</summary>
    internal static bool IsPlain(ReadOnlySpan<byte> header, int fileSize, out int rate, out int channels)
    {
        (rate, channels) = (0, 0);
        if (header.Length < HeaderSize || !header.StartsWith("RIFF"u8) || !header[8..].StartsWith("WAVEfmt \x10\0\0\0\x1\0"u8)
            || !header[36..].StartsWith("data"u8))
            return false;
        (rate, channels) = (BitConverter.ToInt32(header[24..]), BitConverter.ToInt16(header[22..]));
        return rate > 0 && channels is 1 or 2 && BitConverter.ToInt16(header[34..]) == 16
            && BitConverter.ToInt32(header[40..]) == fileSize - HeaderSize && fileSize > HeaderSize;
    }
}
