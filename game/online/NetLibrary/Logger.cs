/*
 * Prefixes messages and passes them to the engine's log while IsDebug is true; switching it off
 * silences errors as well.
 */
using Quarry.Engine;

namespace Ambervale.Net;

/// <summary>The library's own lines in the engine's log.</summary>
public sealed class Logger
{
    private const string PREFIX = "[NET SERVICE]";

    public bool IsDebug { get; set; } = true;

    public void Log(string message)
    {
        if (IsDebug) EngineLog.Info($"{PREFIX} : {message}");
    }

    public void LogError(string message)
    {
        if (IsDebug) EngineLog.Error($"{PREFIX} : {message}");
    }
}
