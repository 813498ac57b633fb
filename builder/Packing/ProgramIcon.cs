using System.Buffers.Binary;
using Quarry.Engine.Drawing;

namespace Quarry.Builder.Packing;

/// <summary>Writes the program's picture in the form that Windows shows beside its name: several sizes in one file.</summary>
internal static class ProgramIcon
{
    private const string Address = "Icons/Quarry";
    private const int HeaderSize = 6;
    private const int EntrySize = 16;

    private static readonly int[] s_sizes = [256, 64, 48, 32, 16];

    public static void Write(IEnumerable<ContentFile> files, string path)
    {
        if (files.FirstOrDefault(f => f.Address == Address) is { } file) File.WriteAllBytes(path, Make(Picture.Decode(file.Data)!));
    }

    private static byte[] Make(Picture picture)
    {
        var pictures = s_sizes.Select(size => picture.Resized(size, size).ToPng()).ToArray();
        var header = new byte[HeaderSize + EntrySize * pictures.Length];
        header[2] = 1;
        header[4] = (byte)pictures.Length;
        var offset = header.Length;
        for (var i = 0; i < pictures.Length; i++)
        {
            var entry = header.AsSpan(HeaderSize + EntrySize * i, EntrySize);
            // 256 is written as 0.
            entry[0] = entry[1] = (byte)s_sizes[i];
            entry[4] = 1;
            entry[6] = 32;
            BinaryPrimitives.WriteInt32LittleEndian(entry[8..], pictures[i].Length);
            BinaryPrimitives.WriteInt32LittleEndian(entry[12..], offset);
            offset += pictures[i].Length;
        }
        return [.. header, .. pictures.SelectMany(p => p)];
    }
}
