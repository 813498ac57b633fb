using AV.Q4.Client.Core.Combat.Abilities;

namespace AV.Q4.Client.Core.AI;

/// <summary>Carries out one special attack from taking position to its end.</summary>
public sealed class EnemyAbility : EnemyState
{
    private const float MAX_ABILITY_ANGLE = 45;

    private static readonly ILog m_log = new Log<EnemyAbility>();

    private IEnemyAbility? m_ability => m_abilityController?.activeAbility;

    private INonPlayerMovementController m_mover => (INonPlayerMovementController)m_movementController;

    [Dependency] private IEnemyFinder enemyFinder { get; set; } = null!;

    public override void Enter()
    {
        if (m_ability != null) return;
        m_abilityController?.TryDequeueAbility();
        if (m_ability is not { } ability)
        {
            m_log.Error("Can't enter ability state. Ability not assigned.");
            return;
        }
        if (!ability.isReady) throw new InvalidOperationException($"Started unavailable ability ({ability.config.id})!");
        if (ability.needTarget && m_stateMachine.target == null)
        {
            m_stateMachine.SetTarget(enemyFinder.FindNearestEnemy((ISightedAI)m_characterAI));
        }
        m_mover.SetRun();
        ability.Use();
    }

    public override AIStateType Update()
    {
        if (m_ability is not { } ability)
        {
            m_log.Error("Can't update ability state. Ability not assigned.");
            return AIStateType.IDLE;
        }
        if (m_character.health.isDead)
        {
            if (!ability.executeAfterDeath) ability.Cancel();
            if (!ability.executeAfterDeath || ability.state == IAbility.State.ANIMATED) return AIStateType.DEAD;
            m_mover.SetActive(false);
        }
        // An enemy that explodes at its death must stay dead also when the blast hit nobody.
        var next = m_character.health.isDead ? AIStateType.DEAD : AIStateType.ATTACK;
        if (ability.state is IAbility.State.CANCELED or IAbility.State.ANIMATED) return next;

        var target = m_stateMachine.target;
        if (target is { health.isDead: false })
        {
            if (!TryTakePosition(ability, target)) return AIStateType.ABILITY;
        }
        else if (ability.needTarget)
        {
            ability.Cancel();
            return next;
        }
        m_mover.Stop();
        if (ability.state != IAbility.State.NONE)
        {
            ability.Update();
            return AIStateType.ABILITY;
        }
        ability.SetTarget(target);
        if (ability.config.prepared) ability.Prepare();
        else ability.Start();
        return AIStateType.ABILITY;
    }

    public override void Exit()
    {
        m_mover.SetWalk();
        if (m_ability is not { } ability)
        {
            m_log.Error("Can't exit ability state. Ability not assigned.");
            return;
        }
        // The ability hasn't begun yet. It stays active, and begins when this state is entered again.
        if (ability.state == IAbility.State.NONE) return;
        ability.End();
        m_abilityController!.ClearActiveAbility();
    }

    /// <summary>False while it still has to come closer or to turn.</summary>
    private bool TryTakePosition(IEnemyAbility ability, ICombatCharacter target)
    {
        var hasBegun = ability.state is IAbility.State.STARTED or IAbility.State.PREPARING;
        if (!hasBegun && ability.needMoveToTarget && !IsCloseTo(target, ability.config.maxDistance))
        {
            m_mover.SetDestination(target.pos, 1);
            return false;
        }
        if (!ability.needRotateToTarget) return true;
        m_mover.RotateTo(target.pos);
        return m_character.IsRotatedToTarget(target, MAX_ABILITY_ANGLE);
    }

    private bool IsCloseTo(ICombatCharacter target, float distance) =>
        GetSquaredDistance(target) <= distance.Pow2() && !Sight.HasObstaclesBetween(m_character, target, Sight.AnyLayer);
}
