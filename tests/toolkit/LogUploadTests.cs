/*
 * Checks the upload of logs from SocketSender to a real LogServer over a local TCP connection. The
 * constructor starts the server on a temporary folder and sets the sender's port and handshake to
 * match it; Dispose undoes this. What the server prints is caught by redirecting the console, and
 * what it keeps is seen in its folder. Some tests speak the protocol by hand in order to send what
 * the sender wouldn't: a handshake, a name, the length of the archive and its bytes, with a reply
 * after the first and the last.
 */
using System.IO.Compression;
using System.Net.Sockets;
using AV.Q4.Logs;
using AV.Q4.Logs.Net;
using AV.Q4.Shared;
using KeelDI;
using Quarry.Engine;
using Quarry.Services;
using Quarry.Services.Servers;

namespace Quarry.Toolkit.Tests;

public class LogUploadTests : ToolkitTest
{
    /// <summary>
    /// Port 0 lets the system choose a free one; the sender gets the real number from
    /// m_server.Port.
    /// </summary>
    private readonly LocalServicesOptions m_options = new() { DataPath = Directory.CreateTempSubdirectory("quarry").FullName, LogPort = 0 };
    private readonly LogServer m_server;
    private readonly SocketSender m_sender;
    private readonly StringWriter m_printed = new();
    private readonly TextWriter m_console = Console.Out;
    private readonly MessageStorage m_messages = new();

    public LogUploadTests()
    {
        // The server may print from another thread than the test's, so the writer is synchronized.
        Console.SetOut(TextWriter.Synchronized(m_printed));
        m_server = LogServer.TryStart(m_options)!;
        Container.RegisterSingleton<IPlayerIdProvider, PlayerIdProvider>();
        m_sender = new SceneObject("Sender").AddComponent<SocketSender>();
        Author(m_sender, "port", m_server.Port);
        Author(m_sender, "handshake", m_options.LogHandshake);
        Author(m_sender, "handshakeReply", m_options.LogHandshakeReply);
        m_messages.Add(MessageType.WARN, "Привет");
    }

    public override void Dispose()
    {
        // Console.Out belongs to the whole process, so the saved writer is put back.
        Console.SetOut(m_console);
        m_server.Dispose();
        Directory.Delete(m_options.DataPath, recursive: true);
        base.Dispose();
    }

    [Fact]
    public void A_log_arrives_with_the_device_and_the_player()
    {
        Container.RegisterInstance(new PlayerIdentity("secret", "../42"));
        Run(() => m_sender.SendAsync(m_messages, default));
        // The player's id contains "../", and the file must still land in the server's folder.
        Assert.Single(Directory.GetFiles(m_server.Folder));
        var printed = m_printed.ToString();
        Assert.Contains("player ../42", printed);
        Assert.Contains($"App: {Application.Version}", printed);
        Assert.Contains("WARN Привет", printed);
        Assert.DoesNotContain("secret", printed);
    }

    /// <summary>
    /// The first row claims 60 million lines but holds hardly any data; the second claims two lines
    /// and has a text of 40 million bytes, which are all zero and pack to very little.
    /// </summary>
    [Theory]
    [InlineData(60_000_000, 10)]
    [InlineData(2, 40_000_000)]
    public void A_small_archive_that_unfolds_too_far_is_refused(int lines, int length)
    {
        using var archive = new MemoryStream();
        // Leaving this block closes the entry and then the archive, which writes its directory
        // only then. The stream has to stay open, as its bytes are sent below.
        using (var zip = new ZipArchive(archive, ZipArchiveMode.Create, leaveOpen: true))
        using (var messages = new BinaryWriter(zip.CreateEntry("Messages").Open()))
        {
            messages.Write(1);
            for (var i = 0; i < 8; i++) messages.Write("a");
            for (var i = 0; i < 5; i++) messages.Write(1);
            messages.Write(lines);
            messages.Write((byte)0);
            // BinaryWriter puts the length before a string in this form, so the bytes after it are
            // read as the text of the first line.
            messages.Write7BitEncodedInt(length);
            messages.Write(new byte[length]);
        }
        using var client = new TcpClient("127.0.0.1", m_server.Port);
        using var writer = new BinaryWriter(client.GetStream());
        using var reader = new BinaryReader(client.GetStream());
        writer.Write(m_options.LogHandshake);
        Assert.Equal(m_options.LogHandshakeReply, reader.ReadString());
        writer.Write("me");
        writer.Write((int)archive.Length);
        writer.Write(archive.ToArray());
        // Reading the answer also waits for the server's decision, so the check of the folder
        // comes after it.
        Assert.Equal("The archive is damaged", reader.ReadString());
        Assert.False(Directory.Exists(m_server.Folder));
    }

    [Fact]
    public void Whoever_says_too_much_or_nothing_holds_up_nobody()
    {
        using var talker = new TcpClient("127.0.0.1", m_server.Port);
        // As the length before a string, these five bytes say 2147483647, far more than a
        // handshake needs.
        talker.GetStream().Write([0xFF, 0xFF, 0xFF, 0xFF, 0x07]);
        // Read gives 0 only when the other side has closed the connection.
        Assert.Equal(0, talker.GetStream().Read(new byte[1]));
        // ToList opens the connections at once; the lazy query alone would open none before the
        // upload.
        var silent = Enumerable.Range(0, 5).Select(_ => new TcpClient("127.0.0.1", m_server.Port)).ToList();
        Run(() => m_sender.SendAsync(m_messages, default));
        Assert.Single(Directory.GetFiles(m_server.Folder));
        silent.ForEach(s => s.Dispose());
    }

    [Fact]
    public void Nothing_is_sent_to_a_server_that_does_not_answer_as_agreed()
    {
        // Now the sender expects a reply the server doesn't give, and must stop before it sends
        // the log.
        Author(m_sender, "handshakeReply", "something else");
        Assert.Throws<HandshakeFailedException>(() => Run(() => m_sender.SendAsync(m_messages, default)));
        Assert.Contains(Logged, l => l.EndsWith($"Wrong hanshake response: {m_options.LogHandshakeReply}"));
        Assert.False(Directory.Exists(m_server.Folder));
    }

    [Fact]
    public void Without_a_server_or_time_sending_ends_with_the_reason()
    {
        // The server is disposed again after the test, so its Dispose has to bear a second call.
        m_server.Dispose();
        var failure = Assert.Throws<HandshakeFailedException>(() => Run(() => m_sender.SendAsync(m_messages, default)));
        Assert.IsType<System.Net.Sockets.SocketException>(failure.InnerException);
        Assert.False(BackgroundWork.IsPending);
    }
}
