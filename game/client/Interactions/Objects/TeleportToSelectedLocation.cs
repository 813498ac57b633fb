/*
 * Opens a panel with the authored places when used, and leaves the journey itself to that panel.
 * OnCreated checks that the list holds at least one.
 */
using AV.Q4.Client.Traveling;
using Quarry.Engine;

namespace AV.Q4.Client.Core.InteractiveObjects;

/// <summary>Offers a choice of places.</summary>
public sealed class TeleportToSelectedLocation : BaseInteractiveObject
{
    [Authored] private List<LocationWithStartPos> m_locations = [];

    public override InteractionType interactionType => InteractionType.TELEPORT_TO_LOCATION;

    [Dependency] private IWindowManager windowManager { get; set; } = null!;

    public override IInteraction StartInteraction() => interactionFactory.CreateFastInteraction(this, OnInteractionCompleted);

    protected override void OnCreated()
    {
        base.OnCreated();
        this.CheckAny(m_locations);
    }

    private void OnInteractionCompleted()
    {
        NotifyInteractionCompleted();
        // Opening isn't awaited, and without a panel nothing follows the notification.
        windowManager.FindWindow<CustomizableChangeLocationPanel>()?.OpenAsync(m_locations).Forget(this);
    }
}
