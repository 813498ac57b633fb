/*
 * Fills the rules' container with their services and links it to the configs in the client's
 * container. General services are registered here by type, while items, quest steps and ability
 * effects are registered by their own helpers. Settings and config storages are borrowed: the
 * rules get the client's objects and make none themselves. The client must therefore have them
 * registered and must outlive their use by the rules.
 */
using AV.Q4.Server.Steps;
using AV.Q4.Server.Serialization;

namespace AV.Q4.Server;

/// <summary>
/// What the rules need in their own container, besides an <see cref="ICloudSave"/>. The configs belong to the client's; both
/// see the same ones.
/// </summary>
public static class RulesRegistrations
{
    public static KeelContainer RegisterRules(this KeelContainer container, KeelContainer client)
    {
        container.RegisterSingleton<GameStateSerializer>();
        container.RegisterSingleton<SerializationFactory>();
        container.RegisterSingleton<IServerApi, ServerApi>();
        container.RegisterSingleton<IRandomGenerator, RandomGenerator>();
        container.RegisterSingleton<ITimeProvider, BaseTimeProvider>();
        container.RegisterSingleton<IGameMath, GameMath>();
        container.RegisterSingleton<IItemFactory, ItemFactory>();
        ItemClasses.RegisterItems(container);
        QuestSteps.Register(container);
        AbilityEffectConfigInitializer.RegisterEffects(container);

        // A config type that the rules begin to use needs its own line here.
        Borrow<IGameSettings>();
        Borrow<IConfigStorage<RegionConfig>>();
        Borrow<IConfigStorage<LocationConfig>>();
        Borrow<IConfigStorage<CharacterConfig>>();
        Borrow<IConfigStorage<ItemConfig>>();
        Borrow<IConfigStorage<IAbilityConfig>>();
        Borrow<IConfigStorage<IAbilityEffectConfig>>();
        Borrow<IConfigStorage<ArmorDurabilityTier>>();
        Borrow<IConfigStorage<WeaponDurabilityTier>>();
        Borrow<IConfigStorage<CraftMachineConfig>>();
        Borrow<IConfigStorage<CraftRecipeConfig>>();
        Borrow<IConfigStorage<DifficultLevelConfig>>();
        Borrow<IConfigStorage<UpgradableEnvironmentConfig>>();
        Borrow<IConfigStorage<IContainerReward>>();
        Borrow<IConfigStorage<QuestConfig>>();
        Borrow<IConfigStorage<CurrencyConfig>>();
        Borrow<IConfigStorage<BaseBundleConfig>>();
        Borrow<IConfigStorage<HolidayConfig>>();
        return container;

        // Looks T up in the client's container. The external lifetime matches the ownership: the
        // client's container made the object, not this one.
        void Borrow<T>() => container.RegisterSingleton(() => client.Resolve<T>(), LifeTime.External);
    }
}
