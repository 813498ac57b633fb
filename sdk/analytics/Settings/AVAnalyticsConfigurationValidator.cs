namespace Ambervale.Analytics;

internal static class AVAnalyticsConfigurationValidator
{
    /// <summary>The first thing that is wrong, or null.</summary>
    public static string? FindMistake(IAVAnalyticsConfiguration configuration, AVAnalyticsSystemConfiguration limits)
    {
        if (string.IsNullOrEmpty(configuration.ApiUri)) return "ApiUri must be not null or empty";
        if (string.IsNullOrEmpty(configuration.ApiKey)) return "ApiKey must be not null or empty";
        return CheckRange("MaxEventsCountToSend", configuration.MaxEventsCountToSend, limits.MinMaxEventsCountToSend, limits.MaxMaxEventsCountToSend)
            ?? CheckRange("SendEventsTimeoutInSec", configuration.SendEventsTimeoutInSec, limits.MinSendEventsTimeoutInSec,
                limits.MaxSendEventsTimeoutInSec);
    }

    private static string? CheckRange(string name, uint value, uint min, uint max) =>
        value >= min && value <= max ? null : $"{name} must be in range between {min} and {max}";
}
