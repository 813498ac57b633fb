using AV.Q4.Client.Core.AI.AIStateMachine;

namespace AV.Q4.Client.Core.AI;

public sealed class EnemyPerformFatality : PerformFatality
{
    private IEnemyStateMachine m_stateMachine = null!;

    protected override ICombatCharacter? currentTarget => m_stateMachine.target;

    public override void Initialize(IAIStateMachine stateMachine)
    {
        base.Initialize(stateMachine);
        m_stateMachine = (IEnemyStateMachine)stateMachine;
    }
}
