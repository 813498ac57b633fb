/*
 * Passes the enter, update and leave calls of one animator state on to its behaviours, in the
 * order in which they were collected when the object was made.
 */
using AV.Q4.Client.Core.Animation.AnimatorStateBehaviours.Behaviours;
using Quarry.Engine.Animation;

namespace AV.Q4.Client.Core.Animation.AnimatorStateBehaviours;

/// <summary>The behaviours of one state on one layer.</summary>
internal sealed class AnimatorState : ITrackedState
{
    private readonly Animator m_animator;
    private readonly int m_layerIndex;
    private readonly CustomStateMachineBehaviour[] m_behaviours;

    public AnimatorState(Animator animator, StateInfo info, int layerIndex)
    {
        (m_animator, m_layerIndex) = (animator, layerIndex);
        m_behaviours = [.. animator.GetBehaviours(info.PathHash, layerIndex).OfType<CustomStateMachineBehaviour>()];
        // Runs before the first Enter, so OnInitialize can prepare what OnEnter needs. It also
        // marks the behaviour as handled, which stops OnStateEnter from looking for a handler
        // component.
        foreach (var behaviour in m_behaviours) behaviour.Initialize(animator, info, layerIndex);
    }

    public void Enter(StateInfo info)
    {
        foreach (var behaviour in m_behaviours) behaviour.OnEnter(m_animator, info, m_layerIndex);
    }

    public void Update(StateInfo info)
    {
        foreach (var behaviour in m_behaviours) behaviour.OnUpdate(m_animator, info, m_layerIndex);
    }

    public void Leave(StateInfo info)
    {
        foreach (var behaviour in m_behaviours) behaviour.OnExit(m_animator, info, m_layerIndex);
    }
}
