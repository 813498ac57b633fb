namespace Ambervale.AdNetworkSDK.Cache;

public sealed partial class CacheServiceInstance
{
    /// <summary>Ids of advertisements that are shown only as long as there is no newer one of their kind.</summary>
    private readonly HashSet<string> m_outdated = [];

    /// <summary>The advertisements that are being loaded, by kind and id, the oldest request first.</summary>
    public Dictionary<AdType, OrderedDictionary<string, AdNetworkConnectorLoadListener>> Loadings { get; } =
        AdNetworkConnectorConstants.AVAILABLE_AD_TYPES.ToDictionary(t => t, _ => new OrderedDictionary<string, AdNetworkConnectorLoadListener>());

    /// <summary>An advertisement that is being loaded and that nobody waits for yet.</summary>
    public AdNetworkConnectorLoadListener? GetFreeActiveLoading(AdType adType) => Loadings[adType].Values.FirstOrDefault(l => l.IsFree);

    public AdNetworkConnectorLoadListener? GetLoadListener(string id, out AdType adType)
    {
        foreach (var (kind, loadings) in Loadings)
        {
            if (!loadings.TryGetValue(id, out var listener)) continue;
            adType = kind;
            return listener;
        }
        adType = default;
        return null;
    }

    /// <summary>
    /// Ends a loading: keeps the advertisement when it succeeded, else deletes its files. Ignores ids that aren't being loaded.
    /// </summary>
    public void FinishLoading(string id, bool isMraid, bool success)
    {
        if (GetLoadListener(id, out var adType) == null) return;
        Loadings[adType].Remove(id);
        if (!success)
        {
            CleanCreativeCache(id, isMraid);
            return;
        }
        DropOutdated(adType);
        MarkAsLoaded(id, isMraid);
    }

    /// <summary>Lets the next advertisement of this kind replace all that are ready now. False when none are.</summary>
    public bool MarkAsOutdated(AdType adType)
    {
        var ready = GetActualLoadedIds(adType);
        m_outdated.UnionWith(ready.Select(c => c.m_id));
        return ready.Count > 0;
    }

    private void DropOutdated(AdType adType)
    {
        foreach (var (isMraid, id) in GetActualLoadedIds(adType).Where(c => m_outdated.Remove(c.m_id)))
        {
            // An open page tidies up after itself.
            if (!WebViews.TryGetValue(id, out var page) || !page.DestroyByExpire()) CleanCreativeCache(id, isMraid);
        }
    }
}
