namespace Ambervale.Analytics;

/// <summary>Limits that no app chooses.</summary>
internal sealed class AVAnalyticsSystemConfiguration
{
    public bool SendOnlyRegisteredEventsAndParams => false;

    public int MaxCustomEventsCount => 10;

    public int MaxCustomEventPropertiesCount => 10;

    public int MaxCustomEventParamLength => 1024;

    public IReadOnlyList<EventSendSettings> SendingSettings =>
        [new(AVAnalyticsEventType.SYSTEM, true), new(AVAnalyticsEventType.USER_PRESET, true), new(AVAnalyticsEventType.USER_CUSTOM, true)];

    /// <summary>In milliseconds, for each attempt.</summary>
    public int RequestTimeout => 3000;

    public int RequestAttempts => 3;

    public uint MinMaxEventsCountToSend => 1;

    public uint MaxMaxEventsCountToSend => 50;

    public uint MinSendEventsTimeoutInSec => 120;

    public uint MaxSendEventsTimeoutInSec => 600;
}

internal sealed record EventSendSettings(AVAnalyticsEventType eventType, bool isAllowed);
