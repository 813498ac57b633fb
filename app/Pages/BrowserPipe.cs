using System.Diagnostics;
using System.IO.Pipes;
using PuppeteerSharp.Transport;
using Quarry.Engine;

namespace Quarry.App.Pages;

/// <summary>
/// Starts the browser, and talks with it through two pipes, so that it ends with the game. Pages decide how much comes back: it holds all
/// that they say, ask for and send. One that says too much ends the browser, or reading it would fill the game's memory.
/// </summary>
internal sealed class BrowserPipe : IConnectionTransport
{
    /// <summary>Bytes. Pages with pictures inside say some millions when they are loaded, and little afterwards.</summary>
    private const int MostAtOnce = 16 << 20;
    private const int MostASecond = 1 << 20;

    private readonly AnonymousPipeServerStream m_toBrowser = new(PipeDirection.Out, HandleInheritability.Inheritable);
    private readonly AnonymousPipeServerStream m_fromBrowser = new(PipeDirection.In, HandleInheritability.Inheritable);
    private readonly SemaphoreSlim m_turn = new(1);
    private readonly Process m_process;
    private double m_left = MostAtOnce;
    private long m_leftAt = Environment.TickCount64;

    public BrowserPipe(string program, IEnumerable<string> arguments)
    {
        var (input, output) = (m_toBrowser.GetClientHandleAsString(), m_fromBrowser.GetClientHandleAsString());
        // Browsers of other systems than Windows expect the pipes under fixed numbers, which only a shell can give them.
        var start = OperatingSystem.IsWindows()
            ? new ProcessStartInfo(program, [.. arguments, "--remote-debugging-pipe", $"--remote-debugging-io-pipes={input},{output}"])
            : new ProcessStartInfo("/bin/sh",
                ["-c", $"exec \"$0\" \"$@\" 3</dev/fd/{input} 4>/dev/fd/{output}", program, .. arguments, "--remote-debugging-pipe"]);
        // Nobody wants to read what the browser tells its developers.
        (start.RedirectStandardOutput, start.RedirectStandardError) = (true, true);
        m_process = Process.Start(start)!;
        m_process.BeginOutputReadLine();
        m_process.BeginErrorReadLine();
        m_toBrowser.DisposeLocalCopyOfClientHandle();
        m_fromBrowser.DisposeLocalCopyOfClientHandle();
        // The browser says nothing before it is asked, so nobody misses its first words.
        Task.Factory.StartNew(Read, TaskCreationOptions.LongRunning).Forget(this);
    }

    public event EventHandler<TransportClosedEventArgs>? Closed;

    public event EventHandler<MessageReceivedEventArgs>? MessageReceived;

    public bool IsClosed { get; private set; }

    public void StopReading() => IsClosed = true;

    public async Task SendAsync(byte[] message)
    {
        await m_turn.WaitAsync().ConfigureAwait(false);
        try
        {
            await m_toBrowser.WriteAsync((byte[])[.. message, 0]).ConfigureAwait(false);
        }
        finally
        {
            m_turn.Release();
        }
    }

    public void Kill() => m_process.Kill(entireProcessTree: true);

    /// <summary>Returns when the browser has ended, which it does by itself if it was asked to.</summary>
    public async Task WaitForEnd(TimeSpan patience)
    {
        using var limit = new CancellationTokenSource(patience);
        try
        {
            await m_process.WaitForExitAsync(limit.Token).ConfigureAwait(false);
        }
        catch (OperationCanceledException)
        {
            Kill();
        }
    }

    public void Dispose()
    {
        IsClosed = true;
        m_toBrowser.Dispose();
        m_fromBrowser.Dispose();
    }

    /// <summary>Messages end with a zero.</summary>
    private void Read()
    {
        var (chunk, message) = (new byte[1 << 16], new MemoryStream());
        try
        {
            while (!IsClosed && m_fromBrowser.Read(chunk) is > 0 and var count)
            {
                var rest = chunk.AsSpan(0, count);
                for (; rest.IndexOf((byte)0) is >= 0 and var end; rest = rest[(end + 1)..])
                {
                    message.Write(rest[..end]);
                    Count(message);
                    MessageReceived?.Invoke(this, new MessageReceivedEventArgs(message.ToArray()));
                    message.SetLength(0);
                }
                message.Write(rest);
                if (message.Length > MostAtOnce) throw new InvalidDataException();
            }
        }
        catch (InvalidDataException)
        {
            EngineLog.Warning("A page said more than the game can listen to, so the browser was ended.");
            Kill();
        }
        catch (Exception e) when (e is IOException or ObjectDisposedException)
        {
            // The browser is gone.
        }
        IsClosed = true;
        Closed?.Invoke(this, new TransportClosedEventArgs("The browser has ended"));
    }

    private void Count(MemoryStream message)
    {
        // Pictures of the pages are large, but the browser sends the next one only when it is asked to.
        if (message.GetBuffer().AsSpan().StartsWith("{\"method\":\"Page.screencastFrame\""u8)) return;
        var now = Environment.TickCount64;
        (m_left, m_leftAt) = (Math.Min(MostAtOnce, m_left + (now - m_leftAt) / 1000.0 * MostASecond) - message.Length, now);
        if (m_left < 0) throw new InvalidDataException();
    }
}
