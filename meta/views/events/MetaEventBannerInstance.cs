/*
 * Ties the authored events of a banner to commands that code can follow. Close merely invokes
 * m_onCloseClicked, and the handler added on waking then executes onClose, so the authored actions
 * and the report to code hang on one event. Enabling leads to onOpen in the same manner.
 */
using Quarry.Engine;
using Quarry.Engine.Reactive;

namespace Ambervale.Lodestar.MVVM.Views.EventViews.WithHost;

/// <summary>Stands on the banner of an event, which is content of its own and closes itself.</summary>
public sealed class MetaEventBannerInstance : Component
{
    [Authored(Meaning = "Hides the banner, with whatever belongs to that")] private AuthoredEvents m_onCloseClicked = new();
    [Authored] private AuthoredEvents m_onOpened = new();
    [Authored(Meaning = "Only for whoever is asked to take part")] private List<SceneObject> m_invitation = [];
    [Authored(Meaning = "Instead of that for whoever wants to know how the event works")] private List<SceneObject> m_explanation = [];

    public Command<MetaEventBannerInstance> onClose { get; } = new();

    public Command onOpen { get; } = new();

    public string eventId { get; set; } = "";

    [AuthoredAction]
    public void Close() => m_onCloseClicked.Invoke();

    public void Say(bool isInvitation)
    {
        m_invitation.ForEach(o => o.SetActive(isInvitation));
        m_explanation.ForEach(o => o.SetActive(!isInvitation));
    }

    protected override void OnWake()
    {
        // Passes the banner itself along, so that one handler can serve several banners.
        m_onCloseClicked.Add(() => onClose.Execute(this));
        m_onOpened.Add(onOpen.Execute);
    }

    protected override void OnEnable() => m_onOpened.Invoke();
}
