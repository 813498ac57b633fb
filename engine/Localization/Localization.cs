using Newtonsoft.Json;

namespace Quarry.Engine;

/// <summary>
/// Texts by table and key in the chosen language. Tables are JSON: a key with its text in each language,
/// under "Texts/TABLE".
/// </summary>
public static class Localization
{
    private static readonly Dictionary<string, Dictionary<string, Dictionary<string, string>>> s_tables = [];
    private static readonly HashSet<(string, string)> s_reported = [];

    public static event Action? LanguageChanged;

    /// <summary>Codes of the languages that every text exists in.</summary>
    public static IReadOnlyList<string> Languages { get; } = ["en", "ru"];

    public static string Language
    {
        get;
        set
        {
            if (field == value || !Languages.Contains(value)) return;
            field = value;
            LanguageChanged?.Invoke();
        }
    } = "en";

    /// <summary>The text with its arguments filled in; nothing, and one log line, for an unknown key.</summary>
    public static string Get(string table, string key, params object?[] arguments)
    {
        if (!Table(table).TryGetValue(key, out var texts))
        {
            if (s_reported.Add((table, key))) EngineLog.Warning($"There is no text \"{key}\" in the table \"{table}\".");
            return "";
        }
        var text = texts.GetValueOrDefault(Language) ?? texts.GetValueOrDefault(Languages[0], "");
        return arguments.Length == 0 ? text : string.Format(text, arguments);
    }

    public static bool Has(string table, string key) => Table(table).ContainsKey(key);

    /// <summary>Puts a table in place of the packed one.</summary>
    public static void SetTable(string table, string json) =>
        s_tables[table] = JsonConvert.DeserializeObject<Dictionary<string, Dictionary<string, string>>>(json) ?? [];

    internal static void Reset()
    {
        LanguageChanged = null;
        s_tables.Clear();
        s_reported.Clear();
        Language = Languages[0];
    }

    private static Dictionary<string, Dictionary<string, string>> Table(string table)
    {
        if (s_tables.TryGetValue(table, out var known)) return known;
        var asset = Assets.Exists("Texts/" + table) ? Assets.Load<TextAsset>("Texts/" + table) : null;
        SetTable(table, asset?.Text ?? "{}");
        return s_tables[table];
    }
}

/// <summary>A text that is looked up when it is read, so that it follows the language.</summary>
public sealed class LocalizedString(string table, string key, params object?[] arguments) : IAuthoredRecord
{
    public LocalizedString() : this("", "") { }

    [Authored] public string Table { get; set; } = table;

    [Authored] public string Key { get; set; } = key;

    public object?[] Arguments { get; set; } = arguments;

    /// <summary>Stands in where the table has no such key.</summary>
    public string? Otherwise { get; init; }

    public bool IsEmpty => Key.Length == 0;

    public override string ToString() => IsEmpty ? ""
        : Otherwise != null && !Localization.Has(Table, Key) ? string.Format(Otherwise, Arguments)
        : Localization.Get(Table, Key, Arguments);
}
