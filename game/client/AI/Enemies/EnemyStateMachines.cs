/*
 * Puts together the sets of states that make one kind of enemy differ from another. The base Init
 * calls RegisterStates, which in the fighters reads idleState and attackState; a subclass swaps
 * one of these by overriding the property, and adds further types after base.RegisterStates.
 * Overriding is needed because AddState throws when a type is added twice. What is registered also
 * limits a machine: Investigate and PlayEntry do nothing where their state is missing.
 */
using AV.Q4.Client.Core.AI.AIStateMachine;

namespace AV.Q4.Client.Core.AI;

/// <summary>Those who fight in the ordinary way. They differ in what they do until they see somebody, and in how they strike.</summary>
public abstract class EnemyFighterStateMachine : BaseEnemyStateMachine
{
    protected override AIStateType initialState => AIStateType.IDLE;

    protected abstract IAIState idleState { get; }

    protected virtual IAIState attackState => meleeState;

    [Dependency(nameof(EnemyChase))] private IAIState chaseState { get; set; } = null!;
    [Dependency(nameof(EnemyAttack))] private IAIState meleeState { get; set; } = null!;
    [Dependency(nameof(EnemyAbility))] private IAIState abilityState { get; set; } = null!;
    [Dependency(nameof(EnemyDead))] private IAIState deadState { get; set; } = null!;
    [Dependency(nameof(EnemyHiveEntry))] private IAIState entryState { get; set; } = null!;
    [Dependency(nameof(EnemyPerformFatality))] private IAIState performFatalityState { get; set; } = null!;
    [Dependency(nameof(EnemyReceiveFatality))] private IAIState receiveFatalityState { get; set; } = null!;

    protected override void RegisterStates()
    {
        // These cover the types that the base class changes to by itself, except INVESTIGATION,
        // which it checks for first.
        AddState(AIStateType.IDLE, idleState);
        AddState(AIStateType.CHASE, chaseState);
        AddState(AIStateType.ATTACK, attackState);
        AddState(AIStateType.DEAD, deadState);
        AddState(AIStateType.ABILITY, abilityState);
        AddState(AIStateType.PERFORM_FATALITY, performFatalityState);
        AddState(AIStateType.RECEIVE_FATALITY, receiveFatalityState);
        AddState(AIStateType.ENTRY, entryState);
    }
}

/// <summary>Stands until it sees or hears somebody.</summary>
public class EnemyObserveStateMachine : EnemyFighterStateMachine
{
    protected override IAIState idleState => observeState;

    [Dependency(nameof(EnemyObserve))] private IAIState observeState { get; set; } = null!;
    [Dependency(nameof(EnemyInvestigation))] private IAIState investigationState { get; set; } = null!;

    protected override void RegisterStates()
    {
        base.RegisterStates();
        // This entry is what lets Investigate react to a noise; a fighter without it stays as it
        // is.
        AddState(AIStateType.INVESTIGATION, investigationState);
    }
}

/// <summary>Walks about between two rests.</summary>
public sealed class EnemyRoamStateMachine : EnemyObserveStateMachine
{
    protected override IAIState idleState => awaitState;

    [Dependency(nameof(EnemyAwait))] private IAIState awaitState { get; set; } = null!;
    [Dependency(nameof(EnemyRoam))] private IAIState roamState { get; set; } = null!;

    protected override void RegisterStates()
    {
        base.RegisterStates();
        // PATROL isn't among the busy states, so a target or a noise can break off the walk.
        AddState(AIStateType.PATROL, roamState);
    }
}

/// <summary>Strikes from afar.</summary>
public sealed class EnemyProjectileShooterStateMachine : EnemyObserveStateMachine
{
    /// <summary>
    /// Takes the place of meleeState under ATTACK; chase, death and the rest stay as inherited.
    /// </summary>
    protected override IAIState attackState => shootState;

    [Dependency(nameof(EnemyProjectileShoot))] private IAIState shootState { get; set; } = null!;
}

/// <summary>Knows where the player is, always.</summary>
public sealed class EnemyAlwaysAggroStateMachine : EnemyObserveStateMachine
{
    protected override IAIState idleState => aggroState;

    [Dependency(nameof(EnemyAggroIdle))] private IAIState aggroState { get; set; } = null!;
}

/// <summary>Does nothing until it is hit or called to help.</summary>
public sealed class EnemyNonAggressiveStateMachine : EnemyFighterStateMachine
{
    /// <summary>
    /// No INVESTIGATION is registered on this branch, so a noise leaves it at rest, while a blow
    /// still gives it a target.
    /// </summary>
    protected override IAIState idleState => restState;

    [Dependency(nameof(EnemyNonAggressiveIdle))] private IAIState restState { get; set; } = null!;
}

/// <summary>Stands there to be hit, and may have abilities.</summary>
public sealed class AbilityDummyStateMachine : BaseEnemyStateMachine
{
    /// <summary>
    /// ChangeState throws for a type that isn't registered, so even a body that only stands needs
    /// an entry for CHASE, where a blow leads.
    /// </summary>
    private static readonly AIStateType[] s_idleTypes =
    [
        AIStateType.IDLE, AIStateType.CHASE, AIStateType.ATTACK, AIStateType.DEAD, AIStateType.INVESTIGATION,
        AIStateType.PERFORM_FATALITY, AIStateType.RECEIVE_FATALITY, AIStateType.ENTRY,
    ];

    protected override AIStateType initialState => AIStateType.IDLE;

    [Dependency(nameof(DummyIdle))] private IAIState idleState { get; set; } = null!;
    [Dependency(nameof(EnemyAbility))] private IAIState abilityState { get; set; } = null!;

    protected override void RegisterStates()
    {
        // One object under eight types: its Initialize runs eight times, and a change from IDLE to
        // CHASE leaves and enters the same object.
        foreach (var type in s_idleTypes) AddState(type, idleState);
        AddState(AIStateType.ABILITY, abilityState);
    }
}
