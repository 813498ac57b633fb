/*
 * Carries combat moments from an animator to the rest of the fight. On waking, CombatEvents
 * registers each of its records with AnimatorEvents and subscribes to it; a record that is reached
 * then calls OnCombatEvent, which raises CombatEvent with the type alone. Destruction undoes both
 * steps. The extensions do the registering for any record, including those of a package.
 */
using AV.Q4.Client.Core.Animation.AnimEvents;
using Quarry.Engine;

namespace AV.Q4.Client.Core.Combat.CombatEvents;

/// <summary>The moments of a weapon's attacks.</summary>
public sealed class CombatEventPackage : DataAsset
{
    [Authored] private List<CombatEvent> m_events = [];

    public IEnumerable<CombatEvent> events => m_events;
}

public static class CombatEventExtensions
{
    public static void Register(this AnimatorEvents events, CombatEvent record) =>
        events.Add(record.Type, record.StateFullPath, record.NormalizedTime, record);

    /// <summary>
    /// Needs no time, since removal goes by the handler and the record is its own handler.
    /// </summary>
    public static void Unregister(this AnimatorEvents events, CombatEvent record) => events.Remove(record.Type, record.StateFullPath, record);
}

/// <summary>The combat moments of a character that always fights in the same way.</summary>
public sealed class CombatEvents : Component, ICombatEvents
{
    private static readonly ILog m_log = new Log<CombatEvents>();

    [Authored] private List<CombatEvent> m_combatEvents = [];

    private AnimatorEvents? m_events;

    public event Action<CombatEventType>? CombatEvent;

    protected override void OnWake()
    {
        m_events = GetComponentInChildren<AnimatorEvents>(includeInactive: true);
        if (m_events == null)
        {
            m_log.Error("Can't find AnimatorEventProcessor", this);
            return;
        }
        foreach (var record in m_combatEvents)
        {
            m_events.Register(record);
            record.Handler += OnCombatEvent;
        }
    }

    protected override void OnDestroy()
    {
        // Without an AnimatorEvents, OnWake registered and subscribed nothing, so there is nothing
        // to undo.
        if (m_events == null) return;
        foreach (var record in m_combatEvents)
        {
            m_events.Unregister(record);
            record.Handler -= OnCombatEvent;
        }
    }

    private void OnCombatEvent(CombatEvent record) => CombatEvent?.Invoke(record.CombatEventType);
}
