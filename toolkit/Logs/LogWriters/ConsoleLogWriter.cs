/*
 * Formats each message by the pattern given at construction and prints it with a line break; the
 * context object isn't used here.
 */
using AV.Q4.Logs.Formatting;

namespace AV.Q4.Logs.LogWriters;

/// <summary>Writes lines to the process's standard output.</summary>
public sealed class ConsoleLogWriter(string formatString) : ILogWriter
{
    private readonly Formatter m_formatter = new(formatString);

    public void Write(MessageType type, string tag, string message, Exception? exception, object? context) =>
        Console.WriteLine(m_formatter.Format(type, tag, message, exception));
}
