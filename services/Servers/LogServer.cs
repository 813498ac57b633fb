using System.IO.Compression;
using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Quarry.Services.Servers;

/// <summary>
/// Takes the logs that players send, over a plain connection: text, answer, player, archive, answer. Keeps the archives
/// in "logs" and prints the end of each. On the internet this connection would need encryption around it.
/// </summary>
public sealed class LogServer : IDisposable
{
    private const int LargestArchive = 32 << 20;
    private const int LongestText = 200;
    private const int MostLines = 100_000;
    private const int DeviceLines = 10;
    private const int PatienceMs = 60_000;

    /// <summary>
    /// How many clients are served at once. Others wait, so that silent connections can't use up memory and threads.
    /// </summary>
    private const int MostAtOnce = 10;

    private readonly LocalServicesOptions m_options;
    private readonly BoundedFolder m_folder;
    private readonly TcpListener m_listener;

    private LogServer(LocalServicesOptions options)
    {
        m_options = options;
        m_folder = new BoundedFolder(Path.Combine(options.DataPath, "logs"));
        m_listener = new TcpListener(IPAddress.Loopback, options.LogPort);
        m_listener.Start();
        _ = Task.Run(Listen);
    }

    public int Port => ((IPEndPoint)m_listener.LocalEndpoint).Port;

    public string Folder => m_folder.Path;

    /// <summary>Null when the port is taken. A game then goes on without.</summary>
    public static LogServer? TryStart(LocalServicesOptions options)
    {
        try
        {
            return new LogServer(options);
        }
        catch (SocketException)
        {
            return null;
        }
    }

    public void Dispose() => m_listener.Dispose();

    private async Task Listen()
    {
        var places = new SemaphoreSlim(MostAtOnce);
        try
        {
            while (true)
            {
                await places.WaitAsync();
                var client = await m_listener.AcceptTcpClientAsync();
                _ = Task.Run(() => Serve(client)).ContinueWith(_ => places.Release(), TaskScheduler.Default);
            }
        }
        catch (Exception e) when (e is SocketException or ObjectDisposedException or InvalidOperationException)
        {
            // Dispose has closed the listener.
        }
    }

    private async Task Serve(TcpClient client)
    {
        using (client)
        using (var patience = new CancellationTokenSource(PatienceMs))
        {
            try
            {
                using var stream = client.GetStream();
                using var writer = new BinaryWriter(stream);
                if (await ReadText(stream, patience.Token) != m_options.LogHandshake) return;
                writer.Write(m_options.LogHandshakeReply);
                var player = await ReadText(stream, patience.Token);
                var length = BitConverter.ToInt32(await ReadBytes(stream, sizeof(int), patience.Token));
                if (length is < 0 or > LargestArchive) return;
                writer.Write(Keep(player, await ReadBytes(stream, length, patience.Token)));
            }
            catch (Exception e)
            {
                Console.WriteLine($"A log didn't arrive: {e.Message}");
            }
        }
    }

    /// <summary>A text as <see cref="BinaryWriter"/> writes it, as long as it is no longer than what games say here.</summary>
    private static async Task<string> ReadText(Stream stream, CancellationToken token)
    {
        int length = (await ReadBytes(stream, 1, token))[0];
        if (length >= 0x80) length += ((await ReadBytes(stream, 1, token))[0] - 1) << 7;
        if (length > LongestText) throw new IOException("The client says too much.");
        return Encoding.UTF8.GetString(await ReadBytes(stream, length, token));
    }

    private static async Task<byte[]> ReadBytes(Stream stream, int count, CancellationToken token)
    {
        var bytes = new byte[count];
        await stream.ReadExactlyAsync(bytes, token);
        return bytes;
    }

    private string Keep(string player, byte[] archive)
    {
        List<string> lines;
        try
        {
            lines = Read(archive);
        }
        catch (Exception e) when (e is InvalidDataException or EndOfStreamException or FormatException)
        {
            return "The archive is damaged";
        }
        Console.WriteLine($"Log of the player {player}, kept as {m_folder.Add(".zip", archive)}:");
        // Only the beginning and the last lines: this output lands in the player's log file when the servers run inside the game.
        foreach (var line in lines.Take(DeviceLines).Concat(lines.Skip(DeviceLines).TakeLast(100)))
            Console.WriteLine($"  {line[..Math.Min(line.Length, 500)]}");
        return "OK";
    }

    private static List<string> Read(byte[] archive)
    {
        using var zip = new ZipArchive(new MemoryStream(archive));
        using var packed = (zip.GetEntry("Messages") ?? throw new InvalidDataException()).Open();
        // A small archive may unpack to any size, so only this much is unpacked. A larger one then counts as damaged.
        var unpacked = new byte[LargestArchive];
        using var reader = new BinaryReader(new MemoryStream(unpacked, 0, packed.ReadAtLeast(unpacked, unpacked.Length, throwOnEndOfStream: false)));
        if (reader.ReadInt32() != 1) throw new InvalidDataException();
        var lines = new List<string>();
        foreach (var name in (string[])["App", "Device", "Name", "Graphics", "API", "Vendor", "Version", "System"])
            lines.Add($"{name}: {reader.ReadString()}");
        lines.Add($"Screen: {reader.ReadInt32()} x {reader.ReadInt32()}, {reader.ReadSingle()} dpi");
        lines.Add($"Memory: {reader.ReadInt32()} MB, graphics {reader.ReadInt32()} MB");
        string[] types = ["DEBUG", "INFO", "WARN", "ERROR", "FATAL"];
        var left = reader.ReadInt32();
        if (left > MostLines) throw new InvalidDataException();
        for (; left > 0; left--)
        {
            var type = reader.ReadByte();
            lines.Add($"{(type < types.Length ? types[type] : type)} {reader.ReadString()}");
        }
        return lines;
    }
}
