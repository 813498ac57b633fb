namespace Ambervale.AdNetworkSDK;

/// <summary>One of the SDK's two ways to advertisements, with its own order of connectors and its own start.</summary>
internal sealed class AdChannel(bool isMeta)
{
    private readonly List<ISdkConnector> m_sorted = [];

    public bool IsMeta => isMeta;

    public AdNetworkWorkParams WorkParams { get; set; } = null!;

    /// <summary>All connectors by id, in the order in which they came.</summary>
    public OrderedDictionary<string, ISdkConnector> Connectors { get; } = [];

    /// <summary>Those that are asked, in the order in which they are asked.</summary>
    public IReadOnlyList<ISdkConnector> Sorted => m_sorted;

    public bool IsInitialized { get; private set; }

    public bool IsInitializing { get; set; }

    /// <summary>Takes the server's order. What it doesn't name isn't asked, and what nobody has here is passed over.</summary>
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
