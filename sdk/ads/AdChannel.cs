namespace Ambervale.AdNetworkSDK;

/// <summary>One of the SDK's two ways to advertisements, with its own order of connectors and its own start.</summary>
internal sealed class AdChannel(bool isMeta)
{
    private readonly List<ISdkConnector> m_sorted = [];

    public bool IsMeta => isMeta;

    public AdNetworkWorkParams WorkParams { get; set; } = null!;

    /// <summary>All connectors by id, in the order in which they came.</summary>
    public OrderedDictionary<string, ISdkConnector> Connectors { get; } = [];

    /// <summary>The connectors that are asked for advertisements, in this order.</summary>
    public IReadOnlyList<ISdkConnector> Sorted => m_sorted;

    public bool IsInitialized { get; private set; }

    public bool IsInitializing { get; set; }

    /// <summary>
    /// Takes over the server's order. Connectors that it doesn't name aren't asked, and ids that no connector has are ignored.
    /// </summary>
    public void Sort(IEnumerable<string> ids)
    {
        m_sorted.Clear();
        foreach (var id in ids.Distinct())
        {
            if (Connectors.TryGetValue(id, out var connector)) m_sorted.Add(connector);
        }
    }

    public void FinishInitializing(bool success) => (IsInitialized, IsInitializing) = (success, false);
}
