/*
 * Ties a moment of an animator state to a meaning for the fight. The record is itself the handler
 * given to AnimatorEvents, which calls Invoke, and that passes the record on to whoever subscribed
 * to Handler.
 */
using AV.Q4.Client.Core.Animation.AnimEvents;
using Quarry.Engine;

namespace AV.Q4.Client.Core.Combat.CombatEvents;

/// <summary>A moment of the fight that belongs to a state of the animator.</summary>
public sealed class CombatEvent : IAuthoredRecord, IAnimatorEvent
{
    public CombatEvent() { }

    public CombatEvent(string stateFullPath, AnimatorEventType type, float normalizedTime, CombatEventType combatEventType)
    {
        (StateFullPath, Type) = (stateFullPath, type);
        (NormalizedTime, CombatEventType) = (normalizedTime, combatEventType);
    }

    public event Action<CombatEvent>? Handler;

    [Authored(Meaning = "Layer.Machine.State")] public string StateFullPath { get; private set; } = "";

    /// <summary>
    /// Type and path also serve to find the record again when it is unregistered, so they must stay
    /// the same while it is registered.
    /// </summary>
    [Authored] public AnimatorEventType Type { get; private set; }

    [Authored(Meaning = "For ON_TIME: 0 at the start of the clip, 1 at its end")] public float NormalizedTime { get; private set; }

    [Authored] public CombatEventType CombatEventType { get; private set; }

    public void Invoke() => Handler?.Invoke(this);
}
