namespace AV.Q4.Client.Core.Combat.Abilities.View;

public sealed class PlayerAbilityEffectsView : BaseAbilityEffectsView
{
    protected override ICombatCharacter character => playerCharacter;

    protected override IDamageTarget? target => targetDetector.mainTarget;

    [Dependency] private PlayerCombatCharacter playerCharacter { get; set; } = null!;
    [Dependency] private ICombatTargetDetector targetDetector { get; set; } = null!;
    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;

    protected override void OnStart()
    {
        base.OnStart();
        gameState.readOnlyPlayerAbilityEffects.EffectStarted += AddEffect;
        gameState.readOnlyPlayerAbilityEffects.EffectFinished += RemoveEffect;
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        if (gameState == null) return;
        gameState.readOnlyPlayerAbilityEffects.EffectStarted -= AddEffect;
        gameState.readOnlyPlayerAbilityEffects.EffectFinished -= RemoveEffect;
    }
}
