using Quarry.Engine;

namespace AV.Q4.Client.Core.AI;

/// <summary>Runs after its target until it can strike, or has lost it for too long.</summary>
public sealed class EnemyChase : EnemyWalkingState
{
    private const float CHASE_TIME = 15;

    /// <summary>Seconds until it turns away from somebody whom it sees on a ledge, to which nothing leads.</summary>
    private const float NO_WAY_TIME = 5;
    private const float WAY_CHECK_INTERVAL = 0.5f;

    /// <summary>Squared. So close that it strikes whatever its weapon is.</summary>
    private const float MIN_UNAVOIDABLE_DISTANCE = 0.75f;

    private float m_targetLostTime;
    private bool m_hasWay;
    private double m_nextWayCheck;

    private INonPlayerMovementController m_mover => (INonPlayerMovementController)m_movementController;

    public override void Enter()
    {
        m_targetLostTime = CHASE_TIME;
        m_nextWayCheck = double.MinValue;
        if (m_animationView.isInStealth) m_mover.SetWalk();
        else m_mover.SetRun();
    }

    public override AIStateType Update()
    {
        if (m_stateMachine.target is not { } target) return AIStateType.IDLE;
        if (target.health.isDead) return GiveUp();
        if (hasAbilityPending) return AIStateType.ABILITY;

        var isFree = !Sight.HasObstaclesBetween(m_character, target);
        if (isFree && ((ISightedAI)m_characterAI).IsInView(target.pos))
        {
            CheckWay(target);
            m_targetLostTime = m_hasWay ? CHASE_TIME : MathF.Min(m_targetLostTime, NO_WAY_TIME);
            if (m_hasWay && (GetSquaredDistance(target) <= MIN_UNAVOIDABLE_DISTANCE || IsInAttackBand(target))) return AIStateType.ATTACK;
        }
        m_targetLostTime -= Time.Delta;
        if (m_targetLostTime < 0) return GiveUp();

        // Behind a wall the place from which it would reach the target may be on its own side, and it would stop there.
        if (!isFree) m_movementController.SetDestination(target.pos, -1);
        else if (m_stateMachine.TryGetAttackPosition(m_character.pos.GetFlatDirectionTo(target.pos), out var position))
        {
            m_movementController.SetDestination(position, -1);
        }
        return AIStateType.CHASE;
    }

    public override void Exit()
    {
        m_mover.SetWalk();
        base.Exit();
    }

    private void CheckWay(ICombatCharacter target)
    {
        if (Time.Now < m_nextWayCheck) return;
        m_nextWayCheck = Time.Now + WAY_CHECK_INTERVAL;
        m_hasWay = Sight.IsValidTargetByPath(m_character, target);
    }

    private AIStateType GiveUp()
    {
        m_stateMachine.SetTarget(null);
        return AIStateType.IDLE;
    }
}
