/*
 * Takes a body through waiting, a delay and an explosion, in the states WAIT_TRAP, ACTIVATE_TRAP
 * and ATTACK, with DEAD for the end. Targets and noises don't disturb that path. Death does: from
 * either of the first two states it jumps straight to the explosion.
 */
using System.Numerics;
using AV.Q4.Client.Core.AI.AIStateMachine;

namespace AV.Q4.Client.Core.AI;

/// <summary>A body that explodes some time after it was searched.</summary>
public sealed class EnemyPassiveExplosionTrapStateMachine : BaseEnemyStateMachine, IEnemyTrapStateMachine
{
    public ICharacterTrap characterTrap { get; private set; } = null!;

    protected override AIStateType initialState => AIStateType.WAIT_TRAP;

    [Dependency(nameof(EnemyPassiveInteractionTrap))] private IAIState waitState { get; set; } = null!;
    [Dependency(nameof(EnemyActivateExplodeTrap))] private IAIState activateState { get; set; } = null!;
    [Dependency(nameof(EnemyExplodeTrap))] private IAIState explodeState { get; set; } = null!;
    [Dependency(nameof(EnemyDead))] private IAIState deadState { get; set; } = null!;

    /// <summary>
    /// Only stored: neither a sighting nor a blow that doesn't kill sets this body off.
    /// </summary>
    public override void SetTarget(ICombatCharacter? target) => this.target = target;

    public override void Investigate(Vector3 position) { }

    /// <summary>What kills it sets it off.</summary>
    protected override void OnDead()
    {
        // The machine still updates in ATTACK with a dead owner, as canUpdate stops it in DEAD
        // alone. A death during the explosion goes to the base class.
        if (currentStateType is AIStateType.WAIT_TRAP or AIStateType.ACTIVATE_TRAP) ChangeState(AIStateType.ATTACK);
        else base.OnDead();
    }

    protected override void RegisterStates()
    {
        characterTrap = this.FindTrap();
        AddState(AIStateType.WAIT_TRAP, waitState);
        AddState(AIStateType.ACTIVATE_TRAP, activateState);
        AddState(AIStateType.ATTACK, explodeState);
        AddState(AIStateType.DEAD, deadState);
    }
}

internal static class TrapExtensions
{
    /// <summary>
    /// Looks on the view's own object, so the machine's characterAI must be set first.
    /// </summary>
    public static ICharacterTrap FindTrap(this IEnemyStateMachine machine) => machine.characterAI.baseAnimationView.GetComponent<ICharacterTrap>()!;
}
