namespace Ambervale.Lodestar.Services;

/// <summary>Chooses among the servers that hold the configs: the first, and after each failed download the next.</summary>
internal sealed class ConfigServers
{
    private int m_cdnIndex;
    private bool m_hasErrorOnLastEntry;

    /// <summary>The address to put before a config's path.</summary>
    public string Choose(ManifestSettingsResponse manifest)
    {
        List<string> addresses = [.. manifest.cdnUrls ?? []];
        if (manifest.cdnUrl != null && !addresses.Contains(manifest.cdnUrl)) addresses.Add(manifest.cdnUrl);
        if (addresses.Count == 0) return "";
        if (m_hasErrorOnLastEntry) m_cdnIndex++;
        m_hasErrorOnLastEntry = false;
        m_cdnIndex %= addresses.Count;
        return addresses[m_cdnIndex].TrimEnd('/');
    }

    public void ReportError() => m_hasErrorOnLastEntry = true;

    public void StartAnew()
    {
        m_cdnIndex = 0;
        m_hasErrorOnLastEntry = false;
    }
}
