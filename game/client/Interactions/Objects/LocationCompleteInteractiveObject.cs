/*
 * Finishes the visit when the player uses the way out. Completion is notified and both
 * measurements are stopped before the results window opens, then the visit is won and left by
 * motorbike.
 */
namespace AV.Q4.Client.Core.InteractiveObjects;

public sealed class LocationCompleteInteractiveObject : BaseInteractiveObject
{
    public override InteractionType interactionType => InteractionType.COMPLETE_LEVEL;

    [Dependency] private LocationPayout locationPayout { get; set; } = null!;
    [Dependency] private IWindowManager windowManager { get; set; } = null!;
    [Dependency] private ILocationStopwatchController stopwatchController { get; set; } = null!;
    [Dependency] private ILocationFpsStorage locationFpsStorage { get; set; } = null!;

    public override IInteraction StartInteraction() => interactionFactory.CreateFastInteraction(this, OnInteractionCompleted);

    private void OnInteractionCompleted()
    {
        NotifyInteractionCompleted();
        stopwatchController.StopStopwatch();
        locationFpsStorage.Stop();
        // The window opens first, since it shows the rewards by listening to them as they are paid.
        windowManager.FindWindow<LocationCompletePanel>()?.OpenNow();
        // Winning precedes leaving, because Leave decides the outcome from the stage of the visit.
        // Leaving by motorbike also stores no homecoming notice.
        locationPayout.Win();
        locationPayout.Leave(WayOut.MOTORBIKE);
    }
}
