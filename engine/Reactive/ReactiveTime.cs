/*
 * Runs the timers and frame work of R3 from the game loop. Register empties the shared lists,
 * makes this the default provider of time and frames, and hooks Update into the Timers phase. Each
 * Update gives frame items their turn, then fires due timers, then drops stopped ones. The lists
 * have no lock, so timers must be created and changed on the loop's thread.
 */
using R3;

namespace Quarry.Engine.Reactive;

/// <summary>
/// Lets streams that wait do it in the engine's frames, on the main thread. They follow real time: the hub goes on
/// while the game stands still.
/// </summary>
internal sealed class ReactiveTime : TimeProvider
{
    private static readonly List<FrameTimer> s_timers = [];
    private static readonly Frames s_frames = new();

    /// <summary>
    /// GetTimestamp multiplies seconds by the same number; change both together.
    /// </summary>
    public override long TimestampFrequency => TimeSpan.TicksPerSecond;

    public static void Register()
    {
        s_timers.Clear();
        s_frames.Clear();
        ObservableSystem.DefaultTimeProvider = new ReactiveTime();
        ObservableSystem.DefaultFrameProvider = s_frames;
        ObservableSystem.RegisterUnhandledExceptionHandler(static e => EngineLog.Exception(e));
        GameLoop.Register(FramePhase.Timers, Update);
    }

    public override long GetTimestamp() => (long)(Time.RealNow * TimeSpan.TicksPerSecond);

    public override DateTimeOffset GetUtcNow() => new(Time.UtcNow, TimeSpan.Zero);

    public override ITimer CreateTimer(TimerCallback callback, object? state, TimeSpan dueTime, TimeSpan period)
    {
        var timer = new FrameTimer(callback, state);
        timer.Change(dueTime, period);
        return timer;
    }

    private static void Update()
    {
        s_frames.Run();
        // Goes by index because a callback may start a timer, which extends the list; such a timer
        // is still looked at in this pass. Stopped ones go only afterwards, so that no index
        // shifts.
        for (var i = 0; i < s_timers.Count; i++) s_timers[i].Update();
        s_timers.RemoveAll(static t => !t.IsRunning);
    }

    private sealed class FrameTimer(TimerCallback callback, object? state) : ITimer
    {
        private double m_due;
        private double m_period;

        public bool IsRunning { get; private set; }

        public bool Change(TimeSpan dueTime, TimeSpan period)
        {
            m_due = Time.RealNow + dueTime.TotalSeconds;
            m_period = period.TotalSeconds;
            // A negative due time, such as Timeout.InfiniteTimeSpan, leaves the timer stopped.
            IsRunning = dueTime >= TimeSpan.Zero;
            // A timer changed while still listed, perhaps by its own callback, must not be listed
            // twice, or it would be updated twice a frame.
            if (IsRunning && !s_timers.Contains(this)) s_timers.Add(this);
            return true;
        }

        public void Update()
        {
            // Makes up for missed periods: due at 1.0 with a period of 0.1, it fires four times at
            // 1.35.
            while (IsRunning && Time.RealNow >= m_due)
            {
                // Settled before the callback, so that a Change or Dispose made in there has the
                // last word.
                if (m_period > 0) m_due += m_period;
                else IsRunning = false;
                callback(state);
            }
        }

        /// <summary>
        /// It stays listed until the next Update sweeps it out.
        /// </summary>
        public void Dispose() => IsRunning = false;

        public ValueTask DisposeAsync()
        {
            Dispose();
            return ValueTask.CompletedTask;
        }
    }

    private sealed class Frames : FrameProvider
    {
        private readonly List<IFrameRunnerWorkItem> m_items = [];

        public override long GetFrameCount() => Time.Frame;

        public override void Register(IFrameRunnerWorkItem callback) => m_items.Add(callback);

        public void Clear() => m_items.Clear();

        public void Run()
        {
            // Items that are added during this loop get their first turn in the next frame.
            var count = m_items.Count;
            for (var i = 0; i < count; i++)
            {
                if (m_items[i].MoveNext(Time.Frame)) continue;
                // The item is done. The next one slides into its place, so the index steps back,
                // and the count shrinks to keep newly added items out of this run.
                m_items.RemoveAt(i--);
                count--;
            }
        }
    }
}
