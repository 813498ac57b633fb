/*
 * Defines the behaviour of each kind of item as a thin view over a shared config and a state
 * record. Init binds the two, and until then most properties would fail on null. StackableItem
 * adds the arithmetic of stacks, and WeaponItem and ToolItem add durability. GetInfo builds the
 * tooltip through Tip, with an English text to fall back on.
 */
using System.Globalization;
using Quarry.Engine;

namespace AV.Q4.Shared.Core.Items;

/// <summary>What all kinds of items share; <typeparamref name="T"/> is the kind's config.</summary>
public abstract class Item<T> : IItem where T : ItemConfig
{
    public T itemConfig { get; private set; } = null!;

    /// <summary>
    /// Read from the config because one class can serve several types, as with armor and weapons.
    /// </summary>
    public virtual ItemType type => itemConfig.type;

    public string id => itemConfig.id;

    public string icon => itemConfig.icon;

    public virtual bool isUnfilledStack => false;

    public virtual int availableStackCapacity => 0;

    public int count => itemState.count;

    public ItemConfig config => itemConfig;

    /// <summary>
    /// The same object that GetState hands out, so a change to it shows in the item at once.
    /// </summary>
    private protected ItemState itemState { get; set; } = null!;

    public virtual void Init(ItemConfig config, ItemState itemState)
    {
        // Throws when the config is of another kind than the class expects.
        itemConfig = (T)config;
        this.itemState = itemState;
    }

    public ItemState GetState() => itemState;

    public abstract string GetInfo();

    /// <summary>The English stands in where nobody has loaded texts: the rules run without any.</summary>
    protected static string Tip(string key, string english, params object?[] values) =>
        new LocalizedString(LocalizationExtensions.UI_TABLE, "tip_" + key, values) { Otherwise = english }.ToString();
}

public abstract class StackableItem<T>(ItemType type) : Item<T>, IMutableItem where T : ItemConfig
{
    /// <summary>
    /// Fixed by the constructor, so it can be read even before Init.
    /// </summary>
    public override ItemType type { get; } = type;

    /// <summary>
    /// With a maximum of 20 and a count of 15 there is room for 5. An item that holds only one
    /// piece never counts as unfilled.
    /// </summary>
    public override bool isUnfilledStack => itemConfig.maxStackSize > 1 && availableStackCapacity > 0;

    public override int availableStackCapacity => itemConfig.maxStackSize - count;

    /// <summary>
    /// Swaps the record instead of copying it: whoever holds the old one no longer shares it with
    /// the item.
    /// </summary>
    public void SetState(ItemState itemState) => this.itemState = itemState;
}

public sealed class ResourceItem() : StackableItem<ResourceItemConfig>(ItemType.RESOURCE)
{
    public override string GetInfo() => Tip("resource", "Use for craft");
}

public sealed class CraftBonusResourceItem() : StackableItem<CraftBonusResourceItemConfig>(ItemType.CRAFT_BONUS_RESOURCE)
{
    public override string GetInfo() => Tip("treat", "Use for craft bonuses");
}

public sealed class CraftHolidayResourceItem() : StackableItem<CraftHolidayResourceItemConfig>(ItemType.CRAFT_HOLIDAY_RESOURCE)
{
    public override string GetInfo() => Tip("holiday", "Use for holidays");
}

public sealed class FoodItem() : StackableItem<FoodItemConfig>(ItemType.FOOD)
{
    public override string GetInfo() =>
        Line("health", "Health +{0}", itemConfig.health, "") + Line("hunger", "Hunger +{0}", itemConfig.hunger, "\n")
            + Line("thirst", "Thirst +{0}", itemConfig.thirst, "\n");

    /// <summary>
    /// A value of zero or less leaves its line out: health 10, hunger 5 and thirst 0 give two
    /// lines.
    /// </summary>
    private static string Line(string key, string english, int value, string start) => value > 0 ? start + Tip(key, english, value) : "";
}

public sealed class ArmorItem : Item<ArmorItemConfig>, IMutableItem
{
    public void SetState(ItemState itemState) => this.itemState = itemState;

    public override string GetInfo() => itemConfig.armor > 0 ? Tip("armor", "Armor: {0}", itemConfig.armor) : "";
}

public sealed class BagItem : Item<BagItemConfig>
{
    /// <summary>
    /// Bags implement neither IMutableItem nor IBreakableItem, so code that tests for these
    /// interfaces passes them over.
    /// </summary>
    public bool isStackable => false;

    public float durability => itemState.strength;

    public int maxDurability => itemConfig.maxDurability;

    public override string GetInfo() => Tip("capacity", "Capacity: {0}", itemConfig.capacity);
}

public class WeaponItem : Item<WeaponItemConfig>, IBreakableItem, IMutableItem
{
    public float durability => itemState.strength;

    public int maxDurability => itemConfig.maxDurability;

    public void SetState(ItemState itemState) => this.itemState = itemState;

    public override string GetInfo()
    {
        // Shown without decimals, so 47.8 reads as 48. The line carries its own line break, so
        // that leaving it out leaves no gap.
        var durabilityLine = this.IsBreakableWeapon()
            ? Tip("durability", "Durability: {0}/{1}", durability.ToString("F0", CultureInfo.InvariantCulture), maxDurability) + "\n" : "";
        // Begins with the break, because the line on critical chance before it has none.
        var clubLine = this.IsBreakableWeapon() ? "\n" + Tip("one_trip", "Lasts one trip") : "";
        return Tip("damage", "Damage: {0}", itemConfig.damage) + "\n" + Tip("rate", "Fire Rate: {0}", itemConfig.fireRate) + "\n"
            + Tip("distance", "Attack Distance: {0}", itemConfig.attackDistance) + "\n" + durabilityLine
                + Tip("crit", "Critical chance: {0}%", itemConfig.criticalChancePercent) + clubLine + "\n";
    }
}

public sealed class ToolItem : WeaponItem
{
    /// <summary>
    /// Hides the weapon's property to give the tool's own config type. Through a WeaponItem
    /// reference the base property is read instead.
    /// </summary>
    public new ToolItemConfig itemConfig { get; private set; } = null!;

    public override void Init(ItemConfig config, ItemState itemState)
    {
        base.Init(config, itemState);
        // The base sets only its own property, so without this line the tool's would stay null.
        // Both point to the same config.
        itemConfig = (ToolItemConfig)config;
    }
}
