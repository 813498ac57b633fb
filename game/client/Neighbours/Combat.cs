using System.Numerics;
using AV.Q4.Client.Core.Combat.Abilities;
using AV.Q4.Client.Core.InteractiveObjects;
using Quarry.Engine;

namespace AV.Q4.Client;

[StandIn]
public sealed class PlayerNoiseGenerator : IPlayerNoiseGenerator
{
    public void GenerateNoise(float range) { }
}

[StandIn]
public sealed class NoTrajectory : IAbilityTrajectoryHelper
{
    public bool isActive => false;
    public Vector3 endPosition => default;

    public void ShowTrajectory(Vector3 start, Vector3 end, float explosionRadius) { }

    public void SetPositions(Vector3 start, Vector3 end) { }

    public void HideTrajectory() { }

    public bool TryMoveDestinationPoint(Vector3 aim, out Vector3 realEndPoint)
    {
        realEndPoint = default;
        return false;
    }

    public Vector3 GetPointOnTrajectory(float share) => default;
}

[StandIn]
public sealed class InteractionManagerStandIn : IInteractionManager
{
    public event Action<IInteractiveObject>? Registered
    {
        add { }
        remove { }
    }

    public event Action<IInteractiveObject>? Unregistered
    {
        add { }
        remove { }
    }

    public InteractionState state => InteractionState.NO_INTERACTIONS_AVAILABLE;
    public InteractionType interactionType => InteractionType.NO_INTERACTION;
    public IInteraction? interaction => null;

    public bool TryStartInteraction() => false;

    public bool TryToInterrupt() => true;

    public void UpdateState() { }

    public void RegisterInteractiveObject(IInteractiveObject interactiveObject) { }

    public void UnregisterInteractiveObject(IInteractiveObject interactiveObject) { }

    public bool HasInteractiveObject(IInteractiveObject interactiveObject) => false;

    public IInteractiveObject? GetNearestByType(InteractionType type) => null;
}
