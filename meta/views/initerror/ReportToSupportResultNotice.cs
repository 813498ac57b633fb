/*
 * Shows one of two notices after a report was sent; both public methods use Show with the pair in
 * opposite order.
 */
using Quarry.Engine;

namespace Ambervale.Lodestar.MVVM.Views.InitErrorHostCanvas.ReportToSupportScreen;

/// <summary>Says whether a report has arrived.</summary>
public sealed class ReportToSupportResultNotice : Component
{
    [Authored] private SceneObject? m_successReportNoticeView;
    [Authored] private SceneObject? m_failureReportNoticeView;

    public void SuccessLogInReportSend() => Show(m_successReportNoticeView, m_failureReportNoticeView);

    public void FailedLogInReportSend() => Show(m_failureReportNoticeView, m_successReportNoticeView);

    private static void Show(SceneObject? notice, SceneObject? other)
    {
        // A notice that is missing or already active ends it here, and the other one is left
        // untouched.
        if (notice is not { ActiveSelf: false }) return;
        other?.SetActive(false);
        notice.SetActive(true);
    }
}
