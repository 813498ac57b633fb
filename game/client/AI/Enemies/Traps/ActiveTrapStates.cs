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

/// <summary>Lies until somebody comes near.</summary>
public sealed class EnemyActiveRangeTrap : EnemyTrapState
{
    private float m_activateSqrRange;

    [Dependency] private IEnemyFinder enemyFinder { get; set; } = null!;

    public override void Initialize(IAIStateMachine stateMachine)
    {
        base.Initialize(stateMachine);
        m_activateSqrRange = Square(GetSettings<IActiveRangeTrapStateMachineSettings>()?.activateRange ?? 0);
    }

    public override AIStateType Update()
    {
        var enemy = enemyFinder.FindNearestEnemy(m_character, out var squaredDistance);
        if (squaredDistance > m_activateSqrRange) return AIStateType.WAIT_TRAP;
        m_stateMachine.SetTarget(enemy);
        return AIStateType.ACTIVATE_TRAP;
    }
}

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

/// <summary>Gets up.</summary>
public sealed class EnemyResurrectTrap : EnemyTrapState
{
    private bool m_insurrectionCompleted;

    public override void Enter()
    {
        m_trap.ResurrectionCompleted += OnResurrectionCompleted;
        m_trap.StartResurrection();
    }

    public override AIStateType Update()
    {
        if (!m_insurrectionCompleted) return AIStateType.ACTIVATE_TRAP;
        return m_stateMachine.target != null ? AIStateType.CHASE : AIStateType.INVESTIGATION;
    }

    private void OnResurrectionCompleted()
    {
        m_trap.ResurrectionCompleted -= OnResurrectionCompleted;
        m_insurrectionCompleted = true;
    }
}

/// <summary>Follows whoever woke it, wherever that leads.</summary>
public sealed class EnemyTrapChase : EnemyWalkingState
{
    public override AIStateType Update()
    {
        if (m_stateMachine.target is not { } target) return AIStateType.IDLE;
        if (GetSquaredDistance(target) <= Square(m_stateMachine.config.attackDistance)) return AIStateType.ATTACK;
        m_movementController.SetDestination(target.pos, -1);
        return AIStateType.CHASE;
    }
}
