/*
 * Reads each JSON file of a folder into the record that belongs to its name, and reports what
 * doesn't fit. Run walks through the files, s_records supplies the type, and Read turns a failed
 * parse into a line and a reason.
 */
using System.Text.Json;

namespace Quarry.Services.Hub;

/// <summary>Checks the files in "Economy": each must fit the record that the server reads it into.</summary>
public static class EconomyCheck
{
    /// <summary>
    /// The hub's own options, but stricter: a property that the record doesn't have, such as a
    /// misspelled one, becomes an error instead of being skipped.
    /// </summary>
    private static readonly JsonSerializerOptions s_strict = new(HubJson.Options) { UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow };

    /// <summary>
    /// Keys are file names without ".json", in exact case. A new file needs an entry here, with the
    /// type that the hub reads it into, or Run reports it as unknown.
    /// </summary>
    private static readonly Dictionary<string, Type> s_records = new()
    {
        ["ads"] = typeof(Ads.AdSettings),
        ["chests"] = typeof(Dictionary<string, List<Gacha.Share>>),
        ["daily"] = typeof(Dictionary<string, int>),
        ["fastRewards"] = typeof(Generator.FastRewards),
        ["letterDays"] = typeof(List<string>),
        ["letters"] = typeof(Dictionary<string, Dictionary<string, Inbox.Letter>>),
        ["mails"] = typeof(Dictionary<string, Accounts.Mail>),
        ["market"] = typeof(List<MarketGood>),
        ["newPlayer"] = typeof(NewPlayers.Start),
        ["promoCodes"] = typeof(Dictionary<string, Dictionary<string, int>>),
        ["questDays"] = typeof(List<List<string>>),
        ["rates"] = typeof(Events.Rates),
        ["site"] = typeof(Dictionary<string, Dictionary<string, string>>),
        ["veteran"] = typeof(NewPlayers.Start),
        ["visualsByLevel"] = typeof(Dictionary<int, string>),
    };

    /// <summary>Goals of quests that are reached within the hub.</summary>
    public static IReadOnlyCollection<string> Goals => Quests.Goals;

    /// <returns>The first mistake of each file, with its line.</returns>
    public static IEnumerable<(string File, int Line, string Reason)> Run(string folder)
    {
        // Sorted by ordinal comparison, so the mistakes come in the same order on any machine. The
        // files are read only as the caller enumerates.
        foreach (var file in Directory.EnumerateFiles(folder, "*.json").Order(StringComparer.Ordinal))
        {
            var mistake = Read(file, s_records.GetValueOrDefault(Path.GetFileNameWithoutExtension(file)));
            if (mistake != null) yield return (file, mistake.Value.Line, mistake.Value.Reason);
        }
    }

    private static (int Line, string Reason)? Read(string file, Type? record)
    {
        if (record == null) return (1, "The hub's server reads no such file.");
        try
        {
            // Null comes back when the file holds just the JSON word null. An empty file throws
            // instead and is reported below.
            return JsonSerializer.Deserialize(File.ReadAllText(file), record, s_strict) == null ? (1, "There is nothing in it.") : null;
        }
        catch (JsonException e)
        {
            // The exception counts lines from zero, so a mistake on the third line arrives as 2
            // and is reported as 3.
            return ((int)(e.LineNumber ?? 0) + 1, e.Message);
        }
    }
}
