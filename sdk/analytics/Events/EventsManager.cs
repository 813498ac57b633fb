using Quarry.Engine;

namespace Ambervale.Analytics;

/// <summary>Holds events, in the order in which they came, until the server has them.</summary>
internal sealed class EventsManager(IAVAnalyticsEventsProxy proxy, AVAnalyticsLogger logger, IGeoDataProvider geoData)
{
    private readonly OrderedDictionary<string, AVAnalyticsEvent> m_events = [];

    /// <summary>Ids of events that the server has. A file that was written before it confirmed them may still hold them.</summary>
    private readonly HashSet<string> m_acknowledged = [];

    private List<AVAnalyticsEventType> m_allowedTypes = [];
    private int m_sessionId;
    private int m_counter;
    private bool m_removesSent;

    public List<AVAnalyticsEvent> Events => [.. m_events.Values];

    public int NewEventsCount => m_events.Values.Count(e => e.Status == EventStatus.New);

    public void Setup(int sessionId, AVAnalyticsSystemConfiguration limits)
    {
        m_sessionId = sessionId;
        m_removesSent = true;
        m_allowedTypes = [.. limits.SendingSettings.Where(s => s.isAllowed).Select(s => s.eventType)];
    }

    public void AddEvent(string name, AVAnalyticsEventType type, Dictionary<string, object?> parameters)
    {
        var (longitude, latitude) = geoData.CollectGeoPosition();
        Store(new AVAnalyticsEvent
        {
            ID = $"{m_sessionId}_{m_counter++}",
            Status = EventStatus.New,
            Type = type,
            Params = parameters,
            DateTime = Time.UtcNow,
            Name = name,
            SessionId = m_sessionId,
            DeviceLon = longitude,
            DeviceLat = latitude,
        });
    }

    public List<string> SelectEventIdsToSend() =>
        [.. m_events.Values.Where(e => e.Status == EventStatus.New && m_allowedTypes.Contains(e.Type)).Select(e => e.ID)];

    public List<AVAnalyticsEvent> GetEventsByIds(List<string> ids) => [.. ids.Where(m_events.ContainsKey).Select(id => m_events[id])];

    public void UpdateEventsStatus(List<string> ids, int status)
    {
        foreach (var id in ids.Where(m_events.ContainsKey))
        {
            m_events[id] = m_events[id] with { Status = status };
            proxy.DispatchEvent(AVAnalyticsSystemInternalMessageType.EVENT_STATUS_CHANGED, m_events[id]);
        }
    }

    public void TryRemoveEventsWithIds(List<string> ids)
    {
        if (!m_removesSent) return;
        foreach (var id in ids)
        {
            if (m_events.Remove(id)) m_acknowledged.Add(id);
            proxy.DispatchEvent(AVAnalyticsSystemInternalMessageType.EVENT_REMOVED, id);
        }
    }

    /// <summary>Adds saved events, except known and confirmed ones. Returns the ids of those added.</summary>
    public List<string> MergeEvents(List<AVAnalyticsEvent> loaded)
    {
        var added = new List<string>();
        foreach (var saved in loaded.Where(e => !m_events.ContainsKey(e.ID) && !m_acknowledged.Contains(e.ID)))
        {
            Store(saved);
            added.Add(saved.ID);
        }
        logger.Log(LoggerContext.EVENTS, $"Events merged. Added {added.Count} events. Skipped {loaded.Count - added.Count}.");
        return added;
    }

    private void Store(AVAnalyticsEvent stored)
    {
        m_events[stored.ID] = stored;
        proxy.DispatchEvent(AVAnalyticsSystemInternalMessageType.EVENT_ADDED, stored);
    }
}
