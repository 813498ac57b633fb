/*
 * Decides when an enemy leaves its state for a reason outside that state: a target, a noise, a
 * blow, a finishing move or death. Init sets the character, config and abilities, then calls
 * RegisterStates, enters the first state, and last adds the handlers and registers with the
 * mediator. From then on the inherited Update runs the state, while calls and handlers here may
 * change it at other moments. SetTarget and Investigate write their value before the change, so
 * the state being entered finds it.
 */
using System.Numerics;
using AV.Q4.Client.Core.AI.AIStateMachine;
using AV.Q4.Client.Core.Combat.Abilities;
using Quarry.Engine;

namespace AV.Q4.Client.Core.AI;

/// <summary>What all enemies have in common: a target, a place to look at, and how they take blows and death.</summary>
public abstract class BaseEnemyStateMachine : BaseStateMachine, IEnemyStateMachine
{
    /// <summary>An enemy aims to stand this much closer than it could reach.</summary>
    private const float ATTACK_DISTANCE_RESERVE = 0.5f;

    private EnemyAbilityController? m_abilityController;
    private bool m_isRegistered;

    public ICharacterAI characterAI { get; private set; } = null!;

    public CharacterConfig config { get; private set; } = null!;

    public IStateMachineClientSettings? stateMachineClientSettings { get; private set; }

    public Vector3 investigationPosition { get; protected set; }

    public ICombatCharacter? target { get; protected set; }

    public bool isLockedAttackTarget { get; private set; }

    public bool hasActiveAbility => m_abilityController?.activeAbility != null;

    /// <summary>
    /// DEAD alone doesn't stop the machine; the health must agree. In other states it runs on with
    /// a dead owner, which is how a last ability gets its frames.
    /// </summary>
    public override bool canUpdate => !(currentStateType == AIStateType.DEAD && characterAI.character.health.isDead);

    /// <summary>
    /// Read after RegisterStates, so it may depend on what that finds. It must name a registered
    /// state, or ChangeState throws.
    /// </summary>
    protected abstract AIStateType initialState { get; }

    [Dependency] private IStateMachinesMediator stateMachinesMediator { get; set; } = null!;

    public void Init(ICharacterAI characterAI)
    {
        this.characterAI = characterAI;
        characterAI.character.fatalities.FatalityStarted += OnFatalityStarted;
    }

    public void Init(ICharacterAI characterAI, IStateMachineClientSettings? settings)
    {
        Init(characterAI);
        stateMachineClientSettings = settings;
        var enemy = (IEnemyCombatCharacter)characterAI.character;
        (config, isLockedAttackTarget) = (enemy.config, enemy.isLockedAttackTarget);
        m_abilityController = ((Component)characterAI).GetComponentInChildren<EnemyAbilityController>(includeInactive: true);
        // Must come before the first ChangeState, which looks the state up and throws for a
        // missing one. It needs characterAI, because traps search through it.
        RegisterStates();
        if (enemy.health.isDead)
        {
            // A body that is dead from the start gets no death or damage handlers and isn't
            // registered with the mediator.
            ChangeState(AIStateType.DEAD);
            return;
        }
        ChangeState(initialState);
        enemy.health.Dead += OnDead;
        enemy.attack.ViewDamageReceived += OnViewDamageReceived;
        stateMachinesMediator.RegisterStateMachine(this);
        m_isRegistered = true;
    }

    public override void Dispose()
    {
        // The container made this machine, but its character never woke.
        if (characterAI?.character is not { } character) return;
        // Removing a handler that was never added does nothing, so this also suits a body that was
        // dead in Init.
        character.health.Dead -= OnDead;
        character.attack.ViewDamageReceived -= OnViewDamageReceived;
        character.fatalities.FatalityStarted -= OnFatalityStarted;
        if (!m_isRegistered) return;
        m_isRegistered = false;
        stateMachinesMediator.UnregisterStateMachine(this);
    }

    public virtual void SetTarget(ICombatCharacter? target)
    {
        if (this.target != null && isLockedAttackTarget) return;
        // A dead target counts as none. While busy, the new target is stored but the state stays:
        // in ATTACK it is only swapped, in INVESTIGATION it starts a CHASE.
        this.target = target is { health.isDead: false } ? target : null;
        if (this.target != null && !IsBusy()) ChangeState(AIStateType.CHASE);
    }

    public void LayDownArms()
    {
        if (currentStateType is not (AIStateType.DEAD or AIStateType.RECEIVE_FATALITY)) ChangeState(AIStateType.IDLE);
        // Dropped last, so the state being left still finds its target in Exit.
        target = null;
    }

    public virtual void Investigate(Vector3 position)
    {
        if (!ContainsState(AIStateType.INVESTIGATION) || IsBusy()) return;
        investigationPosition = position;
        if (currentStateType != AIStateType.INVESTIGATION) ChangeState(AIStateType.INVESTIGATION);
    }

    public void PlayEntry()
    {
        if (ContainsState(AIStateType.ENTRY)) ChangeState(AIStateType.ENTRY);
    }

    /// <summary>
    /// Needs a target, and a direction that points towards it. With an attackDistance of 2 the
    /// wanted point lies 1.5 short of the target, and the search around it reaches 2. On false,
    /// position is the target's own place or a point that the movement controller refused.
    /// </summary>
    public bool TryGetAttackPosition(Vector3 direction, out Vector3 position)
    {
        position = target!.pos;
        var distance = characterAI.character.attributes.attackDistance;
        var wanted = target.pos - (distance - ATTACK_DISTANCE_RESERVE) * direction.Normalized();
        if (!Navigation.Sample(wanted, distance, out var nearest)) return false;
        position = nearest;
        return characterAI.movementController.IsValidPoint(position, validateLength: true);
    }

    protected abstract void RegisterStates();

    protected virtual void OnDead()
    {
        // The finishing move that killed it ends first.
        if (currentStateType == AIStateType.RECEIVE_FATALITY) return;
        if (hasActiveAbility || m_abilityController is { hasQueuedAbilities: true })
        {
            // The ability's state knows what a dead owner may still do. Other states would go on looking for enemies.
            if (currentStateType != AIStateType.ABILITY) ChangeState(AIStateType.ABILITY);
            return;
        }
        m_abilityController?.ClearQueue();
        m_abilityController?.EnqueueFirstAvailable(AbilityExecutionType.ON_DEAD);
        var hasLastAct = m_abilityController is { hasQueuedAbilities: true } && ContainsState(AIStateType.ABILITY);
        ChangeState(hasLastAct ? AIStateType.ABILITY : AIStateType.DEAD);
    }

    private bool IsBusy() => currentStateType is AIStateType.CHASE or AIStateType.ATTACK or AIStateType.DEAD or AIStateType.ABILITY or
        AIStateType.PERFORM_FATALITY or AIStateType.RECEIVE_FATALITY or AIStateType.ENTRY;

    private void OnViewDamageReceived(ICombatCharacter? attacker)
    {
        if (target == null && attacker != null) SetTarget(attacker);
    }

    private void OnFatalityStarted()
    {
        // From here on OnDead returns early, so the finishing state has to lead to DEAD by its own
        // answer.
        if (ContainsState(AIStateType.RECEIVE_FATALITY)) ChangeState(AIStateType.RECEIVE_FATALITY);
    }
}
