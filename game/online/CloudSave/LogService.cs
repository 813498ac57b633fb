/*
 * Puts the sender's name on a line above each message and passes it to one shared library log,
 * which the storage classes write to through these static methods.
 */
using Quarry.Engine.Logs;

namespace Ambervale.CloudStorage.Logger;

/// <summary>The log of the storage library.</summary>
public static class LogService
{
    private static readonly LibraryLog s_log = new("[AV_FBS]");

    /// <summary>
    /// Clears before adding, so a repeated call replaces the logger and messages aren't written
    /// twice.
    /// </summary>
    public static void SetLogger(ILogger logger, bool enabled)
    {
        s_log.Clear();
        s_log.Add(logger, enabled);
    }

    public static void Log(string message, LogLevel level) => s_log.Write(message, level);

    public static void LogMessage(string message, string sender) => Log($"[{sender}]\n{message}", LogLevel.MESSAGE);

    public static void LogWarning(string message, string sender) => Log($"[{sender}]\n{message}", LogLevel.WARNING);

    public static void LogError(string message, string sender) => Log($"[{sender}]\n{message}", LogLevel.ERROR);
}
