namespace Quarry.Engine.Logs;

public enum LogLevel
{
    MESSAGE,
    WARNING,
    ERROR,
}

/// <summary>Takes the lines of a library; its host may bring its own.</summary>
public interface ILogger
{
    void Log(string message);

    void LogWarning(string warning);

    void LogErrors(string error);
}

/// <summary>Writes a library's lines to the engine's log.</summary>
public sealed class EngineConsoleLogger : ILogger
{
    public void Log(string message) => EngineLog.Info(message);

    public void LogWarning(string warning) => EngineLog.Warning(warning);

    public void LogErrors(string error) => EngineLog.Error(error);
}

/// <summary>What the log of each library consists of: its lines carry its mark, and go to all loggers that are enabled.</summary>
public sealed class LibraryLog(string prefix)
{
    private readonly List<(ILogger Logger, bool IsEnabled)> m_loggers = [];

    public void Add(ILogger logger, bool isEnabled) => m_loggers.Add((logger, isEnabled));

    public void Clear() => m_loggers.Clear();

    public bool HasReader(Predicate<ILogger> isMeant) => m_loggers.Exists(l => l.IsEnabled && isMeant(l.Logger));

    public void Write(string text, LogLevel level)
    {
        foreach (var (logger, isEnabled) in m_loggers)
        {
            if (!isEnabled) continue;
            switch (level)
            {
                case LogLevel.ERROR: logger.LogErrors(prefix + text); break;
                case LogLevel.WARNING: logger.LogWarning(prefix + text); break;
                default: logger.Log(prefix + text); break;
            }
        }
    }
}
