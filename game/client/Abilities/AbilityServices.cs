/*
 * Fills the container with the services behind special attacks and then with the attacks
 * themselves. Each attack is registered as IAbility under a string made from its AbilityType, so
 * that string alone tells the implementations apart. Two local functions at the end do this, one
 * for general attacks and one for those of enemies, which live only as long as the scene.
 */
using AV.Q4.Client.Core.Combat.Abilities.View;
using AV.Q4.Client.Core.Combat.CombatEvents;

namespace AV.Q4.Client.Core.Combat.Abilities;

/// <summary>All special attacks, under the names that their configs call them by, and what they need.</summary>
public static class AbilityServices
{
    /// <summary>
    /// Ends with a slash because the class name is appended to it directly.
    /// </summary>
    private const string HELPERS = "AbilityTrajectoryHelpers/";

    public static void Register(KeelContainer container)
    {
        container.RegisterSingleton<IAbilityFactory, AbilityFactory>();
        container.RegisterSingleton<PlayerAbilityController>();
        container.RegisterType<IAbilityResourceChangeStrategy, AbilityResourceChangeStrategy>();
        container.RegisterSingleton<IBossFightEntitiesProvider, BossFightEntitiesProvider>(LifeTime.Scene);
        container.RegisterSingleton<IGrenadeFactory, GrenadeFactory>();
        container.RegisterSceneObject<CustomAnimatorEventsView>(LifeTime.Global);
        container.RegisterSceneObject<PlayerAbilityResourcesChanger>(LifeTime.Global);
        // The path is built from the class name and the key from the enum member's name, here
        // GRENADE, not from ToServerString as for the abilities. Renaming either one changes what
        // the helper is registered under.
        container.RegisterSceneObject<IAbilityTrajectoryHelper, GrenadeTrajectoryHelper>(
            HELPERS + nameof(GrenadeTrajectoryHelper), nameof(AbilityType.GRENADE), LifeTime.Global);
        container.RegisterSceneObject<IAbilityTrajectoryHelper, SniperTrajectoryHelper>(
            HELPERS + nameof(SniperTrajectoryHelper), nameof(AbilityType.SNIPER), LifeTime.Global);

        Register<Roll>(AbilityType.ROLL);
        Register<Grenade>(AbilityType.GRENADE);
        Register<Sniper>(AbilityType.SNIPER);
        Register<BatStun>(AbilityType.BAT_STUN);
        Register<PushBack>(AbilityType.PUSH_BACK);
        Register<Marksmanship>(AbilityType.MARKSMANSHIP);
        Register<Cooling>(AbilityType.COOLING);

        // The constraint to IEnemyAbility makes the compiler reject an attack here that isn't an
        // enemy's.
        RegisterEnemys<Dash>(AbilityType.DASH);
        RegisterEnemys<TargetedDash>(AbilityType.TARGETED_DASH);
        RegisterEnemys<SectorAoeAttack>(AbilityType.SECTOR_AOE_ATTACK);
        RegisterEnemys<SquareAoeAttack>(AbilityType.SQUARE_AOE_ATTACK);
        RegisterEnemys<JumpAoeAttack>(AbilityType.JUMP_AOE_ATTACK);
        RegisterEnemys<WaveAoeAttack>(AbilityType.WAVE_AOE_ATTACK);
        RegisterEnemys<Explosion>(AbilityType.EXPLOSION);
        RegisterEnemys<ExplodingProjectile>(AbilityType.EXPLODING_PROJECTILE);
        RegisterEnemys<Summon>(AbilityType.SUMMON);
        RegisterEnemys<ThrowingStones>(AbilityType.THROWING_STONES);

        // A new ability needs a line above with its own type: two under the same type would share
        // one key.
        void Register<T>(AbilityType type) where T : IAbility, new() => container.RegisterType<IAbility, T>(type.ToServerString());

        // An enemy's ability goes with the place that the enemy is in.
        void RegisterEnemys<T>(AbilityType type) where T : IEnemyAbility, new() =>
            container.RegisterType<IAbility, T>(type.ToServerString(), LifeTime.Scene);
    }
}
