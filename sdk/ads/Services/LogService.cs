/*
 * Passes the advertising library's messages to the logger that SetLogger installed last. The three
 * helpers put the sender on a line above the message and go through Log, which hands on text and
 * level.
 */
using System.Diagnostics;
using Quarry.Engine.Logs;

namespace Ambervale.AdNetworkSDK;

/// <summary>The log of the advertising library. Builds without the switch "LOG" stay silent.</summary>
public static class LogService
{
    private static readonly LibraryLog s_log = new("[AVADSDK]");

    /// <param name="logger">None for silence.</param>
    public static void SetLogger(ILogger? logger, bool enabled)
    {
        // Clearing first makes a second call replace the earlier logger instead of adding to it.
        s_log.Clear();
        if (logger != null) s_log.Add(logger, enabled);
    }

    public static void Log(string message, LogLevel level) => s_log.Write(message, level);

    /// <summary>
    /// Where the symbol is missing, the compiler drops the call together with its arguments, so an
    /// argument must not do work that the program needs.
    /// </summary>
    [Conditional("LOG")]
    public static void LogMessage(string message, string sender) => Log($"{sender}\n{message}", LogLevel.MESSAGE);

    [Conditional("LOG")]
    public static void LogWarning(string message, string sender) => Log($"{sender}\n{message}", LogLevel.WARNING);

    [Conditional("LOG")]
    public static void LogError(string message, string sender) => Log($"{sender}\n{message}", LogLevel.ERROR);
}
