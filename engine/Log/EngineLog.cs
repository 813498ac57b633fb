namespace Quarry.Engine;

public enum LogType
{
    Error,
    Assert,
    Warning,
    Log,
    Exception,
}

/// <summary>One line of the engine's log, with the scene object or component that it speaks of.</summary>
public readonly record struct LogLine(LogType Type, string Message, string StackTrace, object? Context);

/// <summary>
/// The engine's own log. Lines go to <see cref="Sink"/> and to every listener, on the thread that logged.
/// </summary>
public static class EngineLog
{
    /// <summary>Where lines are shown. Replaceable, since the game formats its lines itself.</summary>
    public static Action<LogLine> Sink { get; set; } = WriteToConsole;

    /// <summary>Whether the console also shows lines that report no problem. Listeners get every line in any case.</summary>
    public static bool IsChatty { get; set; } = Environment.GetEnvironmentVariable("QUARRY_LOG") == "all";

    public static event Action<LogLine>? Logged;

    public static void Info(string message, object? context = null) => Write(new LogLine(LogType.Log, message, "", context));

    public static void Warning(string message, object? context = null) => Write(new LogLine(LogType.Warning, message, "", context));

    public static void Error(string message, object? context = null) =>
        Write(new LogLine(LogType.Error, message, Environment.StackTrace, context));

    public static void Exception(Exception exception, object? context = null) =>
        Write(new LogLine(LogType.Exception, $"{exception.GetType().Name}: {exception.Message}", exception.ToString(), context));

    public static void Write(LogLine line)
    {
        try
        {
            Sink(line);
        }
        catch (Exception e)
        {
            Console.Error.WriteLine(e);
        }
        if (Logged == null) return;
        foreach (var listener in Delegate.EnumerateInvocationList(Logged))
        {
            try
            {
                listener(line);
            }
            catch (Exception e)
            {
                // If a listener fails, the others still get the line. The failure isn't logged, since that would call
                // the same listener again.
                Console.Error.WriteLine(e);
            }
        }
    }

    /// <summary>Names the object a line speaks of, as far as it can still be named.</summary>
    public static string Describe(object? context) => context switch
    {
        null => "",
        Component component => $"{component.Object?.Path ?? "(detached)"}:{component.GetType().Name}",
        SceneObject sceneObject => sceneObject.Path,
        _ => context.ToString() ?? "",
    };

    public static void WriteToConsole(LogLine line)
    {
        if (line.Type == LogType.Log && !IsChatty) return;
        var where = Describe(line.Context);
        var text = where.Length > 0 ? $"{line.Message} ({where})" : line.Message;
        var level = line.Type == LogType.Log ? "" : line.Type.ToString().ToLowerInvariant() + ": ";
        Console.WriteLine(level + text);
        if (line.Type == LogType.Exception) Console.WriteLine(line.StackTrace);
    }
}
