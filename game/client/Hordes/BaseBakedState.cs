/*
 * Gives the states a shared way to begin: OnEnter starts a random clip and sets the agent's speed,
 * while OnUpdate and OnExit do nothing unless overridden. A state that must leave the speed alone
 * can override OnEnter and call SetRandomAnimation by itself. Nothing is written to the asset
 * here, because many machines use it at once.
 */
using Quarry.Engine;

namespace AV.Q4.Client.Core.Animation.BakedStateMachine;

/// <summary>What units of a kind do in one situation. Everything that belongs to a single unit lives on its machine.</summary>
public abstract class BaseBakedState : DataAsset
{
    private const float MAX_OFFSET = 0.5f;

    [Authored(Meaning = "Starts clips a little past their first frame")] private bool m_isRandomizedOffset;
    [Authored(Meaning = "Shortest fade into a clip, in seconds")] private float m_minTransitionDuration = 0.15f;
    [Authored] private float m_maxTransitionDuration = 0.3f;
    [Authored(Meaning = "Numbers of the clips to choose from")] private List<int> m_animationIndexes = [];
    [Authored] private float m_movementSpeed;

    public float minTransitionDuration => m_minTransitionDuration;

    public virtual void OnEnter(BakedAnimStateMachine machine)
    {
        SetRandomAnimation(machine);
        machine.agentMovement.SetMovementSpeed(m_movementSpeed);
    }

    public virtual void OnUpdate(BakedAnimStateMachine machine) { }

    public virtual void OnExit(BakedAnimStateMachine machine) { }

    protected void SetRandomAnimation(BakedAnimStateMachine machine)
    {
        if (m_animationIndexes.Count == 0) return;
        var offset = m_isRandomizedOffset ? Luck.Fate.NextSingle() * MAX_OFFSET : 0;
        var duration = Between(m_minTransitionDuration, m_maxTransitionDuration);
        machine.SetAnimation(m_animationIndexes[Luck.Fate.Next(m_animationIndexes.Count)], duration, offset);
    }

    /// <summary>
    /// Blends from min to max by a random draw: the default fades of 0.15 and 0.3 with a draw of
    /// 0.5 give 0.225.
    /// </summary>
    protected static float Between(float min, float max) => Scalars.Lerp(min, max, Luck.Fate.NextSingle());
}
