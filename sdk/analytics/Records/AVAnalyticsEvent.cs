using Newtonsoft.Json;

namespace Ambervale.Analytics;

public enum AVAnalyticsEventType
{
    SYSTEM,
    USER_PRESET,
    USER_CUSTOM,
}

public static class EventStatus
{
    public const int New = 1;

    /// <summary>Part of a record that is on its way.</summary>
    public const int PendingToSend = 2;
    public const int Sended = 3;

    public static string ToString(int status) => status switch
    {
        New => "NEW",
        PendingToSend => "PENDING_TO_SEND",
        Sended => "SENDED",
        _ => "unknown",
    };
}

/// <summary>
/// One event, from the call that logged it until the server has it. The order of the properties is that of the JSON.
/// </summary>
public record struct AVAnalyticsEvent
{
    public string ID { get; set; }

    public int Status { get; set; }

    public AVAnalyticsEventType Type { get; set; }

    public Dictionary<string, object?> Params { get; set; }

    public DateTime DateTime { get; set; }

    public string Name { get; set; }

    public int SessionId { get; set; }

    public float DeviceLon { get; set; }

    public float DeviceLat { get; set; }

    [JsonIgnore]
    public readonly string StatusToString => EventStatus.ToString(Status);
}
