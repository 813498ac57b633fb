namespace Ambervale.Lodestar.Services.Logger;

public enum LogLevel
{
    MESSAGE,
    WARNING,
    ERROR,
}

/// <summary>Hands every line of the hub to all loggers that were attached and enabled.</summary>
public static class LogService
{
    private const string PREFIX = "[AVLSDK]";

    private static readonly List<LoggerPair> m_loggers = [];

    public static void LogMessage(string message, string sender) => Log($"[{sender}]\n{message}", LogLevel.MESSAGE);

    public static void LogWarning(string message, string sender) => Log($"[{sender}]\n{message}", LogLevel.WARNING);

    public static void LogError(string message, string sender) => Log($"[{sender}]\n{message}", LogLevel.ERROR);

    public static void AddLogger(ILogger logger, bool isEnabled) => m_loggers.Add(new LoggerPair(logger, isEnabled));

    public static void RemoveAllLoggers() => m_loggers.Clear();

    private static void Log(string text, LogLevel level)
    {
        foreach (var (logger, isEnabled) in m_loggers)
        {
            if (!isEnabled) continue;
            switch (level)
            {
                case LogLevel.ERROR: logger.LogErrors(PREFIX + text); break;
                case LogLevel.WARNING: logger.LogWarning(PREFIX + text); break;
                default: logger.Log(PREFIX + text); break;
            }
        }
    }

    private readonly record struct LoggerPair(ILogger m_logger, bool m_isEnabled);
}
