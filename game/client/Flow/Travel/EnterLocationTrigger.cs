using System.Numerics;

namespace AV.Q4.Client.Traveling;

/// <summary>Offers to leave when the player walks into it.</summary>
public sealed class EnterLocationTrigger : LeaveLocationTrigger
{
    public override bool LeadsOut(Vector3 point) => IsInside(point);
}
