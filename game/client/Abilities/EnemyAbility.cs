using AV.Q4.Client.Core.Animation.Views;
using AV.Q4.Client.Core.Combat.CombatEvents;
using Quarry.Engine;

namespace AV.Q4.Client.Core.Combat.Abilities;

/// <summary>A special attack of an enemy, with one object for each enemy that has it, and a view on the enemy that shows it.</summary>
public abstract class EnemyAbility<T, TView> : Ability<T>, IEnemyAbility where T : class where TView : Component
{
    public AbilityExecutionType executionType { get; private set; }

    public string? completedAbility { get; private set; }

    protected ICharacterAI m_characterAI { get; private set; } = null!;

    protected ICombatCharacter m_character { get; private set; } = null!;

    protected BaseAnimationView m_animationView { get; private set; } = null!;

    protected TView m_abilityView { get; private set; } = null!;

    protected CustomAnimatorEventsView? m_customEventsView { get; private set; }

    /// <summary>Kinds find what else they need of their owner here.</summary>
    public virtual void SetCharacterOwner(ICharacterAI characterAI, int slotIndex, ExecutableAbilityConfig? executableConfig)
    {
        (m_characterAI, m_character, m_animationView) = (characterAI, characterAI.character, characterAI.baseAnimationView);
        m_abilityView = m_animationView.GetComponentInChildren<TView>(includeInactive: true)!;
        m_customEventsView = m_animationView.GetComponentInChildren<CustomAnimatorEventsView>(includeInactive: true);
        this.slotIndex = slotIndex;
        if (executableConfig == null) return;
        (executionType, completedAbility) = (executableConfig.executionType, executableConfig.completedAbility);
        SetRemainingCooldown(executableConfig.startupCooldown);
    }

    public abstract bool CanUse();

    /// <summary>Asks the rules for a hit. Whoever takes it also gets the ability's effect. Who is dazed hits nobody.</summary>
    protected bool TryHit(ICombatCharacter target)
    {
        if (m_characterAI.isDazed) return false;
        if (!m_character.abilities.TryPerformAbilityAttack(target, config.serverId)) return false;
        if (config.effect is { } effect && !target.health.isDead) target.abilities.ApplyAbilityEffect(effect.serverId);
        m_character.attack.NotifyAttacked(target);
        return true;
    }
}
