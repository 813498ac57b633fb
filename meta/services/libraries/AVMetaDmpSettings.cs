/*
 * Hands the analytics library fixed values, apart from the address, taken from the current build
 * settings, the key given at construction, and the log level, which is DEBUG only in the test app.
 */
using Ambervale.Analytics;

namespace Ambervale.Lodestar.Helpers;

/// <summary>How the hub's events are brought to the server.</summary>
internal sealed class AVMetaDmpSettings(string key) : IAVAnalyticsConfiguration
{
    public string ApiUri => AnalyticsBuildSettings.Current.ApiUri;

    public string ApiKey => key;

    public uint MaxEventsCountToSend => 10;

    public uint SendEventsTimeoutInSec => 600;

    public bool RegisterAppPause => true;

    public LogLevel LogLevel => ExternalLibrariesConstants.isTestApp ? LogLevel.DEBUG : LogLevel.OFF;

    public bool UsePrettyLogger => false;

    public bool UseChunkedLogging => true;
}
