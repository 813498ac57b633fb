/*
 * Sends the player to one authored location when used. Completion is notified before the journey
 * begins, so listeners run while the player is still here.
 */
using AV.Q4.Client.Traveling;
using Quarry.Engine;

namespace AV.Q4.Client.Core.InteractiveObjects;

public sealed class TeleportToLocation : BaseInteractiveObject
{
    [Authored(Meaning = "Name of the place")] private string m_locationId = "";
    [Authored] private StartPosMarker m_startPosMarker;

    public override InteractionType interactionType => InteractionType.TELEPORT_TO_LOCATION;

    [Dependency] private ITravelMediator travelMediator { get; set; } = null!;

    public override IInteraction StartInteraction() => interactionFactory.CreateFastInteraction(this, OnInteractionCompleted);

    protected override void OnCreated()
    {
        base.OnCreated();
        this.CheckNotNull(m_locationId);
    }

    private void OnInteractionCompleted()
    {
        NotifyInteractionCompleted();
        // The journey is started but not awaited, so the callback returns before its outcome is
        // known.
        travelMediator.TryTravelToLocationAsync(m_locationId, m_startPosMarker).Forget(this);
    }
}
