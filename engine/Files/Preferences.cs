/*
 * Keeps string pairs in memory and mirrors them to a JSON file in the data folder. Readers and
 * writers reach the dictionary through Values(), which loads the file on first use and again once
 * the data path differs. Changes only raise a flag, and Save writes the whole dictionary when that
 * flag is up. Numbers are stored as invariant text, so they read back the same under another
 * system culture.
 */
using System.Globalization;
using Newtonsoft.Json;

namespace Quarry.Engine.Files;

/// <summary>Small values that stay on this machine. Written by <see cref="Save"/>, and at the latest when the program ends.</summary>
public static class Preferences
{
    private static string s_file = "";
    private static Dictionary<string, string> s_values = [];
    private static bool s_changed;

    static Preferences() => AppDomain.CurrentDomain.ProcessExit += static (_, _) => Save();

    private static string CurrentFile => Path.Combine(Application.DataPath, "preferences.json");

    public static bool Has(string key) => Values().ContainsKey(key);

    public static string GetString(string key, string missing = "") => Values().GetValueOrDefault(key, missing);

    /// <summary>
    /// A stored "2.5" doesn't parse as an integer, so it gives the fallback just as an absent key
    /// does.
    /// </summary>
    public static int GetInt(string key, int missing = 0) =>
        int.TryParse(GetString(key), NumberStyles.Integer, CultureInfo.InvariantCulture, out var value) ? value : missing;

    public static float GetFloat(string key, float missing = 0) =>
        float.TryParse(GetString(key), NumberStyles.Float, CultureInfo.InvariantCulture, out var value) ? value : missing;

    public static void Set(string key, string value)
    {
        // Values() has to run before the flag goes up: it may save the old folder's values, which
        // lowers the flag and would leave this change unwritten.
        Values()[key] = value;
        s_changed = true;
    }

    public static void Set(string key, int value) => Set(key, value.ToString(CultureInfo.InvariantCulture));

    public static void Set(string key, float value) => Set(key, value.ToString(CultureInfo.InvariantCulture));

    public static void Delete(string key) => s_changed |= Values().Remove(key);

    public static void Save()
    {
        if (!s_changed) return;
        s_changed = false;
        AtomicFile.TryWrite(s_file, JsonConvert.SerializeObject(s_values, Formatting.Indented));
    }

    /// <summary>Reads the file again when the data folder has changed, as it does in tests and scripts.</summary>
    private static Dictionary<string, string> Values()
    {
        if (s_file == CurrentFile) return s_values;
        // Pending changes belong to the old path, so they are written before s_file moves on.
        Save();
        s_file = CurrentFile;
        try
        {
            s_values = FileReader.ReadText(s_file) is { } text ? JsonConvert.DeserializeObject<Dictionary<string, string>>(text) ?? [] : [];
        }
        catch (JsonException e)
        {
            EngineLog.Exception(e);
            s_values = [];
        }
        return s_values;
    }
}
