/*
 * Asks for the banner popup of the event given in Init; the id is read at the tap, so Init may
 * come after waking, and without one nothing opens.
 */
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace Ambervale.Lodestar.MVVM.Views.EventViews.WithHost;

/// <summary>Shows an event's banner again. Whoever places it says which.</summary>
public sealed class MetaEventBannerButtonView : Component
{
    private string m_eventId = "";

    public void Init(string eventId) => m_eventId = eventId;

    protected override void OnWake() => GetComponent<Button>()?.Clicked.Add(() =>
    {
        if (m_eventId != "") ServiceLocator.Get<EventViewModel>().openEventBannerPopup.Execute(m_eventId);
    });
}
