using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Quarry.Engine.Measuring;

/// <summary>
/// Measures this thread's own processor time, since machines are shared and wall time tells of the neighbours.
/// </summary>
public static partial class Measure
{
    private const int ThreadCpuTime = 3;

    /// <summary>Milliseconds a call, the best of several rounds, since other programs can only make a round slower.</summary>
    public static double Milliseconds(Action action, int calls = 1, int rounds = 7)
    {
        WarmUp(action);
        var best = double.MaxValue;
        for (var round = 0; round < rounds; round++)
        {
            var start = Now();
            for (var i = 0; i < calls; i++) action();
            best = Math.Min(best, (Now() - start) / calls);
        }
        return best;
    }

    /// <summary>Code runs slowly until the runtime has compiled it anew in the background, more than once.</summary>
    private static void WarmUp(Action action)
    {
        for (var round = 0; round < 8; round++)
        {
            var end = Now() + 50;
            for (var i = 0; i < 100 && Now() < end; i++) action();
            Thread.Sleep(40);
        }
    }

    /// <summary>
    /// Bytes allocated by this thread a call, after a warm-up. The least of several rounds: the runtime's own work in
    /// between isn't the caller's.
    /// </summary>
    public static double AllocatedBytes(Action action, int calls = 100, int rounds = 3)
    {
        for (var i = 0; i < calls; i++) action();
        var least = long.MaxValue;
        for (var round = 0; round < rounds; round++)
        {
            var start = GC.GetAllocatedBytesForCurrentThread();
            for (var i = 0; i < calls; i++) action();
            least = Math.Min(least, GC.GetAllocatedBytesForCurrentThread() - start);
        }
        return least / (double)calls;
    }

    /// <summary>This thread's processor time in milliseconds.</summary>
    public static double Now()
    {
        if (OperatingSystem.IsLinux() && GetClock(ThreadCpuTime, out var time) == 0) return time.Seconds * 1e3 + time.Nanoseconds / 1e6;
        return Stopwatch.GetTimestamp() * 1e3 / Stopwatch.Frequency;
    }

    [LibraryImport("libc", EntryPoint = "clock_gettime")]
    private static partial int GetClock(int clock, out TimeSpec time);

    private struct TimeSpec
    {
        public long Seconds;
        public long Nanoseconds;
    }
}
