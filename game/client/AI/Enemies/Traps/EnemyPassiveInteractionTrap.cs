namespace AV.Q4.Client.Core.AI;

/// <summary>Lies until the player has searched it.</summary>
public sealed class EnemyPassiveInteractionTrap : EnemyTrapState
{
    private bool m_interactionCompleted;

    [Dependency] private IEnemyFinder enemyFinder { get; set; } = null!;

    public override void Enter()
    {
        m_movementController.SetActive(false);
        m_trap.InteractionCompleted += OnInteractionCompleted;
    }

    public override AIStateType Update() => m_interactionCompleted ? AIStateType.ACTIVATE_TRAP : AIStateType.WAIT_TRAP;

    private void OnInteractionCompleted()
    {
        m_trap.InteractionCompleted -= OnInteractionCompleted;
        m_stateMachine.SetTarget(enemyFinder.FindNearestEnemy((ISightedAI)m_characterAI));
        m_interactionCompleted = true;
    }
}
