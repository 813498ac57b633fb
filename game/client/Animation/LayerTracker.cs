using Quarry.Engine.Animation;

namespace AV.Q4.Client.Core.Animation;

/// <summary>A state of an animator that wants to know when it begins, goes on and ends.</summary>
internal interface ITrackedState
{
    void Enter(StateInfo info);

    void Update(StateInfo info);

    void Leave(StateInfo info);
}

/// <summary>
/// Follows one layer of an animator from outside. A state begins when a blend to it begins and ends when it isn't played
/// any more.
/// </summary>
/// <param name="states">Those already known, by path.</param>
/// <param name="create">Makes the record of a state that is met for the first time.</param>
internal sealed class LayerTracker<TState>(Dictionary<int, TState> states, Func<StateInfo, TState> create) where TState : class, ITrackedState
{
    public TState? CurrentState { get; private set; }

    public TState? NextState { get; private set; }

    public void Update(Animator animator, int layer)
    {
        var current = animator.CurrentState(layer);
        if (animator.IsBlending(layer)) Update(current, animator.NextState(layer));
        else Update(current);
    }

    private void Update(StateInfo current)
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

    private void Update(StateInfo current, StateInfo next)
    {
        var (from, to) = (GetOrCreateState(current), GetOrCreateState(next));
        if (NextState == null)
        {
            if (from != CurrentState) CurrentState?.Leave(current);
            to.Enter(current);
        }
        else if (NextState == from && (CurrentState != from || NextState != to))
        {
            CurrentState?.Leave(current);
            to.Enter(current);
        }
        else if (CurrentState != from || NextState != to)
        {
            CurrentState?.Leave(current);
            NextState.Leave(current);
            from.Enter(current);
            to.Enter(current);
        }
        (CurrentState, NextState) = (from, to);
        from.Update(current);
        to.Update(next);
    }

    private TState GetOrCreateState(StateInfo info)
    {
        if (states.TryGetValue(info.PathHash, out var known)) return known;
        return states[info.PathHash] = create(info);
    }
}
