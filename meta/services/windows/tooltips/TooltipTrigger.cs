using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.Services.Tooltips;

/// <summary>Brings a tooltip, and takes it away when pressed again.</summary>
public sealed class TooltipTrigger : Component
{
    [Authored] private TooltipData m_tooltipData = new();
    [Authored(Meaning = "Off: only when somebody calls for it")] private bool m_showByButton = true;
    [Authored] private Button? m_button;

    private static ITooltipService m_tooltipService => ServiceLocator.Get<ITooltipService>();

    private bool m_wasShown;

    [AuthoredAction]
    public void ShowTooltip() => m_tooltipService.ShowNewTooltip(m_tooltipData);

    protected override void OnWake()
    {
        if (!m_showByButton || m_button == null) return;
        // By the time of the click the touch has closed it already.
        m_button.Pressed += () => m_wasShown = m_tooltipService.IsTooltipActive(m_tooltipData);
        m_button.Clicked.Add(Toggle);
    }

    private void Toggle()
    {
        if (m_wasShown || m_tooltipService.IsTooltipActive(m_tooltipData)) m_tooltipService.CloseCurrentTooltip();
        else ShowTooltip();
        m_wasShown = false;
    }
}
