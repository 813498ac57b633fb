namespace AV.Q4.Client.Core.Animation.Instances.Data;

internal static class CrowdFile
{
    /// <summary>A damaged file must not make anybody reserve more than it can hold.</summary>
    /// <param name="smallest">Bytes that one of them takes at least.</param>
    public static int ReadCount(this BinaryReader reader, int smallest)
    {
        var count = reader.ReadInt32();
        var left = reader.BaseStream.Length - reader.BaseStream.Position;
        return count >= 0 && (long)count * smallest <= left ? count : throw new InvalidDataException($"A crowd file can't hold {count} entries");
    }
}
