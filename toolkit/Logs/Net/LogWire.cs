using System.Text;

namespace AV.Q4.Logs.Net;

/// <summary>Texts and blocks as the log server reads and writes them, each after its length.</summary>
internal sealed class LogWire(Stream stream)
{
    /// <summary>The log server's replies are shorter. The limit keeps a false length from making us reserve any amount of memory.</summary>
    private const int LongestReply = 4096;

    public async Task Write(string text, CancellationToken token)
    {
        using var packed = new MemoryStream();
        using (var writer = new BinaryWriter(packed, Encoding.UTF8, leaveOpen: true)) writer.Write(text);
        await stream.WriteAsync(packed.ToArray(), token);
    }

    public async Task Write(byte[] block, CancellationToken token)
    {
        var length = new byte[sizeof(int)];
        System.Buffers.Binary.BinaryPrimitives.WriteInt32LittleEndian(length, block.Length);
        await stream.WriteAsync(length, token);
        await stream.WriteAsync(block, token);
        await stream.FlushAsync(token);
    }

    public async Task<string> ReadString(CancellationToken token)
    {
        var text = new byte[await ReadLength(token)];
        await stream.ReadExactlyAsync(text, token);
        return Encoding.UTF8.GetString(text);
    }

    /// <summary>Seven bits a byte, the lowest first; the top bit says that more follow.</summary>
    private async Task<int> ReadLength(CancellationToken token)
    {
        var (length, next) = (0, new byte[1]);
        for (var shift = 0; shift <= 14; shift += 7)
        {
            await stream.ReadExactlyAsync(next, token);
            length |= (next[0] & 0x7F) << shift;
            if (next[0] < 0x80 && length <= LongestReply) return length;
        }
        throw new InvalidDataException("The log server's reply is too long.");
    }
}
