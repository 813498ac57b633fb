/*
 * Delivers a packed log to the log server over TCP. SendAsync packs on a worker thread, connects,
 * exchanges the handshake, writes the player's id and the archive, and then waits for a reply.
 * This order is the protocol, so a step moved or added here needs the same on the server. Each
 * network step runs through Limit with its own time: 15 s to connect, 15 for the handshake, 60 to
 * send and 15 for the reply, up to 105 s together.
 */
using System.Net.Sockets;
using KeelDI;
using Quarry.Engine;
using Quarry.Engine.Net;

namespace AV.Q4.Logs.Net;

/// <summary>
/// Sends logs over a plain connection, in the clear: to this machine unless the scene names another host, and only when
/// the player asks for it.
/// </summary>
public sealed class SocketSender : KeelBehaviour, ILogSender
{
    private const int TIMEOUT_SEC = 60;
    private const int ReplySeconds = 15;

    private static readonly ILog m_log = new Log<SocketSender>();

    [Authored] private string m_host = "127.0.0.1";
    [Authored] private int m_port = 13000;

    [Authored(Meaning = "What the log server wants to hear first")]
    private string m_handshake = "";

    [Authored(Meaning = "What only the log server answers to that")]
    private string m_handshakeReply = "";

    [Dependency] private IPlayerIdProvider playerIdProvider { get; set; } = null!;

    public async Task SendAsync(MessageStorage storage, CancellationToken token)
    {
        var archive = await Pack(LogHeaderV1.OfThisDevice(), storage);
        using var work = BackgroundWork.Begin();
        using var connection = await Connect(token);
        var wire = new LogWire(connection.GetStream());
        await ShakeHands(wire, token);
        await Limit(TIMEOUT_SEC, token, async limited =>
        {
            await wire.Write(playerIdProvider.GetPlayerId(), limited);
            await wire.Write(archive, limited);
            return true;
        });
        // Keeps the connection open until the server has answered; the arrival of a reply is what
        // counts here, not its text.
        await Limit(ReplySeconds, token, wire.ReadString);
    }

    private static async Task<byte[]> Pack(ILogHeader header, MessageStorage storage)
    {
        try
        {
            return await Tasks.OnWorker(() => LogArchive.Pack(header, storage));
        }
        catch (Exception e)
        {
            m_log.Error($"Can't compress messages: {e}");
            throw;
        }
    }

    private async Task<TcpClient> Connect(CancellationToken token)
    {
        var connection = new TcpClient { NoDelay = true };
        try
        {
            return await Limit(ReplySeconds, token, async limited =>
            {
                var (address, _) = HostMap.Resolve(new UriBuilder("tcp", m_host, m_port).Uri);
                await connection.ConnectAsync(address.Host, address.Port, limited);
                return connection;
            });
        }
        catch (Exception e)
        {
            // The caller's using gets the connection only on success, so a failed one is disposed
            // here. A timeout or a cancellation while connecting also leaves as
            // HandshakeFailedException.
            connection.Dispose();
            throw new HandshakeFailedException("Handshake failed", e);
        }
    }

    private async Task ShakeHands(LogWire wire, CancellationToken token)
    {
        var reply = await Limit(ReplySeconds, token, async limited =>
        {
            await wire.Write(m_handshake, limited);
            return await wire.ReadString(limited);
        });
        // The comparison is exact, case included.
        if (reply == m_handshakeReply) return;
        m_log.Error($"Wrong hanshake response: {reply}");
        throw new HandshakeFailedException("Handshake failed");
    }

    /// <summary>
    /// The linked token ends the work when the time is up or when the caller cancels. Only the
    /// first becomes a TimeoutException; the caller's own cancellation passes through unchanged.
    /// The work must observe the token it is given, or the limit has no effect.
    /// </summary>
    private static async Task<T> Limit<T>(int seconds, CancellationToken token, Func<CancellationToken, Task<T>> work)
    {
        using var limit = CancellationTokenSource.CreateLinkedTokenSource(token);
        limit.CancelAfter(TimeSpan.FromSeconds(seconds));
        try
        {
            return await work(limit.Token);
        }
        catch (OperationCanceledException e) when (!token.IsCancellationRequested)
        {
            throw new TimeoutException($"The log server took more than {seconds} s.", e);
        }
    }
}
