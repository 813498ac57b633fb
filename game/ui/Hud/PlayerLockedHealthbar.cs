using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI;

/// <summary>The part of the bar that a penalty for dying has taken away.</summary>
public sealed class PlayerLockedHealthbar : KeelBehaviour
{
    [Authored] private SceneObject? m_lockedObject;
    [Authored] private Image? m_lockedFill;

    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;

    protected override void OnCreated()
    {
        this.CheckNotNull(m_lockedObject);
        this.CheckNotNull(m_lockedFill);
        var effects = gameState.readOnlyPlayerAbilityEffects;
        effects.EffectStarted += Refresh;
        effects.EffectUpdated += Refresh;
        effects.EffectFinished += Refresh;
        Refresh(null);
    }

    protected override void OnDestroy()
    {
        var effects = gameState.readOnlyPlayerAbilityEffects;
        effects.EffectStarted -= Refresh;
        effects.EffectUpdated -= Refresh;
        effects.EffectFinished -= Refresh;
    }

    private void Refresh(IAbilityEffect? effect)
    {
        var isLocked = gameState.readOnlyPlayerAbilityEffects.TryFindEffectByType<IAbilityEffectHealthPenalty>(out var penalty);
        if (isLocked) m_lockedFill?.FillAmount = penalty!.healthDecreaseMp;
        m_lockedObject?.SetActive(isLocked);
    }
}
