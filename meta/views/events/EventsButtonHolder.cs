/*
 * Gives each event a copy of the quest button under m_eventsHolder, while the base class decides
 * when a copy is made and when the holder is emptied.
 */
using Ambervale.Lodestar.MVVM.Views.EventViews.WithHost;
using Quarry.Engine;

namespace Ambervale.Lodestar.MVVM.Views.EventViews.Local;

/// <summary>The ways to the quests of all events.</summary>
public sealed class EventsButtonHolder : BaseEventElementsBehaviour
{
    [Authored(Meaning = "The button that is copied for each event")] private MetaEventQuestButtonView m_questButton = null!;
    [Authored] private SceneObject m_eventsHolder = null!;

    protected override SceneObject holder => m_eventsHolder;

    protected override void Create(string eventId)
    {
        var button = m_questButton.Object.Clone(m_eventsHolder.Transform);
        // Makes the copy show even if the button it is copied from is inactive.
        button.SetActive(true);
        button.GetComponent<MetaEventQuestButtonView>()!.Init(eventId);
    }
}
