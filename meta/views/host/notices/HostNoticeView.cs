using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.MVVM.Views.Engine;
using Ambervale.Lodestar.Services;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views.HostNotice;

/// <summary>Calls the player into the hub from over the game. A tap follows the call, a swipe sends it away.</summary>
public sealed class HostNoticeView : Component
{
    private const double SECONDS_TO_READ = 2;

    [Authored] private Button m_openMetaButton = null!;
    [Authored] private SwipeToDismiss m_swipeToDismiss = null!;

    private double m_shownAt;

    /// <summary>It stood there for long enough, the last time it was shown.</summary>
    public bool isRead => Time.RealNow - m_shownAt >= SECONDS_TO_READ;

    /// <summary>For the end of its animation.</summary>
    [AuthoredAction]
    public void OnAnimationEnded()
    {
        m_swipeToDismiss.Enabled = true;
        Object.SetActive(false);
        LodestarAPI.events.OnNotificationEnd();
    }

    protected override void OnWake() => m_openMetaButton.Clicked.Add(OpenMetaAction);

    protected override void OnEnable() => m_shownAt = Time.RealNow;

    private void OpenMetaAction()
    {
        if (!m_swipeToDismiss.isSwiping && !ServiceLocator.Get<ApplicationViewModel>().isMetaOpened.CurrentValue) LodestarAPI.ShowMetaMainScreen();
    }
}
