using System.Buffers.Binary;
using System.Text;

namespace Quarry.Engine.Video;

/// <param name="FrameTime">Seconds that each picture is shown.</param>
/// <param name="Rate">Sound frames a second; 0 without sound.</param>
internal sealed record AviInfo(int Width, int Height, double FrameTime, int Frames, int Rate, int Channels)
{
    public double Length => Frames * FrameTime;
}

/// <summary>Walks through an AVI file from its beginning: the pictures as JPEG, the sound between them in 16 bits.</summary>
internal sealed class AviReader
{
    private readonly ReadOnlyMemory<byte> m_data;
    private int m_at;

    public AviReader(ReadOnlyMemory<byte> data)
    {
        m_data = data;
        if (data.Length < 12 || Text(0) != "RIFF" || Text(8) != "AVI ") throw new InvalidDataException("this is no AVI file");
        m_at = 12;
        Info = ReadHeaders();
    }

    public AviInfo Info { get; }

    /// <summary>The next picture or piece of sound; false at the end.</summary>
    public bool Next(out bool isPicture, out ReadOnlyMemory<byte> content)
    {
        while (NextChunk() is var (kind, start, size))
        {
            // Some files put their pieces into groups. Going into each group gives them in the same order.
            if (kind == "LIST") m_at = start + 4;
            isPicture = kind.EndsWith("dc", StringComparison.Ordinal) || kind.EndsWith("db", StringComparison.Ordinal);
            content = m_data.Slice(start, size);
            if (isPicture || kind.EndsWith("wb", StringComparison.Ordinal)) return true;
        }
        (isPicture, content) = (false, default);
        return false;
    }

    private AviInfo ReadHeaders()
    {
        var (width, height, time, frames, rate, channels) = (0, 0, 0d, 0, 0, 0);
        var isSound = false;
        while (NextChunk() is var (kind, start, size))
        {
            switch (kind)
            {
                case "LIST" when Text(start) == "movi":
                    m_at = start + 4;
                    return width > 0 && height > 0 && time > 0 ? new AviInfo(width, height, time, frames, rate, channels)
                        : throw new InvalidDataException("the film has no pictures");
                case "LIST" when Text(start) is "hdrl" or "strl":
                    m_at = start + 4;
                    break;
                case "avih" when size >= 40:
                    (time, frames, width, height) = (Number(start) / 1e6, Number(start + 16), Number(start + 32), Number(start + 36));
                    break;
                case "strh" when size >= 36:
                    isSound = Text(start) == "auds";
                    if (!isSound && Text(start + 4).ToUpperInvariant() != "MJPG") throw new InvalidDataException("the film's pictures are no JPEG");
                    break;
                case "strf" when isSound && size >= 16:
                    var (format, bits) = (Number(start) & 0xFFFF, Number(start + 14) & 0xFFFF);
                    if (format == 1 && bits == 16) (channels, rate) = (Number(start) >> 16, Number(start + 4));
                    break;
            }
        }
        throw new InvalidDataException("the film is damaged");
    }

    private (string Kind, int Start, int Size)? NextChunk()
    {
        if (m_at + 8 > m_data.Length) return null;
        var (kind, start) = (Text(m_at), m_at + 8);
        // A file that was cut off is shown as far as it goes.
        var size = (int)Math.Min((uint)Number(m_at + 4), m_data.Length - start);
        m_at = start + size + size % 2;
        return (kind, start, size);
    }

    private string Text(int at) => at + 4 <= m_data.Length ? Encoding.ASCII.GetString(m_data.Span.Slice(at, 4)) : "";

    private int Number(int at) => at + 4 <= m_data.Length ? BinaryPrimitives.ReadInt32LittleEndian(m_data.Span[at..]) : 0;
}
