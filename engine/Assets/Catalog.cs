using System.Text.RegularExpressions;
using Newtonsoft.Json;

namespace Quarry.Engine;

/// <summary>A file with many packed assets.</summary>
/// <param name="Hash">SHA-256 of the file in lower-case hex; also its name in the cache.</param>
/// <param name="Needs">Bundles that its assets refer to.</param>
public sealed record BundleInfo(string Name, string File, long Size, string Hash, bool IsRemote, string[] Needs);

/// <summary>Where one asset lies.</summary>
/// <param name="Size">Bytes of its file.</param>
/// <param name="Deflated">Bytes of it in the bundle where it is deflated there; 0 where it lies there as it is.</param>
public sealed record AssetInfo(string Address, string Extension, string Bundle, long Offset, int Size, string[] Labels, int Deflated = 0)
{
    [JsonIgnore] public int StoredSize => Deflated == 0 ? Size : Deflated;
}

/// <summary>What exists and where it is packed. Several catalogs can be known at once.</summary>
public sealed partial class Catalog
{
    private readonly ILookup<string, AssetInfo> m_byKey;
    private readonly Dictionary<string, BundleInfo> m_bundles;

    [JsonConstructor]
    public Catalog(string name, BundleInfo[] bundles, AssetInfo[] assets)
    {
        Name = name;
        Bundles = bundles;
        Assets = assets;
        m_bundles = bundles.ToDictionary(b => b.Name);
        m_byKey = assets.SelectMany(a => a.Labels.Append(a.Address).Select(k => (Key: k, Asset: a))).ToLookup(p => p.Key, p => p.Asset);
    }

    public string Name { get; }

    public BundleInfo[] Bundles { get; }

    public AssetInfo[] Assets { get; }

    /// <summary>How many addresses and labels it knows.</summary>
    [JsonIgnore] public int KeyCount => m_byKey.Count;

    /// <summary>The folder or web address below which its bundles lie.</summary>
    [JsonIgnore] public string Location { get; set; } = "";

    /// <summary>Throws <see cref="InvalidDataException"/> when the text is no sound catalog.</summary>
    public static Catalog Read(string json)
    {
        try
        {
            var read = JsonConvert.DeserializeObject<Catalog>(json) ?? throw new InvalidDataException("The catalog is empty.");
            foreach (var bundle in read.Bundles)
            {
                // These names come from a server and become file paths, so only harmless ones are allowed.
                if (!SafeName().IsMatch(bundle.File) || !SafeHash().IsMatch(bundle.Hash))
                {
                    throw new InvalidDataException($"The bundle \"{bundle.Name}\" has an unsafe name.");
                }
            }
            return read;
        }
        catch (Exception e) when (e is JsonException or ArgumentException or NullReferenceException)
        {
            throw new InvalidDataException("The catalog is damaged: " + e.Message, e);
        }
    }

    public string Write() => JsonConvert.SerializeObject(this, Formatting.None);

    /// <summary>Everything with that address or label.</summary>
    public IEnumerable<AssetInfo> Find(string key) => m_byKey[key];

    /// <summary>A bundle with everything it needs, itself first.</summary>
    public IEnumerable<BundleInfo> WithNeeds(string bundle)
    {
        var (found, open) = (new HashSet<string>(), new Queue<string>([bundle]));
        while (open.TryDequeue(out var name))
        {
            if (!found.Add(name) || !m_bundles.TryGetValue(name, out var info)) continue;
            yield return info;
            foreach (var need in info.Needs) open.Enqueue(need);
        }
    }

    [GeneratedRegex(@"^[A-Za-z0-9_-][A-Za-z0-9_.-]*$")]
    private static partial Regex SafeName();

    [GeneratedRegex("^[0-9a-f]{64}$")]
    private static partial Regex SafeHash();
}
