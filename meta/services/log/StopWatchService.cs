/*
 * Times named steps with stopwatches held in static, concurrent collections, so that callers on
 * different threads can share them. StartRegister and StopRegister bracket a step, and the
 * LogResults methods write the times to the log. While timing is disabled, starting, stopping and
 * logging do nothing, so enabling must come before the first step to be timed.
 */
using System.Collections.Concurrent;
using System.Diagnostics;

namespace Ambervale.Lodestar.Services.Logger;

/// <summary>Named stopwatches around the steps of the start-up and around downloads. Off unless somebody wants to know.</summary>
public static class StopWatchService
{
    private const string INIT_CHAIN_KEY = "INIT_CHAIN";
    private const string LOG_SENDER = nameof(StopWatchService);

    private static readonly ConcurrentDictionary<string, Stopwatch> m_results = [];
    /// <summary>
    /// The dictionary has no dependable order, so this queue remembers the order in which start-up
    /// steps began.
    /// </summary>
    private static readonly ConcurrentQueue<string> m_initChainQueue = [];
    private static volatile bool m_isEnable;

    public static void SetEnabling(bool _isEnable) => m_isEnable = _isEnable;

    /// <summary>The name under which a step of the start-up is timed.</summary>
    public static string GetInitChainStopwatchKey(string _id) => INIT_CHAIN_KEY + " " + _id;

    public static void StartRegister(string _id)
    {
        if (!m_isEnable) return;
        // Only ids built by GetInitChainStopwatchKey, or starting like them, join the start-up
        // list.
        if (_id.StartsWith(INIT_CHAIN_KEY, StringComparison.Ordinal)) m_initChainQueue.Enqueue(_id);
        // Starting an id again replaces its stopwatch and counts from zero.
        m_results[_id] = Stopwatch.StartNew();
    }

    public static void StopRegister(string _id)
    {
        if (!m_isEnable) return;
        if (m_results.TryGetValue(_id, out var watch)) watch.Stop();
        else LogService.LogError("Cant find stopwatch with id: " + _id, LOG_SENDER);
    }

    public static void StopRegisterAll()
    {
        if (!m_isEnable) return;
        foreach (var watch in m_results.Values) watch.Stop();
    }

    public static void Clear() => m_results.Clear();

    public static void LogResults() => Log(m_results);

    /// <summary>
    /// Filters instead of looking up, so an unknown id logs only the heading and doesn't throw.
    /// </summary>
    public static void LogResults(string _id) => Log(m_results.Where(r => r.Key == _id));

    public static void LogResultsInit()
    {
        if (GetResultsInit() is not { } results) return;
        var lines = results.Select(r => $"{r.Name}: {r.Milliseconds} ms");
        LogService.LogMessage("StopWatchService init chain results:\n" + string.Join(Environment.NewLine, lines), LOG_SENDER);
    }

    /// <summary>The steps of the start-up in their order; null while nothing is timed.</summary>
    public static List<(string Name, long Milliseconds)>? GetResultsInit()
    {
        if (!m_isEnable) return null;
        var results = new List<(string, long)>();
        foreach (var id in m_initChainQueue)
        {
            // Ids without a stopwatch are skipped. "INIT_CHAIN login" is listed as "login", and a
            // step that still runs shows its time so far.
            if (m_results.TryGetValue(id, out var watch)) results.Add((id.Replace(INIT_CHAIN_KEY, "").TrimStart(), watch.ElapsedMilliseconds));
        }
        return results;
    }

    private static void Log(IEnumerable<KeyValuePair<string, Stopwatch>> results)
    {
        if (!m_isEnable) return;
        var lines = results.Select(r => $"{r.Key}: {r.Value.ElapsedMilliseconds} ms");
        LogService.LogMessage(string.Join("\n", ["StopWatchService results:", "", .. lines]), LOG_SENDER);
    }
}
