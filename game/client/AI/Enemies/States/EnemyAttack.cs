using AV.Q4.Client.Core.AI.AIStateMachine;
using AV.Q4.Client.Core.Animation.Views;
using AV.Q4.Client.Core.Combat.Fatality;
using Quarry.Engine;

namespace AV.Q4.Client.Core.AI;

/// <summary>Strikes its target as often as it can while that is in reach.</summary>
public class EnemyAttack : EnemyState
{
    private FatalitiesStorage? m_fatalitiesStorage;

    [Dependency] private IPlayerOpponentsCountProvider playerOpponentsCountProvider { get; set; } = null!;
    [Dependency] private IConfigStorage<IFatalityConfig> fatalityConfigsStorage { get; set; } = null!;

    public override void Initialize(IAIStateMachine stateMachine)
    {
        base.Initialize(stateMachine);
        m_fatalitiesStorage = FindPart<FatalitiesStorage>();
    }

    public override void Enter()
    {
        m_animationView.SetCombat(true);
        m_characterAI.eventsProvider.AttackPerformed += Land;
    }

    public override AIStateType Update()
    {
        var target = m_stateMachine.target;
        if (target is { health.isDead: true })
        {
            m_stateMachine.SetTarget(null);
            return AIStateType.IDLE;
        }
        var isAttacking = m_animationView.isAttacking;
        if (!isAttacking && hasAbilityPending) return AIStateType.ABILITY;
        if (target == null) return AIStateType.IDLE;
        if (!isAttacking)
        {
            if (!IsInReach(target)) return AIStateType.CHASE;
            if (!Sight.IsValidTargetByPath(m_character, target)) return AIStateType.IDLE;
        }
        m_movementController.RotateTo(target.pos);
        if (!m_character.attack.TryStartAttack(target)) return AIStateType.ATTACK;
        if (CanUseFatality(target)) return AIStateType.PERFORM_FATALITY;
        if (!isAttacking) m_animationView.animator.PlayAttack(m_animationView.attackTransitionDuration);
        return AIStateType.ATTACK;
    }

    public override void Exit()
    {
        m_animationView.SetCombat(false);
        m_characterAI.eventsProvider.AttackPerformed -= Land;
    }

    /// <summary>The blow lands.</summary>
    protected virtual void OnAttackPerformed()
    {
        if (m_stateMachine.target is { } target) m_character.attack.TryPerformAttack(target);
    }

    /// <summary>Who was dazed in the middle of his blow hits nobody with it.</summary>
    private void Land()
    {
        if (!m_characterAI.isDazed) OnAttackPerformed();
    }

    private bool IsInReach(IDamageTarget target) =>
        GetSquaredDistance(target).IsBetween(m_stateMachine.config.minAttackDistance.Pow2(), m_character.attributes.attackDistance.Pow2());

    /// <summary>Whether this blow may be a finishing move: only one that kills the player while he fights a single enemy.</summary>
    private bool CanUseFatality(ICombatCharacter target)
    {
        var config = m_stateMachine.config;
        return target.health.health <= m_character.attributes.damage &&
            playerOpponentsCountProvider.validOpponentsCount == 1 &&
            config.fatalityNames is { Length: > 0 } names &&
            Luck.Fate.NextSingle() <= config.fatalityPerformExecutionChance &&
            Array.TrueForAll(names, name => IsInExecutionDistance(fatalityConfigsStorage.GetConfig(name), target)) &&
            m_fatalitiesStorage?.HasAnimationSet(target.attributes.characterId) == true;
    }

    private bool IsInExecutionDistance(IFatalityConfig? move, IDamageTarget target) =>
        move != null && GetSquaredDistance(target).IsBetween(move.minExecutionDistance.Pow2(), move.maxExecutionDistance.Pow2());
}
