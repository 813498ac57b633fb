/*
 * Registers the item classes, reads the records, attaches finishing moves to the weapons and lets
 * ItemConfigValidator check the outcome before returning it. The order matters, because reading
 * the moves replaces the JSON converter that items need. Reading from a string skips the moves, so
 * the weapons' fatalities stay null there.
 */
namespace AV.Q4.Shared.Configs.Items;

/// <summary>Loads all items together with the finishing moves of the weapons.</summary>
public static class ItemConfigInitializer
{
    public static IConfigStorage<ItemConfig> LoadItemConfigs(KeelContainer container)
    {
        Prepare(container);
        var items = container.Resolve<ConfigLoader>().LoadArray<ItemConfig>("InventoryItems.json");
        // Runs before validation, so a weapon may still lack its meta; the null check inside lets
        // the validator report that record by name.
        BindFatalities(container, items);
        ItemConfigValidator.Validate(items);
        return items;
    }

    /// <summary>Without finishing moves.</summary>
    public static IConfigStorage<ItemConfig> LoadItemConfigsFromJson(KeelContainer container, string json)
    {
        Prepare(container);
        var items = container.Resolve<ConfigLoader>().LoadArrayFromJsonLine<ItemConfig>(json);
        ItemConfigValidator.Validate(items);
        return items;
    }

    private static void Prepare(KeelContainer container)
    {
        ItemClasses.RegisterConfigs(container);
        JsonObjectDeserializer.ClearConverters();
        JsonObjectDeserializer.AddConverter(new JsonCreationConverter<ItemConfig>(container));
    }

    private static void BindFatalities(KeelContainer container, IConfigStorage<ItemConfig> items)
    {
        var moves = FatalityConfigInitializer.LoadConfigs(container);
        // ConfigInitializer registers just the items it gets back, so the moves must enter the
        // container here.
        container.RegisterInstance(moves);
        var byWeapon = moves.GetSortedFatalities();
        foreach (var weapon in items.GetConfigs().OfType<WeaponItemConfig>())
        {
            // An unknown name is reported by the storage; a hole in the list would crash whoever reads it.
            if (weapon.meta?.overrideFatalities is { Count: > 0 } names)
                weapon.fatalities = [.. names.Select(n => moves.GetConfig(n)).OfType<IFatalityConfig>()];
            else if (byWeapon.TryGetValue(weapon.type, out var list)) weapon.fatalities = [.. list];
        }
    }
}
