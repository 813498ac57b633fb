namespace AV.Q4.Client.Core.AI;

/// <summary>Follows whoever woke it, wherever that leads.</summary>
public sealed class EnemyTrapChase : EnemyWalkingState
{
    public override AIStateType Update()
    {
        if (m_stateMachine.target is not { } target) return AIStateType.IDLE;
        if (GetSquaredDistance(target) <= m_stateMachine.config.attackDistance.Pow2()) return AIStateType.ATTACK;
        m_movementController.SetDestination(target.pos, -1);
        return AIStateType.CHASE;
    }
}
