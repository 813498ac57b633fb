namespace Quarry.Engine;

public static class Tasks
{
    /// <summary>
    /// For awaiting what another thread does. However fast it is, whoever asked goes on first: without this an answer comes
    /// within the call once in some thousand times, and everything that the caller does after it is too late.
    /// </summary>
    public const ConfigureAwaitOptions AfterThisCall = ConfigureAwaitOptions.ForceYielding | ConfigureAwaitOptions.ContinueOnCapturedContext;

    /// <summary>Lets a task run on its own. Its failure reaches the log; being cancelled is a normal end.</summary>
    public static void Forget(this Task task, object? context = null)
    {
        // No async method, since whoever started one may be made to wait for its end: test runners do that.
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
    public static async Task<T> OnWorker<T>(Func<T> work)
    {
        using (BackgroundWork.Begin()) return await Task.Run(work).ConfigureAwait(AfterThisCall);
    }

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
        // Here and now: on another thread it would take more frames one day than the next, and no run would be like the last.
        stop.Cancel();
        await task;
    }
}
