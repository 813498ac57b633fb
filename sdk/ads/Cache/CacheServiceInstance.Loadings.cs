namespace Ambervale.AdNetworkSDK.Cache;

public sealed partial class CacheServiceInstance
{
    /// <summary>Shown only as long as there is nothing newer of their kind.</summary>
    private readonly HashSet<string> m_outdated = [];

    /// <summary>What is on its way, by kind and id, in the order in which it was asked for.</summary>
    public Dictionary<AdType, OrderedDictionary<string, AdNetworkConnectorLoadListener>> Loadings { get; } =
        AdNetworkConnectorConstants.AVAILABLE_AD_TYPES.ToDictionary(t => t, _ => new OrderedDictionary<string, AdNetworkConnectorLoadListener>());

    /// <summary>A loading that nobody waits for yet.</summary>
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

    /// <summary>Keeps what was loaded, or deletes what came of it. Does nothing for what nobody asked for.</summary>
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

    /// <summary>The next one of this kind takes the place of all that are ready now. False when there are none.</summary>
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
