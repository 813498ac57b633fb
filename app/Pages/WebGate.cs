using System.Net;
using System.Net.NetworkInformation;
using System.Net.Sockets;
using System.Text;
using Quarry.Engine;

namespace Quarry.App.Pages;

/// <summary>
/// The only way from pages to the network: the browser's proxy. It leads to the web, and to no program of this machine or of others in
/// the house, by whatever name a page calls them. So it looks up names itself, and connects to the address that it has checked.
/// </summary>
internal sealed class WebGate : IDisposable
{
    private const int Https = 443;

    /// <summary>In bytes, with all headers.</summary>
    private const int LongestRequest = 8192;

    private static readonly TimeSpan s_patience = TimeSpan.FromSeconds(10);

    private readonly TcpListener m_listener = new(IPAddress.Loopback, 0);

    public WebGate()
    {
        m_listener.Start();
        Listen().Forget(this);
    }

    /// <summary>What makes the browser send everything through here, also what is meant for this machine.</summary>
    public string[] Arguments =>
    [
        $"--proxy-server=http://{m_listener.LocalEndpoint}",
        "--proxy-bypass-list=<-loopback>",
        // Calls between browsers would go round every proxy.
        "--force-webrtc-ip-handling-policy=disable_non_proxied_udp",
    ];

    public void Dispose() => m_listener.Dispose();

    private async Task Listen()
    {
        try
        {
            while (true) Serve(await m_listener.AcceptTcpClientAsync().ConfigureAwait(false)).Forget(this);
        }
        catch (Exception e) when (e is SocketException or ObjectDisposedException)
        {
            // The browser has ended.
        }
    }

    private static async Task Serve(TcpClient browser)
    {
        using var web = new TcpClient();
        using (browser)
        {
            try
            {
                var stream = browser.GetStream();
                var isOpen = await TryConnect(web, await ReadTarget(stream).ConfigureAwait(false)).ConfigureAwait(false);
                var answer = isOpen ? "HTTP/1.1 200 OK\r\n\r\n"u8 : "HTTP/1.1 403 Forbidden\r\n\r\n"u8;
                await stream.WriteAsync(answer.ToArray()).ConfigureAwait(false);
                if (!isOpen) return;
                // Whoever ends first ends both.
                await Task.WhenAny(stream.CopyToAsync(web.GetStream()), web.GetStream().CopyToAsync(stream)).ConfigureAwait(false);
            }
            catch (Exception e) when (e is IOException or SocketException or ObjectDisposedException or ArgumentException
                or OperationCanceledException)
            {
                // The page hears that there is no connection.
            }
        }
    }

    /// <summary>
    /// Reads a request such as "CONNECT example.com:443 HTTP/1.1", with its headers. Null for others, which aren't encrypted.
    /// </summary>
    private static async Task<Uri?> ReadTarget(Stream stream)
    {
        using var patience = new CancellationTokenSource(s_patience);
        var (head, length) = (new byte[LongestRequest], 0);
        while (head.AsSpan(0, length).IndexOf("\r\n\r\n"u8) < 0)
        {
            var count = await stream.ReadAsync(head.AsMemory(length), patience.Token).ConfigureAwait(false);
            // The browser has ended, or the request has filled all the room there is.
            if (count == 0) return null;
            length += count;
        }
        var request = Encoding.ASCII.GetString(head, 0, head.AsSpan().IndexOf("\r\n"u8)).Split(' ');
        return request is ["CONNECT", var target, _] && Uri.TryCreate("https://" + target, UriKind.Absolute, out var uri) ? uri : null;
    }

    private static async Task<bool> TryConnect(TcpClient web, Uri? target)
    {
        if (target is not { Port: Https }) return false;
        var addresses = await Dns.GetHostAddressesAsync(target.IdnHost).ConfigureAwait(false);
        if (!Array.TrueForAll(addresses, a => IsPublic(a) && !IsAtHome(a))) return false;
        await web.ConnectAsync(addresses, Https).ConfigureAwait(false);
        return true;
    }

    /// <summary>Devices in the house may have public addresses of the newer kind. Their first half is the same as this machine's.</summary>
    private static bool IsAtHome(IPAddress address) => NetworkInterface.GetAllNetworkInterfaces()
        .SelectMany(i => i.GetIPProperties().UnicastAddresses)
        .Any(own => own.Address.GetAddressBytes().Take(8).SequenceEqual(address.GetAddressBytes().Take(8)));

    /// <summary>Whether an address belongs to the internet, not to this machine or a network at home.</summary>
    internal static bool IsPublic(IPAddress address)
    {
        if (address.IsIPv4MappedToIPv6) address = address.MapToIPv4();
        return address.GetAddressBytes() switch
        {
            [0 or 10 or 127 or >= 224, _, _, _] => false,
            [100, >= 64 and < 128, _, _] or [169, 254, _, _] or [172, >= 16 and < 32, _, _] or [192, 168, _, _] => false,
            [_, _, _, _] => true,
            // All that is given out of the newer addresses begins so.
            [var first, ..] => first >> 5 == 1,
            _ => false,
        };
    }
}
