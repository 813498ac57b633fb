using Quarry.Engine;

namespace AV.Q4.Logs;

/// <summary>
/// Brings the engine's own lines into the game's log under the tag "ENGINE", so that they are kept and can be sent. Each
/// thread has its own two flags, so that a line of one thread never hides those of others.
/// </summary>
public static class EngineLogInterceptor
{
    private static readonly ILog m_log = new Log("ENGINE");

    /// <summary>Set while the game shows a line of its own on the engine's console.</summary>
    [field: ThreadStatic]
    public static bool skipMessage { get; set; }

    /// <summary>Set while a line that the engine has shown already goes through the game's writers.</summary>
    [field: ThreadStatic]
    internal static bool IsRepeating { get; private set; }

    public static void StartIntercept()
    {
        StopIntercept();
        EngineLog.Logged += OnLogMessageReceived;
    }

    public static void StopIntercept() => EngineLog.Logged -= OnLogMessageReceived;

    private static void OnLogMessageReceived(LogLine line)
    {
        if (skipMessage || IsRepeating) return;
        IsRepeating = true;
        try
        {
            var withStack = $"{line.Message} at {line.StackTrace}";
            switch (line.Type)
            {
                case LogType.Error or LogType.Assert:
                    m_log.Error(withStack);
                    break;
                case LogType.Warning:
                    m_log.Warning(line.Message);
                    break;
                case LogType.Log:
                    m_log.Info(line.Message);
                    break;
                case LogType.Exception:
                    m_log.Fatal(withStack);
                    break;
            }
        }
        finally
        {
            IsRepeating = false;
        }
    }
}
