using System.Numerics;
using AV.Q4.Client.Core.Combat.Abilities;
using AV.Q4.Client.Core.InteractiveObjects;
using Quarry.Engine;

namespace AV.Q4.Client;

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
