using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.Services.ScreenService;

/// <summary>Opens or closes a window.</summary>
public sealed class SimpleUIButton : Component
{
    [Authored] private Controllers m_controllerKey;
    [Authored] private Windows m_windowKey;
    [Authored(Meaning = "Off: closes the window")] private bool m_open = true;

    private IUIService? m_uiService;

    protected override void OnStart() => GetComponent<Button>()!.Clicked.Add(Act);

    private void Act()
    {
        m_uiService ??= ServiceLocator.instance!.Resolve<IUIService>();
        if (m_open) m_uiService.Open(m_controllerKey, m_windowKey);
        else m_uiService.Close(m_controllerKey, m_windowKey);
    }
}
