using System.Numerics;
using AV.Q4.Client.Core.InteractiveObjects;
using Quarry.Engine;

namespace AV.Q4.Client.Core.Tutorial;

/// <summary>Round something in the world.</summary>
[ClassOrder(1100)]
public sealed class TutorialHighlight3D : BaseTutorialHighlight
{
    [Dependency] private ICameraProvider cameraProvider { get; set; } = null!;
    [Dependency] private IWindowManager windowManager { get; set; } = null!;

    /// <summary>Over a part of the display it would seem to mean that.</summary>
    protected override bool CanSee(Transform target) =>
        windowManager.GetTopmostOpenedFullscreenWindow() == null && FindPlace(target) is { Z: > 0 } place && HudArea.Clearance(place) > 0;

    protected override void ApplyTransform(Transform target)
    {
        var place = FindPlace(target);
        rect.Position = new Vector3(place.X, place.Y, 0);
    }

    private Vector3 FindPlace(Transform target) => cameraProvider.currentCamera.WorldToScreen(target.Position + m_offset);
}
