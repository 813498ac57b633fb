namespace AV.Q4.Logs.LogWriters;

/// <summary>Takes messages with the tag of their class, and shows, keeps or drops them.</summary>
public interface ILogWriter
{
    void Write(MessageType type, string tag, string message, Exception? exception = null, object? context = null);
}
