/*
 * Follows the open and close events of a group of windows and hands the tab's icon to one of two
 * holders through MoveUIToParent. An opening also raises buttonSelectEvent, which lets a listener
 * bring a shared mark to this tab. OnWake subscribes to the windows, and OnStart makes up for one
 * that was open already.
 */
using Ambervale.Lodestar.Services.ScreenService;
using Quarry.Engine;

namespace Ambervale.Lodestar.MVVM.Views.Engine;

/// <summary>A tab whose icon rises while one of its windows is open.</summary>
public sealed class ButtonAnimationInstance : Component
{
    [Authored] private BaseWindow m_windowToOpen = null!;
    [Authored(Meaning = "Others that belong to the tab")] private List<BaseWindow> m_furtherWindows = [];
    [Authored(Meaning = "Where the mark of the open tab comes to rest")] private Transform m_backgroundHolderTransform = null!;
    [Authored] private MoveUIToParent m_iconMoveController = null!;
    [Authored] private Transform m_iconSelectedHolder = null!;
    [Authored] private Transform m_iconDeselectedHolder = null!;

    public event Action<ButtonAnimationInstance>? buttonSelectEvent;

    public Transform backgroundHolderTransform => m_backgroundHolderTransform;

    private bool IsOpen => m_windowToOpen.state == WindowState.OPEN || m_furtherWindows.Exists(window => window.state == WindowState.OPEN);

    protected override void OnWake()
    {
        foreach (var window in m_furtherWindows.Append(m_windowToOpen))
        {
            window.openStarted.Add(ButtonSelected);
            window.closeFinished.Add(ButtonDeselected);
        }
    }

    protected override void OnStart()
    {
        // During OnWake, a listener that subscribes in its own OnWake could still be missing.
        if (IsOpen) ButtonSelected();
    }

    private void ButtonSelected()
    {
        // The windows keep these handlers, so a call can come after this component is gone.
        if (!this.IsAlive()) return;
        buttonSelectEvent?.Invoke(this);
        m_iconMoveController.SetParent(m_iconSelectedHolder);
    }

    private void ButtonDeselected()
    {
        // One window closing doesn't lower the icon while another of the tab's windows is open.
        if (this.IsAlive() && !IsOpen) m_iconMoveController.SetParent(m_iconDeselectedHolder);
    }
}
