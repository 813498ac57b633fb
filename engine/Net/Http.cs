using System.Net;
using System.Text;

namespace Quarry.Engine.Net;

public enum HttpOutcome
{
    /// <summary>An answer with a status below 400.</summary>
    Success,

    /// <summary>No answer: unreachable, cut off or too late.</summary>
    ConnectionError,

    /// <summary>An answer with a status of 400 or more.</summary>
    ProtocolError,

    /// <summary>An answer whose body can't be unpacked, or is too large.</summary>
    DataError,
}

public sealed record HttpReply(HttpOutcome Outcome, int Status, string Error, byte[] Body, IReadOnlyDictionary<string, string> Headers)
{
    public bool IsSuccess => Outcome == HttpOutcome.Success;

    public string Text => Encoding.UTF8.GetString(Body);
}

/// <summary>The one way out to the network. Every call ends with a reply, never with an exception but cancellation.</summary>
public static class Http
{
    /// <summary>
    /// The limit for answers when the caller sets none. Without a limit, a small compressed answer could unpack to fill
    /// the memory.
    /// </summary>
    public const long MostBytes = 64 << 20;

    private static readonly HttpClient s_client = new(new SocketsHttpHandler
    {
        AutomaticDecompression = DecompressionMethods.All,
        ConnectTimeout = TimeSpan.FromSeconds(10),
        UseProxy = false,
        UseCookies = false,
    })
    { Timeout = Timeout.InfiniteTimeSpan };

    public static Task<HttpReply> Get(
        string url, double seconds = 10, IReadOnlyDictionary<string, string>? headers = null, Action<long>? progress = null,
        long mostBytes = MostBytes, CancellationToken token = default) =>
        Send(HttpMethod.Get, url, null, seconds, headers, progress, mostBytes, token);

    public static Task<HttpReply> Post(
        string url, string body, double seconds = 10, IReadOnlyDictionary<string, string>? headers = null, CancellationToken token = default) =>
        Send(HttpMethod.Post, url, Encoding.UTF8.GetBytes(body), seconds, headers, token: token);

    /// <summary>Holds the calling thread until the reply is here.</summary>
    public static HttpReply GetBlocking(string url, double seconds = 10) => Task.Run(() => Get(url, seconds)).GetAwaiter().GetResult();

    /// <param name="seconds">Limit for the whole exchange; 0 for none.</param>
    /// <param name="progress">Told the bytes received so far, on any thread.</param>
    /// <param name="mostBytes">A larger answer is given up, counted as it comes out of its packing.</param>
    public static Task<HttpReply> Send(
        HttpMethod method, string url, byte[]? body, double seconds, IReadOnlyDictionary<string, string>? headers = null,
        Action<long>? progress = null, long mostBytes = MostBytes, CancellationToken token = default) =>
        BackgroundWork.Run(() => Exchange(method, url, body, seconds, headers, progress, mostBytes, token), HostMap.IsSilent(url));

    /// <summary>On any free thread: on the main thread, a slow frame could make the request time out.</summary>
    private static async Task<HttpReply> Exchange(
        HttpMethod method, string url, byte[]? body, double seconds, IReadOnlyDictionary<string, string>? headers, Action<long>? progress,
        long mostBytes, CancellationToken token)
    {
        if (!Uri.TryCreate(url, UriKind.Absolute, out var asked) || asked.Scheme is not ("http" or "https"))
        {
            return Failed($"\"{url}\" is no web address.");
        }
        using var limit = CancellationTokenSource.CreateLinkedTokenSource(token);
        if (seconds > 0) limit.CancelAfter(TimeSpan.FromSeconds(seconds));
        try
        {
            var (uri, host) = HostMap.Resolve(asked);
            using var request = new HttpRequestMessage(method, uri);
            if (host != null) request.Headers.Host = host;
            if (body != null) request.Content = new ByteArrayContent(body);
            foreach (var (name, value) in headers ?? new Dictionary<string, string>())
            {
                if (name.StartsWith("Content-", StringComparison.OrdinalIgnoreCase)) request.Content?.Headers.TryAddWithoutValidation(name, value);
                else request.Headers.TryAddWithoutValidation(name, value);
            }
            using var response = await s_client.SendAsync(request, HttpCompletionOption.ResponseHeadersRead, limit.Token);
            var received = await Read(response.Content, progress, mostBytes, limit.Token);
            var status = (int)response.StatusCode;
            var outcome = status < 400 ? HttpOutcome.Success : HttpOutcome.ProtocolError;
            var answered = response.Headers.Concat(response.Content.Headers)
                .ToDictionary(h => h.Key, h => string.Join(", ", h.Value), StringComparer.OrdinalIgnoreCase);
            return new HttpReply(outcome, status, status < 400 ? "" : $"HTTP {status} {response.ReasonPhrase}", received, answered);
        }
        catch (OperationCanceledException) when (!token.IsCancellationRequested)
        {
            return Failed("The time for the request is over.");
        }
        catch (InvalidDataException e)
        {
            return Failed(e.Message) with { Outcome = HttpOutcome.DataError };
        }
        catch (Exception e) when (e is HttpRequestException or IOException)
        {
            return Failed(e.Message);
        }
    }

    private static async Task<byte[]> Read(HttpContent content, Action<long>? progress, long mostBytes, CancellationToken token)
    {
        await using var stream = await content.ReadAsStreamAsync(token);
        // Films are so large that growing to their size takes longer than reading them.
        using var received = new MemoryStream((int)Math.Min(content.Headers.ContentLength ?? 0, mostBytes));
        var buffer = new byte[64 * 1024];
        while (await stream.ReadAsync(buffer, token) is > 0 and var count)
        {
            received.Write(buffer, 0, count);
            if (received.Length > mostBytes) throw new InvalidDataException($"The answer is larger than {mostBytes} bytes.");
            progress?.Invoke(received.Length);
        }
        return received.Length == received.Capacity ? received.GetBuffer() : received.ToArray();
    }

    private static HttpReply Failed(string error) =>
        new(HttpOutcome.ConnectionError, 0, error, [], new Dictionary<string, string>());
}
