using Newtonsoft.Json;

namespace AV.Q4.Shared.Configs.Items;

/// <summary>A kind of item. The class follows from the record's "type".</summary>
public abstract class ItemConfig : IConfig
{
    [JsonProperty("id")] public int serverId { get; private set; }

    [JsonProperty("name")] public string id { get; private set; } = "";

    [JsonProperty("type")] public ItemType type { get; private set; }

    [JsonProperty("tier")] public int tier { get; private set; }

    [JsonProperty("title")] public string titleLocKey { get; private set; } = "";

    [JsonProperty("description")] public string descriptionLocKey { get; private set; } = "";

    [JsonProperty("icon")] public string icon { get; private set; } = "";

    /// <summary>What is shown when the item is worn or held.</summary>
    [JsonProperty("prefab")] public string prefab { get; private set; } = "";

    /// <summary>What is shown when the item lies in the world; may be empty.</summary>
    [JsonProperty("dropPrefab")] public string dropPrefab { get; private set; } = "";

    [JsonIgnore] public abstract int maxStackSize { get; }

    [JsonIgnore] public abstract int maxDurability { get; }

    /// <summary>A short text of its values.</summary>
    public abstract string GetInfo();

    public override string ToString() => $"#{serverId}.{id}";

    /// <summary>Rules that only this kind has, after those of all items.</summary>
    internal virtual void Validate() { }

    /// <summary>A record without its block of values would fail much later, far from the file.</summary>
    private protected void Require(object? block, string name) => Rules.Refuse(block == null, $"Item {id} (#{serverId}) has no \"{name}\"");
}

public sealed class ResourceItemConfig : ItemConfig
{
    [JsonProperty("meta")] public ResourceMeta meta { get; private set; } = null!;

    [JsonIgnore] public override int maxStackSize => meta.maxStackCount;

    [JsonIgnore] public override int maxDurability => 0;

    public override string GetInfo() => "Resource";

    public sealed class ResourceMeta
    {
        [JsonProperty] public int maxStackCount { get; private set; }
    }
}

public sealed class FoodItemConfig : ItemConfig
{
    [JsonProperty("meta")] public FoodMeta meta { get; private set; } = null!;

    [JsonProperty("clientMeta")] public FoodClientMeta? clientMeta { get; private set; }

    [JsonIgnore] public int health => meta.health;

    [JsonIgnore] public int hunger => meta.hunger;

    [JsonIgnore] public int thirst => meta.thirst;

    [JsonIgnore] public string useSoundEvent => clientMeta?.useSoundEvent ?? "";

    [JsonIgnore] public override int maxStackSize => meta.maxStackCount;

    [JsonIgnore] public override int maxDurability => 0;

    public override string GetInfo() => $"Health: {health}\nHunger: {hunger}\nThirst: {thirst}\n";

    internal override void Validate() => Rules.Refuse(health < 1, $"Food {id} restores wrong amount of health {health}");

    public sealed class FoodMeta
    {
        [JsonProperty] public int maxStackCount { get; private set; }
        [JsonProperty] public int health { get; private set; }
        [JsonProperty] public int hunger { get; private set; }
        [JsonProperty] public int thirst { get; private set; }
    }

    public sealed class FoodClientMeta
    {
        [JsonProperty] public string useSoundEvent { get; private set; } = "";
    }
}

public sealed class ArmorItemConfig : ItemConfig
{
    [JsonProperty("meta")] public ArmorMeta meta { get; private set; } = null!;

    [JsonIgnore] public int armor => meta.armor;

    [JsonIgnore] public override int maxStackSize => 1;

    [JsonIgnore] public override int maxDurability => meta.durability;

    public override string GetInfo() => $"Armor: {armor}\nDurability: {maxDurability}\n";

    internal override void Validate()
    {
        Rules.Refuse(prefab.IsEmpty(), "Prefab not set for armor " + id);
        Rules.Refuse(meta.durability <= 0, $"Armor {id} should have positive durability");
    }

    public sealed class ArmorMeta
    {
        [JsonProperty("maxStrength")] public int durability { get; private set; }
        [JsonProperty] public int armor { get; private set; }
    }
}

public sealed class BagItemConfig : ItemConfig
{
    [JsonProperty("meta")] public BagMeta meta { get; private set; } = null!;

    /// <summary>Further inventory cells.</summary>
    [JsonIgnore] public int capacity => meta.capacity;

    [JsonIgnore] public override int maxStackSize => 1;

    [JsonIgnore] public override int maxDurability => 0;

    public override string GetInfo() => $"Capacity: {capacity}";

    internal override void Validate() => Rules.Refuse(capacity < 1, $"Bag {id} should have positive capacity");

    public sealed class BagMeta
    {
        [JsonProperty] public int capacity { get; private set; }
    }
}

/// <summary>Speeds up crafts while it is held: each unit for some hours.</summary>
public sealed class CraftBonusResourceItemConfig : ItemConfig
{
    [JsonProperty("meta")] public BonusMeta meta { get; private set; } = null!;

    [JsonIgnore] public override int maxStackSize => meta.limit;

    [JsonIgnore] public override int maxDurability => 0;

    public override string GetInfo() => "CraftBonusResource";

    internal override void Validate()
    {
        Rules.Refuse(meta.duration <= 0, "Consumption rate must be positive for item " + id);
        Rules.Refuse(meta.bonus <= 0, "Bonus must be positive for item " + id);
    }

    public sealed class BonusMeta
    {
        [JsonProperty] public int limit { get; private set; }

        /// <summary>Hours that one unit lasts.</summary>
        [JsonProperty] public float duration { get; private set; }

        /// <summary>Share of the time that is saved meanwhile.</summary>
        [JsonProperty] public float bonus { get; private set; }
    }
}

/// <summary>Needed to start a craft holiday.</summary>
public sealed class CraftHolidayResourceItemConfig : ItemConfig
{
    [JsonProperty("meta")] public HolidayMeta meta { get; private set; } = null!;

    [JsonIgnore] public override int maxStackSize => meta.limit;

    [JsonIgnore] public override int maxDurability => 0;

    public override string GetInfo() => "CraftHolidayResource";

    public sealed class HolidayMeta
    {
        [JsonProperty] public int limit { get; private set; }
    }
}
