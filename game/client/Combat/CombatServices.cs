/*
 * Binds the combat interfaces to their classes in the container, from which other classes get them
 * through their Dependency properties. Register has to run before anything here is resolved.
 * Enemies get ICombat this way, and the player his ICombatTargetDetector.
 */
using AV.Q4.Client.Core.Combat.Weapon.TargetDetectors;
using AV.Q4.Client.Core.Dressing;

namespace AV.Q4.Client.Core.Combat;

/// <summary>Everything that fighting needs, to be found in the scene or made when asked for.</summary>
public static class CombatServices
{
    public static void Register(KeelContainer container)
    {
        // Registered under its own class, not an interface, so dependents such as
        // CustomAnimatorEventsView ask for PlayerCombatCharacter itself.
        container.RegisterSceneObject<PlayerCombatCharacter>(LifeTime.Global);
        container.RegisterSceneObject<IWeaponResourcePreloader, WeaponResourcePreloader>(LifeTime.Global);
        // Bound to the scene's lifetime, unlike the global scene objects above.
        container.RegisterType<ObjectCulling>(LifeTime.Scene);
        container.RegisterSingleton<ICombat, Combat>();
        container.RegisterSingleton<IEnemyFinder, EnemyFinder>();
        container.RegisterSingleton<ICombatTargetDetector, CombatTargetDetector>();
        container.RegisterSingleton<IPlayerOpponentsCountProvider, PlayerOpponentsCountProvider>();
        container.RegisterSingleton<IPlayerNoiseGenerator, PlayerNoiseGenerator>();
        container.RegisterSingleton<IEnemyAudibilityController, EnemyAudibilityController>();
        container.RegisterSingleton<IEnemyFactory, EnemyFactory>();
        container.RegisterSceneObject<IUniversalPool<DamageCounter>, DamageCounterPool>(LifeTime.Global);
        container.RegisterSceneObject<IHordeDamageCounterPool, HordeDamageCounterPool>(LifeTime.Global);
        container.RegisterSingleton<IDamageCounterManager, DamageCounterManager>();
        container.RegisterSingleton<WeaponTargetDetectorProvider>();
        // Three detectors share one interface, so the class name serves as the key that tells them
        // apart. Renaming a class changes its key, and a lookup by a literal string would then
        // miss it.
        container.RegisterSingleton<IWeaponTargetDetector, DefaultWeaponTargetDetector>(nameof(DefaultWeaponTargetDetector));
        container.RegisterSingleton<IWeaponTargetDetector, AoeWeaponTargetDetector>(nameof(AoeWeaponTargetDetector));
        container.RegisterSingleton<IWeaponTargetDetector, AoeThroughWeaponTargetDetector>(nameof(AoeThroughWeaponTargetDetector));
    }
}
