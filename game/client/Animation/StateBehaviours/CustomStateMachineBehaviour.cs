using Quarry.Engine.Animation;

namespace AV.Q4.Client.Core.Animation.AnimatorStateBehaviours.Behaviours;

/// <summary>
/// Something that a character does in a certain animator state. Driven by <see cref="AnimatorStateBehaviourHandler"/> after
/// all updates, so that what code changed in this frame is already seen.
/// </summary>
public abstract class CustomStateMachineBehaviour : StateBehaviour
{
    private bool m_hasHandlerComponent;

    internal void Initialize(Animator animator, StateInfo info, int layer)
    {
        m_hasHandlerComponent = true;
        OnInitialize(animator, info, layer);
    }

    protected internal virtual void OnInitialize(Animator animator, StateInfo info, int layer) { }

    protected internal virtual void OnEnter(Animator animator, StateInfo info, int layer) { }

    protected internal virtual void OnExit(Animator animator, StateInfo info, int layer) { }

    protected internal virtual void OnUpdate(Animator animator, StateInfo info, int layer) { }

    public sealed override void OnStateEnter(Animator animator, StateInfo info, int layer)
    {
        if (m_hasHandlerComponent) return;
        m_hasHandlerComponent = true;
        if (animator.GetComponent<AnimatorStateBehaviourHandler>() == null) animator.Object.AddComponent<AnimatorStateBehaviourHandler>();
    }

    public sealed override void OnStateUpdate(Animator animator, StateInfo info, int layer) { }

    public sealed override void OnStateExit(Animator animator, StateInfo info, int layer) { }
}
