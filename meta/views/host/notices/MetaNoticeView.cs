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
        // The notice counts as seen also when it disappears because the hub closes.
        Hide();
        ServiceLocator.Get<NoticeViewModel>().deleteNoticeFromQueue.Execute();
    }
}
