/*
 * Compares the object's position with that of the frame before in each update and cross-fades to
 * the clip that fits.
 */
using System.Numerics;
using Quarry.Engine;
using Quarry.Engine.Animation;

namespace AV.Q4.Client.Core.Animation.Legacy;

/// <summary>Plays one clip while its object moves and another one while it stands.</summary>
public sealed class SimpleLegacyAnimator : Component
{
    [Authored] private ClipPlayer m_animation = null!;
    [Authored(Meaning = "Squared distance in one frame above which it moves")] private float m_movementThreshold;
    [Authored] private string m_idleClip = "";
    [Authored] private string m_movementClip = "";

    private Vector3 m_prevPosition;

    protected override void OnWake() => m_prevPosition = Transform.Position;

    protected override void OnUpdate()
    {
        // Both sides are squared: a step of 0.1 counts as 0.01. The step is per frame, not per
        // second, so the threshold depends on the frame rate.
        var isMoving = Vector3.DistanceSquared(Transform.Position, m_prevPosition) > m_movementThreshold;
        m_animation.CrossFade(isMoving ? m_movementClip : m_idleClip);
        m_prevPosition = Transform.Position;
    }
}
