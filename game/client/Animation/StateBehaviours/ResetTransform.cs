using System.Numerics;
using Quarry.Engine;
using Quarry.Engine.Animation;

namespace AV.Q4.Client.Core.Animation.AnimatorStateBehaviours.Behaviours;

/// <summary>Puts the model back onto its character.</summary>
public class ResetTransform : CustomStateMachineBehaviour
{
    protected internal override void OnEnter(Animator animator, StateInfo info, int layer)
    {
        animator.AppliesMotion = false;
        animator.Transform.LocalPosition = Vector3.Zero;
        animator.Transform.LocalRotation = Quaternion.Identity;
    }
}

/// <summary>For clips that carry the skeleton away: when they end, the model goes to where the skeleton stands.</summary>
public sealed class PlayWithRootMotion : ResetTransform
{
    [Authored] private string m_rootBoneName = "root";

    private Transform? m_parent;
    private Transform? m_rootBone;
    private Quaternion m_rootRotationOffset = Quaternion.Identity;

    protected internal override void OnInitialize(Animator animator, StateInfo info, int layer)
    {
        m_parent = animator.Transform;
        m_rootBone = animator.Object.FindDescendant(m_rootBoneName)?.Transform;
    }

    protected internal override void OnEnter(Animator animator, StateInfo info, int layer)
    {
        if (m_rootBone.IsAlive()) m_rootRotationOffset = m_rootBone.LocalRotation;
    }

    protected internal override void OnExit(Animator animator, StateInfo info, int layer)
    {
        if (!m_rootBone.IsAlive() || !m_parent.IsAlive()) return;
        var (place, turn) = (m_rootBone.Position, m_rootBone.Rotation);
        m_parent.SetPositionAndRotation(place, Quaternion.Normalize(turn * Quaternion.Inverse(m_rootRotationOffset)));
        // The model stands where the skeleton was, so the skeleton must go back to the model's origin at once.
        (m_rootBone.LocalPosition, m_rootBone.LocalRotation) = (Vector3.Zero, m_rootRotationOffset);
    }
}
