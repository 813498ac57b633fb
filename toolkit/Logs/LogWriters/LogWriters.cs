/*
 * Gives the log its outputs, all behind the same Write call. CompoundLogWriter passes a message to
 * its list in order, ThresholdLogWriter hands it to the writer it wraps or drops it, and the
 * others end the chain at the console, the engine, memory or nothing. Those that produce text each
 * hold their own Formatter, so one message can look different in each output. Writers run one
 * after another on the caller's thread, so a slow one delays whoever logs.
 */
using AV.Q4.Logs.Formatting;
using Quarry.Engine;

namespace AV.Q4.Logs.LogWriters;

/// <summary>Takes messages with the tag of their class, and shows, keeps or drops them.</summary>
public interface ILogWriter
{
    void Write(MessageType type, string tag, string message, Exception? exception = null, object? context = null);
}

/// <summary>Hands everything on to several writers; one that fails doesn't keep the message from the others.</summary>
public sealed class CompoundLogWriter(params ILogWriter[] writers) : ILogWriter
{
    private readonly List<ILogWriter> m_logWriters = [.. writers];

    /// <summary>
    /// Returns the live list, not a copy, so a caller that loops over it mustn't add or remove
    /// writers meanwhile.
    /// </summary>
    public IEnumerable<ILogWriter> GetLogWriters() => m_logWriters;

    public void AddLogWriter(ILogWriter writer) => m_logWriters.Add(writer);

    public void RemoveLogWriter(ILogWriter writer) => m_logWriters.Remove(writer);

    public void RemoveLogWriter<T>() where T : ILogWriter => m_logWriters.RemoveAll(w => w is T);

    /// <summary>
    /// Gives the first match in list order, or null if there is none; a StorageLogWriter wrapped in
    /// a ThresholdLogWriter isn't found.
    /// </summary>
    public T? GetLogWriter<T>() where T : class, ILogWriter => m_logWriters.OfType<T>().FirstOrDefault();

    public void Write(MessageType type, string tag, string message, Exception? exception, object? context)
    {
        foreach (var writer in m_logWriters)
        {
            // The try sits inside the loop, so a throw ends only this writer's turn.
            try
            {
                writer.Write(type, tag, message, exception, context);
            }
            catch (Exception e)
            {
                Console.Error.WriteLine($"{writer.GetType().Name} failed: {e.Message}");
            }
        }
    }
}

public sealed class ThresholdLogWriter(VerbosityLevel threshold, ILogWriter writer) : ILogWriter
{
    public void Write(MessageType type, string tag, string message, Exception? exception, object? context)
    {
        // The cast relies on both enums numbering their levels alike. FATAL is compared as ERROR,
        // so a threshold of ERROR passes both.
        var least = type == MessageType.FATAL ? VerbosityLevel.ERROR : (VerbosityLevel)type;
        if (threshold <= least) writer.Write(type, tag, message, exception, context);
    }
}

public sealed class MutedLogWriter : ILogWriter
{
    public void Write(MessageType type, string tag, string message, Exception? exception, object? context) { }
}

/// <summary>Keeps the formatted lines of this run in memory.</summary>
public sealed class StorageLogWriter(string formatString) : ILogWriter
{
    private readonly Formatter m_formatter = new(formatString);

    /// <summary>
    /// One storage for the writer's whole life, so readers such as LogsWindow can subscribe to its
    /// event and find the same object when they unsubscribe.
    /// </summary>
    public MessageStorage messageStorage { get; } = new();

    public void Write(MessageType type, string tag, string message, Exception? exception, object? context) =>
        messageStorage.Add(type, m_formatter.Format(type, tag, message, exception));
}

/// <summary>Writes lines to the process's standard output.</summary>
public sealed class ConsoleLogWriter(string formatString) : ILogWriter
{
    private readonly Formatter m_formatter = new(formatString);

    public void Write(MessageType type, string tag, string message, Exception? exception, object? context) =>
        Console.WriteLine(m_formatter.Format(type, tag, message, exception));
}

/// <summary>Shows lines on the engine's console.</summary>
public sealed class EngineLogWriter(string formatString = EngineLogWriter.DefaultFormat) : ILogWriter
{
    public const string DefaultFormat = "[{%tag}] {%message} {%exception}";

    private readonly Formatter m_formatter = new(formatString);

    public void Write(MessageType type, string tag, string message, Exception? exception, object? context)
    {
        // The engine has shown its own lines already.
        if (EngineLogInterceptor.IsRepeating) return;
        EngineLogInterceptor.skipMessage = true;
        try
        {
            var line = m_formatter.Format(type, tag, message, exception);
            var kind = type switch
            {
                MessageType.INFO or MessageType.DEBUG => LogType.Log,
                MessageType.WARN => LogType.Warning,
                _ => LogType.Error,
            };
            EngineLog.Write(new LogLine(kind, line, "", context));
        }
        finally
        {
            // Lowered even if formatting or writing throws; otherwise the flag would stay set
            // after this line.
            EngineLogInterceptor.skipMessage = false;
        }
    }
}
