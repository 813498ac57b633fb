namespace Quarry.Engine;

public static class Tasks
{
    /// <summary>
    /// For awaiting work on another thread. The caller goes on before the code after the await, even if the work is done
    /// at once: otherwise that code would, once in thousands of times, run before the caller expects it.
    /// </summary>
    public const ConfigureAwaitOptions AfterThisCall = ConfigureAwaitOptions.ForceYielding | ConfigureAwaitOptions.ContinueOnCapturedContext;

    /// <summary>Lets a task run on its own. Its failure reaches the log; being cancelled is a normal end.</summary>
    public static void Forget(this Task task, object? context = null)
    {
        // Not an async method: test runners wait for the end of every async void method that a test has started.
        var awaiter = task.GetAwaiter();
        if (awaiter.IsCompleted) Finish();
        else awaiter.OnCompleted(Finish);

        void Finish()
        {
            try
            {
                awaiter.GetResult();
            }
            catch (OperationCanceledException)
            {
            }
            catch (Exception e)
            {
                EngineLog.Exception(e, context);
            }
        }
    }

    /// <summary>Runs work on another thread and continues here.</summary>
    public static Task<T> OnWorker<T>(Func<T> work) => BackgroundWork.Run(() => Task.FromResult(work()));

    /// <summary>Throws <see cref="TimeoutException"/> in the waiting caller; the task itself goes on.</summary>
    public static async Task<T> WithTimeLimit<T>(this Task<T> task, double gameSeconds)
    {
        await ((Task)task).WithTimeLimit(gameSeconds);
        return await task;
    }

    public static async Task WithTimeLimit(this Task task, double gameSeconds)
    {
        using var stop = new CancellationTokenSource();
        if (await Task.WhenAny(task, Wait.Seconds(gameSeconds, token: stop.Token)) != task) throw new TimeoutException();
        // Cancelled on this thread. On another one it would take a different number of frames each time, and no two runs
        // of a script would be alike.
        stop.Cancel();
        await task;
    }
}
