using Quarry.Engine;

namespace AV.Q4.Client.Core.Animation.BakedStateMachine;

/// <summary>Each comes in its own way, at the speed that belongs to it.</summary>
public sealed class MovementBakedState : BaseBakedState
{
    [Authored] private List<MovementPreset> m_runPresets = [];
    [Authored(Meaning = "Squared speed below which it stands")] private float m_velocityToExitState = 0.05f;
    [Authored(Meaning = "Seconds that it moves at least")] private float m_changeStateDelay = 0.25f;

    public override void OnEnter(BakedAnimStateMachine machine)
    {
        var preset = m_runPresets[Luck.Fate.Next(m_runPresets.Count)];
        machine.SetAnimation(preset.m_animationIndex, minTransitionDuration, 0);
        machine.agentMovement.SetMovementSpeed(preset.m_movementSpeed);
        machine.agentMovement.RestorePriority();
        machine.delayingTimestamp = Time.Now;
    }

    public override void OnUpdate(BakedAnimStateMachine machine)
    {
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
