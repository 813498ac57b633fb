using System.Numerics;
using AV.Q4.Client.Core.AI.AIStateMachine;

namespace AV.Q4.Client.Core.AI;

/// <summary>An enemy's mind, as the rest of the game speaks to it.</summary>
public interface IEnemyStateMachine : ICombatStateMachine
{
    CharacterConfig config { get; }

    /// <summary>What was set for this one enemy.</summary>
    IStateMachineClientSettings? stateMachineClientSettings { get; }

    Vector3 investigationPosition { get; }

    ICombatCharacter? target { get; }

    /// <summary>Once it has a target it keeps it.</summary>
    bool isLockedAttackTarget { get; }

    void Init(ICharacterAI characterAI, IStateMachineClientSettings? settings);

    /// <summary>Asks it to go and look. It has its own view of whether this is the moment.</summary>
    void Investigate(Vector3 position);

    /// <summary>Lets it climb out of its nest.</summary>
    void PlayEntry();

    /// <summary>A point from which it reaches its target.</summary>
    /// <param name="direction">From the enemy to the target.</param>
    bool TryGetAttackPosition(Vector3 direction, out Vector3 position);

    void SetTarget(ICombatCharacter? target);

    /// <summary>It breaks off whatever it does, and wants nothing from anybody any more.</summary>
    void LayDownArms();
}

public interface IEnemyTrapStateMachine : IEnemyStateMachine
{
    ICharacterTrap characterTrap { get; }
}

/// <summary>The body that lies in wait.</summary>
public interface ICharacterTrap
{
    event Action? ResurrectionCompleted;

    /// <summary>The player begins to search it.</summary>
    event Action? InteractionStarted;
    event Action? InteractionCompleted;

    bool isTrapTriggered { get; }

    void StartResurrection();

    /// <param name="share">Of the time between the search and the explosion; 0 when it goes off.</param>
    void ShowTimeLeft(float share);

    void ExplodeTrap(IDamageTarget? target);
}
