/*
 * Answers for the player's buttons and the nearest object with fixed values: nothing pressed,
 * nothing near.
 */
using AV.Q4.Client.Core.InteractiveObjects;

namespace AV.Q4.Client;

[StandIn]
public sealed class ActionControllerStandIn : IPlayerActionController
{
    public event Action? StartedReload
    {
        // The handler is dropped, so it is never called and never kept alive.
        add { }
        remove { }
    }

    public IHoldButton interactionButton => null!;
    public bool isInteractionPressed => false;
}

[StandIn]
public sealed class NearestObjectStandIn : INearestInteractiveObjectProvider
{
    public event Action? InteractiveObjectChanged
    {
        add { }
        remove { }
    }

    public IInteractiveObject? interactiveObject => null;
}
