/*
 * Compares the stored manifest with the server's, downloads the configs whose etags differ and
 * hands manifest and texts to the config storage in one call. UpdateConfigsAsync leads through it:
 * GetManifestFromServerAsync, FindChanged, Download, then Store. Downloads are collected in
 * memory, and one that fails or doesn't pass Validate ends the update with an exception before
 * anything is stored. A storage that can't write is only logged. The server connection must be
 * ready beforehand, since the manifest comes through IMetaServer.
 */
using Ambervale.Net.Manifest.Model;
using Network;
using Request = Game.Model.Request;

namespace AV.Q4.Server.MetaServerNet;

public interface IConfigUpdater
{
    /// <summary>The progress goes from 0 to 1.</summary>
    Task UpdateConfigsAsync(IProgress<float>? progress);
}

/// <summary>Brings the config files up to what the server offers. What fails or arrives damaged replaces nothing.</summary>
public sealed class ConfigUpdater : IConfigUpdater
{
    /// <summary>
    /// Counts on top of the attempts inside the loader: with m_AttemptsConnection at 3, an unpacked
    /// file that keeps failing is requested 3 x 3 = 9 times.
    /// </summary>
    private const int TRY_COUNT = 3;

    private static readonly ILog m_log = new Log<ConfigUpdater>();

    private readonly NetworkDataLoader m_dataLoader = new();
    private readonly GZipLoader m_gzipLoader = new();

    [Dependency] private IConfigStorage configStorage { get; set; } = null!;

    [Dependency] private IMetaServer metaServer { get; set; } = null!;

    public async Task UpdateConfigsAsync(IProgress<float>? progress)
    {
        var local = configStorage.LoadManifest();
        m_log.Debug("Downloading manifest");
        var server = await GetManifestFromServerAsync();
        // The etag of the whole manifest decides first; when it matches, the etags of the single
        // configs aren't compared.
        if (local.etag == server.Etag)
        {
            m_log.Info("Manifest not changed");
            progress?.Report(1);
            return;
        }
        m_log.Debug("Manifest downloaded");
        // Arguments are evaluated from left to right, so ToManifest runs before the download and a
        // name listed twice throws there, before a file is fetched. Store gets the full new
        // manifest but only the changed texts.
        Store(ToManifest(server), await Download(server, FindChanged(local, server), progress));
        progress?.Report(1);
    }

    /// <summary>A full disk or a folder that is locked is no reason not to play with the files that are there.</summary>
    private void Store(Manifest manifest, Dictionary<string, ConfigEntry> entries)
    {
        try
        {
            // Other exceptions pass through to the caller. After the two caught here the update
            // still ends normally and reports 1.
            configStorage.Store(manifest, entries);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            m_log.Error("The new configs can't be stored: " + e);
        }
    }

    private static List<SettingsManifestModel.ManifestItem> FindChanged(Manifest local, SettingsManifestModel server) =>
        server.Manifest.FindAll(item =>
    {
        var isKnown = local.entries.TryGetValue(item.name, out var known);
        // The entry may be read only when the lookup succeeded, so isKnown has to come first.
        // Unknown names and differing etags both count as changed.
        var isCurrent = isKnown && known.etag == item.etag;
        m_log.Info($"{(isCurrent ? "Config already in cache" : isKnown ? "Updating config" : "Downloading new config")}: \"{item.name}\"");
        return !isCurrent;
    });

    private async Task<Dictionary<string, ConfigEntry>> Download(
        SettingsManifestModel server, List<SettingsManifestModel.ManifestItem> items, IProgress<float>? progress)
    {
        var entries = new Dictionary<string, ConfigEntry>();
        // Weighted by size, not by number of files: for sizes 100 and 300 the reports are 0.25 and
        // 1. Without changed items the loop doesn't run, and the caller's final report is the only
        // one.
        var (downloaded, total) = (0f, items.Sum(i => (float)i.size));
        try
        {
            foreach (var item in items)
            {
                var request = await DownloadObject(server.CdnUrl + item.key);
                // Must come before the lines below: it throws on a null request, and it lets
                // through only sizes that equal a non-empty text's length, so downloaded is above
                // zero when it is divided.
                Validate(item, request);
                m_log.Info($"Config \"{item.name}\" was downloaded successfully");
                entries[item.name] = new ConfigEntry(item.etag, request!.m_json);
                downloaded += item.size;
                progress?.Report(downloaded / total);
            }
            return entries;
        }
        catch (Exception e)
        {
            m_log.Error("Exception on config updating: " + e);
            // Passed on as it is to keep the message that names the config. Anything else is
            // wrapped, with the cause inside, so callers see one exception type for a failed
            // download.
            if (e is ConfigDownloadException) throw;
            throw new ConfigDownloadException("Can't download configs", e);
        }
    }

    private async Task<SettingsManifestModel> GetManifestFromServerAsync()
    {
        var manifest = await metaServer.DownloadManifestAsync();
        // Logged before the null check, so a missing manifest shows up as "null" in the log ahead
        // of the exception.
        m_log.Info("Settings manifest: " + ToString(manifest));
        if (manifest == null) throw new MetaServerException("Can't get manifest from server");
        for (var i = 0; i < manifest.Manifest.Count; i++) m_log.Info($"Item {i}: {ToString(manifest.Manifest[i])}");
        return manifest;
    }

    private async Task<Request?> DownloadObject(string url)
    {
        Request? result = null;
        for (var attempt = 0; attempt < TRY_COUNT; attempt++)
        {
            // The last try asks for unpacked files, in case unpacking is what fails.
            IDataLoader loader = url.Contains("gzip") && attempt < TRY_COUNT - 1 ? m_gzipLoader : m_dataLoader;
            result = await loader.Get(url);
            // Only a reply without any error ends the loop. A text that NetworkDataLoader got on
            // its second attempt still carries the first error, so it is fetched again, and
            // Validate rejects it if the last try is like that too.
            if (result is { m_error: "" }) break;
        }
        return result;
    }

    private static void Validate(SettingsManifestModel.ManifestItem item, Request? request)
    {
        if (request == null) throw new ConfigDownloadException($"Can't download \"{item.name}\": request data is null");
        // Checked before the empty text, because a failed request has both and the error tells
        // more.
        if (request.m_error.Length > 0) throw new ConfigDownloadException($"Can't downloading \"{item.name}\": {request.m_error}");
        if (request.m_json.Length == 0) throw new ConfigDownloadException($"Can't download \"{item.name}\": empty json");
        // Compares characters, not bytes, of the text as the loader returned it. For a packed file
        // that is the indented JSON, so changing the formatting in GZipLoader would make sizes
        // differ here.
        if (request.m_json.Length != item.size)
        {
            throw new ConfigDownloadException($"Can't download \"{item.name}\": expected size is {item.size} but was {request.m_json.Length}");
        }
    }

    private static Manifest ToManifest(SettingsManifestModel server) => new()
    {
        etag = server.Etag,
        cdnUrl = server.CdnUrl,
        contentUrl = server.ContentUrl,
        entries = server.Manifest.ToDictionary(i => i.name, i => new Manifest.ManifestEntry(i.name, i.key, i.size, i.etag)),
    };

    private static string ToString(SettingsManifestModel? manifest) => manifest == null
        ? "null"
        : $"Cdn URL: {manifest.CdnUrl}\nContent URL: {manifest.ContentUrl}\nETag: {manifest.Etag}\nItems count: {manifest.Manifest.Count}\n";

    private static string ToString(SettingsManifestModel.ManifestItem item) =>
        $"name: {item.name}, key: {item.key}, etag: {item.etag}, size: {item.size}";
}
