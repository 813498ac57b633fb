using System.Numerics;
using AV.Q4.Client.Core.AI.AIStateMachine;
using Quarry.Engine;

namespace AV.Q4.Client.Core.AI;

/// <summary>Walks to some place around where it began.</summary>
public sealed class EnemyRoam : EnemyWalkingState
{
    private Vector3 m_initialPosition;
    private float m_roamRadius;

    [Dependency] private IEnemyFinder enemyFinder { get; set; } = null!;

    public override void Initialize(IAIStateMachine stateMachine)
    {
        base.Initialize(stateMachine);
        m_initialPosition = m_character.pos;
        m_roamRadius = GetSettings<IRoamStateMachineSettings>()?.roamRadius ?? 0;
    }

    public override void Enter() => m_movementController.SetDestination(m_initialPosition + new Vector3(GetOffset(), 0, GetOffset()), -1);

    public override AIStateType Update()
    {
        if (enemyFinder.FindNearestEnemy((ISightedAI)m_characterAI) is { } enemy) return Attack(enemy);
        var isWalking = m_movementController.isMoving || m_movementController.hasPath;
        return isWalking && !m_movementController.isDestinationReached ? AIStateType.PATROL : AIStateType.IDLE;
    }

    private float GetOffset() => (Luck.Fate.NextSingle() * 2 - 1) * m_roamRadius;
}
