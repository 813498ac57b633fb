/*
 * Binds the services that windows have in common to one container, so that windows can ask for
 * interfaces and needn't know the implementations. Pools, views and the QTE parts are registered
 * as scene objects with global lifetime, the controllers, providers and storages as singletons. A
 * new shared service belongs here in whichever of the two groups fits it.
 */
using AV.Q4.Client.Core.Containers;
using AV.Q4.Client.Core.Craft;
using AV.Q4.Client.Core.Dressing;
using AV.Q4.Client.Core.Items;
using AV.Q4.Client.Core.Shop;
using AV.Q4.Client.Core.UI.GlobalMap;

namespace AV.Q4.Client.Core.UI;

/// <summary>What the windows share.</summary>
public static class WindowServices
{
    public static void Register(KeelContainer container)
    {
        // The pools share one generic interface, so the element type alone tells them apart:
        // whoever needs item views asks for IUniversalPool of ItemView2D.
        container.RegisterSceneObject<IUniversalPool<ItemView2D>, ItemView2DPool>(LifeTime.Global);
        container.RegisterSceneObject<IEquipmentView3D, EquipmentView3D>(LifeTime.Global);
        container.RegisterSceneObject<IUniversalPool<HealthbarSegment>, HealthbarSegmentPool>(LifeTime.Global);
        container.RegisterSceneObject<IUniversalPool<HealthbarPanel>, HealthbarPanelPool>(LifeTime.Global);
        // Registered under its own type and with a name, unlike the pooled health bars above.
        container.RegisterSceneObject<FixedScreenHealthbarPanel>("BossBar", LifeTime.Global);
        container.RegisterSceneObject<IUniversalPool<SpeechBubble>, SpeechBubblePool>(LifeTime.Global);
        container.RegisterSceneObject<IUniversalPool<QteButton>, QteButtonsPool>(LifeTime.Global);
        container.RegisterSceneObject<IQteSystem, QteSystem>(LifeTime.Global);
        container.RegisterSceneObject<IQteIconProvider, QteIconProvider>(LifeTime.Global);
        container.RegisterSingleton<ISpeechBubbleManager, SpeechBubbleManager>();
        container.RegisterSingleton<ISpeechBubbleStorage, SpeechBubbleStorage>();
        container.RegisterSceneObject<ITutorialVisuals, TutorialVisuals>(LifeTime.Global);
        container.RegisterSingleton<IItemSelectorController, ItemSelectorAggregator>();
        container.RegisterSingleton<IGlobalMapSelection, GlobalMapSelection>();
        container.RegisterSingleton<IActiveCraftMachineProvider, ActiveCraftMachineProvider>();
        container.RegisterSingleton<ICraftStarter, CraftStarter>();
        // Has no interface here, so it is asked for by its class.
        container.RegisterSingleton<ItemOrigins>();
        container.RegisterSingleton<IPurchasingProvider, PurchasingProvider>();
    }
}
