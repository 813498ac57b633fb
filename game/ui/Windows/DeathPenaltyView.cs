using System.Globalization;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI;

/// <summary>How weak the player is, and for how long.</summary>
public sealed class DeathPenaltyView : HealthPenaltyView
{
    [Authored] private RichTextLocalization m_penaltyTitle = null!;
    [Authored] private Label m_remainingTime = null!;
    [Authored] private Label m_decreasedAmount = null!;
    [Authored(Meaning = "Shown only to somebody who has some")] private SceneObject? m_wounds;
    [Authored(Meaning = "Says what helps somebody without wounds")] private Label? m_advice;

    private Countdown? m_countdown;

    [Dependency] private ITimeProvider timeProvider { get; set; } = null!;
    [Dependency] private PlayerCombatCharacter player { get; set; } = null!;

    protected override void OnCreated()
    {
        m_countdown = new Countdown(timeProvider, left => m_remainingTime.Text = left.FormatTimeLong());
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        player.health.HealthChanged += ShowAdvice;
        ShowAdvice(0);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        player.health.HealthChanged -= ShowAdvice;
    }

    protected override void OnUpdate() => m_countdown?.Update();

    protected override void Show(IAbilityEffectHealthPenalty? penalty)
    {
        m_wounds?.SetActive(penalty != null);
        m_advice?.Object.SetActive(penalty == null);
        m_penaltyTitle.StringReference = LocalizationExtensions.CreateStringUI("death_penalty_level_title", penalty?.stacks ?? 0);
        m_decreasedAmount.Text = penalty == null ? "0%" : string.Create(CultureInfo.InvariantCulture, $"-{(int)(penalty.healthDecreaseMp * 100)}%");
        if (penalty != null)
        {
            m_countdown?.Start(penalty.endingTime);
            return;
        }
        m_countdown?.Stop();
        m_remainingTime.Text = "";
    }

    private void ShowAdvice(int change)
    {
        var isHurt = player.health.health < player.health.maxHealth;
        m_advice?.Words = LocalizationExtensions.CreateStringUI(isHurt ? "doctor_no_wounds" : "doctor_healthy");
    }
}
