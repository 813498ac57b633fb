using System.Collections;

namespace Quarry.Engine;

/// <summary>
/// Step-wise routines. Yield null for the next frame, a number for that many game seconds, a <c>Func&lt;bool&gt;</c> to
/// wait for a condition, <see cref="EndOfFrame"/>, a <see cref="Task"/>, or another routine.
/// </summary>
public static class Routines
{
    /// <summary>Yield this to go on after layout and drawing.</summary>
    public static readonly object EndOfFrame = new();

    private static readonly List<Routine> s_running = [];

    /// <summary>Starts a routine that ends with its component's activity; the first step runs inside this call.</summary>
    public static Routine StartRoutine(this Component owner, IEnumerator steps) => Start(new Routine(steps, owner));

    /// <summary>Starts a routine that belongs to nobody and survives scene loads.</summary>
    public static Routine Start(IEnumerator steps) => Start(new Routine(steps, null));

    public static void StopAll(Component owner)
    {
        foreach (var routine in s_running)
        {
            if (routine.Owner == owner) routine.Stop();
        }
    }

    internal static void Run()
    {
        var count = s_running.Count;
        for (var i = 0; i < count; i++) s_running[i].RunDue(atEndOfFrame: false);
        s_running.RemoveAll(static r => r.IsDone);
    }

    internal static void RunEndOfFrame()
    {
        var count = s_running.Count;
        for (var i = 0; i < count; i++) s_running[i].RunDue(atEndOfFrame: true);
    }

    internal static void Reset() => s_running.Clear();

    private static Routine Start(Routine routine)
    {
        s_running.Add(routine);
        routine.Step();
        return routine;
    }
}
