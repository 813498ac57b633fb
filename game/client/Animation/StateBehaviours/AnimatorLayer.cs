/*
 * Turns per-frame snapshots of one animator layer into Enter, Update and Leave calls on
 * AnimatorState objects. The caller passes one StateInfo while a single state plays and two during
 * a blend. CurrentState and NextState hold what the last call saw, and the difference decides who
 * enters and who leaves.
 */
using Quarry.Engine.Animation;

namespace AV.Q4.Client.Core.Animation.AnimatorStateBehaviours;

/// <summary>Which states of a layer were entered and not yet left.</summary>
internal sealed class AnimatorLayer(Animator animator, int index)
{
    private readonly Dictionary<int, AnimatorState> m_states = [];

    public AnimatorState? CurrentState { get; private set; }

    public AnimatorState? NextState { get; private set; }

    public void Update(StateInfo current)
    {
        var state = GetOrCreateState(current);
        if (state != CurrentState)
        {
            CurrentState?.Leave(current);
            // The target of a transition was entered when the transition began.
            if (NextState != state)
            {
                NextState?.Leave(current);
                state.Enter(current);
            }
            (CurrentState, NextState) = (state, null);
        }
        state.Update(current);
    }

    public void Update(StateInfo current, StateInfo next)
    {
        var (from, to) = (GetOrCreateState(current), GetOrCreateState(next));
        if (NextState == null)
        {
            if (from != CurrentState) CurrentState?.Leave(current);
            to.Enter(current);
        }
        else if (NextState == from && (CurrentState != from || NextState != to))
        {
            // The target blends on before its own blend was done: with A and B stored and B to C
            // coming in, A leaves and C enters, while B goes on without a second Enter.
            CurrentState?.Leave(current);
            to.Enter(current);
        }
        else if (CurrentState != from || NextState != to)
        {
            // The pair is replaced as a whole: when A to B becomes A to C, A and B leave, then A
            // and C enter.
            CurrentState?.Leave(current);
            NextState.Leave(current);
            from.Enter(current);
            to.Enter(current);
        }
        (CurrentState, NextState) = (from, to);
        from.Update(current);
        to.Update(next);
    }

    private AnimatorState GetOrCreateState(StateInfo info)
    {
        if (m_states.TryGetValue(info.PathHash, out var known)) return known;
        return m_states[info.PathHash] = new AnimatorState(animator, info, index);
    }
}
