using Quarry.Engine;
using Quarry.Engine.Animation;

namespace Ambervale.Lodestar.Services.ScreenService;

/// <summary>Comes and goes by its animator. The clips call the two operations below when they have ended.</summary>
public sealed class AnimatedUIWindow : BaseWindow
{
    [Authored] private Animator? m_animator;
    [Authored] private string m_openTrigger = "Open";
    [Authored] private string m_closeTrigger = "Close";

    private bool m_isLeaving;

    public override void Open()
    {
        EndClosing();
        state = WindowState.OPEN;
        Object.SetActive(true);
        // The animator may not have seen yet that the window closed, and would hide it after opening.
        m_animator?.ResetTrigger(m_closeTrigger);
        m_animator?.SetTrigger(m_openTrigger);
        openStarted.Invoke();
    }

    public override void Close(Action? callback = null)
    {
        EndClosing();
        closeCallback = callback;
        state = WindowState.CLOSE;
        m_isLeaving = true;
        m_animator?.SetTrigger(m_closeTrigger);
        closeStarted.Invoke();
        if (!Object.ActiveInHierarchy) OnCloseFinished();
    }

    [AuthoredAction]
    public void OnOpenFinished()
    {
        if (state == WindowState.OPEN) openFinished.Invoke();
    }

    [AuthoredAction]
    public void OnCloseFinished()
    {
        EndClosing();
        // Someone who waited for the end may have opened it again.
        if (state == WindowState.CLOSE) Object.SetActive(false);
    }

    /// <summary>No clip ends on an object that nobody sees.</summary>
    protected override void OnDisable()
    {
        if (m_isLeaving) OnCloseFinished();
    }

    private void EndClosing()
    {
        if (!m_isLeaving) return;
        m_isLeaving = false;
        FinishClose();
    }
}
