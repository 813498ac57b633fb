using Quarry.Engine;

namespace AV.Q4.Client.Core.Animation.BakedStateMachine;

/// <summary>Stands, out of everybody's way, until something makes it move.</summary>
public sealed class IdleBakedState : BaseBakedState
{
    private const int LAST_PRIORITY = 99;

    [Authored(Meaning = "Squared speed from which on it walks")] private float m_velocityToExitState = 0.05f;
    [Authored(Meaning = "Seconds that it stands at least")] private float m_changeStateDelay = 0.25f;

    public override void OnEnter(BakedAnimStateMachine machine)
    {
        SetRandomAnimation(machine);
        machine.agentMovement.SetPriority(LAST_PRIORITY);
        machine.delayingTimestamp = Time.Now;
    }

    public override void OnUpdate(BakedAnimStateMachine machine)
    {
        if (Time.Now > machine.delayingTimestamp + m_changeStateDelay && machine.agentMovement.velocitySqrMagnitude > m_velocityToExitState)
        {
            machine.SetState(HordeStateType.CHASE);
        }
    }
}
