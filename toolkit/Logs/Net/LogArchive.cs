using System.IO.Compression;

namespace AV.Q4.Logs.Net;

/// <summary>A log as it travels: a ZIP archive with one entry, which holds the device and the lines.</summary>
public static class LogArchive
{
    private const string EntryName = "Messages";

    public static byte[] Pack(ILogHeader header, MessageStorage storage)
    {
        using var packed = new MemoryStream();
        using (var archive = new ZipArchive(packed, ZipArchiveMode.Create))
        {
            var entry = archive.CreateEntry(EntryName, CompressionLevel.SmallestSize);
            entry.LastWriteTime = DateTimeOffset.Now;
            using var writer = new BinaryWriter(entry.Open());
            writer.Write(header.version);
            header.WriteTo(writer);
            storage.WriteTo(writer);
        }
        return packed.ToArray();
    }
}
