using Quarry.Engine;

namespace AV.Q4.Client.Core.Combat.Abilities.View;

public sealed class EnemyAbilityEffectsView : BaseAbilityEffectsView
{
    private MobCombatCharacter m_character = null!;
    private IReadOnlyAbilityEffects? m_effects;

    protected override ICombatCharacter character => m_character;

    protected override IDamageTarget? target => m_character.combatTarget;

    protected override void OnStart()
    {
        base.OnStart();
        m_character = GetComponent<MobCombatCharacter>()!;
        Follow().Forget(this);
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        if (m_effects == null) return;
        m_effects.EffectStarted -= AddEffect;
        m_effects.EffectFinished -= RemoveEffect;
    }

    private async Task Follow()
    {
        await Wait.Until(() => m_character.isInitialized, this);
        m_effects = m_character.abilityEffects;
        if (m_effects == null) return;
        m_effects.EffectStarted += AddEffect;
        m_effects.EffectFinished += RemoveEffect;
    }
}
