using AV.Q4.Client.Core.Animation.Views;
using Quarry.Engine;

namespace AV.Q4.Client.Core.Combat.Abilities.Effects;

/// <summary>Makes a character's body obey the effects on it: dazed it neither thinks nor walks, slowed it walks slower.</summary>
public abstract class BaseAbilityEffectsController : KeelBehaviour
{
    protected BaseMovementController m_movementController { get; private set; } = null!;

    protected abstract ICombatCharacter? m_character { get; }

    protected abstract Component? m_mind { get; }

    protected override void OnCreated()
    {
        m_movementController = GetComponentInChildren<BaseMovementController>(includeInactive: true)!;
        this.CheckNotNull(m_movementController);
    }

    protected virtual void AddEffect(IAbilityEffect effect) => React(effect.type, isStarting: true);

    protected virtual void RemoveEffect(IAbilityEffect effect) => React(effect.type, isStarting: false);

    private void React(AbilityEffectType type, bool isStarting)
    {
        // All other effects leave the body alone.
        if (type == AbilityEffectType.STUN) SetStun(isStarting);
        else if (type == AbilityEffectType.SLOWDOWN) m_movementController.UpdateMovementSpeed();
    }

    private void SetStun(bool isStunned)
    {
        // Without this, a dazed character would walk on to where it was going.
        if (isStunned) m_movementController.Stop();
        m_mind?.Enabled = !isStunned;
        (m_character as BaseCombatCharacter)?.animationView?.SetDazed(isStunned);
        // A character that died while it was dazed must not be able to move when the effect ends.
        m_movementController.Enabled = !isStunned && m_character is not { health.isDead: true };
        // If anything asked for his speed meanwhile, it was none.
        if (!isStunned) m_movementController.UpdateMovementSpeed();
    }
}
