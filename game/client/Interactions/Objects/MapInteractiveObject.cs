/*
 * Opens the global map when the player uses this object. The callback notifies completion first
 * and then looks for the panel; if there is none, the interaction still counts as completed.
 */
namespace AV.Q4.Client.Core.InteractiveObjects;

/// <summary>The table with the map, from which one travels.</summary>
public sealed class MapInteractiveObject : BaseInteractiveObject
{
    public override InteractionType interactionType => InteractionType.START_LEVEL;

    [Dependency] private IWindowManager windowManager { get; set; } = null!;

    public override IInteraction StartInteraction() => interactionFactory.CreateFastInteraction(this, OnInteractionCompleted);

    private void OnInteractionCompleted()
    {
        NotifyInteractionCompleted();
        windowManager.FindWindow<GlobalMapPanel>()?.OpenNow();
    }
}
