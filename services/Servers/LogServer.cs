using System.IO.Compression;
using System.Net;
using System.Net.Sockets;

namespace Quarry.Services.Servers;

/// <summary>
/// Takes the logs that players send, over a plain connection: text, answer, player, archive, answer. Keeps the archives
/// in "logs" and prints them.
/// </summary>
public sealed class LogServer : IDisposable
{
    private const int LargestArchive = 32 << 20;
    private const int PatienceMs = 60_000;

    private readonly LocalServicesOptions m_options;
    private readonly TcpListener m_listener;

    private LogServer(LocalServicesOptions options)
    {
        m_options = options;
        m_listener = new TcpListener(IPAddress.Loopback, options.LogPort);
        m_listener.Start();
        _ = Listen();
    }

    public int Port => ((IPEndPoint)m_listener.LocalEndpoint).Port;

    public string Folder => Path.Combine(m_options.DataPath, "logs");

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
        try
        {
            while (true)
            {
                var client = await m_listener.AcceptTcpClientAsync();
                _ = Task.Run(() => Serve(client));
            }
        }
        catch (Exception e) when (e is SocketException or ObjectDisposedException or InvalidOperationException)
        {
            // The end of the listener.
        }
    }

    private void Serve(TcpClient client)
    {
        using (client)
        {
            try
            {
                client.ReceiveTimeout = client.SendTimeout = PatienceMs;
                using var stream = client.GetStream();
                using var reader = new BinaryReader(stream);
                using var writer = new BinaryWriter(stream);
                if (reader.ReadString() != m_options.LogHandshake) return;
                writer.Write(m_options.LogHandshakeReply);
                var player = reader.ReadString();
                var length = reader.ReadInt32();
                if (length is < 0 or > LargestArchive) return;
                writer.Write(Keep(player, reader.ReadBytes(length)));
            }
            catch (Exception e) when (e is IOException or FormatException)
            {
                Console.WriteLine($"A log didn't arrive: {e.Message}");
            }
        }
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
        Directory.CreateDirectory(Folder);
        // The player's id comes from outside and has no business in a path.
        var path = Path.Combine(Folder, $"{DateTime.UtcNow:yyyy-MM-dd-HH-mm-ss}-{Guid.NewGuid():N}.zip");
        File.WriteAllBytes(path, archive);
        Console.WriteLine($"Log of the player {player}, kept as {path}:");
        foreach (var line in lines) Console.WriteLine("  " + line);
        return "OK";
    }

    private static List<string> Read(byte[] archive)
    {
        using var zip = new ZipArchive(new MemoryStream(archive));
        using var reader = new BinaryReader((zip.GetEntry("Messages") ?? throw new InvalidDataException()).Open());
        if (reader.ReadInt32() != 1) throw new InvalidDataException();
        var lines = new List<string>();
        foreach (var name in (string[])["App", "Device", "Name", "Graphics", "API", "Vendor", "Version", "System"]) lines.Add($"{name}: {reader.ReadString()}");
        lines.Add($"Screen: {reader.ReadInt32()} x {reader.ReadInt32()}, {reader.ReadSingle()} dpi");
        lines.Add($"Memory: {reader.ReadInt32()} MB, graphics {reader.ReadInt32()} MB");
        string[] types = ["DEBUG", "INFO", "WARN", "ERROR", "FATAL"];
        for (var left = reader.ReadInt32(); left > 0; left--)
        {
            var type = reader.ReadByte();
            lines.Add($"{(type < types.Length ? types[type] : type)} {reader.ReadString()}");
        }
        return lines;
    }
}
