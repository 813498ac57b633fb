using Quarry.Engine;

namespace Ambervale.CloudStorage.Logger;

public enum LogLevel
{
    MESSAGE = 0,
    WARNING = 1,
    ERROR = 2,
}

public interface ILogger
{
    void Log(string message);

    void LogWarning(string warning);

    void LogErrors(string error);
}

public sealed class EngineConsoleLogger : ILogger
{
    public void Log(string message) => EngineLog.Info(message);

    public void LogWarning(string warning) => EngineLog.Warning(warning);

    public void LogErrors(string error) => EngineLog.Error(error);
}

/// <summary>The storage library's own log lines, apart from the game's.</summary>
public static class LogService
{
    private const string PREFIX = "[AV_FBS]";

    private static ILogger? m_logger;
    private static bool m_isLoggingEnable;

    public static void SetLogger(ILogger logger, bool enabled)
    {
        m_logger = logger;
        m_isLoggingEnable = enabled;
    }

    public static void Log(string message, LogLevel level)
    {
        if (m_logger == null || !m_isLoggingEnable) return;
        var line = PREFIX + message;
        switch (level)
        {
            case LogLevel.ERROR: m_logger.LogErrors(line); break;
            case LogLevel.WARNING: m_logger.LogWarning(line); break;
            default: m_logger.Log(line); break;
        }
    }

    public static void LogMessage(string message, string sender) => Log(Format(message, sender), LogLevel.MESSAGE);

    public static void LogWarning(string message, string sender) => Log(Format(message, sender), LogLevel.WARNING);

    public static void LogError(string message, string sender) => Log(Format(message, sender), LogLevel.ERROR);

    private static string Format(string message, string sender) => $"[{sender}]{Environment.NewLine}{message}";
}
