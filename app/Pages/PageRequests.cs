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

    /// <summary>What the game still fetches for this page, which may ask for any number of things. Pictures and letters take a few.</summary>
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

    private async Task SendFile(IRequest request, string name)
    {
        // A name with a folder in it could lead anywhere.
        if (m_folder == null || name != Path.GetFileName(name) || !File.Exists(Path.Combine(m_folder, name)))
        {
            await request.AbortAsync();
            return;
        }
        await request.RespondAsync(new ResponseData
        {
            BodyData = await File.ReadAllBytesAsync(Path.Combine(m_folder, name)),
            ContentType = name.EndsWith(".html", StringComparison.Ordinal) ? "text/html" : null,
        });
    }

    private async Task Fetch(IRequest request)
    {
        await s_turn.WaitAsync();
        try
        {
            var reply = m_bytesLeft > 0 ? await Http.Get(request.Url, mostBytes: m_bytesLeft) : null;
            if (reply is not { Outcome: HttpOutcome.Success or HttpOutcome.ProtocolError })
            {
                // An answer that was too large has been fetched, too.
                if (reply?.Outcome == HttpOutcome.DataError) m_bytesLeft = 0;
                await request.AbortAsync();
                return;
            }
            m_bytesLeft -= reply.Body.Length;
            await request.RespondAsync(new ResponseData
            {
                Status = (HttpStatusCode)reply.Status,
                BodyData = reply.Body,
                ContentType = reply.Headers.GetValueOrDefault("Content-Type"),
                Headers = new Dictionary<string, object> { ["Access-Control-Allow-Origin"] = "*" },
            });
        }
        finally
        {
            s_turn.Release();
        }
    }
}
