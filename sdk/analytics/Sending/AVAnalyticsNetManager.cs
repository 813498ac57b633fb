using Quarry.Engine.Net;

namespace Ambervale.Analytics;

/// <summary>Whether the server took a record, and the id that it gave the user, if it told one.</summary>
internal readonly record struct SendEventsResult(bool success, string? userId);

/// <summary>Posts records to the server.</summary>
internal sealed class AVAnalyticsNetManager(AVAnalyticsLogger logger, IJsonProxy json)
{
    private static readonly Dictionary<string, string> s_headers = new() { ["Content-Type"] = "application/json" };

    private string m_apiUri = "";
    private string m_apiKey = "";
    private int m_timeout;
    private int m_attempts;

    public bool CanSendEvents => !string.IsNullOrEmpty(m_apiKey);

    public void Setup(IAVAnalyticsConfiguration configuration, AVAnalyticsSystemConfiguration limits)
    {
        (m_apiUri, m_apiKey) = (configuration.ApiUri, configuration.ApiKey);
        (m_timeout, m_attempts) = (limits.RequestTimeout, limits.RequestAttempts);
    }

    /// <summary>Hides the key in texts for the log, since players send their logs to others.</summary>
    public string HideKey(string text) => CanSendEvents ? text.Replace(m_apiKey, "***") : text;

    public async Task<SendEventsResult> SendJsonRecord(string text)
    {
        if (!CanSendEvents)
        {
            logger.LogError(LoggerContext.NET, "Cant send events: Api key is null or empty. Please check AVAnalytics settings.");
            return default;
        }
        var (reply, attempts) = await TrySendRequestAsync($"{m_apiUri}?key={m_apiKey}", text);
        if (reply.IsSuccess) return new SendEventsResult(true, ReadUserId(reply.Text));
        var error = json.TryGetValue(reply.Error, "error") ?? "Unknown network error";
        logger.Log(LoggerContext.NET, $"Error While Sending events to server: {error} attempts used: {attempts}");
        return default;
    }

    private async Task<(HttpReply Reply, int Attempts)> TrySendRequestAsync(string url, string body)
    {
        for (var attempt = 1; ; attempt++)
        {
            var reply = await Http.Post(url, body, m_timeout / 1000.0, s_headers);
            logger.Log(
                LoggerContext.NET,
                $"Response info:\n\nStatus:\n{reply.Status}\n\nBody:\n{reply.Text}\n\nHeaders:\n"
                + string.Join(",\n", reply.Headers.Select(h => $"{h.Key} = {h.Value}")));
            if (reply.IsSuccess || attempt >= m_attempts) return (reply, attempt);
        }
    }

    private string? ReadUserId(string reply)
    {
        if (reply.Length == 0) logger.LogError(LoggerContext.NET, "Received empty response from server.");
        var userId = json.TryGetValue(reply, "user_id");
        if (userId != null) logger.Log(LoggerContext.NET, "Received user_id : " + userId);
        return userId;
    }
}
