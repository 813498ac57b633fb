/*
 * Drops each message, for places that need a writer but no output.
 */
namespace AV.Q4.Logs.LogWriters;

public sealed class MutedLogWriter : ILogWriter
{
    public void Write(MessageType type, string tag, string message, Exception? exception, object? context) { }
}
