namespace Quarry.Engine;

/// <summary>
/// Things to await on the main thread. With an owner, the wait is cancelled once the owner is destroyed,
/// which ends a task started with <see cref="Tasks.Forget(Task, object?)"/> quietly.
/// </summary>
public static class Wait
{
    private static readonly Queue s_update = new();
    private static readonly Queue s_preLate = new();
    private static readonly Queue s_endOfFrame = new();

    public static Task Frame(Component? owner = null, CancellationToken token = default)
    {
        var frame = Time.Frame;
        return s_update.Add(() => Time.Frame > frame, owner, token);
    }

    /// <summary>Game time: stands still while the time scale is 0.</summary>
    public static Task Seconds(double seconds, Component? owner = null, CancellationToken token = default)
    {
        var end = Time.Now + seconds;
        return s_update.Add(() => Time.Now >= end, owner, token);
    }

    public static Task RealSeconds(double seconds, Component? owner = null, CancellationToken token = default)
    {
        var end = Time.RealNow + seconds;
        return s_update.Add(() => Time.RealNow >= end, owner, token);
    }

    /// <summary>Tested at once, then once per frame. A state that came and went between two tests isn't seen.</summary>
    public static Task Until(Func<bool> condition, Component? owner = null, CancellationToken token = default) =>
        condition() ? Task.CompletedTask : s_update.Add(condition, owner, token);

    /// <summary>The moment between animation and the late updates.</summary>
    public static Task PreLateUpdate(Component? owner = null, CancellationToken token = default)
    {
        var frame = Time.Frame;
        return s_preLate.Add(() => Time.Frame > frame || !GameLoop.IsPastPreLate, owner, token);
    }

    /// <summary>After layout and drawing of this frame.</summary>
    public static Task EndOfFrame(Component? owner = null, CancellationToken token = default) =>
        s_endOfFrame.Add(static () => true, owner, token);

    internal static void RunUpdate() => s_update.Run();

    internal static void RunPreLate() => s_preLate.Run();

    internal static void RunEndOfFrame() => s_endOfFrame.Run();

    internal static void Reset()
    {
        s_update.Clear();
        s_preLate.Clear();
        s_endOfFrame.Clear();
    }

    private sealed class Queue
    {
        private readonly List<Waiter> m_waiting = [];

        public Task Add(Func<bool> condition, Component? owner, CancellationToken token)
        {
            if (token.IsCancellationRequested) return Task.FromCanceled(token);
            var waiter = new Waiter(condition, owner, token);
            m_waiting.Add(waiter);
            // A cancelled wait ends at once, not at the next test.
            if (token.CanBeCanceled) waiter.Registration = token.Register(static w => ((Waiter)w!).Cancel(), waiter);
            return waiter.Source.Task;
        }

        public void Run()
        {
            var count = m_waiting.Count;
            var kept = 0;
            for (var i = 0; i < count; i++)
            {
                var waiter = m_waiting[i];
                if (!waiter.Test()) m_waiting[kept++] = waiter;
            }
            m_waiting.RemoveRange(kept, count - kept);
        }

        public void Clear() => m_waiting.Clear();
    }

    private sealed class Waiter(Func<bool> condition, Component? owner, CancellationToken token)
    {
        public TaskCompletionSource Source { get; } = new();

        public CancellationTokenRegistration Registration { get; set; }

        public void Cancel()
        {
            if (MainThread.IsCurrent) Source.TrySetCanceled(token);
            else MainThread.Post(() => Source.TrySetCanceled(token));
        }

        /// <summary>True when this wait is over.</summary>
        public bool Test()
        {
            if (Source.Task.IsCompleted) return true;
            if (owner is { IsDestroyed: true })
            {
                Registration.Dispose();
                Source.TrySetCanceled();
                return true;
            }
            try
            {
                if (!condition()) return false;
                Registration.Dispose();
                Source.TrySetResult();
            }
            catch (Exception e)
            {
                Source.TrySetException(e);
            }
            return true;
        }
    }
}
