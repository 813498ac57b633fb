namespace Quarry.Engine;

/// <summary>
/// Counts open requests, file and worker jobs. While there are any, game time must not outrun real time,
/// or every time-out would fire at once.
/// </summary>
public static class BackgroundWork
{
    private static readonly TimeSpan s_patience = TimeSpan.FromMinutes(1);
    private static readonly Queue<(Task Work, TaskCompletionSource Turn)> s_awaited = new();
    private static readonly HashSet<Job> s_open = [];
    private static readonly Lock s_lock = new();

    public static bool IsPending
    {
        get
        {
            lock (s_lock) return s_open.Count > 0;
        }
    }

    /// <summary>
    /// Set by whoever calls <see cref="Finish"/> before each frame. What the main thread awaits is then there in the next
    /// frame, however busy the machine is, so that a script's runs are all alike.
    /// </summary>
    public static bool TakesOneFrame { get; set; }

    public static IDisposable Begin()
    {
        var job = new Job();
        lock (s_lock) s_open.Add(job);
        return job;
    }

    /// <summary>Does work on other threads and continues here.</summary>
    /// <param name="isEndless">It isn't expected to end by itself, so no frame waits for it.</param>
    public static async Task Run(Func<Task> work, bool isEndless = false)
    {
        // All of the work runs on other threads. A part of it on the main thread would wait for a frame that itself waits for the
        // work.
        var task = Task.Run(work);
        if (!TakesOneFrame || isEndless || !MainThread.IsCurrent)
        {
            using (Begin()) await task.ConfigureAwait(Tasks.AfterThisCall);
            return;
        }
        var turn = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
        s_awaited.Enqueue((task, turn));
        await turn.Task;
        await task;
    }

    /// <inheritdoc cref="Run(Func{Task}, bool)"/>
    public static async Task<T> Run<T>(Func<Task<T>> work, bool isEndless = false)
    {
        T result = default!;
        await Run(async () => { result = await work(); }, isEndless);
        return result;
    }

    /// <summary>Waits for all that the main thread awaits, and lets it go on in the order in which it began.</summary>
    public static void Finish()
    {
        while (s_awaited.TryDequeue(out var awaited))
        {
            Task.WaitAny([awaited.Work], s_patience);
            awaited.Turn.SetResult();
        }
    }

    internal static void Reset()
    {
        TakesOneFrame = false;
        s_awaited.Clear();
        // What the main thread had still awaited when it was stopped never ends.
        lock (s_lock) s_open.Clear();
    }

    private sealed class Job : IDisposable
    {
        public void Dispose()
        {
            lock (s_lock) s_open.Remove(this);
        }
    }
}
