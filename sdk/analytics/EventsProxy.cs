namespace Ambervale.Analytics;

public delegate void ActionCallback(object? argument);

/// <summary>Tells others what happens to the events of an instance.</summary>
public interface IAVAnalyticsEventsProxy
{
    void DispatchEvent(string messageType, object? argument);

    void RegisterEventListener(string messageType, ActionCallback callback);
}

public static class AVAnalyticsMessageType
{
    /// <summary>With the id that the server gave the user.</summary>
    public const string USER_ID_RECEIVED = "USER_ID_RECEIVED";
}

internal static class AVAnalyticsSystemInternalMessageType
{
    public const string EVENT_ADDED = "EVENT_ADDED";
    public const string EVENT_REMOVED = "EVENT_REMOVED";
    public const string EVENTS_SENT = "EVENTS_SENT";
    public const string EVENT_STATUS_CHANGED = "EVENT_STATUS_CHANGED";
}

internal sealed class EventsProxy : IAVAnalyticsEventsProxy
{
    private readonly Dictionary<string, ActionCallback?> m_callbacks = [];

    /// <summary>Handlers that every type registered from now on begins with. May change on any thread.</summary>
    public event ActionCallback? EventInstance;

    public void RegisterEventListener(string messageType, ActionCallback callback) =>
        m_callbacks[messageType] = m_callbacks.GetValueOrDefault(messageType, EventInstance) + callback;

    public void DispatchEvent(string messageType, object? argument) => m_callbacks.GetValueOrDefault(messageType)?.Invoke(argument);
}
