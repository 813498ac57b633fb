using System.Globalization;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI;

/// <summary>How weak the player is, and for how long.</summary>
public sealed class DeathPenaltyView : KeelBehaviour
{
    [Authored] private RichTextLocalization? m_penaltyTitle;
    [Authored] private Label? m_remainingTime;
    [Authored] private Label? m_decreasedAmount;

    private Countdown? m_countdown;

    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;
    [Dependency] private ITimeProvider timeProvider { get; set; } = null!;
    [Dependency] private IServerApi serverApi { get; set; } = null!;

    protected override void OnCreated()
    {
        this.CheckNotNull(m_penaltyTitle);
        this.CheckNotNull(m_remainingTime);
        this.CheckNotNull(m_decreasedAmount);
        m_countdown = new Countdown(timeProvider, left => m_remainingTime?.Text = left.FormatTimeLong(), serverApi.UpdatePlayerAbilityEffects);
    }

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

    protected override void OnUpdate() => m_countdown?.Update();

    private void Refresh(IAbilityEffect? effect)
    {
        gameState.readOnlyPlayerAbilityEffects.TryFindEffectByType<IAbilityEffectHealthPenalty>(out var penalty);
        m_penaltyTitle?.StringReference = LocalizationExtensions.CreateStringUI("death_penalty_level_title", penalty?.stacks ?? 0);
        m_decreasedAmount?.Text = string.Create(CultureInfo.InvariantCulture, $"-{(int)((penalty?.healthDecreaseMp ?? 0) * 100)}%");
        if (penalty != null)
        {
            m_countdown?.Start(penalty.endingTime);
            return;
        }
        m_countdown?.Stop();
        m_remainingTime?.Text = "";
    }
}
