/*
 * Goes through the text tables entry by entry and reports missing translations, broken braces and
 * arguments that differ between languages.
 */
using System.Text;
using Newtonsoft.Json.Linq;
using Quarry.Engine;

namespace AV.Q4.Shared.Configs.Checking;

/// <summary>Every text exists in every language, with the same places for arguments.</summary>
internal static class TextRules
{
    private static readonly string[] s_tables = ["UI", "Items", "Abilities", "Enemies", "Locations", "Entities", "Quests"];

    public static string File(string table) => $"Texts/{table}.json";

    public static void Check(ConfigFiles files)
    {
        foreach (var text in s_tables.SelectMany(t => files[File(t)].OfType<JProperty>()))
        {
            foreach (var language in Localization.Languages)
            {
                files.Refuse(string.IsNullOrWhiteSpace((string?)text.Value[language]), text, $"there is no text in \"{language}\"");
                // A missing language becomes an empty string, which parses well, so it is reported
                // once and not twice.
                files.Refuse(!CanBeFilled($"{text.Value[language]}"), text, $"the braces in \"{language}\" don't match");
            }
            // Turns each translation into the digits it uses: "{1} of {0}" gives "01" and "{0}"
            // gives "0", so those two differ. Order and repetition don't matter.
            var places = text.Value.OfType<JProperty>()
                .Select(l => string.Concat(Enumerable.Range(0, 4).Where(i => $"{l.Value}".Contains($"{{{i}}}"))));
            files.Refuse(places.Distinct().Count() > 1, text, "the languages differ in their arguments");
        }
    }

    /// <summary>
    /// Parse throws a FormatException for a text such as "{0", and that exception is the real test;
    /// its result is never null.
    /// </summary>
    private static bool CanBeFilled(string text)
    {
        try
        {
            return CompositeFormat.Parse(text) != null;
        }
        catch (FormatException)
        {
            return false;
        }
    }
}
