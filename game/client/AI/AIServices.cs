/*
 * Registers the AI's state machines and states with the container in one call of Register. States
 * of players, enemies and hordes all go in as IAIState and are told apart by their class names;
 * enemy machines go in as IEnemyStateMachine, told apart by their EnemyStateMachineType. What
 * belongs to enemies and hordes gets the lifetime of a scene, while the mediator and the player's
 * machine are singletons.
 */
using AV.Q4.Client.Core.AI.AIStateMachine;

namespace AV.Q4.Client.Core.AI;

/// <summary>All minds and all that they can be busy with, under the names by which they are asked for.</summary>
public static class AIServices
{
    public static void Register(KeelContainer container)
    {
        container.RegisterSingleton<IStateMachinesMediator, StateMachinesMediator>();
        RegisterPlayer(container);
        RegisterEnemies(container);
        RegisterHordes(container);
    }

    // The player's mind lives as long as the game does.
    private static void RegisterPlayer(KeelContainer container)
    {
        // Registered as its own class and without a name, unlike the enemies' machines, so it is
        // asked for by its type.
        container.RegisterSingleton<PlayerStateMachine>();
        // These states don't go through RegisterState, which would bind them to a scene although
        // the machine that uses them outlives it. The names follow the same rule, so PlayerIdle is
        // asked for as "PlayerIdle".
        container.RegisterType<IAIState, PlayerIdle>(nameof(PlayerIdle));
        container.RegisterType<IAIState, PlayerChase>(nameof(PlayerChase));
        container.RegisterType<IAIState, PlayerAttack>(nameof(PlayerAttack));
        container.RegisterType<IAIState, PlayerInteraction>(nameof(PlayerInteraction));
        container.RegisterType<IAIState, PlayerAbility>(nameof(PlayerAbility));
        container.RegisterType<IAIState, PlayerReload>(nameof(PlayerReload));
        container.RegisterType<IAIState, PlayerDead>(nameof(PlayerDead));
        container.RegisterType<IAIState, PlayerPerformFatality>(nameof(PlayerPerformFatality));
        container.RegisterType<IAIState, PlayerReceiveFatality>(nameof(PlayerReceiveFatality));
    }

    private static void RegisterEnemies(KeelContainer container)
    {
        // Each type of enemy machine needs its line here before it can be asked for by name: ROAM
        // leads to EnemyRoamStateMachine.
        RegisterMachine<EnemyObserveStateMachine>(container, EnemyStateMachineType.OBSERVE);
        RegisterMachine<EnemyRoamStateMachine>(container, EnemyStateMachineType.ROAM);
        RegisterMachine<EnemyActiveRangeTrapStateMachine>(container, EnemyStateMachineType.ACTIVE_RANGE_TRAP);
        RegisterMachine<EnemyActiveInteractionTrapStateMachine>(container, EnemyStateMachineType.ACTIVE_INTERACTION_TRAP);
        RegisterMachine<EnemyPassiveExplosionTrapStateMachine>(container, EnemyStateMachineType.PASSIVE_EXPLOSION_TRAP);
        RegisterMachine<EnemyProjectileShooterStateMachine>(container, EnemyStateMachineType.PROJECTILE_SHOOTER);
        RegisterMachine<EnemyNonAggressiveStateMachine>(container, EnemyStateMachineType.NON_AGGRESSIVE);
        RegisterMachine<EnemyAlwaysAggroStateMachine>(container, EnemyStateMachineType.ALWAYS_AGGRESSIVE);
        RegisterMachine<AbilityDummyStateMachine>(container, EnemyStateMachineType.ABILITY_DUMMY);

        // One state is registered once and can serve several machines, since its name says nothing
        // about which machine asks for it.
        RegisterState<EnemyObserve>(container);
        RegisterState<EnemyAggroIdle>(container);
        RegisterState<EnemyNonAggressiveIdle>(container);
        RegisterState<EnemyEmptyIdle>(container);
        RegisterState<DummyIdle>(container);
        RegisterState<EnemyAwait>(container);
        RegisterState<EnemyRoam>(container);
        RegisterState<EnemyChase>(container);
        RegisterState<EnemyAttack>(container);
        RegisterState<EnemyProjectileShoot>(container);
        RegisterState<EnemyAbility>(container);
        RegisterState<EnemyInvestigation>(container);
        RegisterState<EnemyDead>(container);
        RegisterState<EnemyHiveEntry>(container);
        RegisterState<EnemyPerformFatality>(container);
        RegisterState<EnemyReceiveFatality>(container);

        RegisterState<EnemyActiveRangeTrap>(container);
        RegisterState<EnemyActiveInteractionTrap>(container);
        RegisterState<EnemyPassiveInteractionTrap>(container);
        RegisterState<EnemyResurrectTrap>(container);
        RegisterState<EnemyActivateExplodeTrap>(container);
        RegisterState<EnemyExplodeTrap>(container);
        RegisterState<EnemyTrapChase>(container);
    }

    private static void RegisterHordes(KeelContainer container)
    {
        // The interface alone finds this machine, so it has no name.
        container.RegisterType<IHordeStateMachine, HordeStateMachine>(LifeTime.Scene);
        // These share the names of IAIState with the player and the enemies. The prefix keeps
        // HordeAttack apart from EnemyAttack and PlayerAttack.
        RegisterState<HordePatrol>(container);
        RegisterState<HordeAttack>(container);
    }

    /// <summary>
    /// The key is the enum member's name as text, so renaming a member changes what the machine
    /// must be asked for by. The constraints let the compiler refuse a class that isn't an enemy
    /// machine or has no public constructor without parameters.
    /// </summary>
    private static void RegisterMachine<T>(KeelContainer container, EnemyStateMachineType type) where T : IEnemyStateMachine, new() =>
        container.RegisterType<IEnemyStateMachine, T>(type.ToString(), LifeTime.Scene);

    /// <summary>
    /// The name is the class name without its namespace, the same text that nameof gives. Two
    /// states with equal class names in different namespaces would therefore get the same key.
    /// </summary>
    private static void RegisterState<T>(KeelContainer container) where T : IAIState, new() =>
        container.RegisterType<IAIState, T>(typeof(T).Name, LifeTime.Scene);
}
