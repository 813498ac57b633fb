/*
 * Offers one place to go, the object's own position and rotation; whatever index is asked, index 0
 * answers.
 */
using System.Numerics;
using Quarry.Engine;

namespace AV.Q4.Client.Core.AI;

public sealed class PointDestinationTarget : DestinationTarget
{
    public override Vector3 center => Transform.Position;

    public override Vector3 GetPoint(int index) => base.GetPoint(0);

    protected override IEnumerable<(Vector3 Position, Quaternion Rotation)> Arrange() => [(Transform.Position, Transform.Rotation)];
}
