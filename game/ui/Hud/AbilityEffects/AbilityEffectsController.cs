using Quarry.Engine;

namespace AV.Q4.Client.Core.UI.AbilityEffects;

/// <summary>A row of small signs, one for each thing that works on the player for a while.</summary>
public sealed class AbilityEffectsController : KeelBehaviour
{
    [Authored] private AbilityEffectIndicator m_indicatorTemplate = null!;

    private readonly Dictionary<IAbilityEffect, AbilityEffectIndicator> m_indicators = [];

    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;

    private IReadOnlyAbilityEffects effects => gameState.readOnlyPlayerAbilityEffects;

    protected override void OnCreated()
    {
        m_indicatorTemplate.Object.SetActive(false);
        effects.EffectStarted += CreateIndicator;
        effects.EffectUpdated += UpdateIndicator;
        effects.EffectFinished += RemoveIndicator;
    }

    protected override void OnStart()
    {
        foreach (var effect in effects.Enumerate().ToArray()) CreateIndicator(effect);
    }

    protected override void OnDestroy()
    {
        if (gameState == null) return;
        effects.EffectStarted -= CreateIndicator;
        effects.EffectUpdated -= UpdateIndicator;
        effects.EffectFinished -= RemoveIndicator;
    }

    private void CreateIndicator(IAbilityEffect effect)
    {
        if (m_indicators.ContainsKey(effect)) return;
        var indicator = m_indicatorTemplate.Object.Clone(Transform).GetComponent<AbilityEffectIndicator>()!;
        m_indicators[effect] = indicator;
        indicator.Initialize(effect);
        indicator.Object.SetActive(true);
    }

    private void UpdateIndicator(IAbilityEffect effect) => m_indicators.GetValueOrDefault(effect)?.UpdateAll();

    private void RemoveIndicator(IAbilityEffect effect)
    {
        if (m_indicators.Remove(effect, out var indicator)) indicator.Object.Destroy();
    }
}
