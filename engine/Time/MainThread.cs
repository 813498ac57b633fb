using System.Collections.Concurrent;

namespace Quarry.Engine;

/// <summary>Brings every awaited continuation and posted action back to the main thread, into the next frame's updates.</summary>
public sealed class MainThread : SynchronizationContext
{
    private static readonly MainThread s_instance = new();
    private static readonly ConcurrentQueue<(SendOrPostCallback Callback, object? State)> s_posted = new();
    private static int s_threadId;

    public static bool IsCurrent => Environment.CurrentManagedThreadId == s_threadId;

    /// <summary>Makes the calling thread the main thread.</summary>
    public static void Adopt()
    {
        s_threadId = Environment.CurrentManagedThreadId;
        SetSynchronizationContext(s_instance);
    }

    public static void Post(Action action) => s_posted.Enqueue((static a => ((Action)a!)(), action));

    public override void Post(SendOrPostCallback d, object? state) => s_posted.Enqueue((d, state));

    public override void Send(SendOrPostCallback d, object? state)
    {
        if (!IsCurrent) throw new NotSupportedException("Other threads may only post to the main thread.");
        d(state);
    }

    public override SynchronizationContext CreateCopy() => this;

    internal static void RunPosted()
    {
        // Only what is here now: something that posts itself anew waits for the next frame.
        for (var count = s_posted.Count; count > 0 && s_posted.TryDequeue(out var posted); count--)
        {
            try
            {
                posted.Callback(posted.State);
            }
            catch (Exception e)
            {
                EngineLog.Exception(e);
            }
        }
    }

    internal static void Reset() => s_posted.Clear();
}
