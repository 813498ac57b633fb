/*
 * Loads the shop's categories, currencies and bundles, each from its own JSON file, and validates
 * every entry before returning the storage. Categories and currencies are plain classes and need
 * no preparation. Bundles and their entries come in several classes, so these are registered by
 * type name and the converters are set before the file is read.
 */
namespace AV.Q4.Shared.Configs.Shop;

public static class ShopConfigsInitializer
{
    private const string CATEGORIES_FILE = "Shop.json";
    private const string CURRENCIES_FILE = "Currencies.json";
    private const string BUNDLES_FILE = "ShopBundles.json";

    public static IConfigStorage<ShopCategoryConfig> LoadAndValidateCategories(KeelContainer container)
    {
        var categories = container.Resolve<ConfigLoader>().LoadArray<ShopCategoryConfig>(CATEGORIES_FILE);
        foreach (var category in categories.GetConfigs()) category.Validate();
        return categories;
    }

    public static IConfigStorage<CurrencyConfig> LoadAndValidateCurrencies(KeelContainer container)
    {
        var currencies = container.Resolve<ConfigLoader>().LoadArray<CurrencyConfig>(CURRENCIES_FILE);
        foreach (var currency in currencies.GetConfigs()) currency.Validate();
        return currencies;
    }

    public static IConfigStorage<BaseBundleConfig> LoadAndValidateBundles(KeelContainer container)
    {
        // Registered by name, because one base type has several classes; without its name here a
        // type can't be resolved.
        container.RegisterType<BaseBundleItem, BundleItem>(BundleItemType.ITEM.ToServerString());
        container.RegisterType<BaseBundleItem, CurrencyBundleItem>(BundleItemType.CURRENCY.ToServerString());
        container.RegisterType<BaseBundleItem, WeightedBundleItem>(BundleItemType.WEIGHTED_ITEM.ToServerString());
        container.RegisterType<BaseBundleConfig, BaseBundleConfig>(ShopBundleType.BASE.ToServerString());
        container.RegisterType<BaseBundleConfig, ChestBundleConfig>(ShopBundleType.CHEST.ToServerString());
        container.RegisterType<BaseBundleConfig, LimitedBundleConfig>(ShopBundleType.LIMITED.ToServerString());
        // The converter list is static and may still hold those of another load, so it is cleared
        // first. Both converters are needed, since the entries are nested in the bundles.
        JsonObjectDeserializer.ClearConverters();
        JsonObjectDeserializer.AddConverter(new JsonCreationConverter<BaseBundleConfig>(container));
        JsonObjectDeserializer.AddConverter(new JsonCreationConverter<BaseBundleItem>(container));
        var bundles = container.Resolve<ConfigLoader>().LoadArray<BaseBundleConfig>(BUNDLES_FILE);
        foreach (var bundle in bundles.GetConfigs()) bundle.Validate();
        return bundles;
    }
}
