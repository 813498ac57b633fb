using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI.AbilityEffects;

/// <summary>How often and how long something works on the player.</summary>
public sealed class AbilityEffectIndicator : KeelBehaviour
{
    private static readonly TimeExtensions.TimeLocalizationCacheShortest _timeCache = new();

    [Authored] private Label m_stackCounter = null!;
    [Authored(Meaning = "Holds that; only for what can come several times over")] private SceneObject? m_badge;
    [Authored] private Label m_remainingTime = null!;
    [Authored(Meaning = "Says what it costs and what heals it")] private Label? m_note;
    [Authored] private Image? m_icon;
    [Authored] private Sprite? m_wound;
    [Authored] private Sprite? m_slowness;
    [Authored(Meaning = "Nothing can hurt or see him")] private Sprite? m_safety;

    private IAbilityEffect? m_abilityEffect;
    private Countdown? m_countdown;

    [Dependency] private ITimeProvider timeProvider { get; set; } = null!;

    public void Initialize(IAbilityEffect effect)
    {
        m_abilityEffect = effect;
        m_icon?.Sprite = effect switch
        {
            IAbilityEffectHealthPenalty => m_wound,
            IAbilityEffectMovement => m_slowness,
            _ => m_safety,
        };
    }

    public void UpdateAll()
    {
        if (timeProvider == null || m_abilityEffect == null) return;
        m_badge?.SetActive(m_abilityEffect is IAbilityEffectStackable);
        if (m_abilityEffect is IAbilityEffectStackable stackable) m_stackCounter.Text = stackable.stacks.ToString();
        m_countdown ??= new Countdown(timeProvider, Show);
        m_countdown.Start(m_abilityEffect.endingTime);
    }

    private void Show(TimeSpan left)
    {
        m_remainingTime.Text = left.FormatTimeShortestLocalized(_timeCache).ToString();
        if (m_abilityEffect is IAbilityEffectHealthPenalty penalty)
            m_note?.Text = new LocalizedString(LocalizationExtensions.UI_TABLE, "wounds", penalty.stacks,
                MathF.Round(penalty.healthDecreaseMp * 100), left.FormatWait()).ToString();
        else GetComponent<Button>()?.Enabled = false;
    }

    protected override void OnCreated()
    {
        UpdateAll();
    }

    protected override void OnUpdate() => m_countdown?.Update();
}
