using AV.Q4.Client.Core.InteractiveObjects;

namespace AV.Q4.Client;

[StandIn]
public sealed class OpponentsCountStandIn : IPlayerOpponentsCountProvider
{
    public int opponentsCount => 0;
    public int validOpponentsCount => 0;
    public int maxValidOpponentsCount => 0;

    public void Update() { }

    public void ForceUpdate() { }
}

[StandIn]
public sealed class ActionControllerStandIn : IPlayerActionController
{
    public event Action? StartedReload
    {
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
