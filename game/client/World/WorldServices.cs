/*
 * Binds the interfaces that a place's objects ask for to the classes that serve them, all in one
 * call on the container. Plain services are registered as singletons, and those that are scene
 * objects go through RegisterSceneObject with a global lifetime. The hive conditions differ from
 * both: they share one interface and are told apart by name.
 */
using AV.Q4.Client.Core.Chests;
using AV.Q4.Client.Core.Craft;
using AV.Q4.Client.Core.Cutscene;
using AV.Q4.Client.Core.Hive;
using AV.Q4.Client.Core.Items;
using AV.Q4.Client.Core.Quest;
using AV.Q4.Client.Core.UpgradableEnvironment;

namespace AV.Q4.Client.Core;

/// <summary>Everything that the things of a place need.</summary>
public static class WorldServices
{
    /// <summary>
    /// Only fills the container; nothing is resolved here. A class that asks for one of these
    /// interfaces depends on its line below.
    /// </summary>
    public static void Register(KeelContainer container)
    {
        container.RegisterSingleton<ILocationActiveContainerProvider, LocationActiveContainerProvider>();
        container.RegisterSceneObject<ILocationItemIndicatorRegistry, LocationItemIndicatorController>(LifeTime.Global);
        container.RegisterSceneObject<IItemDropper, ItemDropper>(LifeTime.Global);
        container.RegisterSceneObject<IPlayerItemUsageView, PlayerItemUsageView>(LifeTime.Global);

        container.RegisterSingleton<IUpgradableEnvironmentsMediator, UpgradableEnvironmentsMediator>();
        container.RegisterSingleton<IDestroyableObjectsMediator, DestroyableObjectsMediator>();
        container.RegisterSingleton<ICraftIndicatorsMediator, CraftIndicatorsMediator>();
        container.RegisterSingleton<ICraftBonusesProvider, CraftBonusesProvider>();
        container.RegisterSingleton<ICraftRecipeMediator, CraftRecipeMediator>();
        container.RegisterSceneObject<ICraftMachineRegistry, CraftMachineRegistry>(LifeTime.Global);
        // Bound by the closed generic type, so a pool of anything else needs a registration of its
        // own.
        container.RegisterSceneObject<IUniversalPool<CraftIndicator>, CraftIndicatorPool>(LifeTime.Global);

        container.RegisterSingleton<ICutscenePlayer, CutscenePlayer>();

        container.RegisterSingleton<IHiveObjectsProvider, HiveObjectsProvider>();
        // The key is the enum member's name, such as "DEAD_ENEMY", and nameof keeps it in step
        // when the member is renamed. A further condition type needs its own line here, or asking
        // for it by name finds nothing from this method. Unlike the services above, these have the
        // scene's lifetime.
        container.RegisterType<IHiveCondition, DeadEnemyHiveCondition>(nameof(HiveConditionType.DEAD_ENEMY), LifeTime.Scene);
        container.RegisterType<IHiveCondition, InteractHiveCondition>(nameof(HiveConditionType.INTERACT_OBJECT), LifeTime.Scene);
        container.RegisterType<IHiveCondition, DistanceHiveCondition>(nameof(HiveConditionType.DISTANCE), LifeTime.Scene);
        container.RegisterType<IHiveCondition, ManualHiveCondition>(nameof(HiveConditionType.MANUAL), LifeTime.Scene);
    }
}
