/*
 * Keeps its object active only while at least one of the authored windows is open. OnWake resolves
 * the keys to windows once and subscribes to their opening and closing. Refresh then reads all
 * their states anew.
 */
using Ambervale.Lodestar.Services.ScreenService;
using Quarry.Engine;

namespace Ambervale.Lodestar.Services.UISwitchServices.Components;

public sealed class UIKey : IAuthoredRecord
{
    [Authored] public Controllers controller { get; set; }

    [Authored] public Windows window { get; set; }
}

/// <summary>Is there only while one of some windows is open.</summary>
[ClassOrder(-100)]
public sealed class UISwitchControllerWindowBehaviour : Component
{
    [Authored] private List<UIKey> m_availableWindows = [];

    private List<IWindow> m_windows = [];

    protected override void OnWake()
    {
        var uiService = ServiceLocator.Get<IUIService>();
        // A key whose controller or window isn't registered by now gives null, which OfType drops.
        m_windows = [.. m_availableWindows.Select(k => uiService.GetController(k.controller)?.GetWindow(k.window)).OfType<IWindow>()];
        foreach (var window in m_windows)
        {
            window.openStarted.Add(Refresh);
            window.closeFinished.Add(Refresh);
        }
        Refresh();
    }

    private void Refresh()
    {
        // The subscriptions aren't removed, so a call may come after this component is destroyed.
        if (!IsDestroyed) Object.SetActive(m_windows.Exists(w => w.state == WindowState.OPEN));
    }
}
