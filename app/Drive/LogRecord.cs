using Quarry.Engine;

namespace Quarry.App.Drive;

/// <summary>Everything that was logged since the script began.</summary>
internal sealed class LogRecord
{
    /// <summary>Lines that follow nearly every step, and would push out of sight what tells why a script failed.</summary>
    private static readonly string[] s_chatter =
        ["Start coroutine ", "[AV_FBS][UploadData", "[AnalyticsMediator] Send event ", "[AttributionAnalyticsAdapter] Send event "];

    private readonly List<(LogType Type, string Text)> m_lines = [];
    private readonly Lock m_lock = new();
    private int m_seen;

    public LogRecord()
    {
        EngineLog.Logged += line =>
        {
            lock (m_lock) m_lines.Add((line.Type, line.Message));
        };
    }

    public string? FirstError
    {
        get
        {
            lock (m_lock) return m_lines.Find(l => l.Type is LogType.Error or LogType.Exception or LogType.Assert).Text;
        }
    }

    public bool Contains(string text)
    {
        lock (m_lock) return m_lines.Exists(l => l.Text.Contains(text, StringComparison.Ordinal));
    }

    /// <summary>Looks for the text behind the last line found this way, so that the same event can be awaited twice.</summary>
    public bool Advance(string text)
    {
        lock (m_lock)
        {
            var found = m_lines.FindIndex(m_seen, l => l.Text.Contains(text, StringComparison.Ordinal));
            if (found < 0) return false;
            m_seen = found + 1;
            return true;
        }
    }

    /// <summary>Counts everything up to the last such line as found, so that nobody takes an old event for the one he waits for.</summary>
    public void Pass(string text)
    {
        lock (m_lock) m_seen = Math.Max(m_seen, m_lines.FindLastIndex(l => l.Text.Contains(text, StringComparison.Ordinal)) + 1);
    }

    /// <summary>The newest lines, without chatter.</summary>
    public string[] Last(int count)
    {
        lock (m_lock)
        {
            return
            [
                .. m_lines.Where(l => !s_chatter.Any(c => l.Text.StartsWith(c, StringComparison.Ordinal))).TakeLast(count)
                    .Select(l => l.Type == LogType.Log ? l.Text : $"{l.Type}: {l.Text}"),
            ];
        }
    }
}
