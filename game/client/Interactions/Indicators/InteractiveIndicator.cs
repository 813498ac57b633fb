/*
 * Draws one sign over its target and moves it there in each late update. SetTarget chooses the
 * picture and empties the bar, and must come before the sign is active, since a late update
 * without a target switches it off and logs an error. Whoever owns the sign feeds the bar through
 * UpdateInteractionProgress.
 */
using System.Numerics;
using Quarry.Engine;
using Quarry.Engine.Ui;
using CameraComponent = Quarry.Engine.Drawing.Camera;

namespace AV.Q4.Client.Core.InteractiveObjects;

/// <summary>The sign above one usable object, with a bar while it is being used. From afar it is only a dot.</summary>
[ClassOrder(20)]
public sealed class InteractiveIndicator : KeelBehaviour, IInteractiveIndicator
{
    private const float FAR_DISTANCE = 9;

    private static readonly ILog m_log = new Log<InteractiveIndicator>();

    [Authored] private Image m_interactiveIcon = null!;
    [Authored] private Image m_progressBar = null!;
    [Authored] private UiGroup m_group = null!;
    [Authored] private SceneObject m_near = null!;
    [Authored] private SceneObject m_far = null!;
    [Authored] private Vector3 m_offset;

    private IInteractiveObject? m_target;

    [Dependency] private CameraComponent mainCamera { get; set; } = null!;
    [Dependency] private IPlayerView playerView { get; set; } = null!;
    [Dependency] private IInteractionIconProvider iconProvider { get; set; } = null!;
    [Dependency] private ISpeechBubbleTracker speechBubbleTracker { get; set; } = null!;

    public void SetTarget(IInteractiveObject? target)
    {
        m_target = target;
        UpdateInteractionProgress(0);
        // Without a target the old picture stays.
        if (target != null) m_interactiveIcon.Sprite = iconProvider.GetInteractionSprite(target.interactionType);
    }

    public void UpdateInteractionProgress(float progress) => m_progressBar.FillAmount = progress;

    protected override void OnLateUpdate()
    {
        if (m_target == null)
        {
            Object.SetActive(false);
            m_log.Error("Target is null");
            return;
        }
        // Squares are compared, so no root is needed: beyond 81, that is 9 units, only the dot is
        // shown.
        var isFar = Vector3.DistanceSquared(m_target.highlightParent.Position, playerView.pos) > FAR_DISTANCE * FAR_DISTANCE;
        m_near.SetActive(!isFar);
        m_far.SetActive(isFar);
        // Placing comes first, because the speech bubble test needs the rectangle at its new
        // place.
        var isVisible = Transform.TryPlaceOnScreen(mainCamera, m_target.highlightParent.Position + m_target.indicatorOffset + m_offset, playerView)
            && !speechBubbleTracker.IsSpokenAt(((RectTransform)Transform).WorldRect);
        // Fades near parts of the display: 44 away from the closest one gives (44 - 24) / 40, so
        // half visible.
        m_group.Alpha = isVisible ? HudArea.Clearance(Transform.Position) : 0;
    }
}

public sealed class InteractiveIndicatorPool : UniversalPool<InteractiveIndicator>;
