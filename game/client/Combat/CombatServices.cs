using AV.Q4.Client.Core.Combat.Weapon.TargetDetectors;

namespace AV.Q4.Client.Core.Combat;

/// <summary>Everything that fighting needs, to be found in the scene or made when asked for.</summary>
public static class CombatServices
{
    public static void Register(KeelContainer container)
    {
        container.RegisterSceneObject<PlayerCombatCharacter>(LifeTime.Global);
        container.RegisterType<ObjectCulling>(LifeTime.Scene);
        container.RegisterSingleton<ICombat, Combat>();
        container.RegisterSingleton<IEnemyFinder, EnemyFinder>();
        container.RegisterSingleton<ICombatTargetDetector, CombatTargetDetector>();
        container.RegisterSingleton<WeaponTargetDetectorProvider>();
        container.RegisterSingleton<IWeaponTargetDetector, DefaultWeaponTargetDetector>(nameof(DefaultWeaponTargetDetector));
        container.RegisterSingleton<IWeaponTargetDetector, AoeWeaponTargetDetector>(nameof(AoeWeaponTargetDetector));
        container.RegisterSingleton<IWeaponTargetDetector, AoeThroughWeaponTargetDetector>(nameof(AoeThroughWeaponTargetDetector));
    }
}
