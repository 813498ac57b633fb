/*
 * Puts a pooled sign below a parent, resets its scale and only then activates it.
 */
using System.Numerics;
using Quarry.Engine;

namespace AV.Q4.Client.Core.InteractiveObjects;

public static class PooledIndicatorExtensions
{
    public static void ShowBelow(this Component indicator, Transform parent)
    {
        indicator.Transform.SetParent(parent, keepWorld: false);
        indicator.Transform.LocalScale = Vector3.One;
        indicator.Object.SetActive(true);
    }
}
