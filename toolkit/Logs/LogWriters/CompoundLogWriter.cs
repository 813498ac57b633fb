/*
 * Fans one log call out to a list of writers that can change at run time; the list has no lock, so
 * change it only while no Write is going through it.
 */
namespace AV.Q4.Logs.LogWriters;

/// <summary>Hands everything on to several writers; one that fails doesn't keep the message from the others.</summary>
public sealed class CompoundLogWriter(params ILogWriter[] writers) : ILogWriter
{
    private readonly List<ILogWriter> m_logWriters = [.. writers];

    public IEnumerable<ILogWriter> GetLogWriters() => m_logWriters;

    public void AddLogWriter(ILogWriter writer) => m_logWriters.Add(writer);

    public void RemoveLogWriter(ILogWriter writer) => m_logWriters.Remove(writer);

    /// <summary>
    /// Takes out derived types too, but doesn't look inside wrappers such as ThresholdLogWriter.
    /// </summary>
    public void RemoveLogWriter<T>() where T : ILogWriter => m_logWriters.RemoveAll(w => w is T);

    public T? GetLogWriter<T>() where T : class, ILogWriter => m_logWriters.OfType<T>().FirstOrDefault();

    public void Write(MessageType type, string tag, string message, Exception? exception, object? context)
    {
        foreach (var writer in m_logWriters)
        {
            try
            {
                writer.Write(type, tag, message, exception, context);
            }
            catch (Exception e)
            {
                // Goes to standard error rather than to the log, where the report would reach the
                // same writers again.
                Console.Error.WriteLine($"{writer.GetType().Name} failed: {e.Message}");
            }
        }
    }
}
