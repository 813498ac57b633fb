using System.Numerics;
using Quarry.Engine;

namespace AV.Q4.Client.Core;

/// <summary>Keeps its object upright and turned to the north, however what carries it turns.</summary>
[ClassOrder(20)]
public sealed class ShadowRotater : Component
{
    protected override void OnLateUpdate() => Transform.Rotation = Quaternion.Identity;
}
