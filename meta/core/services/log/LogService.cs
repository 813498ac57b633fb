/*
 * Puts the sender in brackets on a line of its own above the message, so "MainCommandHandler" and
 * "done" give "[MainCommandHandler]" with "done" below, and writes the text at its level to one
 * static LibraryLog, whose loggers come and go through AddLogger and RemoveAllLoggers.
 */
using Quarry.Engine.Logs;

namespace Ambervale.Lodestar.Services.Logger;

/// <summary>The hub's log.</summary>
public static class LogService
{
    private static readonly LibraryLog s_log = new("[AVLSDK]");

    /// <summary>Whether somebody reads more than errors; long texts needn't be made for nobody.</summary>
    public static bool isWatched => s_log.HasReader(logger => logger is not ILogStorage);

    public static void LogMessage(string message, string sender) => s_log.Write($"[{sender}]\n{message}", LogLevel.MESSAGE);

    public static void LogWarning(string message, string sender) => s_log.Write($"[{sender}]\n{message}", LogLevel.WARNING);

    public static void LogError(string message, string sender) => s_log.Write($"[{sender}]\n{message}", LogLevel.ERROR);

    public static void AddLogger(ILogger logger, bool isEnabled) => s_log.Add(logger, isEnabled);

    public static void RemoveAllLoggers() => s_log.Clear();
}
