using AV.Q4.Client.Signals;
using Quarry.Engine;

namespace AV.Q4.Client.Core.Combat.Abilities.Effects;

/// <summary>Also has the rules end an enemy's effects when their time is up.</summary>
public sealed class MobAbilityEffectsController : BaseAbilityEffectsController
{
    private EnemyCharacterAI? m_characterAI;
    private MobCombatCharacter? m_combatCharacter;
    private IReadOnlyAbilityEffects? m_effects;
    private bool m_isListening;
    private int m_runningCount;

    protected override ICombatCharacter? m_character => m_combatCharacter;

    protected override Component? m_mind => m_characterAI;

    [Dependency] private ISignalBus signalBus { get; set; } = null!;
    [Dependency] private IServerApi serverApi { get; set; } = null!;

    protected override void OnCreated()
    {
        base.OnCreated();
        m_combatCharacter = GetComponentInChildren<MobCombatCharacter>(includeInactive: true);
        m_characterAI = GetComponentInChildren<EnemyCharacterAI>(includeInactive: true);
        this.CheckNotNull(m_combatCharacter);
        this.CheckNotNull(m_characterAI);
        if (m_combatCharacter != null) Listen().Forget(this);
    }

    protected override void OnUpdate()
    {
        if (m_runningCount > 0) serverApi.UpdateEnemyAbilityEffects(m_combatCharacter!.serverId);
    }

    protected override void OnDestroy()
    {
        // Enemies of another difficulty never came to life.
        if (m_isListening) signalBus.Unsubscribe<BeforeLocationUnload>(StopListening);
        StopListening();
    }

    protected override void AddEffect(IAbilityEffect effect)
    {
        base.AddEffect(effect);
        m_runningCount++;
    }

    protected override void RemoveEffect(IAbilityEffect effect)
    {
        base.RemoveEffect(effect);
        m_runningCount--;
    }

    private async Task Listen()
    {
        await Wait.Until(() => m_combatCharacter!.isInitialized, this);
        m_effects = m_combatCharacter!.abilityEffects;
        signalBus.Subscribe<BeforeLocationUnload>(StopListening);
        m_isListening = true;
        if (m_effects == null) return;
        m_effects.EffectStarted += AddEffect;
        m_effects.EffectFinished += RemoveEffect;
    }

    private void StopListening()
    {
        if (m_effects == null) return;
        m_effects.EffectStarted -= AddEffect;
        m_effects.EffectFinished -= RemoveEffect;
        m_effects = null;
        m_runningCount = 0;
    }
}
