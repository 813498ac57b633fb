/*
 * Formats a message, picks the engine's kind of line for it and writes it to the engine's log
 * while the static flag skipMessage is set.
 */
using AV.Q4.Logs.Formatting;
using Quarry.Engine;

namespace AV.Q4.Logs.LogWriters;

/// <summary>Shows lines on the engine's console.</summary>
public sealed class EngineLogWriter(string formatString = EngineLogWriter.DefaultFormat) : ILogWriter
{
    public const string DefaultFormat = "[{%tag}] {%message} {%exception}";

    private readonly Formatter m_formatter = new(formatString);

    public void Write(MessageType type, string tag, string message, Exception? exception, object? context)
    {
        // This line came from the engine's log, so the console has it already.
        if (EngineLogInterceptor.IsRepeating) return;
        EngineLogInterceptor.skipMessage = true;
        try
        {
            var line = m_formatter.Format(type, tag, message, exception);
            // ERROR and FATAL both end as LogType.Error, as would a type added later without a
            // case here.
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
            // Reset in a finally block, so that a throw from the formatter or the engine can't
            // leave the flag set for later lines.
            EngineLogInterceptor.skipMessage = false;
        }
    }
}
