using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI.AbilityEffects;

/// <summary>How often and how long something works on the player.</summary>
public sealed class AbilityEffectIndicator : KeelBehaviour
{
    private static readonly TimeExtensions.TimeLocalizationCacheShortest _timeCache = new();

    [Authored(Meaning = "Seconds of real time")] private float m_updateDelay = 1;
    [Authored] private Label m_stackCounter = null!;
    [Authored] private Label m_remainingTime = null!;

    private IAbilityEffect? m_abilityEffect;
    private float m_updateRemainingTime;

    [Dependency] private IServerApi serverApi { get; set; } = null!;
    [Dependency] private ITimeProvider timeProvider { get; set; } = null!;

    public void Initialize(IAbilityEffect effect) => m_abilityEffect = effect;

    public void UpdateAll()
    {
        if (serverApi == null || m_abilityEffect == null) return;
        if (m_abilityEffect is IAbilityEffectStackable stackable) m_stackCounter.Text = stackable.stacks.ToString();
        UpdateTime();
    }

    protected override void OnCreated()
    {
        this.CheckNotNull(m_stackCounter);
        this.CheckNotNull(m_remainingTime);
        UpdateAll();
    }

    protected override void OnUpdate()
    {
        m_updateRemainingTime -= Time.UnscaledDelta;
        if (m_updateRemainingTime < 0) UpdateTime();
    }

    private void UpdateTime()
    {
        m_updateRemainingTime = m_updateDelay;
        var left = m_abilityEffect!.endingTime - timeProvider.utcTime;
        // The rules take it away, and this sign with it.
        if (left <= TimeSpan.Zero) serverApi.UpdatePlayerAbilityEffects();
        if (IsDestroyed) return;
        m_remainingTime.Text = (left > TimeSpan.Zero ? left : TimeSpan.Zero).FormatTimeShortestLocalized(_timeCache).ToString();
    }
}
