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
    private readonly LocalServicesOptions m_options = new() { DataPath = Directory.CreateTempSubdirectory("quarry").FullName, LogPort = 0 };
    private readonly LogServer m_server;
    private readonly SocketSender m_sender;
    private readonly StringWriter m_printed = new();
    private readonly TextWriter m_console = Console.Out;
    private readonly MessageStorage m_messages = new();

    public LogUploadTests()
    {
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
        Assert.Single(Directory.GetFiles(m_server.Folder));
        var printed = m_printed.ToString();
        Assert.Contains("player ../42", printed);
        Assert.Contains($"App: {Application.Version}", printed);
        Assert.Contains("WARN Привет", printed);
        Assert.DoesNotContain("secret", printed);
    }

    [Fact]
    public void Nothing_is_sent_to_a_server_that_does_not_answer_as_agreed()
    {
        Author(m_sender, "handshakeReply", "something else");
        Assert.Throws<HandshakeFailedException>(() => Run(() => m_sender.SendAsync(m_messages, default)));
        Assert.Contains(Logged, l => l.EndsWith($"Wrong hanshake response: {m_options.LogHandshakeReply}"));
        Assert.False(Directory.Exists(m_server.Folder));
    }

    [Fact]
    public void Without_a_server_or_time_sending_ends_with_the_reason()
    {
        m_server.Dispose();
        var failure = Assert.Throws<HandshakeFailedException>(() => Run(() => m_sender.SendAsync(m_messages, default)));
        Assert.IsType<System.Net.Sockets.SocketException>(failure.InnerException);
        Assert.False(BackgroundWork.IsPending);
    }
}
