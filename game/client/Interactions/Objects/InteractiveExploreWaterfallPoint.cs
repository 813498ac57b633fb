/*
 * Turns the use of a viewing point into an exploration: completion is notified first, then
 * StartExplore runs on the neighbouring component found in OnCreated.
 */
namespace AV.Q4.Client.Core.InteractiveObjects;

/// <summary>From here one can look at something.</summary>
public sealed class InteractiveExploreWaterfallPoint : BaseInteractiveObject
{
    private ExploreWaterfallObject m_exploreObject = null!;

    public override InteractionType interactionType => InteractionType.EXPLORE_POINT;

    public override IInteraction StartInteraction() => interactionFactory.CreateFastInteraction(this, OnInteractionCompleted);

    protected override void OnCreated()
    {
        base.OnCreated();
        // Looked up once and kept, so the component must already be there at creation.
        m_exploreObject = GetComponent<ExploreWaterfallObject>()!;
        this.CheckNotNull(m_exploreObject);
    }

    private void OnInteractionCompleted()
    {
        NotifyInteractionCompleted();
        m_exploreObject.StartExplore();
    }
}
