/*
 * Shows one countdown that serves two purposes: the end of the running holiday, or the moment when
 * the next may begin. Refresh picks which from the bonuses' state and is also handed to the
 * countdown as a callback; OnUpdate drives the countdown.
 */
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI;

/// <summary>How long the holiday lasts, and after it how long until the next.</summary>
public sealed class ActiveHolidayWidget : KeelBehaviour
{
    [Authored] private Label m_stateTitle = null!;

    private Countdown? m_countdown;

    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;
    [Dependency] private ITimeProvider timeProvider { get; set; } = null!;

    protected override void OnCreated()
    {
        m_countdown = new Countdown(timeProvider, left => m_stateTitle.Text = left.FormatTimeLong(), Refresh);
        // Followed until destruction, since Refresh can switch off this very object and must still
        // hear of the change that brings it back.
        gameState.readOnlyCraftBonuses.StateUpdated += Refresh;
        Refresh();
    }

    protected override void OnUpdate() => m_countdown!.Update();

    protected override void OnDestroy()
    {
        if (gameState != null) gameState.readOnlyCraftBonuses.StateUpdated -= Refresh;
    }

    private void Refresh()
    {
        var state = gameState.readOnlyCraftBonuses;
        // Hidden only when no holiday runs and the next could begin at once.
        var isShown = state.isActiveHoliday || !state.canActivateNextHoliday;
        Object.SetActive(isShown);
        if (!isShown) return;
        m_stateTitle.Color = state.isActiveHoliday ? Theme.Accent : Theme.Muted;
        m_countdown!.Start(state.isActiveHoliday ? state.activeHolidayFinishTime : state.nextAvailableHolidayActivationTime);
    }
}
