using Quarry.Engine;

namespace Ambervale.Lodestar.MVVM.Views.InitErrorHostCanvas.ReportToSupportScreen;

/// <summary>A short message beside the support form that goes when its animation has ended.</summary>
public sealed class ReportToSupportScreenLocalNoticeView : Component
{
    [AuthoredAction]
    public void OnAnimationEnded() => Object.SetActive(false);
}
