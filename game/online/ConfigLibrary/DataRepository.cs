/*
 * Posts a request for a manifest, then fetches the listed files one after another into a static
 * cache of texts with their etags. UpdateManifest with an address is the usual way in: it calls
 * GetManifest and passes the result to the overload that compares etags and loads what differs
 * through LoadObject. LoadObject picks between the plain and the packed loader by the address.
 * Failures are mostly logged instead of thrown, and a file that can't be loaded leaves its cached
 * text as it was.
 */
using Game.Model;
using Network;
using Quarry.Engine;
using Serializer;

namespace Game.Model
{
    /// <summary>What the manifest server answers.</summary>
    public struct RestRequest
    {
        public bool success;
        public SettingsManifestModel? data;
    }

    public sealed class SettingsManifestModel
    {
        public string? Etag;
        public string? ContentUrl;
        public string? CdnUrl;
        public List<ManifestItem> Manifest = [];
    }

    public struct ManifestItem
    {
        public string name;
        public string key;
        public int size;
        public string? etag;
    }

    public readonly record struct CashData(string? m_etag, string m_json);
}

namespace Game
{
    /// <summary>Fetches the config files of a manifest and keeps their texts by name for as long as the program runs.</summary>
    public static class DataRepository
    {
        private static readonly NetworkDataLoader m_dataLoader = new();
        private static readonly GZipLoader m_gzipLoader = new();
        private static readonly Dictionary<string, CashData> m_cache = [];
        /// <summary>
        /// True while an update by address is running, not once one has finished. It makes a second
        /// call return at once; the overload that takes a manifest doesn't look at it.
        /// </summary>
        private static bool m_isUpdated;

        /// <summary>
        /// A live view of the cache: entries appear and change while an update runs.
        /// </summary>
        public static IReadOnlyDictionary<string, CashData> DataCache => m_cache;

        /// <param name="customUrl">Empty for the default server. Plain HTTP is for this machine only.</param>
        public static async Task<RestRequest> GetManifest(string customUrl)
        {
            var url = string.IsNullOrEmpty(customUrl) ? ConnectionSettings.m_DefaultManifestUrl : customUrl;
            // An absolute address passes if it is HTTPS or points to this machine: plain HTTP to
            // localhost is let through, to another host it is refused. The refusal returns a
            // default struct, with success false and data null, which UpdateManifest treats as a
            // failed load.
            if (!Uri.TryCreate(url, UriKind.Absolute, out var address) || (address.Scheme != Uri.UriSchemeHttps && !address.IsLoopback))
            {
                EngineLog.Error($"manifest loading crash with error: {url} is no secure address");
                return default;
            }
            var request = await m_dataLoader.Post(url, ConnectionSettings.m_DefaultManifestBody);
            // An error here may go with a good reply, since the loader keeps the messages of
            // earlier attempts. That is why the text alone decides below whether there is
            // something to read.
            if (request.m_error.Length > 0) EngineLog.Error("manifest loading crash with error: " + request.m_error);
            return request.m_json.Length == 0 ? default : JsonDataSerializer.DeserializeObject<RestRequest>(request.m_json);
        }

        public static async Task UpdateManifest(string customUrl)
        {
            if (m_isUpdated)
            {
                EngineLog.Info("update manifest error, manifest already is updating");
                return;
            }
            m_isUpdated = true;
            try
            {
                var reply = await GetManifest(customUrl);
                if (reply is { success: true, data: { } manifest }) await UpdateManifest(manifest);
                else EngineLog.Error("Manifest loader error: " + reply.data?.Etag);
            }
            finally
            {
                // In a finally block, because reading the reply can throw, and a flag left true
                // would block later updates until the program ends.
                m_isUpdated = false;
            }
        }

        public static async Task UpdateManifest(SettingsManifestModel manifest)
        {
            foreach (var item in manifest.Manifest)
            {
                // Example: with "a" cached under etag 1, a manifest that lists etag 1 skips it,
                // and etag 2 loads it again. Two null etags count as equal.
                if (m_cache.TryGetValue(item.name, out var known) && known.m_etag == item.etag)
                {
                    EngineLog.Info($"manifest: [{item.name}] already has");
                }
                else if (await LoadObject(manifest.CdnUrl + item.key) is { m_json.Length: > 0 } request)
                {
                    EngineLog.Info($"manifest: [{item.name}] was added");
                    // Text and etag are replaced together and only after a load that gave text, so
                    // a failed file keeps its old etag and is tried again by the next update.
                    m_cache[item.name] = new CashData(item.etag, request.m_json);
                }
                else
                {
                    EngineLog.Error($"manifest: [{item.name}] can't be loaded");
                }
            }
        }

        /// <summary>Where one loader fails, the other gets a chance.</summary>
        public static async Task<Request?> LoadObject(string url)
        {
            // The word may stand anywhere in the address, folder or file name. It only sets which
            // loader goes first.
            var isPacked = url.Contains("gzip");
            return await TryGet(isPacked ? m_gzipLoader : m_dataLoader, url) ?? await TryGet(isPacked ? m_dataLoader : m_gzipLoader, url);
        }

        /// <summary>
        /// Turns an exception into null, which is what sends LoadObject on to the other loader. A
        /// Request with an empty text isn't null and goes back to the caller.
        /// </summary>
        private static async Task<Request?> TryGet(IDataLoader loader, string url)
        {
            try
            {
                return await loader.Get(url);
            }
            catch (Exception e)
            {
                EngineLog.Error($"{url} can't be loaded: {e.Message}");
                return null;
            }
        }
    }
}
