namespace AV.Q4.Server;

/// <summary>Bundles for the game's own currencies.</summary>
public sealed partial class ServerApi
{
    public bool TryBuyBundle(int bundleId, out IReadOnlyPurchasedBundleNotify? bundleNotify)
    {
        bundleNotify = null;
        UpdateLimitedBundles();
        if (bundleConfigs.GetConfig(bundleId) is not { } bundle || currencyConfigs.GetConfig(bundle.currency) is not { } currency) return false;
        var profile = m_gameState.playerProfile;
        if (currency.usedInWallet && profile.GetCurrencyCount(currency.serverId) < bundle.price) return Refuse("Not enough currency! ");
        var limited = bundle as LimitedBundleConfig;
        var bought = profile.purchasedLimitedBundles.GetValueOrDefault(bundleId);
        if (limited != null && bought?.count >= limited.purchasesLimit) return Refuse($"Limited bundle {bundle.id} is out of limit");

        var notice = Draw(bundle);
        // Drawn first and paid last, so that nothing is lost for want of room.
        if (!HasRoomFor(notice.items.Where(i => i.type != BundleItemType.CURRENCY).Select(i => (i.id, i.count))))
        {
            m_log.Info($"There is no room for bundle {bundle.id}");
            return false;
        }
        Grant(notice);
        if (limited != null)
        {
            bought ??= profile.purchasedLimitedBundles[bundleId] = new PurchasedLimitedBundle();
            (bought.count, bought.purchasingTime) = (bought.count + 1, now);
        }
        if (currency.usedInWallet) profile.availableCurrencies[currency.serverId] = profile.GetCurrencyCount(currency.serverId) - bundle.price;
        profile.NotifyUpdated();
        SaveGameState();
        bundleNotify = notice;
        return true;
    }

    /// <summary>Gives limits back whose time is over.</summary>
    public void UpdateLimitedBundles()
    {
        var bundles = m_gameState.playerProfile.purchasedLimitedBundles;
        var isChanged = false;
        foreach (var (id, bought) in bundles.ToList())
        {
            if (bundleConfigs.GetConfig(id) is not LimitedBundleConfig { limitRefreshTime: not 0 } limited) continue;
            if (IsOver(bought.purchasingTime, limited.limitRefreshTime)) isChanged |= bundles.Remove(id);
        }
        if (isChanged) SaveGameState();
    }

    private PurchasedBundleNotify Draw(BaseBundleConfig bundle)
    {
        var notice = new PurchasedBundleNotify();
        var items = bundle.items ?? [];
        foreach (var item in items.OfType<BundleItem>())
        {
            if (itemConfigs.GetConfig(item.id) is { } config) notice.AddItem(config.serverId, item.count, BundleItemType.ITEM);
        }
        foreach (var item in items.OfType<CurrencyBundleItem>())
        {
            if (currencyConfigs.GetConfig(item.id) is { } config) notice.AddItem(config.serverId, item.count, BundleItemType.CURRENCY);
        }
        var left = items.OfType<WeightedBundleItem>().ToList();
        for (var draws = (bundle as ChestBundleConfig)?.itemsCount ?? 1; draws > 0 && left.Count > 0; draws--)
        {
            var item = DrawWeighted(left);
            left.Remove(item);
            if (itemConfigs.GetConfig(item.id) is not { } config) continue;
            notice.AddItem(config.serverId, randomGenerator.GetRandom(item.minCount, item.maxCount), BundleItemType.WEIGHTED_ITEM);
        }
        return notice;
    }

    /// <summary>From the last entry to the first.</summary>
    private WeightedBundleItem DrawWeighted(List<WeightedBundleItem> items)
    {
        var target = randomGenerator.GetRandom01() * items.Sum(i => i.weight);
        var sum = 0f;
        for (var i = items.Count - 1; i > 0; i--)
        {
            sum += items[i].weight;
            if (target <= sum) return items[i];
        }
        return items[0];
    }

    /// <summary>For all of them together.</summary>
    private bool HasRoomFor(IEnumerable<(int ItemId, int Count)> items) => m_gameState.inventory.HasRoomFor(
        from item in items
        let config = itemConfigs.GetConfig(item.ItemId)
        where config != null
        select (config, item.Count));

    private void Grant(PurchasedBundleNotify notice)
    {
        var currencies = m_gameState.playerProfile.availableCurrencies;
        foreach (var (id, count, type) in notice.items)
        {
            if (type == BundleItemType.CURRENCY) currencies[id] = currencies.GetValueOrDefault(id) + count;
            else TryReceiveItem(itemConfigs.GetConfig(id)!, count, ItemGatheringType.IAP_ITEM);
        }
    }
}
