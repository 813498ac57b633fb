/*
 * Gives each event a copy of the gacha switch button, set to the event type and to that event's
 * id, while the base class decides when copies are made and removed.
 */
using Ambervale.Lodestar.MVVM.Views.GachasViews;
using Quarry.Engine;

namespace Ambervale.Lodestar.MVVM.Views.EventViews.Local;

/// <summary>The short ways to the chests of all events.</summary>
public sealed class EventsGachaHolder : BaseEventElementsBehaviour
{
    [Authored(Meaning = "The button that is copied for each event")] private SwitchGachaButton m_switchButton = null!;
    [Authored] private SceneObject m_eventSwitchGachaHolder = null!;

    protected override SceneObject holder => m_eventSwitchGachaHolder;

    protected override void Create(string eventId)
    {
        var button = m_switchButton.Object.Clone(m_eventSwitchGachaHolder.Transform);
        // The name tells the copies apart: the id "spring" gives "Switch_spring".
        button.Name = "Switch_" + eventId;
        button.SetActive(true);
        button.GetComponent<SwitchGachaButton>()!.Init(GachaType.EVENT, [GachaType.EVENT], eventId);
    }
}
