using AV.Q4.Client.Core.AI.AIStateMachine;
using Quarry.Engine;

namespace AV.Q4.Client.Core.AI;

/// <summary>Stands and looks out for enemies.</summary>
public sealed class EnemyObserve : EnemyState
{
    [Dependency] private IEnemyFinder enemyFinder { get; set; } = null!;

    public override void Enter() => m_stateMachine.SetTarget(null);

    public override AIStateType Update()
    {
        if (m_stateMachine is { target: not null, isLockedAttackTarget: true }) return AIStateType.CHASE;
        return enemyFinder.FindNearestEnemy((ISightedAI)m_characterAI) is { } enemy ? Attack(enemy) : AIStateType.IDLE;
    }
}

/// <summary>Goes for the player, seen or not.</summary>
public sealed class EnemyAggroIdle : EnemyState
{
    [Dependency] private PlayerCombatCharacter playerCombatCharacter { get; set; } = null!;

    public override AIStateType Update() =>
        playerCombatCharacter.health.isDead || playerCombatCharacter.IsSheltered() ? AIStateType.IDLE : Attack(playerCombatCharacter);
}

/// <summary>Rests for a while between two walks.</summary>
public sealed class EnemyAwait : EnemyState
{
    private float m_roamTimeSecMin;
    private float m_roamTimeSecMax;
    private double m_roamTime;

    [Dependency] private IEnemyFinder enemyFinder { get; set; } = null!;

    public override void Initialize(IAIStateMachine stateMachine)
    {
        base.Initialize(stateMachine);
        if (GetSettings<IAwaitStateMachineSettings>() is not { } settings) return;
        (m_roamTimeSecMin, m_roamTimeSecMax) = (settings.awaitTimeSecMin, settings.awaitTimeSecMax);
    }

    // In real time: it rests no longer because the game is slowed down for a finishing move.
    public override void Enter() =>
        m_roamTime = Time.RealNow + Scalars.Lerp(m_roamTimeSecMin, m_roamTimeSecMax, Luck.Fate.NextSingle());

    public override AIStateType Update()
    {
        if (m_stateMachine is { target: not null, isLockedAttackTarget: true }) return AIStateType.CHASE;
        if (enemyFinder.FindNearestEnemy((ISightedAI)m_characterAI) is { } enemy) return Pursue(enemy);
        return Time.RealNow >= m_roamTime ? AIStateType.PATROL : AIStateType.IDLE;
    }
}

/// <summary>Waits to be hit or called.</summary>
public sealed class EnemyNonAggressiveIdle : IAIState
{
    public AIStateType Update() => AIStateType.IDLE;
}

/// <summary>Does nothing for anybody's machine.</summary>
public sealed class EnemyEmptyIdle : IAIState
{
    public AIStateType Update() => AIStateType.IDLE;
}

/// <summary>Stands for nearly everything that a dummy can be busy with.</summary>
public sealed class DummyIdle : EnemyState
{
    public override AIStateType Update() => hasAbilityPending ? AIStateType.ABILITY : AIStateType.IDLE;
}
