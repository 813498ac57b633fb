using AV.Q4.Client.Core.AI.AIStateMachine;
using AV.Q4.Client.Core.UpgradableEnvironment;

namespace AV.Q4.Client.Core.AI;

/// <summary>Tears down whatever stands in the way; wanders about when nothing does.</summary>
public sealed class HordeStateMachine : BaseStateMachine, IHordeStateMachine
{
    public IReadOnlyList<IHordeCharacterAI> horde { get; private set; } = [];

    public int count { get; private set; }

    public override bool canUpdate => true;

    [Dependency] private IStateMachinesMediator stateMachinesMediator { get; set; } = null!;
    [Dependency(nameof(HordePatrol))] private IAIState patrolState { get; set; } = null!;
    [Dependency(nameof(HordeAttack))] private IAIState attackState { get; set; } = null!;

    public void Init(IReadOnlyList<IHordeCharacterAI> horde)
    {
        (this.horde, count) = (horde, horde.Count);
        AddState(AIStateType.PATROL, patrolState);
        AddState(AIStateType.ATTACK, attackState);
        ChangeState(AIStateType.PATROL);
        stateMachinesMediator.RegisterStateMachine(this);
    }

    public override void Dispose() => stateMachinesMediator.UnregisterStateMachine(this);
}

/// <summary>What both of its states have in common.</summary>
public abstract class BaseHordeState : IAIState
{
    protected IHordeStateMachine m_stateMachine { get; private set; } = null!;

    [Dependency] protected IDestroyableObjectsMediator destroyableObjectsMediator { get; private set; } = null!;

    public void Initialize(IAIStateMachine stateMachine) => m_stateMachine = (IHordeStateMachine)stateMachine;

    public abstract void Enter();

    public abstract AIStateType Update();

    public virtual void Exit() { }

    public void OnPause()
    {
        foreach (var unit in m_stateMachine.horde) unit.navMeshAgent.Pause();
    }

    public void OnUnpause()
    {
        foreach (var unit in m_stateMachine.horde) unit.navMeshAgent.Unpause();
    }

    protected void DisableRun()
    {
        foreach (var unit in m_stateMachine.horde) unit.animationStateMachine.DisableRun();
    }
}
