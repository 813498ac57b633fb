using AV.Q4.Client.Core.AI.AIStateMachine;

namespace AV.Q4.Client.Core.AI;

/// <summary>Lies until the player searches it.</summary>
public sealed class EnemyActiveInteractionTrap : EnemyTrapState
{
    private bool m_activateOnStartInteraction;
    private bool m_needActivating;

    [Dependency] private IEnemyFinder enemyFinder { get; set; } = null!;

    public override void Initialize(IAIStateMachine stateMachine)
    {
        base.Initialize(stateMachine);
        m_activateOnStartInteraction = GetSettings<IActiveInteractionTrapStateMachineSettings>()?.activateOnStartInteraction == true;
    }

    public override void Enter()
    {
        m_movementController.SetActive(false);
        if (m_activateOnStartInteraction) m_trap.InteractionStarted += OnInteraction;
        else m_trap.InteractionCompleted += OnInteraction;
    }

    public override AIStateType Update()
    {
        if (!m_needActivating) return AIStateType.WAIT_TRAP;
        m_stateMachine.SetTarget(enemyFinder.FindNearestEnemy((ISightedAI)m_characterAI));
        return AIStateType.ACTIVATE_TRAP;
    }

    public override void Exit()
    {
        m_movementController.SetActive(true);
        m_trap.InteractionStarted -= OnInteraction;
        m_trap.InteractionCompleted -= OnInteraction;
    }

    private void OnInteraction() => m_needActivating = true;
}
