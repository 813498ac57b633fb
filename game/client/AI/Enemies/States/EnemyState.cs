using System.Numerics;
using AV.Q4.Client.Core.AI.AIStateMachine;
using AV.Q4.Client.Core.Animation.Views;
using AV.Q4.Client.Core.Combat.Abilities;
using Quarry.Engine;

namespace AV.Q4.Client.Core.AI;

/// <summary>What nearly every state of an enemy needs: its body, its reach and its abilities.</summary>
public abstract class EnemyState : IAIState
{
    private static readonly ILog m_log = new Log<EnemyState>();

    protected IEnemyStateMachine m_stateMachine { get; private set; } = null!;

    protected ICharacterAI m_characterAI { get; private set; } = null!;

    protected ICombatCharacter m_character => m_characterAI.character;

    protected BaseAnimationView m_animationView => m_characterAI.baseAnimationView;

    protected BaseMovementController m_movementController => m_characterAI.movementController;

    /// <summary>None for those without special attacks.</summary>
    protected EnemyAbilityController? m_abilityController { get; private set; }

    protected bool hasAbilityPending => m_stateMachine.hasActiveAbility || m_abilityController is { hasQueuedAbilities: true };

    public virtual void Initialize(IAIStateMachine stateMachine)
    {
        m_stateMachine = (IEnemyStateMachine)stateMachine;
        m_characterAI = m_stateMachine.characterAI;
        m_abilityController = FindPart<EnemyAbilityController>();
    }

    public virtual void Enter() { }

    public abstract AIStateType Update();

    public virtual void Exit() { }

    public virtual void OnPause() { }

    public virtual void OnUnpause() { }

    /// <summary>Takes whom it has seen and answers what that leads to.</summary>
    protected AIStateType Attack(ICombatCharacter enemy)
    {
        Aggro(enemy);
        if (hasAbilityPending) return AIStateType.ABILITY;
        return IsInAttackBand(enemy) ? AIStateType.ATTACK : AIStateType.CHASE;
    }

    /// <summary>The same for one that has to get going first.</summary>
    protected AIStateType Pursue(ICombatCharacter enemy)
    {
        Aggro(enemy);
        return hasAbilityPending ? AIStateType.ABILITY : AIStateType.CHASE;
    }

    protected float GetSquaredDistance(IDamageTarget target) => Vector3.DistanceSquared(m_character.pos, target.pos);

    protected bool IsInAttackBand(IDamageTarget target) =>
        GetSquaredDistance(target).IsBetween(m_stateMachine.config.minAttackDistance.Pow2(), m_stateMachine.config.attackDistance.Pow2());

    protected T? FindPart<T>() where T : class => ((Component)m_characterAI).GetComponentInChildren<T>(includeInactive: true);

    protected T? GetSettings<T>() where T : class, IStateMachineClientSettings
    {
        if (m_stateMachine.stateMachineClientSettings is T settings) return settings;
        m_log.Error("Can't find client settings for AI character " + ((Component)m_characterAI).Name, m_characterAI);
        return null;
    }

    private void Aggro(ICombatCharacter enemy)
    {
        m_stateMachine.SetTarget(enemy);
        m_abilityController?.EnqueueFirstAvailable(AbilityExecutionType.ON_AGGRO);
    }
}

/// <summary>A state in which the enemy walks: it stands still while the game does.</summary>
public abstract class EnemyWalkingState : EnemyState
{
    public override void Exit() => m_movementController.Stop();

    public override void OnPause() => m_movementController.Pause();

    public override void OnUnpause() => m_movementController.Unpause();
}
