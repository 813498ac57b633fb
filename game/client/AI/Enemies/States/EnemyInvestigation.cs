namespace AV.Q4.Client.Core.AI;

/// <summary>Goes to where it heard something, or was told to look.</summary>
public sealed class EnemyInvestigation : EnemyWalkingState
{
    [Dependency] private IEnemyFinder enemyFinder { get; set; } = null!;

    public override AIStateType Update()
    {
        if (enemyFinder.FindNearestEnemy((ISightedAI)m_characterAI) is { } enemy) return Pursue(enemy);
        // The place may have changed since the last frame, so the way comes before the question whether it ends here.
        var isOnItsWay = m_movementController.TrySetDestination(m_stateMachine.investigationPosition);
        return isOnItsWay && !m_movementController.isDestinationReached ? AIStateType.INVESTIGATION : AIStateType.IDLE;
    }
}
