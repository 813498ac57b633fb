using AV.Q4.Client.Core.Craft;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI;

/// <summary>How far the running craft is.</summary>
public sealed class CraftPageProgressBar : KeelBehaviour
{
    // A last second that is still running shows as a second.
    private static readonly TimeSpan s_rounding = TimeSpan.FromSeconds(0.5);

    [Authored] private Label? m_timeText;
    [Authored] private Image? m_fill;

    [Dependency] private IActiveCraftMachineProvider activeCraftMachineProvider { get; set; } = null!;

    protected override void OnEnable() => Refresh();

    protected override void OnUpdate() => Refresh();

    private void Refresh()
    {
        if (activeCraftMachineProvider.activeCraftMachine is not { isInProgress: true } machine) return;
        m_timeText?.Text = (machine.timeLeft + s_rounding).FormatTimeLong();
        m_fill?.FillAmount = machine.currentProgress;
    }
}
