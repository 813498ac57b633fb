namespace Ambervale.AdNetworkSDK.Model;

/// <summary>The moments of an advertisement of which its buyer wants to hear.</summary>
public enum TrackingEvent
{
    UNKNOWN = 0,
    START = 1,
    FIRST_QUARTILE = 2,
    MIDPOINT = 3,
    THIRD_QUARTILE = 4,
    COMPLETE = 5,
    CLOSE = 6,
    SKIP = 7,
    IMPRESSION = 8,
}

/// <summary>The names of these moments in VAST documents.</summary>
public static class TrackingEventExtension
{
    private const string Unknown = "unknown";

    private static readonly Dictionary<string, TrackingEvent> s_events = new()
    {
        ["start"] = TrackingEvent.START,
        ["firstQuartile"] = TrackingEvent.FIRST_QUARTILE,
        ["midpoint"] = TrackingEvent.MIDPOINT,
        ["thirdQuartile"] = TrackingEvent.THIRD_QUARTILE,
        ["complete"] = TrackingEvent.COMPLETE,
        ["close"] = TrackingEvent.CLOSE,
        ["skip"] = TrackingEvent.SKIP,
    };

    public static TrackingEvent GetTrackingEventValue(string name) => s_events.GetValueOrDefault(name);

    /// <summary>Impressions have an element of their own, and so no name.</summary>
    public static string GetStringValue(this TrackingEvent trackingEvent) => s_events.FirstOrDefault(e => e.Value == trackingEvent).Key ?? Unknown;
}
