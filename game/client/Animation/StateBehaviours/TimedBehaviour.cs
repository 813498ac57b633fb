/*
 * Decides when a state behaviour does its one piece of work. OnEnter opens a new visit by clearing
 * m_isCompleted; OnEnter, OnUpdate and OnExit may then call RunBehaviour, and the first to do so
 * wins. Subclasses put the work in CompleteBehaviour and any preparation in OnStateStarted.
 */
using Quarry.Engine;
using Quarry.Engine.Animation;

namespace AV.Q4.Client.Core.Animation.AnimatorStateBehaviours.Behaviours;

/// <summary>Does its work once in each visit of the state: at its moment, or at the latest on leaving.</summary>
public abstract class TimedBehaviour : CustomStateMachineBehaviour
{
    private const float AtOnce = 0.001f;

    [Authored(Meaning = "Share of the state's clip; below 0 only on leaving")] private float m_executionTime = 0;
    [Authored(Meaning = "The layer that counts; -1 for the state's own")] private int m_requiredLayerIndex = -1;

    private bool m_isOnlyOnExit;
    private bool m_isCompleted;

    /// <summary>Does the work now, unless this visit has already seen it.</summary>
    public void RunBehaviour(Animator animator)
    {
        if (m_isCompleted) return;
        CompleteBehaviour(animator);
        // Set only after the work, so if CompleteBehaviour throws, the next call tries again.
        m_isCompleted = true;
    }

    protected abstract void CompleteBehaviour(Animator animator);

    protected virtual void OnStateStarted(Animator animator) { }

    protected internal override void OnInitialize(Animator animator, StateInfo info, int layer)
    {
        if (m_requiredLayerIndex == -1) m_requiredLayerIndex = layer;
    }

    protected internal override void OnEnter(Animator animator, StateInfo info, int layer)
    {
        if (layer != m_requiredLayerIndex) return;
        m_isCompleted = false;
        m_isOnlyOnExit = m_executionTime < 0;
        // Must come before RunBehaviour, since the work may need what is prepared here.
        OnStateStarted(animator);
        if (!m_isOnlyOnExit && m_executionTime <= AtOnce) RunBehaviour(animator);
    }

    protected internal override void OnUpdate(Animator animator, StateInfo info, int layer)
    {
        // With a moment of 0.5, an update at 0.48 does nothing and one at 0.52 runs the work; a
        // state left at 0.3 runs it in OnExit.
        if (layer == m_requiredLayerIndex && !m_isOnlyOnExit && info.Time >= m_executionTime) RunBehaviour(animator);
    }

    protected internal override void OnExit(Animator animator, StateInfo info, int layer)
    {
        if (layer == m_requiredLayerIndex) RunBehaviour(animator);
    }
}
