using System.Globalization;

namespace AV.Q4.Client.Core.Items;

internal static class ItemLists
{
    /// <summary>In words: "Steel (12), Axe".</summary>
    /// <param name="items">Item server id to count.</param>
    public static string Name(IReadOnlyDictionary<int, int> items, IConfigStorage<ItemConfig> configs) =>
        string.Join(", ", items.Select(i => configs.GetConfig(i.Key) is { } item ? Name(item, i.Value) : ""));

    public static string Name(ItemConfig item, int count)
    {
        var name = item.GetLocalizedTitle().ToString();
        return count > 1 ? string.Create(CultureInfo.InvariantCulture, $"{name} ({count})") : name;
    }
}
