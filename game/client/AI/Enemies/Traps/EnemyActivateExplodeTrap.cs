using AV.Q4.Client.Core.AI.AIStateMachine;
using Quarry.Engine;

namespace AV.Q4.Client.Core.AI;

/// <summary>Swells: the last moment to run.</summary>
public sealed class EnemyActivateExplodeTrap : EnemyTrapState
{
    private double m_explosionTime;
    private float m_explosionDelay;

    public override void Initialize(IAIStateMachine stateMachine)
    {
        base.Initialize(stateMachine);
        m_explosionDelay = GetSettings<IPassiveExplosionTrapStateMachineSettings>()?.explosionDelayTimeSec ?? 0;
    }

    public override void Enter()
    {
        m_trap.StartResurrection();
        // In real time: slow motion must not give more of it.
        m_explosionTime = Time.RealNow + m_explosionDelay;
    }

    public override AIStateType Update()
    {
        var left = (float)(m_explosionTime - Time.RealNow);
        if (left <= 0) return AIStateType.ATTACK;
        m_trap.ShowTimeLeft(left / m_explosionDelay);
        return AIStateType.ACTIVATE_TRAP;
    }
}
