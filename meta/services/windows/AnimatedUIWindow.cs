using Quarry.Engine;
using Quarry.Engine.Animation;

namespace Ambervale.Lodestar.Services.ScreenService;

/// <summary>Comes and goes by its animator. The clips call the two operations below when they have ended.</summary>
public sealed class AnimatedUIWindow : BaseWindow
{
    [Authored] private Animator? m_animator;
    [Authored] private string m_openTrigger = "Open";
    [Authored] private string m_closeTrigger = "Close";

    public override void Open()
    {
        state = WindowState.OPEN;
        Object.SetActive(true);
        m_animator?.SetTrigger(m_openTrigger);
        openStarted.Invoke();
    }

    public override void Close(Action? callback = null)
    {
        closeCallback = callback;
        state = WindowState.CLOSE;
        m_animator?.SetTrigger(m_closeTrigger);
        closeStarted.Invoke();
    }

    [AuthoredAction]
    public void OnOpenFinished() => openFinished.Invoke();

    [AuthoredAction]
    public void OnCloseFinished()
    {
        FinishClose();
        // Someone who waited for the end may have opened it again.
        if (state == WindowState.CLOSE) Object.SetActive(false);
    }
}
