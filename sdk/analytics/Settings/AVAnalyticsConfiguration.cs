using Quarry.Engine;

namespace Ambervale.Analytics;

/// <summary>Settings that are authored in a scene.</summary>
public sealed class AVAnalyticsConfiguration : Component, IAVAnalyticsConfiguration
{
    [Authored(Meaning = "Empty for the server of this build")] private string m_apiUri = "";
    [Authored(Meaning = "The app's key at the server")] private string m_apiKey = "";
    [Authored(Meaning = "1 to 50")] private int m_maxEventsCountToSend = 10;
    [Authored(Meaning = "120 to 600")] private int m_sendEventsTimeoutInSec = 600;
    [Authored] private bool m_registerAppPause = true;
    [Authored] private LogLevel m_logLevel = LogLevel.DEBUG;
    [Authored] private bool m_usePrettyLogger = true;
    [Authored] private bool m_useChunkedLogging;

    public string ApiUri => m_apiUri.Length > 0 ? m_apiUri : AnalyticsBuildSettings.Current.ApiUri;

    public string ApiKey => m_apiKey;

    public uint MaxEventsCountToSend => (uint)m_maxEventsCountToSend;

    public uint SendEventsTimeoutInSec => (uint)m_sendEventsTimeoutInSec;

    public bool RegisterAppPause => m_registerAppPause;

    public LogLevel LogLevel => m_logLevel;

    public bool UsePrettyLogger => m_usePrettyLogger;

    public bool UseChunkedLogging => m_useChunkedLogging;
}
