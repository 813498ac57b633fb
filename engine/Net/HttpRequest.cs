namespace Quarry.Engine.Net;

/// <summary>A request for code that looks once per frame whether the reply is here.</summary>
public sealed class HttpRequest(HttpMethod method, string url, byte[]? body = null) : IDisposable
{
    private readonly CancellationTokenSource m_abort = new();
    private HttpReply? m_reply;

    public Dictionary<string, string> Headers { get; } = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>For the whole exchange, in real time; 0 waits for ever.</summary>
    public double TimeoutSeconds { get; set; }

    /// <summary>A larger answer is given up.</summary>
    public long MostBytes { get; set; } = Http.MostBytes;

    public bool IsDone => m_reply != null;

    public HttpReply? Reply => m_reply;

    public void Start() => Send().Forget();

    /// <summary>Lets go of the reply; a request still open is given up.</summary>
    public void Dispose() => m_abort.Cancel();

    private async Task Send()
    {
        try
        {
            m_reply = await Http.Send(method, url, body, TimeoutSeconds, Headers, mostBytes: MostBytes, token: m_abort.Token);
        }
        catch (Exception e)
        {
            m_reply = new HttpReply(HttpOutcome.ConnectionError, 0, e.Message, [], new Dictionary<string, string>());
        }
    }
}
