using Quarry.Engine;

namespace Ambervale.Lodestar.MVVM.Views.InitErrorHostCanvas.NoticeView;

/// <summary>A notice over the host game. It is there as long as its object is active, and goes by itself.</summary>
public sealed class InitErrorNoticeView : Component
{
    [Authored(Meaning = "By which the hub asks for this notice")] private string m_noticeId = "";

    private Action? m_startAction;
    private Action? m_finishAction;

    public string ID => m_noticeId;

    public void Init(Action? startAction, Action? finishAction) => (m_startAction, m_finishAction) = (startAction, finishAction);

    [AuthoredAction]
    public void OnAnimationEnded() => Object.SetActive(false);

    protected override void OnEnable()
    {
        m_startAction?.Invoke();
        LodestarAPI.events.OnNotificationStart();
    }

    protected override void OnDisable()
    {
        m_finishAction?.Invoke();
        LodestarAPI.events.OnNotificationEnd();
    }
}
