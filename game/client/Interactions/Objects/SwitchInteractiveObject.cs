using AV.Q4.Client.Core.UpgradableEnvironment;

namespace AV.Q4.Client.Core.InteractiveObjects;

/// <summary>Turns a thing with two looks over, as one lights a lamp and puts it out. The game state remembers it.</summary>
public sealed class SwitchInteractiveObject : BaseInteractiveObject
{
    public override InteractionType interactionType => InteractionType.EXPLORE_POINT;

    [Dependency] private IServerApi serverApi { get; set; } = null!;

    public override IInteraction StartInteraction() => interactionFactory.CreateFastInteraction(this, Switch);

    private void Switch()
    {
        if (GetComponent<MutableObjectView>()?.model is { } thing) serverApi.SwitchStateOnMutableObject(thing);
        NotifyInteractionCompleted();
    }
}
