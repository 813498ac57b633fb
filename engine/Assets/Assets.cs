using System.Runtime.CompilerServices;
using Quarry.Engine.Drawing;

namespace Quarry.Engine;

/// <summary>
/// Loads assets by content address. Each successful load is one reference; each release gives one back. What can't be
/// had is logged once and yields nothing.
/// </summary>
public static class Assets
{
    private static readonly List<Catalog> s_catalogs = [];
    private static readonly Dictionary<(string Address, Type Type), Loaded> s_loaded = [];
    private static readonly ConditionalWeakTable<object, Loaded> s_byAsset = [];
    private static readonly HashSet<(string, Type)> s_reported = [];
    private static readonly HashSet<(string, Type)> s_opening = [];

    public static IReadOnlyList<Catalog> Catalogs => s_catalogs;

    /// <summary>Changes the address of a bundle just before it is fetched.</summary>
    public static Func<string, string>? TransformLocation
    {
        get => BundleStore.TransformLocation;
        set => BundleStore.TransformLocation = value;
    }

    /// <summary>Told the address of a bundle that couldn't be fetched. True when <see cref="TransformLocation"/> names another one now.</summary>
    public static Func<string, bool>? LeaveLocation
    {
        get => BundleStore.LeaveLocation;
        set => BundleStore.LeaveLocation = value;
    }

    /// <summary>Later catalogs win where both know an address.</summary>
    public static void Add(Catalog catalog) => s_catalogs.Insert(0, catalog);

    public static void Remove(Catalog catalog) => s_catalogs.Remove(catalog);

    /// <summary>
    /// Adds the catalog of a packed folder, which may be the one that came with the program. All of its bundles are read
    /// where they lie, also those that the game would fetch.
    /// </summary>
    public static Catalog AddFolder(string folder)
    {
        var packed = Catalog.Read(File.ReadAllText(Path.Combine(folder, "catalog.json")));
        var catalog = new Catalog(packed.Name, [.. packed.Bundles.Select(b => b with { IsRemote = false })], packed.Assets) { Location = folder };
        Add(catalog);
        return catalog;
    }

    /// <summary>Asks without loading or logging anything.</summary>
    public static bool Exists(string address) => s_catalogs.Exists(c => c.Find(address).Any());

    /// <summary>Addresses behind an address or label that can be read as a type, in catalog order.</summary>
    public static List<string> Locate(IEnumerable<string> keys, Type type) =>
        [.. keys.SelectMany(k => s_catalogs.SelectMany(c => c.Find(k))).Where(a => CanRead(a, type)).Select(a => a.Address).Distinct()];

    public static int LoadedCount => s_loaded.Count;

    /// <summary>Bytes still to be fetched for these addresses or labels, everything they need included.</summary>
    public static long DownloadSize(params IEnumerable<string> keys) => Missing(keys).Sum(m => m.Bundle.Size);

    /// <summary>Fetches what is missing. Throws <see cref="BundleFetchException"/> when it can't.</summary>
    /// <param name="progress">Told received and total bytes.</param>
    public static async Task Download(IEnumerable<string> keys, Action<long, long>? progress = null)
    {
        var missing = Missing(keys).ToList();
        var total = missing.Sum(m => m.Bundle.Size);
        long done = 0;
        foreach (var (catalog, bundle) in missing)
        {
            var before = done;
            await BundleStore.Fetch(catalog, bundle, received => MainThread.Post(() => progress?.Invoke(before + received, total)));
            done += bundle.Size;
            progress?.Invoke(done, total);
        }
    }

    /// <summary>The asset, if everything it needs is on this machine.</summary>
    public static T? Load<T>(string address) where T : class => (T?)Load(address, typeof(T));

    public static object? Load(string address, Type type)
    {
        if (s_loaded.TryGetValue((address, type), out var known))
        {
            known.References++;
            return known.Asset;
        }
        foreach (var catalog in s_catalogs)
        {
            foreach (var asset in catalog.Find(address))
            {
                if (asset.Address == address && CanRead(asset, type)) return Open(catalog, asset, type);
            }
        }
        Report(address, type, Exists(address) ? $"\"{address}\" is no {type.Name}." : $"There is nothing at \"{address}\".");
        return null;
    }

