using Quarry.Engine;

namespace AV.Q4.Client.Core.Combat.Abilities.Effects;

public sealed class PlayerAbilityEffectsController : BaseAbilityEffectsController
{
    private PlayerCharacterAI? m_characterAI;
    private PlayerCombatCharacter? m_combatCharacter;

    protected override ICombatCharacter? m_character => m_combatCharacter;

    protected override Component? m_mind => m_characterAI;

    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;

    protected override void OnCreated()
    {
        base.OnCreated();
        m_combatCharacter = GetComponentInChildren<PlayerCombatCharacter>(includeInactive: true);
        m_characterAI = GetComponentInChildren<PlayerCharacterAI>(includeInactive: true);
        this.CheckNotNull(m_characterAI);
        gameState.readOnlyPlayerAbilityEffects.EffectStarted += AddEffect;
        gameState.readOnlyPlayerAbilityEffects.EffectFinished += RemoveEffect;
    }

    protected override void OnDestroy()
    {
        if (gameState == null) return;
        gameState.readOnlyPlayerAbilityEffects.EffectStarted -= AddEffect;
        gameState.readOnlyPlayerAbilityEffects.EffectFinished -= RemoveEffect;
    }
}
