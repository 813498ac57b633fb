/*
 * Registers authored records with an AnimatorEvents component, so that entering, leaving or
 * reaching a point of a state runs an authored operation. OnWake finds the component and hands
 * over each record as its own handler, whose Invoke() passes on to its Event. OnDestroy takes the
 * same records out again. The extension methods pick the AnimatorEvents call that fits a record's
 * type.
 */
using Quarry.Engine;

namespace AV.Q4.Client.Core.Animation.AnimEvents;

/// <summary>Calls authored operations at moments of an animation.</summary>
public sealed class EngineAnimatorEventHandler : Component
{
    private static readonly ILog m_log = new Log<EngineAnimatorEventHandler>();

    [Authored] private List<EngineAnimatorEvent> m_events = [];
    [Authored(Meaning = "Left out: the one on this object or below")] private AnimatorEvents? m_animatorEvents;

    protected override void OnWake()
    {
        m_animatorEvents ??= GetComponentInChildren<AnimatorEvents>(includeInactive: true);
        if (m_animatorEvents == null)
        {
            m_log.Error("AnimatorEventProcessor not found", this);
            return;
        }
        // The record is the handler, and OnDestroy removes it by the same Type, path and instance,
        // so Type and StateFullPath must not change in between.
        foreach (var e in m_events) m_animatorEvents.Add(e.Type, e.StateFullPath, e.NormalizedTime, e);
    }

    protected override void OnDestroy()
    {
        if (m_animatorEvents == null) return;
        foreach (var e in m_events) m_animatorEvents.Remove(e.Type, e.StateFullPath, e);
    }
}

public sealed class EngineAnimatorEvent : IAuthoredRecord, IAnimatorEvent
{
    [Authored(Meaning = "Layer.Machine.State")] public string StateFullPath { get; set; } = "";

    [Authored] public AnimatorEventType Type { get; set; }

    [Authored(Meaning = "For ON_TIME: 0 at the start of the clip, 1 at its end")] public float NormalizedTime { get; set; }

    [Authored] public AuthoredEvents Event { get; set; } = new();

    public void Invoke() => Event.Invoke();
}

internal static class AnimatorEventsExtensions
{
    public static void Add(this AnimatorEvents events, AnimatorEventType type, string path, float time, IAnimatorEvent handler)
    {
        switch (type)
        {
            case AnimatorEventType.ON_LEAVE: events.AddLeaveEvent(path, handler); break;
            case AnimatorEventType.ON_ENTER: events.AddEnterEvent(path, handler); break;
            // ON_TIME and any value not named above end up here. Only this branch uses time: an
            // ON_ENTER record with NormalizedTime 0.5 is registered without it.
            default: events.AddEvent(path, time, handler); break;
        }
    }

    public static void Remove(this AnimatorEvents events, AnimatorEventType type, string path, IAnimatorEvent handler)
    {
        switch (type)
        {
            case AnimatorEventType.ON_LEAVE: events.RemoveLeaveEvent(path, handler); break;
            case AnimatorEventType.ON_ENTER: events.RemoveEnterEvent(path, handler); break;
            default: events.RemoveEvent(path, handler); break;
        }
    }
}
