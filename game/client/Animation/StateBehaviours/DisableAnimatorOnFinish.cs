using Quarry.Engine.Animation;

namespace AV.Q4.Client.Core.Animation.AnimatorStateBehaviours.Behaviours;

/// <summary>Leaves the figure as it is when the clip has ended: nothing moves a corpse any more.</summary>
public sealed class DisableAnimatorOnFinish : CustomStateMachineBehaviour
{
    private const float Finished = 0.99f;

    protected internal override void OnUpdate(Animator animator, StateInfo info, int layer)
    {
        if (info.Time > Finished) animator.Enabled = false;
    }
}
