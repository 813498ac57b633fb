namespace AV.Q4.Shared.Configs.Items;

/// <summary>Loads all items together with the finishing moves of the weapons.</summary>
public static class ItemConfigInitializer
{
    public static IConfigStorage<ItemConfig> LoadItemConfigs(KeelContainer container)
    {
        ItemClasses.RegisterConfigs(container);
        JsonObjectDeserializer.ClearConverters();
        JsonObjectDeserializer.AddConverter(new JsonCreationConverter<ItemConfig>(container));
        var items = container.Resolve<ConfigLoader>().LoadArray<ItemConfig>("InventoryItems.json");
        BindFatalities(container, items);
        ItemConfigValidator.Validate(items);
        return items;
    }

    private static void BindFatalities(KeelContainer container, IConfigStorage<ItemConfig> items)
    {
        var moves = FatalityConfigInitializer.LoadConfigs(container);
        container.RegisterInstance(moves);
        var byWeapon = moves.GetSortedFatalities();
        foreach (var weapon in items.GetConfigs().OfType<WeaponItemConfig>())
        {
            // An unknown name is reported by the storage; a hole in the list would crash whoever reads it.
            if (weapon.meta?.overrideFatalities is { Count: > 0 } names) weapon.fatalities = [.. names.Select(n => moves.GetConfig(n)).OfType<IFatalityConfig>()];
            else if (byWeapon.TryGetValue(weapon.type, out var list)) weapon.fatalities = [.. list];
        }
    }
}

public static class ItemConfigValidator
{
    public static void Validate(IConfigStorage<ItemConfig> storage)
    {
        foreach (var item in storage.GetConfigs()) Validate(item);
    }

    private static void Validate(ItemConfig item)
    {
        Rules.Refuse(item.serverId < 1, $"ServerId must be positive {item.serverId}");
        Rules.Refuse(item.id.IsEmpty(), $"Id not set for item with server Id {item.serverId}");
        Rules.Refuse(item.titleLocKey.IsEmpty(), "Title localization key not set for item " + item.id);
        Rules.Refuse(item.descriptionLocKey.IsEmpty(), "Description localization key not set for item " + item.id);
        Rules.Refuse(item.tier < 1, "Tier must be positive for item " + item.id);
        Rules.Refuse(MetaOf(item) == null, $"Item {item.id} (#{item.serverId}) has no \"meta\"");
        Rules.Refuse(item.maxStackSize < 1, "Stack size must be positive for item " + item.id);
        Rules.Refuse(item.icon.IsEmpty() && !item.id.Contains("Default", StringComparison.Ordinal), "Icon not set for item " + item.id);
        item.Validate();
    }

    private static object? MetaOf(ItemConfig item) => item switch
    {
        ResourceItemConfig c => c.meta,
        FoodItemConfig c => c.meta,
        ArmorItemConfig c => c.meta,
        WeaponItemConfig c => c.meta,
        BagItemConfig c => c.meta,
        CraftBonusResourceItemConfig c => c.meta,
        CraftHolidayResourceItemConfig c => c.meta,
        _ => item,
    };
}
