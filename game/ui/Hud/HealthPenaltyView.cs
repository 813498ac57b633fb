namespace AV.Q4.Client.Core.UI;

/// <summary>Follows the penalty for dying.</summary>
public abstract class HealthPenaltyView : KeelBehaviour
{
    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;

    protected override void OnEnable()
    {
        var effects = gameState.readOnlyPlayerAbilityEffects;
        effects.EffectStarted += Refresh;
        effects.EffectUpdated += Refresh;
        effects.EffectFinished += Refresh;
        Refresh(null);
    }

    protected override void OnDisable()
    {
        var effects = gameState.readOnlyPlayerAbilityEffects;
        effects.EffectStarted -= Refresh;
        effects.EffectUpdated -= Refresh;
        effects.EffectFinished -= Refresh;
    }

    /// <param name="penalty">None: he is as strong as ever.</param>
    protected abstract void Show(IAbilityEffectHealthPenalty? penalty);

    private void Refresh(IAbilityEffect? effect)
    {
        gameState.readOnlyPlayerAbilityEffects.TryFindEffectByType<IAbilityEffectHealthPenalty>(out var penalty);
        Show(penalty);
    }
}
