/*
 * Keeps a picture over an interactive object by projecting its world position to the screen on
 * each late update. `Show` sets the target and picture that the update relies on.
 */
using System.Numerics;
using AV.Q4.Client.Core.InteractiveObjects;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.Tutorial;

/// <summary>A sign over something in the world, in place of the one that is always there.</summary>
[ClassOrder(1100)]
public sealed class TutorialIcon : KeelBehaviour
{
    [Authored] private Image m_image = null!;

    private IInteractiveObject? m_target;

    [Dependency] private ICameraProvider cameraProvider { get; set; } = null!;
    [Dependency] private IPlayerView playerView { get; set; } = null!;

    public void Show(Sprite? picture, IInteractiveObject target)
    {
        m_target = target;
        m_image.Sprite = picture;
        // Without a picture this works like `Hide`.
        Object.SetActive(picture != null);
    }

    public void Hide() => Object.SetActive(false);

    protected override void OnLateUpdate()
    {
        if (!m_target.IsAlive()) return;
        var camera = cameraProvider.currentCamera;
        // The indicator offset is in world units, and the projected point is then adjusted with
        // regard to the player's position.
        var place = camera.KeepOffPlayer(camera.WorldToScreen(m_target.highlightParent.Position + m_target.indicatorOffset), playerView.pos);
        var isSeen = camera.ShowsHints && HudArea.IsFree(place);
        // Moves the icon one screen width to the left instead of deactivating it, so updates go on
        // and can bring it back.
        Transform.Position = isSeen ? new Vector3(place.X, place.Y, 0) : new Vector3(-Screen.Width, 0, 0);
    }
}
