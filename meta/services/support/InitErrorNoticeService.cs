using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.MVVM.Views.InitErrorHostCanvas.NoticeView;
using Ambervale.Lodestar.Services.Logger;
using Quarry.Engine;
using R3;

namespace Ambervale.Lodestar.Services;

/// <summary>Notices over the host game that don't need the hub.</summary>
public interface IInitErrorNoticeService
{
    void Init(ApplicationViewModel applicationViewModel, ReactiveProperty<bool> isNoticeAllowedBeforeInit);

    /// <summary>Shows it as soon as the host allows notices and no other is showing. What the player was told once isn't repeated.</summary>
    void RegisterNoticeWithQueue(string noticeId);

    /// <summary>Shows it now, whatever else is going on.</summary>
    void RegisterNoticeWithoutQueue(string noticeId);
}

public sealed class InitErrorNoticeService : IInitErrorNoticeService
{
    private readonly Queue<string> m_queue = [];
    private readonly ReactiveProperty<bool> m_isNoticeShowed = new();
    private readonly Subject<Unit> m_queueChanged = new();
    private readonly HashSet<string> m_toldNotices = [];
    private IDisposable? m_conditions;
    private InitErrorNoticeViewScreen? m_view;

    public void Init(ApplicationViewModel applicationViewModel, ReactiveProperty<bool> isNoticeAllowedBeforeInit)
    {
        m_conditions?.Dispose();
        // The start goes on: what the last attempt had to say may be over.
        m_queue.Clear();
        m_view = Scenes.Find<InitErrorNoticeViewScreen>();
        if (m_view == null)
        {
            LogService.LogError("Cant find InitErrorNoticeViewScreen on scene", nameof(InitErrorNoticeService));
            return;
        }
        m_conditions = m_queueChanged.CombineLatest(
            m_isNoticeShowed, applicationViewModel.isNotificationAvailable, applicationViewModel.isMetaOpened, isNoticeAllowedBeforeInit,
            (_, isShowed, isAvailable, isMetaOpened, isAllowed) => isAvailable && isAllowed && !isShowed && !isMetaOpened)
            .Where(canShow => canShow)
            .Subscribe(_ => ShowNext());
    }

    public void RegisterNoticeWithQueue(string noticeId)
    {
        if (m_toldNotices.Contains(noticeId)) return;
        m_queue.Enqueue(noticeId);
        m_queueChanged.OnNext(Unit.Default);
    }

    public void RegisterNoticeWithoutQueue(string noticeId)
    {
        m_toldNotices.Add(noticeId);
        if (m_view.IsAlive()) m_view.ShowNoticeById(noticeId, () => m_isNoticeShowed.Value = true, () => m_isNoticeShowed.Value = false);
    }

    private void ShowNext()
    {
        if (m_queue.TryDequeue(out var noticeId)) RegisterNoticeWithoutQueue(noticeId);
    }
}
