using System.Diagnostics;
using Quarry.Engine;

namespace Ambervale.AdNetworkSDK;

public enum LogLevel
{
    MESSAGE = 0,
    WARNING = 1,
    ERROR = 2,
}

public interface ILogger
{
    void Log(string text);

    void LogWarning(string text);

    void LogErrors(string text);
}

/// <summary>What the SDK says about its work. Builds without the switch "LOG" stay silent.</summary>
public static class LogService
{
    private const string Prefix = "[AVADSDK]";

    private static ILogger? m_logger;
    private static bool m_isLoggingEnable;

    public static void SetLogger(ILogger? logger, bool enabled) => (m_logger, m_isLoggingEnable) = (logger, enabled);

    [Conditional("LOG")]
    public static void LogMessage(string message, string sender) => Log(sender, message, LogLevel.MESSAGE);

    [Conditional("LOG")]
    public static void LogWarning(string message, string sender) => Log(sender, message, LogLevel.WARNING);

    [Conditional("LOG")]
    public static void LogError(string message, string sender) => Log(sender, message, LogLevel.ERROR);

    public static void Log(string message, LogLevel level)
    {
        var line = Prefix + message;
        if (level == LogLevel.ERROR) m_logger?.LogErrors(line);
        else if (level == LogLevel.WARNING) m_logger?.LogWarning(line);
        else m_logger?.Log(line);
    }

    private static void Log(string sender, string message, LogLevel level)
    {
        if (m_isLoggingEnable) Log($"{sender}\n{message}", level);
    }
}

/// <summary>Hands the lines on to the engine's log.</summary>
public sealed class EngineConsoleLogger : ILogger
{
    public void Log(string text) => EngineLog.Info(text);

    public void LogWarning(string text) => EngineLog.Warning(text);

    public void LogErrors(string text) => EngineLog.Error(text);
}
