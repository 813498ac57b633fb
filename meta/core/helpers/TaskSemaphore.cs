namespace Ambervale.Lodestar.Helpers.Utilities;

/// <summary>Lets so many in at a time; the others wait in line. For the main thread only.</summary>
public sealed class TaskSemaphore(int count)
{
    private readonly Queue<TaskCompletionSource> m_waitQueue = new();
    private int m_count = count;

    public Task WaitAsync()
    {
        if (m_count > 0)
        {
            m_count--;
            return Task.CompletedTask;
        }
        var turn = new TaskCompletionSource();
        m_waitQueue.Enqueue(turn);
        return turn.Task;
    }

    public void Release()
    {
        if (m_waitQueue.TryDequeue(out var next)) next.SetResult();
        else m_count++;
    }
}
