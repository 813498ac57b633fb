using Quarry.Engine;

namespace AV.Q4.Client.Core;

public static class QuarryPhysics
{
    /// <summary>What can stand between a character and its target.</summary>
    public static readonly int TargetingLayerMask = 1 << Layers.Combat | 1 << Layers.Wall;
}
