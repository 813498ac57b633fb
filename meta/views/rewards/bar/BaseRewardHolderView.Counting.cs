/*
 * Counts the bar's shown points up to the real ones. SetupValues starts both level, and from then
 * on a rise in currentExp starts one climbing loop, while a fall is shown at once. Each step goes
 * through m_currentDisplayedExp, which redraws text and fill and lets the reward boxes recalculate
 * their state, so boxes follow the shown number.
 */
using Quarry.Engine;
using Quarry.Engine.Ui;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.RewardHolderView.Base;

/// <summary>The bar's numbers: the shown one climbs to the real one, fast while it is far away.</summary>
public abstract partial class BaseRewardHolderView
{
    [Authored(Meaning = "The fill moves in steps of so many points")] private int m_currentExpDivider = 10;
    [Authored(Meaning = "Points a step when there is little left")] private int m_speedIfUnderLimit = 1;
    [Authored] private int m_speedIfUpperLimit = 10;
    [Authored(Meaning = "So much is little")] private int m_limit = 100;
    [Authored(Meaning = "Seconds from step to step")] private float m_delayForIcreaseXP = 0.05f;
    [Authored] private Label m_currentExpText = null!;
    [Authored(Meaning = "Filled from the left")] private Image m_progressBarImage = null!;

    private readonly ReactiveProperty<int> m_currentDisplayedExp = new();
    private readonly ReactiveProperty<int> m_maxExp = new();
    private bool m_isCoroutineRunning;
    private string? m_currentPlayerId;
    private bool m_isPlayerChanged;

    public ReadOnlyReactiveProperty<int> currentDisplayedExp => m_currentDisplayedExp;

    public ReadOnlyReactiveProperty<int> maxExp => m_maxExp;

    /// <summary>What the player really has.</summary>
    public abstract ReadOnlyReactiveProperty<int> currentExp { get; }

    protected float fillAmount => m_progressBarImage.FillAmount;

    /// <summary>The maximum before anything is drawn.</summary>
    protected abstract int GetMaxExp();

    protected virtual void OnCurrentDisplayedExpChanged(int exp)
    {
        m_currentExpText.Text = exp.ToString();
        RedrawFillings();
    }

    protected virtual void OnMaxExpChanged(int exp) => RedrawFillings();

    private void SetupValues()
    {
        // Values are set before the subscriptions, which report the current value at once.
        // Otherwise the bar would climb from zero when it first appears.
        m_maxExp.Value = GetMaxExp();
        m_currentDisplayedExp.Value = currentExp.CurrentValue;
        m_currentPlayerId = profileViewModel.playerId.CurrentValue;
        Hold(currentExp.Subscribe(OnCurrentExpChanged));
        Hold(m_currentDisplayedExp.Subscribe(OnCurrentDisplayedExpChanged));
        Hold(m_maxExp.Subscribe(OnMaxExpChanged));
        Hold(profileViewModel.playerId.Subscribe(OnPlayerChanged));
    }

    private void OnPlayerChanged(string? playerId)
    {
        // An empty former id counts as a change as well. The flag stays up until the next climb,
        // which then jumps straight to the goal.
        m_isPlayerChanged = string.IsNullOrEmpty(m_currentPlayerId) || m_currentPlayerId != playerId;
        m_currentPlayerId = playerId;
    }

    /// <summary>
    /// Whole-number division rounds down to full steps: with a divider of 10 and a maximum of 200,
    /// 47 points fill 40 / 200 = 0.2, though the text says 47.
    /// </summary>
    private void RedrawFillings() =>
        m_progressBarImage.FillAmount = m_maxExp.Value == 0
            ? 0
            : (float)(m_currentDisplayedExp.Value / m_currentExpDivider * m_currentExpDivider) / m_maxExp.Value;

    private void OnCurrentExpChanged(int exp)
    {
        // A running loop reads the goal afresh each round, so a second one is never started; two
        // would climb at double speed.
        if (m_currentDisplayedExp.Value >= exp) m_currentDisplayedExp.Value = exp;
        else if (!m_isCoroutineRunning) IncreaseCurrentValue().Forget();
    }

    /// <summary>Goes on while the bar is out of sight. The goal may move meanwhile.</summary>
    private async Task IncreaseCurrentValue()
    {
        m_isCoroutineRunning = true;
        SetBlockTrigger(m_lastTrigger);
        while (this.IsAlive() && !m_isPlayerChanged && m_currentDisplayedExp.Value < currentExp.CurrentValue)
        {
            // With the defaults, going from 0 to 250 takes 16 steps of 10 up to 160, as exactly
            // 100 left still counts as far, then 90 steps of 1.
            var step = currentExp.CurrentValue - m_currentDisplayedExp.Value < m_limit ? m_speedIfUnderLimit : m_speedIfUpperLimit;
            m_currentDisplayedExp.Value = Math.Min(m_currentDisplayedExp.Value + step, currentExp.CurrentValue);
            await Wait.RealSeconds(m_delayForIcreaseXP);
        }
        m_isPlayerChanged = false;
        m_isCoroutineRunning = false;
        if (!this.IsAlive()) return;
        // Matters when a change of player broke off the loop: the rest is skipped and the new
        // player's points appear at once.
        m_currentDisplayedExp.Value = currentExp.CurrentValue;
        SetBlockTrigger(RewardTriggers.Ready);
    }
}
