/*
 * Puts a sleeping phase in front of the ordinary fight. An untriggered trap starts in WAIT_TRAP,
 * and a target or a noise moves it to ACTIVATE_TRAP. Once characterTrap says that it is triggered,
 * both calls go on to the base class and the body fights like others. The two sealed machines
 * differ only in the state they give for waiting.
 */
using System.Numerics;
using AV.Q4.Client.Core.AI.AIStateMachine;

namespace AV.Q4.Client.Core.AI;

/// <summary>A corpse that gets up, and fights like others from then on.</summary>
public abstract class EnemyActiveTrapStateMachine : BaseEnemyStateMachine, IEnemyTrapStateMachine
{
    /// <summary>
    /// Null until RegisterStates has found it; SetTarget and Investigate need it.
    /// </summary>
    public ICharacterTrap characterTrap { get; private set; } = null!;

    /// <summary>
    /// Init reads this after RegisterStates, which sets characterTrap. A trap that was triggered
    /// before skips the wait and starts in IDLE.
    /// </summary>
    protected override AIStateType initialState => characterTrap.isTrapTriggered ? AIStateType.IDLE : AIStateType.WAIT_TRAP;

    protected abstract IAIState waitState { get; }

    [Dependency(nameof(EnemyObserve))] private IAIState observeState { get; set; } = null!;
    [Dependency(nameof(EnemyTrapChase))] private IAIState chaseState { get; set; } = null!;
    [Dependency(nameof(EnemyAttack))] private IAIState attackState { get; set; } = null!;
    [Dependency(nameof(EnemyDead))] private IAIState deadState { get; set; } = null!;
    [Dependency(nameof(EnemyAbility))] private IAIState abilityState { get; set; } = null!;
    [Dependency(nameof(EnemyResurrectTrap))] private IAIState resurrectState { get; set; } = null!;
    [Dependency(nameof(EnemyInvestigation))] private IAIState investigationState { get; set; } = null!;
    [Dependency(nameof(EnemyPerformFatality))] private IAIState performFatalityState { get; set; } = null!;
    [Dependency(nameof(EnemyReceiveFatality))] private IAIState receiveFatalityState { get; set; } = null!;

    /// <summary>Any target sets it off, even a lost one.</summary>
    public override void SetTarget(ICombatCharacter? target)
    {
        // Stored before the checks, so a body that is still getting up or already chasing takes
        // the new target without a change of state.
        this.target = target;
        // The blow that kills a lying body is told after its death.
        if (currentStateType is AIStateType.CHASE or AIStateType.ACTIVATE_TRAP or AIStateType.DEAD) return;
        // Only a triggered trap reaches the base rules, which drop a dead target and start the
        // chase.
        if (characterTrap.isTrapTriggered) base.SetTarget(target);
        else ChangeState(AIStateType.ACTIVATE_TRAP);
    }

    public override void Investigate(Vector3 position)
    {
        // Kept even when the state stays, so a noise heard while getting up isn't lost.
        investigationPosition = position;
        if (currentStateType is AIStateType.ACTIVATE_TRAP or AIStateType.INVESTIGATION or AIStateType.DEAD) return;
        if (characterTrap.isTrapTriggered) base.Investigate(position);
        else ChangeState(AIStateType.ACTIVATE_TRAP);
    }

    protected override void RegisterStates()
    {
        characterTrap = this.FindTrap();
        // There is no ENTRY among these, so PlayEntry leaves the body as it is.
        AddState(AIStateType.IDLE, observeState);
        AddState(AIStateType.CHASE, chaseState);
        AddState(AIStateType.ATTACK, attackState);
        AddState(AIStateType.DEAD, deadState);
        AddState(AIStateType.ABILITY, abilityState);
        AddState(AIStateType.WAIT_TRAP, waitState);
        AddState(AIStateType.ACTIVATE_TRAP, resurrectState);
        AddState(AIStateType.INVESTIGATION, investigationState);
        AddState(AIStateType.PERFORM_FATALITY, performFatalityState);
        AddState(AIStateType.RECEIVE_FATALITY, receiveFatalityState);
    }
}

/// <summary>Rises when somebody comes near.</summary>
public sealed class EnemyActiveRangeTrapStateMachine : EnemyActiveTrapStateMachine
{
    protected override IAIState waitState => rangeState;

    [Dependency(nameof(EnemyActiveRangeTrap))] private IAIState rangeState { get; set; } = null!;
}

/// <summary>Rises when it is searched.</summary>
public sealed class EnemyActiveInteractionTrapStateMachine : EnemyActiveTrapStateMachine
{
    protected override IAIState waitState => interactionState;

    [Dependency(nameof(EnemyActiveInteractionTrap))] private IAIState interactionState { get; set; } = null!;
}
