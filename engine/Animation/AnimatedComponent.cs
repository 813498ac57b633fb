namespace Quarry.Engine.Animation;

/// <summary>A component that moves things in the animation phase, between the updates and the late updates.</summary>
public abstract class AnimatedComponent : Component
{
    private static readonly List<AnimatedComponent?> s_active = [];
    private static int s_holes;

    private int m_place;

    [Authored(Meaning = "Goes on while game time stands still")] public bool UnscaledTime { get; set; }

    public static void Register() => GameLoop.Register(FramePhase.Animation, AdvanceAll);

    internal static void Reset()
    {
        s_active.Clear();
        s_holes = 0;
    }

    /// <summary>One frame's work.</summary>
    protected abstract void AdvanceFrame(float seconds);

    protected internal override void OnAttached()
    {
        m_place = s_active.Count;
        s_active.Add(this);
    }

    protected internal override void OnDetached()
    {
        s_active[m_place] = null;
        s_holes++;
    }

    private static void AdvanceAll()
    {
        // Components that become active during this loop are first animated in the next frame.
        var count = s_active.Count;
        for (var i = 0; i < count; i++)
        {
            if (s_active[i] is not { } component) continue;
            try
            {
                component.AdvanceFrame(component.UnscaledTime ? Time.UnscaledDelta : Time.Delta);
            }
            catch (Exception e)
            {
                EngineLog.Exception(e, component);
            }
        }
        if (s_holes == 0) return;
        s_holes = 0;
        s_active.RemoveAll(static c => c == null);
        for (var i = 0; i < s_active.Count; i++) s_active[i]!.m_place = i;
    }
}
