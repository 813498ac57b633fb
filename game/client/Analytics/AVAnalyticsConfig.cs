/*
 * Fixes the library's sending and logging behaviour in code, takes the address from the current
 * build settings, and leaves the log level and key to be set from outside.
 */
using Ambervale.Analytics;

namespace AV.Q4.Client;

/// <summary>The game's choices for the analytics library.</summary>
public sealed class AVAnalyticsConfig : IAVAnalyticsConfiguration
{
    public string ApiUri => AnalyticsBuildSettings.Current.ApiUri;

    public LogLevel LogLevel { get; set; }

    public string ApiKey { get; set; } = "";

    public uint MaxEventsCountToSend => 10;

    public uint SendEventsTimeoutInSec => 600;

    public bool RegisterAppPause => true;

    public bool UsePrettyLogger => true;

    public bool UseChunkedLogging => false;
}
