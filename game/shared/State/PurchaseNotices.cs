namespace AV.Q4.Shared.Shop;

public interface IReadOnlyPurchasedItemNotify
{
    int id { get; }

    int count { get; }

    BundleItemType type { get; }
}

/// <summary>What a purchase gave, for the window that shows it.</summary>
public interface IReadOnlyPurchasedBundleNotify
{
    IEnumerable<IReadOnlyPurchasedItemNotify> readOnlyItems { get; }
}

public sealed record PurchasedItemNotify(int id, int count, BundleItemType type) : IReadOnlyPurchasedItemNotify;

public sealed class PurchasedBundleNotify : IReadOnlyPurchasedBundleNotify
{
    public List<PurchasedItemNotify> items { get; set; } = [];

    public IEnumerable<IReadOnlyPurchasedItemNotify> readOnlyItems => items;

    public void AddItem(int id, int count, BundleItemType type) => items.Add(new PurchasedItemNotify(id, count, type));
}
