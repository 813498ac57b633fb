/*
 * Opens the doctor's window when the player uses this object: the fast interaction ends in a
 * callback that notifies completion first, then opens the panel if one is found.
 */
namespace AV.Q4.Client.Core.InteractiveObjects;

public sealed class DoctorInteractiveObject : BaseInteractiveObject
{
    public override InteractionType interactionType => InteractionType.DOCTOR;

    [Dependency] private IWindowManager windowManager { get; set; } = null!;

    public override IInteraction StartInteraction() => interactionFactory.CreateFastInteraction(this, OnInteractionCompleted);

    private void OnInteractionCompleted()
    {
        NotifyInteractionCompleted();
        windowManager.FindWindow<DoctorPanel>()?.OpenNow();
    }
}
