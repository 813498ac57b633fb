/*
 * Holds two state machines for a horde: one switches between patrol and attack, the other knows a
 * single idle state and reports no units. In both, Init adds the states, enters the first one and
 * registers with the mediator last, and Dispose takes the registration back.
 */
using AV.Q4.Client.Core.AI.AIStateMachine;

namespace AV.Q4.Client.Core.AI;

/// <summary>Tears down whatever stands in the way; wanders about when nothing does.</summary>
public sealed class HordeStateMachine : BaseStateMachine, IHordeStateMachine
{
    public IReadOnlyList<IHordeCharacterAI> horde { get; private set; } = [];

    public int count { get; private set; }

    public override bool canUpdate => true;

    [Dependency] private IStateMachinesMediator stateMachinesMediator { get; set; } = null!;
    /// <summary>
    /// Both states are injected as IAIState, so the class name serves as the key that tells them
    /// apart.
    /// </summary>
    [Dependency(nameof(HordePatrol))] private IAIState patrolState { get; set; } = null!;
    [Dependency(nameof(HordeAttack))] private IAIState attackState { get; set; } = null!;

    /// <summary>
    /// The units are stored before a state is entered, because the states read them from this
    /// machine.
    /// </summary>
    public void Init(IReadOnlyList<IHordeCharacterAI> horde)
    {
        (this.horde, count) = (horde, horde.Count);
        AddState(AIStateType.PATROL, patrolState);
        AddState(AIStateType.ATTACK, attackState);
        ChangeState(AIStateType.PATROL);
        stateMachinesMediator.RegisterStateMachine(this);
    }

    public override void Dispose() => stateMachinesMediator.UnregisterStateMachine(this);
}

/// <summary>A horde that only stands there, for whoever wants to look at it.</summary>
public sealed class HordeEmptyStateMachine : BaseStateMachine, IHordeStateMachine
{
    public IReadOnlyList<IHordeCharacterAI> horde => [];

    public int count => 0;

    public override bool canUpdate => true;

    [Dependency] private IStateMachinesMediator stateMachinesMediator { get; set; } = null!;
    [Dependency(nameof(EnemyEmptyIdle))] private IAIState idleState { get; set; } = null!;

    /// <summary>
    /// The units passed in are ignored, and horde stays empty.
    /// </summary>
    public void Init(IReadOnlyList<IHordeCharacterAI> horde)
    {
        AddState(AIStateType.IDLE, idleState);
        ChangeState(AIStateType.IDLE);
        stateMachinesMediator.RegisterStateMachine(this);
    }

    public override void Dispose() => stateMachinesMediator.UnregisterStateMachine(this);
}
