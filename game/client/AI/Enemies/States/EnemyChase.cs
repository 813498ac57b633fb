using Quarry.Engine;

namespace AV.Q4.Client.Core.AI;

/// <summary>Runs after its target until it can strike, or has lost it for too long.</summary>
public sealed class EnemyChase : EnemyWalkingState
{
    private const float CHASE_TIME = 15;

    /// <summary>Squared. So close that it strikes whatever its weapon is.</summary>
    private const float MIN_UNAVOIDABLE_DISTANCE = 0.75f;

    private float m_targetLostTime;

    private INonPlayerMovementController m_mover => (INonPlayerMovementController)m_movementController;

    public override void Enter()
    {
        m_targetLostTime = CHASE_TIME;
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
            m_targetLostTime = CHASE_TIME;
            if (GetSquaredDistance(target) <= MIN_UNAVOIDABLE_DISTANCE || IsInAttackBand(target)) return AIStateType.ATTACK;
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

    private AIStateType GiveUp()
    {
        m_stateMachine.SetTarget(null);
        return AIStateType.IDLE;
    }
}
