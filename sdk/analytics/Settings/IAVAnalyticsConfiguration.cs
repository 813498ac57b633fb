namespace Ambervale.Analytics;

/// <summary>What an app chooses for an instance.</summary>
public interface IAVAnalyticsConfiguration
{
    /// <summary>Where records are posted to.</summary>
    string ApiUri { get; }

    LogLevel LogLevel { get; }

    /// <summary>The app's key at the server.</summary>
    string ApiKey { get; }

    /// <summary>So many waiting events make it time to send.</summary>
    uint MaxEventsCountToSend { get; }

    /// <summary>So long after the last batch it is time to send.</summary>
    uint SendEventsTimeoutInSec { get; }

    /// <summary>Whether being paused and coming back are events.</summary>
    bool RegisterAppPause { get; }

    bool UsePrettyLogger { get; }

    bool UseChunkedLogging { get; }
}
