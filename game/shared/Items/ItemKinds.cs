using System.Globalization;

namespace AV.Q4.Shared.Core.Items;

/// <summary>What all kinds of items share; <typeparamref name="T"/> is the kind's config.</summary>
public abstract class Item<T> : IItem where T : ItemConfig
{
    public T itemConfig { get; private set; } = null!;

    public virtual ItemType type => itemConfig.type;

    public string id => itemConfig.id;

    public string icon => itemConfig.icon;

    public virtual bool isUnfilledStack => false;

    public virtual int availableStackCapacity => 0;

    public int count => itemState.count;

    public ItemConfig config => itemConfig;

    private protected ItemState itemState { get; set; } = null!;

    public virtual void Init(ItemConfig config, ItemState itemState)
    {
        itemConfig = (T)config;
        this.itemState = itemState;
    }

    public ItemState GetState() => itemState;

    public abstract string GetInfo();
}

public abstract class StackableItem<T>(ItemType type) : Item<T>, IMutableItem where T : ItemConfig
{
    public override ItemType type { get; } = type;

    public override bool isUnfilledStack => itemConfig.maxStackSize > 1 && availableStackCapacity > 0;

    public override int availableStackCapacity => itemConfig.maxStackSize - count;

    public void SetState(ItemState itemState) => this.itemState = itemState;
}

public sealed class ResourceItem() : StackableItem<ResourceItemConfig>(ItemType.RESOURCE)
{
    public override string GetInfo() => "Use for craft";
}

public sealed class CraftBonusResourceItem() : StackableItem<CraftBonusResourceItemConfig>(ItemType.CRAFT_BONUS_RESOURCE)
{
    public override string GetInfo() => "Use for craft bonuses";
}

public sealed class CraftHolidayResourceItem() : StackableItem<CraftHolidayResourceItemConfig>(ItemType.CRAFT_HOLIDAY_RESOURCE)
{
    public override string GetInfo() => "Use for holidays";
}

public sealed class FoodItem() : StackableItem<FoodItemConfig>(ItemType.FOOD)
{
    public override string GetInfo() =>
        Line("Health +", itemConfig.health, "") + Line("Hunger +", itemConfig.hunger, "\n") + Line("Thirst +", itemConfig.thirst, "\n");

    private static string Line(string name, int value, string start) => value > 0 ? start + name + value : "";
}

public sealed class ArmorItem : Item<ArmorItemConfig>, IMutableItem
{
    public void SetState(ItemState itemState) => this.itemState = itemState;

    public override string GetInfo() => "Armor: " + itemConfig.armor;
}

public sealed class BagItem : Item<BagItemConfig>
{
    public bool isStackable => false;

    public float durability => itemState.strength;

    public int maxDurability => itemConfig.maxDurability;

    public override string GetInfo() => "Capacity: " + itemConfig.capacity;
}

public class WeaponItem : Item<WeaponItemConfig>, IBreakableItem, IMutableItem
{
    public float durability => itemState.strength;

    public int maxDurability => itemConfig.maxDurability;

    public void SetState(ItemState itemState) => this.itemState = itemState;

    public override string GetInfo()
    {
        var durabilityLine = this.IsBreakableWeapon() ? string.Create(CultureInfo.InvariantCulture, $"Durability: {durability:F0}/{maxDurability}\n") : "";
        return string.Create(
            CultureInfo.InvariantCulture,
            $"Damage: {itemConfig.damage}\nFire Rate: {itemConfig.fireRate}\nAttack Distance: {itemConfig.attackDistance}\n{durabilityLine}Critical chance: {itemConfig.criticalChancePercent}%\n");
    }
}

public sealed class ToolItem : WeaponItem
{
    public new ToolItemConfig itemConfig { get; private set; } = null!;

    public override void Init(ItemConfig config, ItemState itemState)
    {
        base.Init(config, itemState);
        itemConfig = (ToolItemConfig)config;
    }
}
