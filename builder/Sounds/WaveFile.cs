/*
 * Packs takes into the bytes of a 16-bit PCM WAV file: a header with sizes worked out beforehand,
 * then the samples, channels alternating.
 */
using System.Text;

namespace Quarry.Builder.Sounds;

internal static class WaveFile
{
    /// <param name="channels">One, or left and right.</param>
    public static byte[] Write(params Take[] channels)
    {
        // The shortest channel sets the length, and the first one the rate for all. At least one
        // is required.
        var (frames, rate) = (channels.Min(c => c.Samples.Length), channels[0].Rate);
        var size = frames * channels.Length * sizeof(short);
        using var file = new MemoryStream();
        using var writer = new BinaryWriter(file, Encoding.ASCII);
        writer.Write("RIFF"u8);
        // Counts what follows this field: 36 bytes of header, then the samples.
        writer.Write(36 + size);
        writer.Write("WAVEfmt "u8);
        writer.Write(16);
        writer.Write((short)1);
        writer.Write((short)channels.Length);
        writer.Write(rate);
        writer.Write(rate * channels.Length * sizeof(short));
        writer.Write((short)(channels.Length * sizeof(short)));
        writer.Write((short)16);
        writer.Write("data"u8);
        writer.Write(size);
        for (var i = 0; i < frames; i++)
        {
            // Without the clamp, samples beyond 1 would overflow the cast.
            foreach (var channel in channels) writer.Write((short)(Math.Clamp(channel.Samples[i], -1, 1) * short.MaxValue));
        }
        return file.ToArray();
    }
}
