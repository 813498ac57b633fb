namespace Quarry.Engine;

/// <summary>
/// Counts open requests, file and worker jobs. While there are any, game time must not outrun real time,
/// or every time-out would fire at once.
/// </summary>
public static class BackgroundWork
{
    private static int s_open;

    public static bool IsPending => Volatile.Read(ref s_open) > 0;

    public static IDisposable Begin()
    {
        Interlocked.Increment(ref s_open);
        return new Job();
    }

    private sealed class Job : IDisposable
    {
        private int m_done;

        public void Dispose()
        {
            if (Interlocked.Exchange(ref m_done, 1) == 0) Interlocked.Decrement(ref s_open);
        }
    }
}
