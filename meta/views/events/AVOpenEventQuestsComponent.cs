/*
 * Opens the quests of the current event and then closes its banner; without a current event it
 * does neither, so the banner stays.
 */
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services;
using Quarry.Engine;

namespace Ambervale.Lodestar.MVVM.Views.Engine;

/// <summary>The way from an event's banner to its quests.</summary>
public sealed class AVOpenEventQuestsComponent : Component
{
    [AuthoredAction]
    public void OpenEventQuestsAction()
    {
        var events = ServiceLocator.Get<EventViewModel>();
        if (events.currentEventId.CurrentValue is not { Length: > 0 } id) return;
        events.openEventQuestPopup.Execute(id);
        events.closeEventBanner.Execute();
    }
}
