using Ambervale.Lodestar.Services.Logger;
using Quarry.Engine;
using Quarry.Engine.Reactive;
using R3;

namespace Ambervale.Lodestar.MVVM.ViewModels;

public enum NoticeType
{
    SUCCESS_REPORT_SEND,
    SUCCESS_REGISTRATION_NOTICE,
    SUCCESS_PASSWORD_CHANGED,
    SOMETHING_GONE_WRONG,
    NO_INTERNET_CONNECTION,
    NO_FILM,
    FILM_PAID_LATE,
}

/// <summary>Short notices, shown one after the other: the next comes when the shown one is reported gone.</summary>
public sealed class NoticeViewModel : ViewModel
{
    // The first is the one being shown.
    private readonly Queue<NoticeType> m_noticeQueue = new();

    public NoticeViewModel(IModel model) : base(model)
    {
        addNoticeToTheQueue.Subscribe(type =>
        {
            m_noticeQueue.Enqueue(type);
            if (m_noticeQueue.Count == 1) onNoticeShowed.Execute(type);
        });
        deleteNoticeFromQueue.Subscribe(_ => DeleteNotice().Forget());
    }

    public Command<NoticeType> addNoticeToTheQueue { get; } = new();

    public Command<NoticeType> onNoticeShowed { get; } = new();

    public Command deleteNoticeFromQueue { get; } = new();

    private async Task DeleteNotice()
    {
        if (!m_noticeQueue.TryDequeue(out _))
        {
            LogService.LogError("Can`t remove from empty queue", nameof(NoticeViewModel));
            return;
        }
        if (m_noticeQueue.Count == 0) return;
        // The old one is still being put away.
        await Wait.Frame();
        if (m_noticeQueue.TryPeek(out var next)) onNoticeShowed.Execute(next);
    }
}
