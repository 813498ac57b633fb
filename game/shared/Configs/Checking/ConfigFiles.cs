/*
 * Reads and parses config files on demand for the checks, and collects what they refuse. A check
 * gets tokens from the indexer and passes the offending one to Refuse, which works out the file,
 * line and record from it. An unreadable file becomes an empty list, so the other checks can go
 * on, and clears AreReadable, which ConfigCheck looks at before it tries real loading.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace AV.Q4.Shared.Configs.Checking;

/// <summary>The files under check, each read once, and the mistakes found in them.</summary>
internal sealed class ConfigFiles(Func<string, string?> read)
{
    public const string Items = "Configs/InventoryItems.json";
    public const string Moves = "Configs/Fatalities.json";
    public const string Enemies = "Configs/Enemies.json";
    public const string Locations = "Configs/LevelLocations.json";
    public const string Regions = "Configs/Regions.json";
    public const string Abilities = "Configs/Abilities.json";
    public const string Effects = "Configs/AbilityEffects.json";
    public const string Settings = "Configs/GameSettings.json";
    public const string Currencies = "Configs/Currencies.json";
    public const string Difficulties = "Configs/DifficultLevels.json";

    /// <summary>
    /// Refuse finds a token's file by looking for its root among these values, so the very trees
    /// stored here must be handed out, not copies.
    /// </summary>
    private readonly Dictionary<string, JToken> m_files = [];
    /// <summary>
    /// Records compare by value, so the same mistake found twice is kept once.
    /// </summary>
    private readonly HashSet<ConfigMistake> m_mistakes = [];

    public IEnumerable<ConfigMistake> Mistakes => m_mistakes;

    /// <summary>
    /// Files are read when first asked for, so this tells the truth just about those asked for so
    /// far; look at it after the checks.
    /// </summary>
    public bool AreReadable { get; private set; } = true;

    /// <summary>The file's content; an empty list, and a mistake, when it can't be read.</summary>
    public JToken this[string file]
    {
        get
        {
            // A failed file is kept too, as an empty list, so it is reported once however many
            // checks ask for it.
            if (m_files.TryGetValue(file, out var known)) return known;
            JToken content = new JArray();
            try
            {
                if (read(file) is { } text) content = JToken.Parse(text);
                else RefuseFile(file, 1, "the file is missing");
            }
            catch (JsonReaderException e)
            {
                RefuseFile(file, e.LineNumber, e.Message);
            }
            return m_files[file] = content;
        }
    }

    /// <summary>Each location that has a layout, with it.</summary>
    public IEnumerable<(JToken Location, JToken Layout)> Layouts() =>
        this[Locations].Select(l => (l, Layout: this[LayoutFile(l)])).Where(l => l.Layout is JObject);

    /// <summary>
    /// A sceneName of "Forest" gives "Configs/Locations/Forest.json".
    /// </summary>
    public static string LayoutFile(JToken location) => $"Configs/Locations/{location["sceneName"]}.json";

    /// <summary>The file as it is written.</summary>
    public string? GetText(string file) => read(file);

    /// <summary>
    /// Turns the values into text, so that the number 5 and the string "5" match. A record without
    /// the key gives an empty text.
    /// </summary>
    public IEnumerable<string> Values(string file, string key) => this[file].Select(r => $"{r[key]}");

    public void Refuse(bool isWrong, JToken at, string reason)
    {
        if (!isWrong) return;
        // Throws if the token doesn't belong to a tree from the indexer, since no file has its
        // root.
        var file = m_files.First(f => ReferenceEquals(f.Value, at.Root)).Key;
        m_mistakes.Add(new ConfigMistake(file, (at as IJsonLineInfo)?.LineNumber ?? 1, NameOf(at), reason));
    }

    /// <summary>
    /// For callers that know the file and line but have no token; the record stays blank.
    /// </summary>
    public void Refuse(string file, int line, string reason) => m_mistakes.Add(new ConfigMistake(file, line, "", reason));

    private void RefuseFile(string file, int line, string reason)
    {
        AreReadable = false;
        Refuse(file, line, reason);
    }

    /// <summary>The way to the place, beginning with the record's name instead of its number.</summary>
    private static string NameOf(JToken at)
    {
        // The record is the ancestor directly below a root list. With the name "Bag", the path
        // "[4].meta.capacity" loses its "[4]" and becomes "Bag.meta.capacity". Layouts have an
        // object as root, so they keep the whole path.
        var record = at.AncestorsAndSelf().FirstOrDefault(t => t.Parent == at.Root && t.Parent is JArray);
        return record?["name"] is { } name ? name + at.Path[record.Path.Length..] : at.Path;
    }
}
