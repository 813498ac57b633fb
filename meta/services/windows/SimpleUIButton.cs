using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.Services.ScreenService;

/// <summary>Opens or closes a window.</summary>
public sealed class SimpleUIButton : Component
{
    [Authored] private Controllers m_controllerKey;
    [Authored] private Windows m_windowKey;
    [Authored(Meaning = "Off: closes the window")] private bool m_open = true;

    /// <summary>Whether there is such a window.</summary>
    public bool hasWindow => UiService.GetController(m_controllerKey)?.GetWindow(m_windowKey) != null;

    private static IUIService UiService => ServiceLocator.Get<IUIService>();

    protected override void OnStart() => GetComponent<Button>()!.Clicked.Add(Act);

    private void Act()
    {
        var isThere = UiService.GetCurrentWindow() is { state: WindowState.OPEN } current && current.key == m_windowKey;
        if (!m_open) UiService.Close(m_controllerKey, m_windowKey);
        else if (!isThere) UiService.Open(m_controllerKey, m_windowKey);
    }
}
