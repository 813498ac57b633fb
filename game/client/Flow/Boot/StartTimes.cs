using System.Diagnostics;

namespace AV.Q4.Client;

/// <summary>Says in the log how long each step of the start took, the first one counted from the start of the process.</summary>
internal sealed class StartTimes(string firstStep)
{
    private static readonly ILog m_log = new Log<StartTimes>();

    private string m_step = firstStep;
    private TimeSpan m_since = TimeSpan.Zero;

    public void Begin(string step)
    {
        End();
        m_step = step;
    }

    public void Finish()
    {
        End();
        m_log.Info(FormattableString.Invariant($"Standing in a place {m_since.TotalSeconds:0.00} s after the start"));
    }

    private void End()
    {
        var now = DateTime.Now - Process.GetCurrentProcess().StartTime;
        m_log.Info(FormattableString.Invariant($"{m_step} took {(now - m_since).TotalSeconds:0.00} s"));
        m_since = now;
    }
}
