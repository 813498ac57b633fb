using Ambervale.Lodestar.Services.ScreenService;
using Quarry.Engine;

namespace Ambervale.Lodestar.MVVM.Views.Engine;

/// <summary>A tab whose icon rises while its window is open.</summary>
public sealed class ButtonAnimationInstance : Component
{
    [Authored] private BaseWindow m_windowToOpen = null!;
    [Authored(Meaning = "Where the mark of the open tab comes to rest")] private Transform m_backgroundHolderTransform = null!;
    [Authored] private MoveUIToParent m_iconMoveController = null!;
    [Authored] private Transform m_iconSelectedHolder = null!;
    [Authored] private Transform m_iconDeselectedHolder = null!;

    public event Action<ButtonAnimationInstance>? buttonSelectEvent;

    public Transform backgroundHolderTransform => m_backgroundHolderTransform;

    protected override void OnWake()
    {
        m_windowToOpen.openStarted.Add(ButtonSelected);
        m_windowToOpen.closeFinished.Add(ButtonDeselected);
    }

    protected override void OnStart()
    {
        if (m_windowToOpen.state == WindowState.OPEN) ButtonSelected();
    }

    private void ButtonSelected()
    {
        if (!this.IsAlive()) return;
        buttonSelectEvent?.Invoke(this);
        m_iconMoveController.SetParent(m_iconSelectedHolder);
    }

    private void ButtonDeselected()
    {
        if (this.IsAlive()) m_iconMoveController.SetParent(m_iconDeselectedHolder);
    }
}
