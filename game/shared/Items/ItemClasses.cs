/*
 * Ties each listed item type to its config class and its item class, and registers both with a
 * container. The static constructor fills the table once, before first use; RegisterConfigs and
 * RegisterItems then walk it.
 */
namespace AV.Q4.Shared.Core.Items;

/// <summary>Which classes carry the data and the pieces of each type of item.</summary>
public static class ItemClasses
{
    /// <summary>
    /// Field initializers run before the body of the static constructor, so the list exists when
    /// Add is first called.
    /// </summary>
    private static readonly List<(ItemType Type,
        Action<KeelContainer, string> RegisterConfig, Action<KeelContainer, string> RegisterItem)> s_all = [];

    static ItemClasses()
    {
        // A type without an entry here gets neither of its classes registered by this table.
        Add<ResourceItemConfig, ResourceItem>(ItemType.RESOURCE);
        Add<FoodItemConfig, FoodItem>(ItemType.FOOD);
        Add<ArmorItemConfig, ArmorItem>(ItemType.ARMOR_HEAD, ItemType.ARMOR_TORSO, ItemType.ARMOR_LEGS, ItemType.ARMOR_FEET, ItemType.ARMOR_HANDS);
        Add<WeaponItemConfig, WeaponItem>(
            ItemType.WEAPON_CLUB, ItemType.WEAPON_RIFLE, ItemType.WEAPON_FISTS, ItemType.WEAPON_SHOTGUN, ItemType.WEAPON_PISTOL);
        Add<ToolItemConfig, ToolItem>(ItemType.WEAPON_CLUB_TOOL);
        Add<BagItemConfig, BagItem>(ItemType.BAG);
        Add<CraftBonusResourceItemConfig, CraftBonusResourceItem>(ItemType.CRAFT_BONUS_RESOURCE);
        Add<CraftHolidayResourceItemConfig, CraftHolidayResourceItem>(ItemType.CRAFT_HOLIDAY_RESOURCE);
    }

    /// <summary>By the names that types have in files.</summary>
    public static void RegisterConfigs(KeelContainer container)
    {
        foreach (var (type, register, _) in s_all) register(container, type.ToServerString());
    }

    public static void RegisterItems(KeelContainer container)
    {
        // ItemFactory asks for items by this same type.ToString(), so the two must stay alike.
        foreach (var (type, _, register) in s_all) register(container, type.ToString());
    }

    private static void Add<TConfig, TItem>(params ReadOnlySpan<ItemType> types) where TConfig : ItemConfig, new() where TItem : class, IItem, new()
    {
        foreach (var type in types)
        {
            // The classes are fixed here, while they are still known as type parameters; the name
            // is passed in later because configs and items use different ones.
            s_all.Add((type, static (c, name) => c.RegisterType<ItemConfig, TConfig>(name), static (c, name) => c.RegisterType<IItem, TItem>(name)));
        }
    }
}
