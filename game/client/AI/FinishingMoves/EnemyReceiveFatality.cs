using AV.Q4.Client.Core.AI.AIStateMachine;

namespace AV.Q4.Client.Core.AI;

public sealed class EnemyReceiveFatality : ReceiveFatality
{
    public override void Initialize(IAIStateMachine stateMachine) => base.Initialize((IEnemyStateMachine)stateMachine);

    public override void Enter()
    {
        base.Enter();
        m_movementController.SetActive(true);
        m_characterAI.eventsProvider.FatalityAnimationCompleted += OnAnimationCompleted;
    }

    public override void Exit()
    {
        base.Exit();
        m_characterAI.eventsProvider.FatalityAnimationCompleted -= OnAnimationCompleted;
    }
}
