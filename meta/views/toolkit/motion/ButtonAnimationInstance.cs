using Ambervale.Lodestar.Services.ScreenService;
using Quarry.Engine;

namespace Ambervale.Lodestar.MVVM.Views.Engine;

/// <summary>A tab whose icon rises while its window is open.</summary>
public sealed class ButtonAnimationInstance : Component
{
    [Authored] private BaseWindow m_windowToOpen = null!;
    [Authored(Meaning = "Further windows for which the tab stands")] private List<BaseWindow> m_furtherWindows = [];
    [Authored(Meaning = "Where the mark of the open tab comes to rest")] private Transform m_backgroundHolderTransform = null!;
    [Authored] private MoveUIToParent m_iconMoveController = null!;
    [Authored] private Transform m_iconSelectedHolder = null!;
    [Authored] private Transform m_iconDeselectedHolder = null!;

    public event Action<ButtonAnimationInstance>? buttonSelectEvent;

    public Transform backgroundHolderTransform => m_backgroundHolderTransform;

    protected override void OnWake()
    {
        foreach (var window in m_furtherWindows.Prepend(m_windowToOpen))
        {
            window.openStarted.Add(ButtonSelected);
            window.closeFinished.Add(ButtonDeselected);
        }
    }

    protected override void OnStart()
    {
        if (IsOpen()) ButtonSelected();
    }

    private bool IsOpen() => m_furtherWindows.Prepend(m_windowToOpen).Any(window => window.state == WindowState.OPEN);

    private void ButtonSelected()
    {
        if (!this.IsAlive()) return;
        buttonSelectEvent?.Invoke(this);
        m_iconMoveController.SetParent(m_iconSelectedHolder);
    }

    private void ButtonDeselected()
    {
        if (this.IsAlive() && !IsOpen()) m_iconMoveController.SetParent(m_iconDeselectedHolder);
    }
}
