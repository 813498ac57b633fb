/*
 * Turns each message into a line and adds it to a MessageStorage, which trims old lines and raises
 * MessageAdded on the thread that logged.
 */
using AV.Q4.Logs.Formatting;

namespace AV.Q4.Logs.LogWriters;

/// <summary>Keeps the formatted lines of this run in memory.</summary>
public sealed class StorageLogWriter(string formatString) : ILogWriter
{
    private readonly Formatter m_formatter = new(formatString);

    public MessageStorage messageStorage { get; } = new();

    public void Write(MessageType type, string tag, string message, Exception? exception, object? context) =>
        messageStorage.Add(type, m_formatter.Format(type, tag, message, exception));
}
