using AV.Q4.Client.Core.AI.AIStateMachine;

namespace AV.Q4.Client.Core.AI;

/// <summary>What the states of lying bodies share.</summary>
public abstract class EnemyTrapState : EnemyState
{
    protected ICharacterTrap m_trap { get; private set; } = null!;

    public override void Initialize(IAIStateMachine stateMachine)
    {
        base.Initialize(stateMachine);
        m_trap = ((IEnemyTrapStateMachine)stateMachine).characterTrap;
    }
}
