using Quarry.Engine;

namespace AV.Q4.Client.Core.Combat.Abilities.Effects;

/// <summary>Also has the rules end the player's effects when their time is up.</summary>
public sealed class PlayerAbilityEffectsController : BaseAbilityEffectsController
{
    private PlayerCharacterAI? m_characterAI;
    private PlayerCombatCharacter? m_combatCharacter;

    protected override ICombatCharacter? m_character => m_combatCharacter;

    protected override Component? m_mind => m_characterAI;

    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;
    [Dependency] private IServerApi serverApi { get; set; } = null!;

    protected override void OnCreated()
    {
        base.OnCreated();
        m_combatCharacter = GetComponentInChildren<PlayerCombatCharacter>(includeInactive: true);
        m_characterAI = GetComponentInChildren<PlayerCharacterAI>(includeInactive: true);
        this.CheckNotNull(m_characterAI);
        gameState.readOnlyPlayerAbilityEffects.EffectStarted += AddEffect;
        gameState.readOnlyPlayerAbilityEffects.EffectFinished += RemoveEffect;
    }

    protected override void OnUpdate() => serverApi.UpdatePlayerAbilityEffects();

    protected override void OnDestroy()
    {
        if (gameState == null) return;
        gameState.readOnlyPlayerAbilityEffects.EffectStarted -= AddEffect;
        gameState.readOnlyPlayerAbilityEffects.EffectFinished -= RemoveEffect;
    }
}
