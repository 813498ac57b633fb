using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI;

/// <summary>How long the holiday lasts, and after it how long until the next.</summary>
public sealed class ActiveHolidayWidget : KeelBehaviour
{
    [Authored] private Label m_stateTitle = null!;
    [Authored(Meaning = "Seconds")] private float m_updateThreshold = 1;

    private float m_updateEstimatedTime;

    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;
    [Dependency] private ITimeProvider timeProvider { get; set; } = null!;

    protected override void OnCreated() => gameState.readOnlyCraftBonuses.StateUpdated += ShowState;

    protected override void OnUpdate()
    {
        m_updateEstimatedTime -= Time.UnscaledDelta;
        if (m_updateEstimatedTime <= 0) Redraw();
    }

    protected override void OnDestroy()
    {
        if (gameState != null) gameState.readOnlyCraftBonuses.StateUpdated -= ShowState;
    }

    private void ShowState()
    {
        Object.SetActive(true);
        Redraw();
    }

    private void Redraw()
    {
        m_updateEstimatedTime = m_updateThreshold;
        var state = gameState.readOnlyCraftBonuses;
        if (!state.isActiveHoliday && state.canActivateNextHoliday)
        {
            Object.SetActive(false);
            return;
        }
        var target = state.isActiveHoliday ? state.activeHolidayFinishTime : state.nextAvailableHolidayActivationTime;
        m_stateTitle.Text = (target - timeProvider.utcTime).FormatTimeLong();
    }
}
