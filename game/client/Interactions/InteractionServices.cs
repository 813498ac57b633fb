/*
 * Binds the interfaces of the interaction system to their classes in one call to Register. The
 * manager, factory, settings and resource classes are registered as singletons, conditions are
 * registered by name, and the icon, outline and indicator objects are scene objects with a global
 * lifetime. Interactivity later looks the conditions up by those names.
 */
using AV.Q4.Client.Core.InteractiveObjects.Conditions;

namespace AV.Q4.Client.Core.InteractiveObjects;

public static class InteractionServices
{
    public static void Register(KeelContainer container)
    {
        container.RegisterSingleton<InteractionManager>();
        // Both interfaces are aliases of the manager registered above, so one object is meant to
        // answer for both.
        container.RegisterAlias<IInteractionManager, InteractionManager>();
        container.RegisterAlias<INearestInteractiveObjectProvider, InteractionManager>();
        container.RegisterSingleton<IInteractionFactory, InteractionFactory>();
        container.RegisterSingleton<IInteractionSettingsProvider, InteractionSettingsProvider>();
        container.RegisterSingleton<IInteractionResourceLoader, InteractionResourceLoader>();
        container.RegisterSingleton<IInteractionResourceChanger, InteractionResourceChanger>();
        container.RegisterSingleton<LocationPayout>();

        // Conditions of all other kinds can only be authored on an object.
        container.RegisterType<BaseInteractiveObjectCondition, ContainsItemInteractiveObjectCondition>(
            nameof(InteractionConditionType.CONTAINS_ITEM));
        // The name has to equal what ToString gives for the condition's type, here CONSUME_ITEM,
        // because Interactivity asks by that text. A type with no name here is logged there and
        // left out.
        container.RegisterType<BaseInteractiveObjectCondition, ConsumeItemInteractiveObjectCondition>(nameof(InteractionConditionType.CONSUME_ITEM));
        container.RegisterType<BaseInteractiveObjectCondition, NoCombatInteractiveObjectCondition>(nameof(InteractionConditionType.NO_COMBAT));

        container.RegisterSceneObject<IInteractionIconProvider, InteractionIconProvider>(LifeTime.Global);
        container.RegisterSceneObject<IInteractiveOutlineRegistry, InteractiveOutlineController>(LifeTime.Global);
        container.RegisterSceneObject<IUniversalPool<InteractiveIndicator>, InteractiveIndicatorPool>(LifeTime.Global);
        container.RegisterSceneObject<IUniversalPool<ObstacleIndicator>, ObstacleIndicatorPool>(LifeTime.Global);
    }
}
