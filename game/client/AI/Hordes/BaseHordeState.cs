using AV.Q4.Client.Core.AI.AIStateMachine;
using AV.Q4.Client.Core.UpgradableEnvironment;

namespace AV.Q4.Client.Core.AI;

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
