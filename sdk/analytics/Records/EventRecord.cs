namespace Ambervale.Analytics;

/// <summary>What is posted: a batch of events, and who and what they come from. Its order is that of the written form.</summary>
internal record struct EventRecord
{
    public string UserId { get; set; }

    public string AppId { get; set; }

    public string RecordId { get; set; }

    public DeviceInfo Device { get; set; }

    public Dictionary<string, object?>? Attribution { get; set; }

    public List<AVAnalyticsEvent> Events { get; set; }
}
