using AV.Q4.Logs.LogWriters;

namespace AV.Q4.Logs;

/// <summary>A logger with a tag. It binds to its writer at its first message and stays with it.</summary>
public class Log : ILog
{
    private readonly string m_tag = "";
    private ILogWriter? m_logWriter;

    public Log(string tag) => m_tag = tag;

    protected Log() { }

    public virtual string tag => m_tag;

    public void Write(MessageType type, string message, Exception? exception, object? context)
    {
        // Any thread may log, but formatters and stores aren't safe for several threads at once.
        lock (LogMain.Lock)
        {
            m_logWriter ??= LogMain.GetLogWriter(tag);
            m_logWriter.Write(type, tag, message, exception, context);
        }
    }
}

/// <summary>The logger of one class, tagged with its short name.</summary>
public sealed class Log<T> : Log
{
    public override string tag => field ??= LogMain.GetTag(typeof(T));
}
