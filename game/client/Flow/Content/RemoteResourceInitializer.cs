/*
 * Downloads the content catalog from the first host that answers, registers it with Assets and
 * keeps later downloads on a working host. TryInitializeCatalogAsync does the first part and then
 * installs two hooks: TransformInternalId rewrites addresses to the selected host, and LeaveHost
 * changes that host after a failure. Both work on m_selectedHost, so a change made by one shows in
 * the next address the other rewrites.
 */
using System.Net;
using Quarry.Engine;
using Quarry.Engine.Files;
using Quarry.Engine.Net;

namespace AV.Q4.Client.Content;

public interface IRemoteResourceInitializer
{
    /// <summary>False when no host has a usable catalog.</summary>
    Task<bool> TryInitializeCatalogAsync(CancellationToken token);
}

/// <summary>Fetches the catalog of everything that isn't built in, and leads all bundles to the host that answered.</summary>
public sealed class RemoteResourceInitializer : IRemoteResourceInitializer
{
    /// <summary>
    /// Seconds for each host in turn, so two silent hosts can hold up one try for about 20.
    /// </summary>
    private const double TIME_OUT = 10;

    private static readonly ILog m_log = new Log<RemoteResourceInitializer>();

    private string m_selectedHost = "";
    private Catalog? m_catalog;

    public async Task<bool> TryInitializeCatalogAsync(CancellationToken token)
    {
        var text = "";
        foreach (var host in ContentConst.domains)
        {
            text = await DownloadCatalogConfigAsync(GetFolder(host) + ContentConst.CATALOG_FILE_NAME, token) ?? "";
            if (text.Length == 0) continue;
            m_selectedHost = host;
            m_log.Debug("Selected host: " + host);
            break;
        }
        if (text.Length == 0)
        {
            m_log.Error("Catalog download failed: no available host");
            return false;
        }
        // The download turns a cancellation into null, so one that comes after the text has
        // arrived is noticed only here.
        if (token.IsCancellationRequested)
        {
            m_log.Error("Operation cancelled");
            return false;
        }
        // A failed write doesn't stop the start, since the catalog is read from the text in
        // memory.
        if (AtomicFile.TryWrite(Path.Combine(ContentConst.localStoragePath, ContentConst.CATALOG_FILE_NAME), text, isLasting: false))
            m_log.Info("Catalog saved");
        try
        {
            // Reading comes before the old catalog is removed, so a text that can't be parsed
            // leaves the old one in place.
            var catalog = Catalog.Read(text);
            // Addresses name the first host, whoever answered.
            catalog.Location = GetFolder(ContentConst.domains[0]);
            // When a failed start is repeated, the catalogue of the first try is still there.
            if (m_catalog != null) Assets.Remove(m_catalog);
            Assets.Add(m_catalog = catalog);
            m_log.Info($"Catalog loaded with {catalog.KeyCount} keys");
        }
        catch (Exception e)
        {
            m_log.Error("Catalog loading failed: " + e.Message);
            return false;
        }
        Assets.TransformLocation = TransformInternalId;
        Assets.LeaveLocation = LeaveHost;
        m_log.Info("Location transform registered");
        return true;
    }

    /// <summary>Null for every failure, cancellation included.</summary>
    public async Task<string?> DownloadCatalogConfigAsync(string link, CancellationToken token)
    {
        m_log.Debug("Try to load from link " + link);
        try
        {
            var reply = await Http.Get(link, seconds: TIME_OUT, token: token);
            if (reply.IsSuccess) return reply.Text;
            m_log.Error(reply.Status == 0
                ? $"Can't load catalog by {link} because of error: {reply.Error}"
                : $"Can't download catalog by {link} because request was canceled or not success with status {(HttpStatusCode)reply.Status}");
        }
        catch (OperationCanceledException e)
        {
            m_log.Error($"Can't load catalog by {link} because of error: {e.Message}");
        }
        return null;
    }

    public string TransformInternalId(string location)
    {
        // Locations that don't start with "http" pass unchanged. If the second host is selected,
        // an address on the first gets the second's name, and the rest of it stays.
        if (m_selectedHost.Length == 0 || !location.StartsWith("http", StringComparison.Ordinal)) return location;
        var other = ContentConst.domains.FirstOrDefault(d => d != m_selectedHost && location.Contains(d, StringComparison.Ordinal));
        return other == null ? location : location.Replace(other, m_selectedHost);
    }

    /// <summary>The host that answered first may be gone later. Then the next one takes over, and keeps the place.</summary>
    private bool LeaveHost(string failed)
    {
        if (failed.Contains(m_selectedHost, StringComparison.Ordinal))
        {
            // The search wraps around: after the first of two hosts comes the second, and after
            // the second the first again.
            var next = ContentConst.domains.SkipWhile(d => d != m_selectedHost).Skip(1).FirstOrDefault(ContentConst.domains[0]);
            m_log.Info($"{m_selectedHost} fails, {next} takes over");
            m_selectedHost = next;
        }
        // True means that the failed address isn't on the selected host. That also holds for a
        // late failure of a host already left, which changes nothing. With a single host in the
        // list, it would be false.
        return !failed.Contains(m_selectedHost, StringComparison.Ordinal);
    }

    private static string GetFolder(string host) =>
        $"https://{host}/qry4/{ContentConst.ENV}/{ContentConst.platform}/{ContentConst.version}/";
}
