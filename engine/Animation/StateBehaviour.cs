namespace Quarry.Engine.Animation;

/// <summary>
/// Something that happens while a certain state plays. Authored on the state; each animator gets a copy of its own.
/// Called after the figure was posed.
/// </summary>
public abstract class StateBehaviour : IAuthoredRecord
{
    public virtual void OnStateEnter(Animator animator, StateInfo info, int layer) { }

    /// <summary>In each frame after the one of entry.</summary>
    public virtual void OnStateUpdate(Animator animator, StateInfo info, int layer) { }

    public virtual void OnStateExit(Animator animator, StateInfo info, int layer) { }
}

/// <summary>What a layer is playing.</summary>
/// <param name="PathHash"><see cref="Animator.Hash"/> of "Layer.Machine.State".</param>
/// <param name="Time">In lengths of the clip: 0 at the start, 1 at the end, and on from there.</param>
/// <param name="Length">Seconds of the clip at normal speed, whatever the state's speed.</param>
public readonly record struct StateInfo(int PathHash, int TagHash, float Time, float Length, bool Loops);
