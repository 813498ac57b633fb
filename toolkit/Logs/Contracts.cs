namespace AV.Q4.Logs;

public enum MessageType
{
    DEBUG,
    INFO,
    WARN,
    ERROR,
    FATAL,
}

/// <summary>The least that gets through. Fatal messages pass wherever errors do.</summary>
public enum VerbosityLevel
{
    DEBUG,
    INFO,
    WARN,
    ERROR,
    OFF,
}

/// <summary>The logger that each class keeps. The context is the object that a message speaks of.</summary>
public interface ILog
{
    void Write(MessageType type, string message, Exception? exception, object? context);

    void Info(string message) => Write(MessageType.INFO, message, null, null);

    /// <summary>For notes while working on something; never written.</summary>
    void Debug(string message) { }

    void Warning(string message) => Write(MessageType.WARN, message, null, null);

    void Warning(string message, Exception exception) => Write(MessageType.WARN, message, exception, null);

    void Error(string message) => Write(MessageType.ERROR, message, null, null);

    void Error(string message, Exception exception) => Write(MessageType.ERROR, message, exception, null);

    void Fatal(string message) => Write(MessageType.FATAL, message, null, null);

    void Fatal(string message, Exception exception) => Write(MessageType.FATAL, message, exception, null);

    void Debug(string message, object context) { }

    void Info(string message, object context) => Write(MessageType.INFO, message, null, context);

    void Warning(string message, object context) => Write(MessageType.WARN, message, null, context);

    void Error(string message, object context) => Write(MessageType.ERROR, message, null, context);

    void Fatal(string message, object context) => Write(MessageType.FATAL, message, null, context);
}
