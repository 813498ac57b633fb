/*
 * Finds a notice by its id and shows it in place of the others; an unknown id is logged and
 * changes nothing.
 */
using Ambervale.Lodestar.Services.Logger;
using Quarry.Engine;

namespace Ambervale.Lodestar.MVVM.Views.InitErrorHostCanvas.NoticeView;

/// <summary>The notices that can be shown without the hub, one at a time.</summary>
public sealed class InitErrorNoticeViewScreen : Component
{
    [Authored] private List<InitErrorNoticeView> m_noticeList = [];

    public void ShowNoticeById(string id, Action? startAction, Action? finishAction)
    {
        var notice = m_noticeList.Find(n => n.ID == id);
        if (notice == null)
        {
            LogService.LogError("Cant find notice with id " + id, nameof(InitErrorNoticeViewScreen));
            return;
        }
        // The wanted notice is switched off too: if it was showing, its former finish action runs
        // before Init replaces it, and it starts anew.
        foreach (var other in m_noticeList) other.Object.SetActive(false);
        notice.Init(startAction, finishAction);
        notice.Object.SetActive(true);
    }
}
