using Quarry.Engine;

namespace Ambervale.Analytics;

/// <summary>Reports the start, the pauses and the end of the program.</summary>
public sealed class AVAnalyticsAppMediatorComponent : Component
{
    private bool m_isMeta;
    private bool m_registersPause;
    private bool m_isFirstLaunch;
    private bool m_isPaused;
    private string m_properties = "";

    private IAVAnalytics Analytics => m_isMeta ? AVAnalytics.MetaInstance : AVAnalytics.Instance;

    internal void Setup(IAVAnalyticsConfiguration configuration, bool isMeta, bool isInstalled, IPropertyCollectorDataProvider properties)
    {
        (m_isMeta, m_registersPause, m_isFirstLaunch) = (isMeta, configuration.RegisterAppPause, !isInstalled);
        m_properties = HashService.GetStrXorHash(properties.GetPropertyCollectorData());
    }

    protected override void OnStart()
    {
        Analytics.LogEvent(SystemEventTypes.APP_LAUNCH);
        if (!m_isFirstLaunch) return;
        Analytics.LogEvent(SystemEventTypes.INSTALL);
        Analytics.LogEvent(SystemEventTypes.PROPERTIES, new Dictionary<string, object?> { ["value"] = m_properties });
    }

    protected override void OnApplicationPause(bool paused)
    {
        if (m_isPaused == paused) return;
        m_isPaused = paused;
        if (m_registersPause) Analytics.LogEvent(paused ? SystemEventTypes.APP_DISABLE : SystemEventTypes.APP_ENABLE);
    }

    protected override void OnApplicationQuit() => Analytics.LogEvent(SystemEventTypes.APP_EXIT);
}
