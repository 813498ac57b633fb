using AV.Q4.Client.Core.AI.AIStateMachine;
using Quarry.Engine;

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

/// <summary>Swells: the last moment to run.</summary>
public sealed class EnemyActivateExplodeTrap : EnemyTrapState
{
    private double m_explosionTime;
    private float m_explosionDelay;

    public override void Initialize(IAIStateMachine stateMachine)
    {
        base.Initialize(stateMachine);
        m_explosionDelay = GetSettings<IPassiveExplosionTrapStateMachineSettings>()?.explosionDelayTimeSec ?? 0;
    }

    public override void Enter()
    {
        m_trap.StartResurrection();
        // In real time: slow motion must not give more of it.
        m_explosionTime = Time.RealNow + m_explosionDelay;
    }

    public override AIStateType Update()
    {
        var left = (float)(m_explosionTime - Time.RealNow);
        if (left <= 0) return AIStateType.ATTACK;
        m_trap.ShowTimeLeft(left / m_explosionDelay);
        return AIStateType.ACTIVATE_TRAP;
    }
}

public sealed class EnemyExplodeTrap : EnemyTrapState
{
    private float m_explosionRangeSqr;

    public override void Initialize(IAIStateMachine stateMachine)
    {
        base.Initialize(stateMachine);
        m_explosionRangeSqr = Square(GetSettings<IPassiveExplosionTrapStateMachineSettings>()?.explosionRange ?? 0);
    }

    public override AIStateType Update()
    {
        var target = m_stateMachine.target;
        m_trap.ExplodeTrap(target != null && GetSquaredDistance(target) <= m_explosionRangeSqr ? target : null);
        return AIStateType.DEAD;
    }
}
