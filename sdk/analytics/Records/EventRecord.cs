namespace Ambervale.Analytics;

/// <summary>
/// What is posted: a batch of events, with their user and device. The order of the properties is that of the JSON.
/// </summary>
internal record struct EventRecord
{
    public string UserId { get; set; }

    public string AppId { get; set; }

    public string RecordId { get; set; }

    public DeviceInfo Device { get; set; }

    public Dictionary<string, object?>? Attribution { get; set; }

    public List<AVAnalyticsEvent> Events { get; set; }
}
