/*
 * Holds the behaviours that a unit's machine switches between. On a change the machine calls
 * OnExit on the old state and OnEnter on the new one, then OnUpdate on each update. Idle and
 * movement send the unit back and forth by its measured speed, attack keeps changing clips, and
 * death shuts the machine down. Being shared, the assets keep no run-time data: delayingTimestamp
 * on the machine holds the entry time for idle and movement, but the next due time for attack.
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

    /// <summary>
    /// An empty list leaves the running clip alone. Otherwise the offset lies from 0 up to, but not
    /// including, 0.5, and each clip is drawn without regard to the last, so the same one can come
    /// twice in a row.
    /// </summary>
    protected void SetRandomAnimation(BakedAnimStateMachine machine)
    {
        if (m_animationIndexes.Count == 0) return;
        var offset = m_isRandomizedOffset ? Random.Shared.NextSingle() * MAX_OFFSET : 0;
        var duration = Between(m_minTransitionDuration, m_maxTransitionDuration);
        machine.SetAnimation(m_animationIndexes[Random.Shared.Next(m_animationIndexes.Count)], duration, offset);
    }

    protected static float Between(float min, float max) => Scalars.Lerp(min, max, Random.Shared.NextSingle());
}

/// <summary>Stands, out of everybody's way, until something makes it move.</summary>
public sealed class IdleBakedState : BaseBakedState
{
    private const int LAST_PRIORITY = 99;

    [Authored(Meaning = "Squared speed from which on it walks")] private float m_velocityToExitState = 0.05f;
    [Authored(Meaning = "Seconds that it stands at least")] private float m_changeStateDelay = 0.25f;

    /// <summary>
    /// Skips base.OnEnter, so the speed authored on this asset isn't applied and the agent keeps
    /// the one it had.
    /// </summary>
    public override void OnEnter(BakedAnimStateMachine machine)
    {
        SetRandomAnimation(machine);
        machine.agentMovement.SetPriority(LAST_PRIORITY);
        machine.delayingTimestamp = Time.Now;
    }

    public override void OnUpdate(BakedAnimStateMachine machine)
    {
        // With the defaults, a unit that began to stand at 10 can leave only after 10.25. A speed
        // of 0.3, squared 0.09, is then enough, while 0.2, squared 0.04, is not.
        if (Time.Now > machine.delayingTimestamp + m_changeStateDelay && machine.agentMovement.velocitySqrMagnitude > m_velocityToExitState)
        {
            machine.SetState(HordeStateType.CHASE);
        }
    }
}

/// <summary>Each comes in its own way, at the speed that belongs to it.</summary>
public sealed class MovementBakedState : BaseBakedState
{
    [Authored] private List<MovementPreset> m_runPresets = [];
    [Authored(Meaning = "Squared speed below which it stands")] private float m_velocityToExitState = 0.05f;
    [Authored(Meaning = "Seconds that it moves at least")] private float m_changeStateDelay = 0.25f;

    public override void OnEnter(BakedAnimStateMachine machine)
    {
        // At least one preset is needed, as nothing here covers an empty list. Clip and speed come
        // from the same preset so that the steps fit the ground covered.
        var preset = m_runPresets[Random.Shared.Next(m_runPresets.Count)];
        machine.SetAnimation(preset.m_animationIndex, minTransitionDuration, 0);
        machine.agentMovement.SetMovementSpeed(preset.m_movementSpeed);
        machine.agentMovement.RestorePriority();
        machine.delayingTimestamp = Time.Now;
    }

    public override void OnUpdate(BakedAnimStateMachine machine)
    {
        // The delay keeps a unit whose speed hovers around the threshold from switching on every
        // update. Exactly at a threshold that both states share, neither gives way.
        if (Time.Now > machine.delayingTimestamp + m_changeStateDelay && machine.agentMovement.velocitySqrMagnitude < m_velocityToExitState)
        {
            machine.SetState(HordeStateType.IDLE);
        }
    }
}

public sealed class MovementPreset : IAuthoredRecord
{
    [Authored] public int m_animationIndex;
    [Authored(Meaning = "At which the clip's feet don't slide")] public float m_movementSpeed;
}

/// <summary>Works on a barricade, every now and then in another way.</summary>
public sealed class AttackBakedState : BaseBakedState
{
    [Authored] private float m_minChangeAnimationDelay = 0.5f;
    [Authored] private float m_maxChangeAnimationDelay = 1.5f;

    public override void OnEnter(BakedAnimStateMachine machine)
    {
        base.OnEnter(machine);
        PlanChange(machine);
    }

    public override void OnUpdate(BakedAnimStateMachine machine)
    {
        // Turning comes before the time check, so it happens on every update and not only when the
        // clip changes.
        machine.agentMovement.UpdateStateRotation();
        if (Time.Now < machine.delayingTimestamp) return;
        SetRandomAnimation(machine);
        PlanChange(machine);
    }

    private void PlanChange(BakedAnimStateMachine machine) =>
        machine.delayingTimestamp = Time.Now + Between(m_minChangeAnimationDelay, m_maxChangeAnimationDelay);
}

/// <summary>
/// Entered under DEAD it is final: SetState refuses every later change, so nothing has to be undone
/// on exit.
/// </summary>
public sealed class DeathBakedState : BaseBakedState
{
    public override void OnEnter(BakedAnimStateMachine machine)
    {
        SetRandomAnimation(machine);
        machine.agentMovement.Stop();
        machine.Enabled = false;
        machine.DisableCollider();
    }
}
