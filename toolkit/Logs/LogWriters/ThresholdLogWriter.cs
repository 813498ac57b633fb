/*
 * Passes a message on only if its level reaches the threshold.
 */
namespace AV.Q4.Logs.LogWriters;

public sealed class ThresholdLogWriter(VerbosityLevel threshold, ILogWriter writer) : ILogWriter
{
    public void Write(MessageType type, string tag, string message, Exception? exception, object? context)
    {
        // FATAL counts as ERROR; the other types are cast, so both enums must number their levels
        // alike.
        var least = type == MessageType.FATAL ? VerbosityLevel.ERROR : (VerbosityLevel)type;
        if (threshold <= least) writer.Write(type, tag, message, exception, context);
    }
}
