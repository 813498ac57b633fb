namespace AV.Q4.Shared.Core.Items;

/// <summary>What one cell holds: a stack, a weapon, a piece of clothing.</summary>
public interface IItem
{
    ItemType type { get; }

    string id { get; }

    string icon { get; }

    bool isUnfilledStack { get; }

    int availableStackCapacity { get; }

    int count { get; }

    ItemConfig config { get; }

    void Init(ItemConfig config, ItemState itemState);

    /// <summary>The record itself, not a copy.</summary>
    ItemState GetState();

    /// <summary>A few lines for the tooltip.</summary>
    string GetInfo();
}

/// <summary>Its count can be changed in place.</summary>
public interface IMutableItem
{
    void SetState(ItemState itemState);
}

public interface IBreakableItem
{
    float durability { get; }

    /// <summary>-1 for an item that never breaks.</summary>
    int maxDurability { get; }
}

public static class ItemExtensions
{
    public const float MIN_DURABILITY = 1;

    public static bool IsWeapon(this IItem item) => item.type.IsWeapon();

    public static bool IsArmor(this IItem item) => item.type.IsArmor();

    public static bool IsFood(this IItem item) => item.type.IsFood();

    public static bool IsResouces(this IItem item) => item.type.IsResources();

    public static bool IsBag(this IItem item) => item.type.IsBag();

    public static bool IsStackable(this IItem item) => item.config.IsStackable();

    public static float GetNormalizedDurability(this IBreakableItem item) => item.durability / item.maxDurability;

    public static bool IsBroken(this IBreakableItem item) => item.maxDurability != -1 && item.durability < MIN_DURABILITY;

    public static string GetName(this WeaponItem? weapon) => weapon?.id ?? "fists";

    public static bool IsBreakableWeapon(this IItem item) => item.type.IsBreakableWeapon();
}
