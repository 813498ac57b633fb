using System.Globalization;
using System.Text;

namespace Ambervale.Analytics;

/// <summary>The names that an app may use where only registered events are sent.</summary>
public interface ICustomEventRegistry
{
    ICustomEventRegistry RegisterEvent(string name);

    ICustomEventRegistry RegisterProperty(string name);
}

internal sealed class CustomEventRegistry(AVAnalyticsLogger logger) : ICustomEventRegistry
{
    private readonly List<string> m_events = [];
    private readonly List<string> m_properties = [];
    private AVAnalyticsSystemConfiguration m_limits = new();

    public void Setup(AVAnalyticsSystemConfiguration limits) => m_limits = limits;

    public ICustomEventRegistry RegisterEvent(string name)
    {
        if (m_events.Contains(name)) logger.Log(LoggerContext.SETUP, $"Event {name} already registered.");
        else if (m_events.Count >= m_limits.MaxCustomEventsCount) logger.Log(LoggerContext.SETUP, "Max custom events count reached.");
        else m_events.Add(name);
        return this;
    }

    public ICustomEventRegistry RegisterProperty(string name)
    {
        if (m_properties.Contains(name)) logger.Log(LoggerContext.SETUP, $"Event property {name} already registered.");
        else if (m_properties.Count >= m_limits.MaxCustomEventPropertiesCount)
            logger.Log(LoggerContext.SETUP, "Max custom event properties count reached.");
        else m_properties.Add(name);
        return this;
    }

    public bool IsEventAndPropertiesRegistered(string name, Dictionary<string, object?> parameters)
    {
        if (!m_events.Contains(name))
        {
            logger.Log(LoggerContext.EVENTS, $"Event {name} not registered.");
            return false;
        }
        if (parameters.Keys.FirstOrDefault(k => !m_properties.Contains(k)) is not { } unknown) return true;
        logger.Log(LoggerContext.SETUP, $"Event property {unknown} not registered.");
        return false;
    }

    public bool IsValidEventParams(Dictionary<string, object?> parameters)
    {
        var report = new StringBuilder();
        foreach (var (key, value) in parameters)
        {
            if (value == null || HasValidLength(Convert.ToString(value, CultureInfo.InvariantCulture)!)) continue;
            report.Append($"Event parameter {key} value is too long. Max characters is {m_limits.MaxCustomEventParamLength}. \n");
        }
        if (report.Length > 0) logger.Log(LoggerContext.SETUP, report.ToString());
        return report.Length == 0;
    }

    private bool HasValidLength(string value) => value.Length <= m_limits.MaxCustomEventParamLength;
}
