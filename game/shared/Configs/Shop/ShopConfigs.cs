/*
 * The shop's configs: categories that list bundles, currencies to pay with, and bundles with the
 * entries they grant. Bundles and their entries are class families whose JSON field "type" goes
 * with a subclass, chosen while loading by the names that ToServerString gives. Each config has a
 * Validate that is run after loading, and a bundle's Validate goes on to its entries. Overrides
 * call the base check first and then add their own. Numbers missing in the JSON stay 0, which the
 * checks for values below 1 refuse.
 */
using System.Runtime.Serialization;
using Newtonsoft.Json;
using Newtonsoft.Json.Converters;

namespace AV.Q4.Shared.Configs.Shop;

/// <summary>
/// Written and read as the EnumMember texts, so changing one of them breaks the JSON that uses it.
/// </summary>
[JsonConverter(typeof(StringEnumConverter))]
public enum ShopBundleType
{
    [EnumMember(Value = "base")] BASE,
    [EnumMember(Value = "chest")] CHEST,
    [EnumMember(Value = "limited")] LIMITED,
}

[JsonConverter(typeof(StringEnumConverter))]
public enum BundleItemType
{
    [EnumMember(Value = "item")] ITEM,
    [EnumMember(Value = "currency")] CURRENCY,
    [EnumMember(Value = "weightedItem")] WEIGHTED_ITEM,
}

/// <summary>A tab of the shop.</summary>
public sealed class ShopCategoryConfig : IConfig
{
    [JsonProperty("id")] public int serverId { get; private set; }
    [JsonProperty("name")] public string id { get; private set; } = "";
    [JsonProperty] public string title { get; private set; } = "";
    [JsonProperty] public string icon { get; private set; } = "";

    /// <summary>String ids of its bundles in the order of display.</summary>
    [JsonProperty] public List<string>? bundles { get; private set; }

    /// <summary>
    /// The id is checked first because the later messages use it to name the category.
    /// </summary>
    internal void Validate()
    {
        Rules.Refuse(id.IsEmpty(), "Shop category config has no id");
        Rules.Refuse(serverId < 1, "Wrong server ID for shop category " + id);
        Rules.Refuse(title.IsEmpty(), $"Shop category {id} has no title");
        Rules.Refuse(icon.IsEmpty(), $"Shop category {id} has no icon");
        // Refuses a missing list, an empty one and one with any empty id; whether a bundle of that
        // id exists is not checked here.
        Rules.Refuse(bundles is not { Count: > 0 } || bundles.Exists(b => b.IsEmpty()), "There are no bundles in the shop config " + id);
    }
}

public sealed class CurrencyConfig : IConfig
{
    [JsonProperty("id")] public int serverId { get; private set; }
    [JsonProperty("name")] public string id { get; private set; } = "";
    [JsonProperty] public string title { get; private set; } = "";
    [JsonProperty] public string icon { get; private set; } = "";

    /// <summary>Counted and spent; other currencies are paid elsewhere.</summary>
    [JsonProperty] public bool usedInWallet { get; private set; }

    internal void Validate()
    {
        Rules.Refuse(id.IsEmpty(), "Currency config have no id");
        Rules.Refuse(serverId < 1, "Wrong server ID for currency " + id);
        Rules.Refuse(title.IsEmpty(), $"Currency {id} have no title");
        Rules.Refuse(icon.IsEmpty(), $"Currency {id} have no icon");
    }
}

/// <summary>Something to buy: everything in it is granted, of the weighted entries one draw.</summary>
public class BaseBundleConfig : IConfig
{
    [JsonProperty("id")] public int serverId { get; private set; }
    [JsonProperty("name")] public string id { get; private set; } = "";
    [JsonProperty] public ShopBundleType type { get; private set; }
    [JsonProperty] public string title { get; private set; } = "";
    [JsonProperty] public string icon { get; private set; } = "";
    [JsonProperty] public string currency { get; private set; } = "";
    [JsonProperty] public int price { get; private set; }
    /// <summary>
    /// The elements are of an abstract type, so reading them needs the BaseBundleItem converter to
    /// be added before the load.
    /// </summary>
    [JsonProperty] public List<BaseBundleItem>? items { get; private set; }

