namespace AV.Q4.Client.Core.Combat.CombatEvents;

/// <summary>Tells finishing moves, abilities and interactions that their moment has come.</summary>
public sealed class CustomAnimatorEventsView : KeelBehaviour
{
    private CustomAnimatorEvents? m_customEvents;

    public event Action? AbilityAttackPerformed;
    public event Action? FatalityAttackPerformed;
    public event Action? InteractionStarted;
    public event Action? InteractionCompleted;
    public event Action? InteractionEventFired;
    public event Action? AbilityPreparingCompleted;
    public event Action? PreparedAbilityUsed;

    protected override void OnCreated()
    {
        m_customEvents = GetComponent<CustomAnimatorEvents>();
        this.CheckNotNull(m_customEvents);
        if (m_customEvents != null) m_customEvents.CustomEvent += HandleCustom;
    }

    protected override void OnDestroy()
    {
        if (m_customEvents != null) m_customEvents.CustomEvent -= HandleCustom;
    }

    private void HandleCustom(CustomViewEvent custom)
    {
        switch (custom.combatEventType)
        {
            case CombatEventType.PERFORMED_ATTACK or CombatEventType.PERFORMED_FATALITY_ATTACK: FatalityAttackPerformed?.Invoke(); break;
            case CombatEventType.PERFORMED_ABILITY_ATTACK: AbilityAttackPerformed?.Invoke(); break;
            case CombatEventType.INTERACTION_START_FX: InteractionStarted?.Invoke(); break;
            case CombatEventType.INTERACTION_EVENT_FX: InteractionEventFired?.Invoke(); break;
            case CombatEventType.INTERACTION_COMPLETE_FX: InteractionCompleted?.Invoke(); break;
            case CombatEventType.ABILITY_PREPARING_COMPLETED: AbilityPreparingCompleted?.Invoke(); break;
            case CombatEventType.PREPARED_ABILITY_USED: PreparedAbilityUsed?.Invoke(); break;
        }
    }
}
