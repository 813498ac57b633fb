using System.Numerics;
using Quarry.Engine;

namespace AV.Q4.Client.Core.Tutorial;

/// <summary>Round something in the world.</summary>
[ClassOrder(1100)]
public sealed class TutorialHighlight3D : BaseTutorialHighlight
{
    [Dependency] private ICameraProvider cameraProvider { get; set; } = null!;
    [Dependency] private IWindowManager windowManager { get; set; } = null!;

    protected override bool CanSee(Transform target) => windowManager.GetTopmostOpenedFullscreenWindow() == null;

    protected override void ApplyTransform(Transform target)
    {
        var place = cameraProvider.currentCamera.WorldToScreen(target.Position + m_offset);
        rect.Position = place.Z > 0 ? new Vector3(place.X, place.Y, 0) : new Vector3(-1000, 0, 0);
    }
}
