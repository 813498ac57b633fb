/*
 * Shows a picture over an obstacle while the player is close to the point where it can be crossed.
 * SetTarget chooses the picture; each late update then tests the distance, places the sign and
 * sets its alpha, so a hidden sign stays active and can come back by itself.
 */
using System.Numerics;
using AV.Q4.Client.Core.InteractiveObjects.Obstacles;
using Quarry.Engine;
using Quarry.Engine.Ui;
using CameraComponent = Quarry.Engine.Drawing.Camera;

namespace AV.Q4.Client.Core.InteractiveObjects;

/// <summary>Marks a way over an obstacle when the player is near.</summary>
[ClassOrder(20)]
public sealed class ObstacleIndicator : KeelBehaviour
{
    /// <summary>
    /// A factor for the squared distance, not a distance.
    /// </summary>
    private const float VISIBLE_DISTANCE = 1.5f;

    [Authored] private Image m_interactiveIcon = null!;
    [Authored] private UiGroup m_group = null!;
    [Authored] private Vector3 m_offset;

    private InteractiveObstaclePoint? m_target;

    [Dependency] private CameraComponent mainCamera { get; set; } = null!;
    [Dependency] private IPlayerView playerView { get; set; } = null!;
    [Dependency] private IInteractionIconProvider iconProvider { get; set; } = null!;
    [Dependency] private ISpeechBubbleTracker speechBubbleTracker { get; set; } = null!;

    public void SetTarget(InteractiveObstaclePoint? target)
    {
        m_target = target;
        if (target != null) m_interactiveIcon.Sprite = iconProvider.GetInteractionSprite(target.interactionType);
    }

    protected override void OnLateUpdate()
    {
        if (!m_target.IsAlive()) return;
        // With an available distance of 2 this is 1.5 * 4 = 6, so the sign shows up to about 2.45
        // units away.
        var reach = VISIBLE_DISTANCE * m_target.interactionAvailableDistance * m_target.interactionAvailableDistance;
        // Distance is measured to the point of use, but the sign stands over the obstacle.
        var isVisible = Vector3.DistanceSquared(m_target.pos, playerView.pos) <= reach
            && Transform.TryPlaceOnScreen(mainCamera, m_target.obstacle!.Transform.Position + m_target.indicatorOffset + m_offset, playerView)
            && !speechBubbleTracker.IsSpokenAt(((RectTransform)Transform).WorldRect);
        m_group.Alpha = isVisible ? HudArea.Clearance(Transform.Position) : 0;
    }
}

public sealed class ObstacleIndicatorPool : UniversalPool<ObstacleIndicator>;
