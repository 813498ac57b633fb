using Quarry.Engine;

namespace Ambervale.Analytics;

/// <summary>
/// Takes events and sends them to the server, if need be after the next start. Call Create, then Setup, then log.
/// </summary>
public interface IAVAnalytics
{
    /// <summary>Builds the instance on an object that must live as long as the program.</summary>
    void Create(SceneObject container);

    /// <summary>An invalid configuration is logged and leaves the instance as it was.</summary>
    void Setup(IAVAnalyticsConfiguration configuration);

    void LogPurchase(string currency, float value, Dictionary<string, object?> parameters);

    void LogPurchase(string currency, float value);

    void LogEvent(string name, Dictionary<string, object?>? parameters = null);

    IAVAnalyticsEventsProxy EventsProxy { get; }

    IDeviceInfo GetDeviceInfo();

    bool created { get; }

    bool initialized { get; }
}

/// <summary>What other parts of the library need of an instance.</summary>
public interface IAVAnalyticsInternal : IAVAnalytics
{
    ICustomEventRegistry RegisterEvent(string name);

    ICustomEventRegistry RegisterEventProperty(string name);

    /// <summary>Sends at once whatever waits to be sent.</summary>
    void SendEventsForced();

    void SaveEvents();

    void LoadEvents();

    List<AVAnalyticsEvent> GetEvents();

    /// <summary>Used in records from the next setup on.</summary>
    string InstallationId { set; }

    void AddTag(string tag);
}
