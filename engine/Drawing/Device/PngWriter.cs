using System.Buffers.Binary;
using System.IO.Compression;

namespace Quarry.Engine.Drawing;

/// <summary>Writes a picture as PNG, opacity included. The drawing library would take a tenth of a second for a whole screen.</summary>
internal static class PngWriter
{
    private static readonly uint[] s_checks = [.. Enumerable.Range(0, 256).Select(i => CheckOf((uint)i))];

    public static byte[] Write(Picture picture)
    {
        using var file = new MemoryStream();
        file.Write([0x89, .. "PNG\r\n"u8, 0x1A, (byte)'\n']);
        var head = new byte[13];
        BinaryPrimitives.WriteInt32BigEndian(head, picture.Width);
        BinaryPrimitives.WriteInt32BigEndian(head.AsSpan(4), picture.Height);
        // 8 bits for each of red, green, blue and opacity.
        (head[8], head[9]) = (8, 6);
        WritePart(file, "IHDR"u8, head);
        WritePart(file, "IDAT"u8, Pack(picture));
        WritePart(file, "IEND"u8, []);
        return file.ToArray();
    }

    /// <summary>Each row says how it is written: as the difference to the row above it, which is mostly nothing.</summary>
    private static ReadOnlySpan<byte> Pack(Picture picture)
    {
        const byte Difference = 2;
        var packed = new MemoryStream();
        using (var packer = new ZLibStream(packed, CompressionLevel.Fastest, leaveOpen: true))
        {
            var width = picture.Width * 4;
            var (above, line) = (new byte[width], new byte[width + 1]);
            line[0] = Difference;
            for (var start = 0; start < picture.Pixels.Length; start += width)
            {
                var row = picture.Pixels.AsSpan(start, width);
                for (var i = 0; i < row.Length; i++) line[i + 1] = (byte)(row[i] - above[i]);
                packer.Write(line);
                row.CopyTo(above);
            }
        }
        return packed.GetBuffer().AsSpan(0, (int)packed.Length);
    }

    private static void WritePart(MemoryStream file, ReadOnlySpan<byte> kind, ReadOnlySpan<byte> content)
    {
        Span<byte> number = stackalloc byte[4];
        BinaryPrimitives.WriteInt32BigEndian(number, content.Length);
        file.Write(number);
        file.Write(kind);
        file.Write(content);
        BinaryPrimitives.WriteUInt32BigEndian(number, ~Check(Check(uint.MaxValue, kind), content));
        file.Write(number);
    }

    private static uint Check(uint check, ReadOnlySpan<byte> data)
    {
        foreach (var value in data) check = s_checks[(byte)(check ^ value)] ^ (check >> 8);
        return check;
    }

    private static uint CheckOf(uint value)
    {
        for (var bit = 0; bit < 8; bit++) value = (value & 1) != 0 ? 0xEDB88320 ^ (value >> 1) : value >> 1;
        return value;
    }
}
