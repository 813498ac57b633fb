namespace Quarry.Engine;

/// <summary>The clocks. Game time follows <see cref="Scale"/> and may stand still; real time never does.</summary>
public static class Time
{
    /// <summary>
    /// The longest game time of one frame. Without this limit, a frame that takes seconds to load something would skip
    /// hits and reach time-outs.
    /// </summary>
    public const float MaxDelta = 0.1f;

    public const float FixedStep = 0.02f;

    private static readonly HashSet<Component> s_stoppedBy = [];
    private static DateTime? s_utc;
    private static TimeSpan s_utcShift;
    private static TimeSpan s_setBack;
    private static DateTime s_lastFrame;

    /// <summary>Game seconds since the start; the same during the whole frame.</summary>
    public static double Now { get; private set; }

    /// <summary>Game seconds of this frame; inside a fixed step, the length of that step.</summary>
    public static float Delta { get; private set; }

    public static float UnscaledDelta { get; private set; }

    /// <summary>A calmer <see cref="Delta"/>, for damping what people look at.</summary>
    public static float SmoothDelta { get; private set; }

    /// <summary>Real seconds since the start.</summary>
    public static double RealNow { get; private set; }

    public static int Frame { get; private set; }

    /// <summary>How fast game time runs. 0 is normal: updates go on with a delta of 0.</summary>
    public static float Scale
    {
        get;
        set => field = float.IsFinite(value) ? Math.Clamp(value, 0, 100) : 1;
    } = 1;

    /// <summary>Game time stands still whatever its scale is, such as behind a window over a fight.</summary>
    public static bool IsStopped => s_stoppedBy.Count > 0;

    /// <summary>The device's clock, which scripts and tests can drive.</summary>
    public static DateTime UtcNow => (s_utc ?? DateTime.UtcNow) + s_utcShift;

    /// <summary>
    /// The device's clock, but when somebody sets that back while the program runs, this one goes on from where it was. For
    /// whatever waits until a time: it would have to wait for as long as the clock was wrong.
    /// </summary>
    public static DateTime SteadyUtcNow => UtcNow + s_setBack;

    public static bool InFixedStep { get; private set; }

    /// <summary>Ties UTC to the frames from now on, so that a run is the same on every machine.</summary>
    public static void DriveUtc(DateTime start)
    {
        s_utc = start;
        (s_setBack, s_lastFrame) = (default, default);
    }

    public static void ShiftUtc(TimeSpan by) => s_utcShift += by;

    internal static void SetStopped(Component by, bool isStopped)
    {
        if (isStopped) s_stoppedBy.Add(by);
        else s_stoppedBy.Remove(by);
    }

    internal static void BeginFrame(float realDelta)
    {
        realDelta = float.IsFinite(realDelta) ? Math.Clamp(realDelta, 0, MaxDelta) : 0;
        Frame++;
        UnscaledDelta = realDelta;
        Delta = IsStopped ? 0 : realDelta * Scale;
        SmoothDelta += (Delta - SmoothDelta) * 0.2f;
        RealNow += realDelta;
        Now += Delta;
        if (s_utc != null) s_utc += TimeSpan.FromSeconds(realDelta);
        // Small steps back are ignored, since systems correct their clocks by seconds all the time.
        if (s_lastFrame - SteadyUtcNow > TimeSpan.FromMinutes(1)) s_setBack += s_lastFrame - SteadyUtcNow;
        s_lastFrame = SteadyUtcNow;
    }

    internal static void InsideFixedStep(Action step)
    {
        var delta = Delta;
        Delta = FixedStep;
        InFixedStep = true;
        try
        {
            step();
        }
        finally
        {
            Delta = delta;
            InFixedStep = false;
        }
    }

    internal static void Reset()
    {
        Now = RealNow = 0;
        Delta = UnscaledDelta = SmoothDelta = 0;
        Frame = 0;
        Scale = 1;
        s_stoppedBy.Clear();
        s_utc = null;
        s_utcShift = s_setBack = default;
        s_lastFrame = default;
    }
}
