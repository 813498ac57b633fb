namespace Quarry.Engine;

/// <summary>Where in the frame an engine part does its work, in this order.</summary>
public enum FramePhase
{
    /// <summary>Devices are read, pointer events go out.</summary>
    Input,

    /// <summary>Before the fixed-step callbacks, once a fixed step.</summary>
    FixedStep,

    /// <summary>Timers and tweens, beside awaited work and routines.</summary>
    Timers,
    Agents,
    Animation,
    Layout,
    Culling,
    Drawing,
}

/// <summary>One frame, step by step. Everything runs on the main thread.</summary>
public static class GameLoop
{
    private static readonly List<(int Order, Action Work)>[] s_work = [.. Enum.GetValues<FramePhase>().Select(_ => new List<(int, Action)>())];
    private static double s_fixedDebt;

    /// <summary>Whether the player looks at this window. One that never had the focus counts as looked at.</summary>
    public static bool IsFocused { get; private set; } = true;

    public static bool IsQuitting { get; private set; }

    /// <summary>After this the program has nothing left to do.</summary>
    public static bool HasEnded { get; private set; }

    internal static bool IsPastPreLate { get; private set; }

    /// <summary>Adds an engine part's work to a phase for the whole run; lower order first.</summary>
    public static void Register(FramePhase phase, Action work, int order = 0)
    {
        var list = s_work[(int)phase];
        var at = list.FindIndex(w => w.Order > order);
        list.Insert(at < 0 ? list.Count : at, (order, work));
    }

    /// <summary>Runs one frame that took this many real seconds.</summary>
    public static void RunFrame(float realDelta)
    {
        IsPastPreLate = false;
        Time.BeginFrame(realDelta);
        Input.BeginFrame();
        RunPhase(FramePhase.Input);
        Callbacks.RunStarts();
        RunFixedSteps();
        MainThread.RunPosted();
        Wait.RunUpdate();
        RunPhase(FramePhase.Timers);
        Routines.Run();
        Callbacks.RunStarts();
        Callbacks.RunUpdates();
        RunPhase(FramePhase.Agents);
        RunPhase(FramePhase.Animation);
        IsPastPreLate = true;
        Wait.RunPreLate();
        Callbacks.RunLateUpdates();
        Destruction.RunPending();
        RunPhase(FramePhase.Layout);
        RunPhase(FramePhase.Culling);
        RunPhase(FramePhase.Drawing);
        Wait.RunEndOfFrame();
        Routines.RunEndOfFrame();
    }

    public static void SetPaused(bool paused) => Callbacks.Tell(paused ? static c => c.RunPause(true) : static c => c.RunPause(false));

    /// <summary>Tells all components that the window got or lost the focus, if that is a change.</summary>
    public static void SetFocused(bool focused)
    {
        if (IsFocused == focused) return;
        IsFocused = focused;
        Callbacks.Tell(focused ? static c => c.RunFocus(true) : static c => c.RunFocus(false));
    }

    /// <summary>Asks the program to end after this frame.</summary>
    public static void Quit() => IsQuitting = true;

    /// <summary>The end: quit callbacks, one more frame for last messages, then everything is destroyed.</summary>
    public static void Shutdown()
    {
        if (HasEnded) return;
        IsQuitting = true;
        Callbacks.Tell(static c => c.RunQuit());
        RunFrame(1 / 60f);
        Destruction.Quitting = true;
        foreach (var scene in (ReadOnlySpan<Scene>)[Scenes.Active, Scenes.Kept])
        {
            foreach (var root in scene.Roots.ToArray()) Destruction.RunNow(root);
        }
        HasEnded = true;
    }

    /// <summary>A clean engine for the next test: nothing loaded, clocks at 0, this thread as main thread.</summary>
    public static void Reset()
    {
        foreach (var work in s_work) work.Clear();
        s_fixedDebt = 0;
        IsFocused = true;
        IsQuitting = HasEnded = false;
        Callbacks.Reset();
        Destruction.Reset();
        Routines.Reset();
        Wait.Reset();
        MainThread.Reset();
        Time.Reset();
        Luck.Reset();
        BackgroundWork.Reset();
        PhysicsWorld.Reset();
        Navigation.Reset();
        TriggerEvents.Reset();
        Assets.Reset();
        Localization.Reset();
        Net.HostMap.Reset();
        Ui.UiSystem.Reset();
        Drawing.Graphics.Reset();
        Sound.SoundOutput.Reset();
        Animation.AnimatedComponent.Reset();
        Screen.Reset();
        Input.Reset();
        Scenes.Reset();
        MainThread.Adopt();
    }

    private static void RunFixedSteps()
    {
        s_fixedDebt += Time.Delta;
        while (s_fixedDebt >= Time.FixedStep)
        {
            s_fixedDebt -= Time.FixedStep;
            Time.InsideFixedStep(static () =>
            {
                RunPhase(FramePhase.FixedStep);
                Callbacks.RunFixedUpdates();
            });
        }
    }

    private static void RunPhase(FramePhase phase)
    {
        var work = s_work[(int)phase];
        for (var i = 0; i < work.Count; i++)
        {
            try
            {
                work[i].Work();
            }
            catch (Exception e)
            {
                EngineLog.Exception(e);
            }
        }
    }
}
