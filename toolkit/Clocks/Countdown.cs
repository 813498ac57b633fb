using AV.Q4.Shared;

namespace AV.Q4.Client;

/// <summary>
/// A waiting time on show: says once a second how long it still is, and at zero that it is over. Its owner updates it
/// in every frame in which it can be seen.
/// </summary>
public sealed class Countdown(ITimeProvider timeProvider, Action<TimeSpan> show, Action? over = null)
{
    private DateTime? m_end;
    private double m_shownSeconds;

    public bool isRunning => m_end != null;

    public void Start(DateTime end)
    {
        (m_end, m_shownSeconds) = (end, double.NaN);
        // If the time is over already, the next update tells so, not this call: a listener that starts the countdown
        // again would call itself endlessly.
        if (end > timeProvider.utcTime) Update();
    }

    public void Stop() => m_end = null;

    public void Update()
    {
        if (m_end is not { } end) return;
        // A second that has begun counts: one minute reads "1:00" at first, and "0:00" is never seen.
        var seconds = Math.Ceiling((end - timeProvider.utcTime).TotalSeconds);
        if (seconds == m_shownSeconds) return;
        m_shownSeconds = seconds;
        if (seconds > 0)
        {
            show(TimeSpan.FromSeconds(seconds));
            return;
        }
        m_end = null;
        over?.Invoke();
    }
}
