using System.Numerics;
using Quarry.Engine;

namespace AV.Q4.Client.Core.UI;

/// <summary>Something small that stays beside the player on the screen.</summary>
// Runs late in the frame, when the camera has moved already.
[ClassOrder(1000)]
public abstract class PlayerWidget : KeelBehaviour
{
    [Authored] protected SceneObject? m_widgetObject;
    [Authored(Meaning = "From the player's place on the screen")] private Vector2 m_playerOffset;

    [Dependency] private IPlayerView playerView { get; set; } = null!;
    [Dependency] private ICameraProvider cameraProvider { get; set; } = null!;

    protected override void OnLateUpdate()
    {
        if (m_widgetObject is not { ActiveInHierarchy: true }) return;
        var place = cameraProvider.currentCamera.WorldToScreen(playerView.pos);
        m_widgetObject.Transform.Position = new Vector3(place.X + m_playerOffset.X, place.Y + m_playerOffset.Y, 0);
    }
}
