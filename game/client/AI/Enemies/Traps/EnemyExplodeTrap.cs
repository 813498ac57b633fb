using AV.Q4.Client.Core.AI.AIStateMachine;

namespace AV.Q4.Client.Core.AI;

public sealed class EnemyExplodeTrap : EnemyTrapState
{
    private float m_explosionRangeSqr;

    public override void Initialize(IAIStateMachine stateMachine)
    {
        base.Initialize(stateMachine);
        m_explosionRangeSqr = (GetSettings<IPassiveExplosionTrapStateMachineSettings>()?.explosionRange ?? 0).Pow2();
    }

    public override AIStateType Update()
    {
        var target = m_stateMachine.target;
        m_trap.ExplodeTrap(target != null && GetSquaredDistance(target) <= m_explosionRangeSqr ? target : null);
        return AIStateType.DEAD;
    }
}
