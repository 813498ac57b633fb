/*
 * Registers a list of authored records with an AnimatorEvents on waking and takes them out again
 * on destruction. In between it does nothing itself, as AnimatorEvents calls the records directly.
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
        foreach (var e in m_events) m_animatorEvents.Add(e.Type, e.StateFullPath, e.NormalizedTime, e);
    }

    protected override void OnDestroy()
    {
        if (m_animatorEvents == null) return;
        // Uses the same type and path as the registration, so these must not change in between.
        foreach (var e in m_events) m_animatorEvents.Remove(e.Type, e.StateFullPath, e);
    }
}
