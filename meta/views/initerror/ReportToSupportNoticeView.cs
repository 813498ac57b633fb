/*
 * Opens the support form with the subject of a failed start when the notice's button is pressed;
 * without a support service the press does nothing.
 */
using Ambervale.Lodestar.Services;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views.InitErrorHostCanvas.NoticeView;

/// <summary>The way from a notice to the support form.</summary>
public sealed class ReportToSupportNoticeView : Component
{
    [Authored] private Button m_noticeButton = null!;

    protected override void OnWake() => m_noticeButton.Clicked.Add(OpenForm);

    private static void OpenForm()
    {
        if (ServiceLocator.Find<IReportToSupportService>() is { } support)
            support.ShowReportForm(ReportToSupportSubject.INIT_ERROR);
    }
}
