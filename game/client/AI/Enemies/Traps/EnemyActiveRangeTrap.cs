using AV.Q4.Client.Core.AI.AIStateMachine;

namespace AV.Q4.Client.Core.AI;

/// <summary>Lies until somebody comes near.</summary>
public sealed class EnemyActiveRangeTrap : EnemyTrapState
{
    private float m_activateSqrRange;

    [Dependency] private IEnemyFinder enemyFinder { get; set; } = null!;

    public override void Initialize(IAIStateMachine stateMachine)
    {
        base.Initialize(stateMachine);
        m_activateSqrRange = (GetSettings<IActiveRangeTrapStateMachineSettings>()?.activateRange ?? 0).Pow2();
    }

    public override AIStateType Update()
    {
        var enemy = enemyFinder.FindNearestEnemy(m_character, out var squaredDistance);
        if (squaredDistance > m_activateSqrRange) return AIStateType.WAIT_TRAP;
        m_stateMachine.SetTarget(enemy);
        return AIStateType.ACTIVATE_TRAP;
    }
}
