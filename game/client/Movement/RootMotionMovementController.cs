/*
 * Passes the motion of an animation on to the character that the figure belongs to. On waking it
 * finds the controller, the agent and the animator and listens to the animator's Moved event until
 * it is destroyed. Each event moves and turns the controller's transform, but only after SetActive
 * has switched this on.
 */
using System.Numerics;
using Quarry.Engine;
using Quarry.Engine.Animation;

namespace AV.Q4.Client.Core;

/// <summary>Lets animations carry the character, say through a finishing move.</summary>
public sealed class RootMotionMovementController : Component
{
    private BaseMovementController? m_movementController;
    private NavAgent? m_navMeshAgent;
    private Animator? m_animator;
    private bool m_isEnabled;

    public void SetActive(bool isActive) => m_isEnabled = isActive;

    protected override void OnWake()
    {
        m_movementController = GetComponentInParent<BaseMovementController>();
        m_navMeshAgent = GetComponentInParent<NavAgent>();
        m_animator = GetComponentInChildren<Animator>(includeInactive: true);
        this.CheckNotNull(m_movementController);
        this.CheckNotNull(m_navMeshAgent);
        this.CheckNotNull(m_animator);
        if (m_animator != null) m_animator.Moved += OnAnimatorMoved;
    }

    protected override void OnDestroy()
    {
        if (m_animator != null) m_animator.Moved -= OnAnimatorMoved;
    }

    private void OnAnimatorMoved(Animator animator)
    {
        if (!m_isEnabled || !m_movementController.IsAlive() || !m_navMeshAgent.IsAlive()) return;
        // The animation's steps are seen from the figure.
        var step = Vector3.Transform(animator.MotionPosition, animator.Transform.Rotation);
        var moved = m_movementController.Transform;
        // With the agent off the step is added directly, without regard to the ground; with it on,
        // the agent makes the step. If the agent is on but the controller off, the turn is left
        // out too.
        if (!m_navMeshAgent.Enabled) moved.Position += step;
        else if (m_movementController.Enabled) m_navMeshAgent.Move(step);
        else return;
        // Multiplied on the right, the turn is made about the character's own axes. Normalizing
        // keeps rounding errors from adding up over many frames.
        moved.Rotation = Quaternion.Normalize(moved.Rotation * animator.MotionRotation);
    }
}
