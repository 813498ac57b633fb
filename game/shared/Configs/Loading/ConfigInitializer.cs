/*
 * Fills the container with the storages and settings that make up the game's configuration. Each
 * family's initializer gets the container, and its result is registered; settings and durability
 * tiers are read here directly through ConfigLoader. An exception on the way ends the run, leaving
 * the earlier registrations in place and the later ones undone.
 */
namespace AV.Q4.Shared.Configs;

/// <summary>
/// Loads every config file once, behind the loading screen. The order is fixed: later families refer to earlier ones, and
/// the converters in force while a file is read belong to its family.
/// </summary>
public static class ConfigInitializer
{
    public static void LoadConfigs(KeelContainer container)
    {
        // The item initializer resolves ConfigLoader from the container itself, so it has to be
        // registered before the first load.
        container.RegisterSingleton<ConfigLoader>(LifeTime.Scene);
        var loader = container.Resolve<ConfigLoader>();

        container.RegisterInstance(ItemConfigInitializer.LoadItemConfigs(container));
        container.RegisterInstance(CharacterConfigInitializer.LoadCharacterConfigs(container));
        container.RegisterInstance(CharacterConfigInitializer.LoadHordeCharacterConfigs(container));
        container.RegisterInstance(ShopConfigsInitializer.LoadAndValidateCategories(container));
        container.RegisterInstance(ShopConfigsInitializer.LoadAndValidateCurrencies(container));
        container.RegisterInstance(ShopConfigsInitializer.LoadAndValidateBundles(container));
        ConditionExtensions.RegisterTypes(container);
        container.RegisterInstance(RewardGroupConfigInitializer.LoadAndValidateRewardGroups(container));
        container.RegisterInstance(RewardGroupConfigInitializer.LoadAndValidateContainerReward(container));
        container.RegisterInstance(LocationConfigInitializer.LoadDifficultConfigs(container));
        container.RegisterInstance(LocationConfigInitializer.LoadAndValidateLocationConfigs(container));
        container.RegisterInstance(QuestsConfigInitializer.LoadAndValidate(container));
        container.RegisterInstance<IGameSettings>(LoadSettings(container, loader));

        // Validation stands between reading and registering; keep that order, so that an exception
        // from it leaves the tiers out of the container.
        var armor = loader.LoadArray<ArmorDurabilityTier>("ArmorDurabilityTiers.json");
        DurabilityTiersConfigValidator.Validate(armor);
        container.RegisterInstance(armor);
        var weapons = loader.LoadArray<WeaponDurabilityTier>("WeaponDurabilityTiers.json");
        DurabilityTiersConfigValidator.Validate(weapons);
        container.RegisterInstance(weapons);

        container.RegisterInstance(CraftConfigInitializer.LoadAndValidateCraftRecipes(container));
        container.RegisterInstance(CraftConfigInitializer.LoadAndValidateCraftMachines(container));
        container.RegisterInstance(HolidayConfigInitializer.LoadConfigs(container));
        container.RegisterInstance(UpgradableEnvironmentConfigInitializer.LoadAndValidateUpgradableEnvironments(container));
    }

    private static GameSettings LoadSettings(KeelContainer container, ConfigLoader loader)
    {
        // The registered names are those of the enum members, and the converter added below is
        // given this same container. CONTAINS_ITEM and CONSUME_ITEM share one class, while
        // NO_COMBAT uses the base class itself.
        container.RegisterType<BaseInteractionCondition>(nameof(InteractionConditionType.NO_COMBAT));
        container.RegisterType<BaseInteractionCondition, ItemInteractionCondition>(nameof(InteractionConditionType.CONTAINS_ITEM));
        container.RegisterType<BaseInteractionCondition, ItemInteractionCondition>(nameof(InteractionConditionType.CONSUME_ITEM));
        JsonObjectDeserializer.ClearConverters();
        JsonObjectDeserializer.AddConverter(new JsonCreationConverter<BaseInteractionCondition>(container));
        // Read may return null, which would otherwise surface only in BindAbilities or Validate;
        // the exception names the file instead.
        var settings = loader.Read<GameSettings>("GameSettings.json") ?? throw new ConfigLoadingException("The file is empty", "GameSettings.json");
        GameSettings.BindAbilities(container, settings);
        GameSettings.Validate(settings);
        return settings;
    }
}
