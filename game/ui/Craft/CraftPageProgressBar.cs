/*
 * Copies the remaining time and the progress of the running craft to a label and a fill image on
 * every update, and once on enabling.
 */
using AV.Q4.Client.Core.Craft;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI;

/// <summary>How far the running craft is.</summary>
public sealed class CraftPageProgressBar : KeelBehaviour
{
    [Authored] private Label? m_timeText;
    [Authored] private Image? m_fill;

    [Dependency] private IActiveCraftMachineProvider activeCraftMachineProvider { get; set; } = null!;

    protected override void OnEnable() => Refresh();

    protected override void OnUpdate() => Refresh();

    private void Refresh()
    {
        // Without a craft in progress the last drawn values stay.
        if (activeCraftMachineProvider.activeCraftMachine is not { isInProgress: true } machine) return;
        m_timeText?.Text = machine.FormatTimeLeft();
        m_fill?.FillAmount = machine.currentProgress;
    }
}
