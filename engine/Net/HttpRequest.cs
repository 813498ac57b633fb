using System.Net;
using System.Net.Http.Headers;
using System.Text;

namespace Quarry.Engine.Net;

/// <summary>
/// One request and its reply. Await <see cref="SendAsync"/>, which goes on in the main thread, or call
/// <see cref="Start"/> and look at <see cref="IsDone"/> once per frame. Failures are results, not exceptions.
/// </summary>
public sealed class HttpRequest(string method, string url, byte[]? body = null) : IDisposable
{
    private static readonly HttpClient s_client = new(new SocketsHttpHandler
    {
        AutomaticDecompression = DecompressionMethods.All,
        UseCookies = false,
        PooledConnectionLifetime = TimeSpan.FromMinutes(5),
    })
    { Timeout = Timeout.InfiniteTimeSpan };

    private readonly CancellationTokenSource m_abort = new();
    private volatile bool m_done;
    private long m_receivedBytes;

    public string Url { get; } = url;

    public string Method { get; } = method;

    public byte[]? Body { get; } = body;

    public Dictionary<string, string> Headers { get; } = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>For the whole exchange, in real time; 0 waits for ever.</summary>
    public double TimeoutSeconds { get; set; }

    public bool IsDone => m_done;

    public HttpResult Result { get; private set; }

    public bool IsSuccess => Result == HttpResult.Success;

    /// <summary>0 when no reply came.</summary>
    public HttpStatusCode Status { get; private set; }

    /// <summary>Empty on success.</summary>
    public string Error { get; private set; } = "";

    public byte[] Bytes { get; private set; } = [];

    public string Text => field ??= Encoding.UTF8.GetString(Bytes);

    public IReadOnlyDictionary<string, string> ReplyHeaders { get; private set; } = new Dictionary<string, string>();

    /// <summary>Grows while the reply arrives.</summary>
    public long ReceivedBytes => Interlocked.Read(ref m_receivedBytes);

    public static HttpRequest Get(string url, double timeoutSeconds = 0) => new("GET", url) { TimeoutSeconds = timeoutSeconds };

    /// <summary>The content type is exactly "application/json", without a character set.</summary>
    public static HttpRequest PostJson(string url, string json, double timeoutSeconds = 0) =>
        new("POST", url, Encoding.UTF8.GetBytes(json)) { TimeoutSeconds = timeoutSeconds, Headers = { ["Content-Type"] = "application/json" } };

    public void Start() => _ = Run(default);

    /// <summary>Only a cancelled <paramref name="token"/> throws.</summary>
    public async Task<HttpRequest> SendAsync(CancellationToken token = default)
    {
        await Run(token);
        token.ThrowIfCancellationRequested();
        return this;
    }

    /// <summary>Holds the calling thread until the reply is here.</summary>
    public HttpRequest SendBlocking()
    {
        Task.Run(() => Run(default)).Wait();
        return this;
    }

    public void Abort() => m_abort.Cancel();

    /// <summary>Lets go of the reply; a request still open is given up.</summary>
    public void Dispose()
    {
        if (!m_done) Abort();
        Bytes = [];
    }

    private async Task Run(CancellationToken token)
    {
        using var open = BackgroundWork.Begin();
        using var stop = CancellationTokenSource.CreateLinkedTokenSource(token, m_abort.Token);
        if (TimeoutSeconds > 0) stop.CancelAfter(TimeSpan.FromSeconds(TimeoutSeconds));
        try
        {
            await Exchange(stop.Token).ConfigureAwait(false);
        }
        catch (OperationCanceledException)
        {
            Fail(HttpResult.ConnectionError, token.IsCancellationRequested || m_abort.IsCancellationRequested ? "Request aborted" : "Request timeout");
        }
        catch (InvalidDataException e)
        {
            Fail(HttpResult.DataError, e.Message);
        }
        catch (Exception e) when (e is HttpRequestException or IOException or UriFormatException or FormatException or InvalidOperationException or NotSupportedException)
        {
            Fail(HttpResult.ConnectionError, e.Message);
        }
        finally
        {
            m_done = true;
        }
    }

    private async Task Exchange(CancellationToken token)
    {
        using var message = CreateMessage();
        using var reply = await s_client.SendAsync(message, HttpCompletionOption.ResponseHeadersRead, token).ConfigureAwait(false);
        Status = reply.StatusCode;
        ReplyHeaders = reply.Headers.Concat(reply.Content.Headers)
            .ToDictionary(h => h.Key, h => string.Join(",", h.Value), StringComparer.OrdinalIgnoreCase);
        Bytes = await ReadBody(reply.Content, token).ConfigureAwait(false);
        if ((int)Status >= 400) Fail(HttpResult.ProtocolError, $"HTTP/{reply.Version} {(int)Status} {reply.ReasonPhrase}");
        else Result = HttpResult.Success;
    }

    private HttpRequestMessage CreateMessage()
    {
        var (address, name) = Hosts.Resolve(new Uri(Url));
        var message = new HttpRequestMessage(new HttpMethod(Method), address) { Headers = { Host = name } };
        if (Body != null) message.Content = new ByteArrayContent(Body);
        foreach (var (key, value) in Headers)
        {
            if (key.Equals("Content-Type", StringComparison.OrdinalIgnoreCase))
            {
                if (message.Content != null) message.Content.Headers.ContentType = MediaTypeHeaderValue.Parse(value);
            }
            else if (!message.Headers.TryAddWithoutValidation(key, value))
            {
                message.Content?.Headers.TryAddWithoutValidation(key, value);
            }
        }
        return message;
    }

    private async Task<byte[]> ReadBody(HttpContent content, CancellationToken token)
    {
        await using var stream = await content.ReadAsStreamAsync(token).ConfigureAwait(false);
        using var body = new MemoryStream((int)Math.Clamp(content.Headers.ContentLength ?? 0, 0, 64 << 20));
        var part = new byte[64 * 1024];
        for (int count; (count = await stream.ReadAsync(part, token).ConfigureAwait(false)) > 0;)
        {
            body.Write(part, 0, count);
            Interlocked.Add(ref m_receivedBytes, count);
        }
        return body.ToArray();
    }

    private void Fail(HttpResult result, string error)
    {
        Result = result;
        Error = error;
    }
}
