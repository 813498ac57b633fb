namespace Ambervale.Analytics;

internal interface ISendCondition
{
    bool IsValid();
}

/// <summary>Enough events wait.</summary>
internal sealed class SendByEventsCountCondition(EventsManager events, uint count) : ISendCondition
{
    public bool IsValid() => events.NewEventsCount >= count;
}

/// <summary>Enough time has passed since the server took the last batch.</summary>
internal sealed class SendByTimerCondition : ISendCondition
{
    private readonly uint m_seconds;
    private int m_lastSending = TimeUtils.Timestamp;

    public SendByTimerCondition(IAVAnalyticsEventsProxy proxy, uint seconds)
    {
        m_seconds = seconds;
        proxy.RegisterEventListener(AVAnalyticsSystemInternalMessageType.EVENTS_SENT, _ => m_lastSending = TimeUtils.Timestamp);
    }

    public bool IsValid() => TimeUtils.Timestamp - m_lastSending >= m_seconds;
}

/// <summary>Says when it's time to send.</summary>
internal sealed class SendConditionsChecker(EventsManager events, IAVAnalyticsEventsProxy proxy)
{
    private List<ISendCondition> m_conditions = [];

    public bool HasEventsToSend => events.NewEventsCount > 0;

    public void Setup(IAVAnalyticsConfiguration configuration) => m_conditions =
    [
        new SendByEventsCountCondition(events, configuration.MaxEventsCountToSend),
        new SendByTimerCondition(proxy, configuration.SendEventsTimeoutInSec),
    ];

    public bool CanSendEvents() => HasEventsToSend && m_conditions.Exists(c => c.IsValid());
}
