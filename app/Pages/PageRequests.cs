using System.Net;
using Ambervale.AdNetworkSDK.Mraid;
using Ambervale.AdNetworkSDK.Rest;
using PuppeteerSharp;
using Quarry.Engine.Net;

namespace Quarry.App.Pages;

/// <summary>
/// Answers what a page asks for. It may read what lies beside it and what the web offers, but no other file or program of the player.
/// Of the game's own servers, only those answer that sell advertisements and keep their pictures: the others know the player.
/// </summary>
internal sealed class PageRequests
{
    private const string MediaHost = "media.quarry.test";

    /// <summary>
    /// Where a page from a file believes to be. The real address would tell advertisers the player's folder, and with it his name.
    /// </summary>
    private const string OwnHost = "page.invalid";

    /// <summary>One at a time for all pages together, since the game holds each answer in its memory.</summary>
    private static readonly SemaphoreSlim s_turn = new(1);

    private readonly string? m_folder;

    /// <summary>What the game still reads or fetches for this page, which may ask any number of times. Pictures and letters take a few.</summary>
    private long m_bytesLeft = 16 << 20;

    /// <param name="address">"file:" and a path, an address of the web, or the page itself.</param>
    public PageRequests(string address)
    {
        if (address.StartsWith("file:", StringComparison.Ordinal))
        {
            var path = address["file:".Length..];
            m_folder = Path.GetDirectoryName(path);
            Start = $"https://{OwnHost}/{Uri.EscapeDataString(Path.GetFileName(path))}";
        }
        else if (address.StartsWith("http", StringComparison.Ordinal))
        {
            Start = address;
        }
    }

    /// <summary>What the browser shall open; null for a page without an address.</summary>
    public string? Start { get; }

    public async Task Answer(IRequest request)
    {
        Uri.TryCreate(request.Url, UriKind.Absolute, out var asked);
        // These hosts exist only inside the game.
        if (asked?.Host == OwnHost) await SendFile(request, Uri.UnescapeDataString(asked.AbsolutePath[1..]));
        else if (asked != null && HostMap.Resolve(asked).Host is { } host)
            await (host == MediaHost || host == Addresses.DSP_HOST || host == Addresses.SSP_HOST ? Fetch(request) : request.AbortAsync());
        else if (asked?.Scheme is "data" or "blob" or "about" || WebAddress.IsPublic(request.Url)) await request.ContinueAsync();
        else await request.AbortAsync();
    }

    private Task SendFile(IRequest request, string name) => Respond(request, async () =>
    {
        // A name with a folder in it could lead anywhere.
        var file = m_folder != null && name == Path.GetFileName(name) ? new FileInfo(Path.Combine(m_folder, name)) : null;
        if (file is not { Exists: true } || file.Length > m_bytesLeft) return null;
        return new ResponseData
        {
            BodyData = await File.ReadAllBytesAsync(file.FullName),
            ContentType = name.EndsWith(".html", StringComparison.Ordinal) ? "text/html" : null,
        };
    });

    private Task Fetch(IRequest request) => Respond(request, async () =>
    {
        if (m_bytesLeft <= 0) return null;
        var reply = await Http.Get(request.Url, mostBytes: m_bytesLeft);
        // An answer that was too large has been fetched, too.
        if (reply.Outcome == HttpOutcome.DataError) m_bytesLeft = 0;
        if (reply.Outcome is not (HttpOutcome.Success or HttpOutcome.ProtocolError)) return null;
        return new ResponseData
        {
            Status = (HttpStatusCode)reply.Status,
            BodyData = reply.Body,
            ContentType = reply.Headers.GetValueOrDefault("Content-Type"),
            Headers = new Dictionary<string, object> { ["Access-Control-Allow-Origin"] = "*" },
        };
    });

    /// <param name="read">Null if the page gets nothing.</param>
    private async Task Respond(IRequest request, Func<Task<ResponseData?>> read)
    {
        await s_turn.WaitAsync();
        try
        {
            if (await read() is not { } answer)
            {
                await request.AbortAsync();
                return;
            }
            m_bytesLeft -= answer.BodyData.Length;
            await request.RespondAsync(answer);
        }
        finally
        {
            s_turn.Release();
        }
    }
}
