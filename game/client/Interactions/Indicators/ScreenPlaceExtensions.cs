using System.Numerics;
using Quarry.Engine;
using CameraComponent = Quarry.Engine.Drawing.Camera;

namespace AV.Q4.Client.Core.InteractiveObjects;

public static class ScreenPlaceExtensions
{
    /// <summary>Puts a part of the interface over a point of the world; false for what lies behind the camera, or while another one is in use.</summary>
    public static bool TryPlaceOnScreen(this Transform transform, CameraComponent camera, Vector3 point)
    {
        var seen = camera.WorldToScreen(point);
        if (seen.Z <= 0 || !camera.Object.ActiveInHierarchy) return false;
        transform.Position = seen with { Z = 0 };
        return true;
    }
}