    /// <summary>
    /// Subclasses extend this with their own fields and must keep calling it, or the common fields
    /// and the entries go unchecked.
    /// </summary>
    public virtual void Validate()
    {
        var name = "Shop bundle " + id;
        Rules.Refuse(id.IsEmpty(), "Shop bundle config have no id");
        Rules.Refuse(serverId < 1, "Wrong server ID for shop bundle " + id);
        Rules.Refuse(title.IsEmpty(), name + " have no title");
        Rules.Refuse(icon.IsEmpty(), name + " have no icon");
        Rules.Refuse(currency.IsEmpty(), name + " have no currency");
        // Zero passes, so a bundle can be free; -1 is refused.
        Rules.Refuse(price < 0, name + " price must be positive");
        Rules.Refuse(items is not { Count: > 0 }, name + " items is empty");
        // Runs the override of each entry's own class. Null can't get here as long as Refuse
        // throws on the check above.
        foreach (var item in items!) item.Validate();
    }
}

/// <summary>Draws several of its weighted entries.</summary>
public sealed class ChestBundleConfig : BaseBundleConfig
{
    [JsonProperty] public int itemsCount { get; private set; }

    public override void Validate()
    {
        base.Validate();
        // A chest without itemsCount in its JSON has 0 here and is refused, as it would draw
        // nothing.
        Rules.Refuse(itemsCount < 1, $"Shop bundle {id} items count must be positive");
    }
}

/// <summary>Sold a few times only, until the count is cleared.</summary>
public sealed class LimitedBundleConfig : BaseBundleConfig
{
    [JsonProperty] public int purchasesLimit { get; private set; }

    /// <summary>Seconds after the latest purchase; 0 for never.</summary>
    [JsonProperty] public int limitRefreshTime { get; private set; }

    /// <summary>
    /// Only the limit is required. A limitRefreshTime left out of the JSON is 0, which is the valid
    /// setting for a count that is never cleared.
    /// </summary>
    public override void Validate()
    {
        base.Validate();
        Rules.Refuse(purchasesLimit < 1, $"Shop bundle {id} available count must be positive");
    }
}

/// <summary>
/// The common part of what a bundle grants; how the amount is given, fixed or as a weighted range,
/// is up to the subclass.
/// </summary>
public abstract class BaseBundleItem
{
    /// <summary>String id of the item or currency that is granted.</summary>
    [JsonProperty] public string id { get; private set; } = "";
    [JsonProperty] public BundleItemType type { get; private set; }

    public virtual void Validate() => Rules.Refuse(id.IsEmpty(), $"Shop bundle {id} item config have no id");
}

public sealed class BundleItem : BaseBundleItem
{
    [JsonProperty] public int count { get; private set; }
}

public sealed class CurrencyBundleItem : BaseBundleItem
{
    [JsonProperty] public int count { get; private set; }

    /// <summary>
    /// Adds a lower bound of one piece to the id check, so an entry that grants nothing stops the
    /// load.
    /// </summary>
    public override void Validate()
    {
        base.Validate();
        Rules.Refuse(count < 1, $"Shop bundle {id} item count must be positive");
    }
}

/// <summary>
/// An entry that competes with the other weighted ones of its bundle instead of being granted for
/// certain.
/// </summary>
public sealed class WeightedBundleItem : BaseBundleItem
{
    [JsonProperty] public int weight { get; private set; }
    [JsonProperty] public int minCount { get; private set; }
    [JsonProperty] public int maxCount { get; private set; }

    public override void Validate()
    {
        base.Validate();
        Rules.Refuse(weight < 1, $"Shop bundle {id} item weight must be positive");
        // Together with the next check this keeps 1 <= minCount <= maxCount: 5 to 5 passes, 0 to 5
        // is refused here and 5 to 3 below.
        Rules.Refuse(minCount < 1 || maxCount < 1, $"Shop bundle {id} item count must be positive");
        Rules.Refuse(maxCount < minCount, $"Shop bundle {id} item maxCount must be greater than or equal to minCount");
    }
}

/// <summary>
/// These names are also the keys under which LoadAndValidateBundles registers the subclasses, so a
/// new enum value needs a registration there as well.
/// </summary>
public static class ShopBundleExtensions
{
    public static string ToServerString(this ShopBundleType type) => EnumStrings.Of(type, "Unsupported shop bundle type: ");

    public static string ToServerString(this BundleItemType type) => EnumStrings.Of(type, "Unsupported shop bundle type: ");
}
