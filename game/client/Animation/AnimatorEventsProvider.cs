/*
 * Turns the single stream of combat events raised from a character's animation into separate C#
 * events. OnWake finds the ICombatEvents source on this object or below and subscribes;
 * OnCombatEvent then maps each type to one event and raises it within the same call. Subscribers
 * need only this component, and OnDestroy ends the link to the source.
 */
using AV.Q4.Client.Core.Combat.CombatEvents;
using AV.Q4.Client.Core.Combat.Weapon.Equipped;
using Quarry.Engine;

namespace AV.Q4.Client.Core.Animation;

/// <summary>The moments that only a character's animation knows, under names that say what they mean.</summary>
public sealed class AnimatorEventsProvider : Component
{
    private static readonly ILog m_log = new Log<AnimatorEventsProvider>();

    private ICombatEvents? m_combatEvents;

    public event Action? AttackFxStarted;

    /// <summary>The blow lands, or the character explodes.</summary>
    public event Action? AttackPerformed;
    /// <summary>
    /// These carry no data, so a subscriber learns that something ended but not which attack or
    /// ability it was.
    /// </summary>
    public event Action? AttackAnimationCompleted;
    public event Action? AbilityAnimationCompleted;
    public event Action? FatalityAnimationCompleted;
    public event Action? DeathAnimationCompleted;
    public event Action? InsurrectionAnimationCompleted;
    public event Action<TrailType>? TrailsStarted;
    /// <summary>
    /// Names no trail, unlike TrailsStarted, so it applies to all that are running.
    /// </summary>
    public event Action? TrailsFinished;

    /// <summary>An enemy has climbed out of where it came from.</summary>
    public event Action? EntryFinished;

    protected override void OnWake()
    {
        m_combatEvents = GetComponentInChildren<ICombatEvents>(includeInactive: true);
        this.CheckNotNull(m_combatEvents);
        // Without a source the component stays in place, but none of its events is ever raised.
        if (m_combatEvents != null) m_combatEvents.CombatEvent += OnCombatEvent;
    }

    protected override void OnDestroy()
    {
        if (m_combatEvents != null) m_combatEvents.CombatEvent -= OnCombatEvent;
    }

    private void OnCombatEvent(CombatEventType type)
    {
        switch (type)
        {
            case CombatEventType.PLAY_ATTACK_FX: AttackFxStarted?.Invoke(); break;
            // Two types share one event, so subscribers treat a blow and an explosion alike and
            // can't tell them apart.
            case CombatEventType.PERFORMED_ATTACK or CombatEventType.EXPLOSION: AttackPerformed?.Invoke(); break;
            case CombatEventType.ATTACK_ANIMATION_COMPLETED: AttackAnimationCompleted?.Invoke(); break;
            case CombatEventType.DEAD_ANIMATION_COMPLETED: DeathAnimationCompleted?.Invoke(); break;
            case CombatEventType.ABILITY_ANIMATED: AbilityAnimationCompleted?.Invoke(); break;
            case CombatEventType.INSURRECTION_COMPLETED: InsurrectionAnimationCompleted?.Invoke(); break;
            case CombatEventType.FATALITY_ANIMATED: FatalityAnimationCompleted?.Invoke(); break;
            // The three trail types differ only in the argument, so one subscription covers them
            // all.
            case CombatEventType.PLAY_GENERAL_TRAIL: TrailsStarted?.Invoke(TrailType.GENERAL); break;
            case CombatEventType.PLAY_LEFT_TRAIL: TrailsStarted?.Invoke(TrailType.LEFT); break;
            case CombatEventType.PLAY_RIGHT_TRAIL: TrailsStarted?.Invoke(TrailType.RIGHT); break;
            case CombatEventType.STOP_ALL_TRAILS: TrailsFinished?.Invoke(); break;
            case CombatEventType.ENTRY_COMPLETED: EntryFinished?.Invoke(); break;
            // A type added to the enum needs a case above; until then it ends up here, is logged
            // and reaches no subscriber.
            default: m_log.Error("Unhandled combat event " + type, this); break;
        }
    }
}
