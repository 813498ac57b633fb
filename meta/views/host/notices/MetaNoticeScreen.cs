/*
 * Listens for notice types from the view model and switches on the prepared view for each; that
 * view later disables itself and so takes its notice off the queue.
 */
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Logger;
using Quarry.Engine;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.MetaNotice;

/// <summary>Shows the hub's short notices as their turn comes. There is one made ready for each type.</summary>
public sealed class MetaNoticeScreen : Component
{
    [Authored] private List<MetaNoticeView> m_metaNoticeViews = [];

    protected override void OnWake() => Hold(ServiceLocator.Get<NoticeViewModel>().onNoticeShowed.Subscribe(ShowNotice));

    private void ShowNotice(NoticeType type)
    {
        // Find stops at the first match, so of two views with the same type only the earlier one
        // is used.
        var notice = m_metaNoticeViews.Find(view => view.noticeType == type);
        if (notice == null) LogService.LogError($"Can`t find notice of type {type}", nameof(MetaNoticeScreen));
        else if (notice.Object.ActiveSelf) LogService.LogError("Notice already active", nameof(MetaNoticeScreen));
        else notice.Object.SetActive(true);
    }
}