    /// <summary>Fetches first what isn't here yet.</summary>
    public static async Task<T?> LoadAsync<T>(string address) where T : class
    {
        if (!s_loaded.ContainsKey((address, typeof(T)))) await Download([address]);
        return Load<T>(address);
    }

    /// <summary>
    /// Gives back one reference. An asset without references is read anew when it is next loaded; objects that still use
    /// the old one may keep it.
    /// </summary>
    public static void Release(object? asset)
    {
        if (asset == null || !s_byAsset.TryGetValue(asset, out var known) || known.References == 0) return;
        if (--known.References == 0) s_loaded.Remove(known.Key);
    }

    public static int ReferencesTo(object asset) => s_byAsset.TryGetValue(asset, out var known) ? known.References : 0;

    /// <summary>Lets go of everything that no live object reaches.</summary>
    public static void UnloadUnused()
    {
        BundleStore.CloseAll();
        GC.Collect(2, GCCollectionMode.Forced, blocking: false);
    }

    /// <summary>
    /// Frees the memory that loading has used. The game stands still meanwhile, so call it behind a loading screen. Does nothing while
    /// nothing is drawn: scripts that run unseen would spend up to a seventh of their time on this.
    /// </summary>
    public static void TidyUp()
    {
        if (Graphics.IsDrawing) GC.Collect(2, GCCollectionMode.Aggressive, blocking: true, compacting: true);
    }

    internal static void Reset()
    {
        s_catalogs.Clear();
        s_loaded.Clear();
        s_byAsset.Clear();
        s_reported.Clear();
        s_opening.Clear();
        BundleStore.Reset();
        SceneReader.LoadAsset = Load;
        SceneReader.OnMistake = SceneReader.LogMistake;
    }

    private static bool CanRead(AssetInfo asset, Type type) => AssetFormats.Find(type, asset.Extension) != null;

    private static IEnumerable<(Catalog Catalog, BundleInfo Bundle)> Missing(IEnumerable<string> keys) =>
        from key in keys.Distinct()
        let catalog = s_catalogs.Find(c => c.Find(key).Any())
        where catalog != null
        from asset in catalog.Find(key)
        from bundle in catalog.WithNeeds(asset.Bundle)
        where !BundleStore.IsHere(bundle)
        group bundle by (catalog, bundle.Hash) into same
        select (same.Key.catalog, same.First());

    private static object? Open(Catalog catalog, AssetInfo asset, Type type)
    {
        // The asset is being read already, so its file refers to itself. The file's reader adds the line to this message.
        if (!s_opening.Add((asset.Address, type))) throw new FormatException($"\"{asset.Address}\" contains itself.");
        try
        {
            var bundle = catalog.Bundles.First(b => b.Name == asset.Bundle);
            var source = new AssetSource(asset.Address, asset.Extension, asset.Size, BundleStore.Open(catalog, bundle, asset));
            var made = AssetFormats.Find(type, asset.Extension)!(source);
            var loaded = new Loaded((asset.Address, type), made) { References = 1 };
            s_loaded[loaded.Key] = loaded;
            s_byAsset.AddOrUpdate(made, loaded);
            return made;
        }
        catch (ContentException e)
        {
            SceneReader.OnMistake(e);
            return null;
        }
        catch (Exception e)
        {
            Report(asset.Address, type, $"\"{asset.Address}\" can't be read: {e.Message}");
            return null;
        }
        finally
        {
            s_opening.Remove((asset.Address, type));
        }
    }

    private static void Report(string address, Type type, string reason)
    {
        if (s_reported.Add((address, type))) EngineLog.Error(reason);
    }

    private sealed class Loaded((string, Type) key, object asset)
    {
        public (string Address, Type Type) Key { get; } = key;

        public object Asset { get; } = asset;

        public int References { get; set; }
    }
}
