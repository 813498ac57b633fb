using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services;
using Quarry.Engine;

namespace Ambervale.Lodestar.MVVM.Views.MetaNotice;

/// <summary>One notice. Its animation puts it away; then the next in the queue may come.</summary>
public sealed class MetaNoticeView : Component
{
    [Authored] private NoticeType m_noticeType;

    public NoticeType noticeType => m_noticeType;

    [AuthoredAction]
    public void Hide() => Object.SetActive(false);

    protected override void OnDisable()
    {
        // Also when the hub closes around it: it has been seen.
        Hide();
        ServiceLocator.Get<NoticeViewModel>().deleteNoticeFromQueue.Execute();
    }
}
