/*
 * Listens to the animator for the events of one package at a time and passes on their type through
 * CombatEvent. Setting eventPackage swaps the package: the old records are withdrawn, then the new
 * ones are registered.
 */
using AV.Q4.Client.Core.Animation.AnimEvents;
using Quarry.Engine;

namespace AV.Q4.Client.Core.Combat.CombatEvents;

/// <summary>The moments of the weapon that the player holds.</summary>
public sealed class PlayerCombatEvents : Component, ICombatEvents
{
    private static readonly ILog m_log = new Log<PlayerCombatEvents>();

    private AnimatorEvents? m_events;
    private CombatEventPackage? m_eventPackage;

    public event Action<CombatEventType>? CombatEvent;

    public CombatEventPackage? eventPackage
    {
        get => m_eventPackage;
        set
        {
            // Must run before the field changes, since Withdraw reads the old package from it.
            // Setting null therefore just withdraws.
            Withdraw();
            m_eventPackage = value;
            if (m_events == null || value == null) return;
            foreach (var record in value.events)
            {
                m_events.Register(record);
                record.Handler += OnCombatEvent;
            }
        }
    }

    protected override void OnWake()
    {
        m_events = GetComponentInChildren<AnimatorEvents>(includeInactive: true);
        if (m_events == null) m_log.Error("Can't find AnimatorEventProcessor", this);
    }

    /// <summary>
    /// The package's records would otherwise go on holding this component through their handlers.
    /// </summary>
    protected override void OnDestroy() => Withdraw();

    private void Withdraw()
    {
        // Without an animator or a package nothing was registered, so there is nothing to undo.
        if (m_events == null || m_eventPackage == null) return;
        foreach (var record in m_eventPackage.events)
        {
            m_events.Unregister(record);
            record.Handler -= OnCombatEvent;
        }
    }

    private void OnCombatEvent(CombatEvent record) => CombatEvent?.Invoke(record.CombatEventType);
}
