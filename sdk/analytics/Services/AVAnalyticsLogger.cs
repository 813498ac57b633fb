using Quarry.Engine;

namespace Ambervale.Analytics;

public enum LogLevel
{
    DEBUG,
    WARNING,
    ERROR,
    OFF,
}

internal enum LoggerContext
{
    INITIALISATION,
    SETUP,
    ATTRIBUTION,
    NET,
    EVENTS,
    STORAGE,
}

/// <summary>The library's lines in the engine's log.</summary>
internal sealed class AVAnalyticsLogger
{
    private const string LOG_PREFIX = "DMP";
    private const int LOG_CHUNK_THRESHOLD = 1024;
    private const int LOG_TAG_SECTION_LENGTH = 48;
    private const int CHUNK_LENGTH = LOG_CHUNK_THRESHOLD - LOG_TAG_SECTION_LENGTH;
    private const string DEFAULT_COLOR = "7d5132";

    private static readonly Dictionary<LoggerContext, string> s_colors = new()
    {
        [LoggerContext.INITIALISATION] = "a8a02c",
        [LoggerContext.SETUP] = "4da82c",
        [LoggerContext.ATTRIBUTION] = "008E3A",
        [LoggerContext.NET] = "37807b",
        [LoggerContext.EVENTS] = "e38512",
        [LoggerContext.STORAGE] = "a112e3",
    };

    public LogLevel LogLevel { get; set; } = LogLevel.DEBUG;

    public bool UsePrettyLogger { get; set; }

    public bool UseChunkedLogging { get; set; }

    public void Setup(IAVAnalyticsConfiguration configuration) =>
        (LogLevel, UsePrettyLogger, UseChunkedLogging) = (configuration.LogLevel, configuration.UsePrettyLogger, configuration.UseChunkedLogging);

    public void Log(LoggerContext context, string message) => Write(LogLevel.DEBUG, context, message);

    public void LogWarning(LoggerContext context, string message) => Write(LogLevel.WARNING, context, message);

    public void LogError(LoggerContext context, string message) => Write(LogLevel.ERROR, context, message);

    private void Write(LogLevel level, LoggerContext context, string message)
    {
        if (LogLevel > level) return;
        if (!UseChunkedLogging || message.Length <= CHUNK_LENGTH)
        {
            WriteLine(level, context, null, message);
            return;
        }
        for (var number = 0; number * CHUNK_LENGTH < message.Length; number++)
        {
            WriteLine(level, context, number,
                message.Substring(number * CHUNK_LENGTH, Math.Min(CHUNK_LENGTH, message.Length - number * CHUNK_LENGTH)));
        }
    }

    private void WriteLine(LogLevel level, LoggerContext context, int? number, string text)
    {
        var line = UsePrettyLogger
            ? $"[<color=#{DEFAULT_COLOR}ff>{LOG_PREFIX}</color>]"
                + $"[<color=#{s_colors.GetValueOrDefault(context, DEFAULT_COLOR)}ff>{context}</color>]: {text}"
            : $"[{LOG_PREFIX}][{context}]{(number == null ? "" : $"[{number}]")}: {text}";
        if (level == LogLevel.DEBUG) EngineLog.Info(line);
        else if (level == LogLevel.WARNING) EngineLog.Warning(line);
        else EngineLog.Error(line);
    }
}
