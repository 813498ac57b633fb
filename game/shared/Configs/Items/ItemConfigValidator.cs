/*
 * Checks each item of a storage and stops at the first broken rule with an exception. Shared rules
 * come first, then the item's own Validate, which may therefore rely on the id and, for the kinds
 * listed in MetaOf, on meta.
 */
namespace AV.Q4.Shared.Configs.Items;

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
        // Must precede the stack size check, since several kinds compute maxStackSize from meta
        // and would throw a NullReferenceException.
        Rules.Refuse(MetaOf(item) == null, $"Item {item.id} (#{item.serverId}) has no \"meta\"");
        Rules.Refuse(item.maxStackSize < 1, "Stack size must be positive for item " + item.id);
        // An id containing "Default", in exactly this case, may go without an icon.
        Rules.Refuse(item.icon.IsEmpty() && !item.id.Contains("Default", StringComparison.Ordinal), "Icon not set for item " + item.id);
        item.Validate();
    }

    /// <summary>
    /// Tools match the weapon case. A kind not listed returns the item itself and so passes the
    /// null check; add new kinds with a meta here.
    /// </summary>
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
