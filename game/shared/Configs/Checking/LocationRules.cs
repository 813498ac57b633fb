/*
 * Searches the raw JSON of locations and regions for entries that would shut the player out or
 * leave a difficulty unpaid, and reports them through files.Refuse. Check takes the locations,
 * then the regions one by one, then the order in which regions open. Links between records are
 * compared as text, and a missing list counts as empty.
 */
using Newtonsoft.Json.Linq;

namespace AV.Q4.Shared.Configs.Checking;

/// <summary>Ways through the map: nothing may lock the player out for good.</summary>
internal static class LocationRules
{
    private static readonly string[] s_difficulties = ["EASY", "NORMAL", "HARD"];

    public static void Check(ConfigFiles files)
    {
        foreach (var location in files[ConfigFiles.Locations]) CheckLocation(files, location);
        foreach (var region in files[ConfigFiles.Regions]) CheckRegion(files, region);
        CheckOrder(files);
    }

    /// <summary>Regions that wait for themselves, or for one that does, never open.</summary>
    private static void CheckOrder(ConfigFiles files)
    {
        // Works on a copy and removes a region once none of its conditions names a region still in
        // the list, until no more can go. With A free, B after A, and C and D after each other, A
        // and B go while C and D stay and are reported. An id that no region has holds nothing
        // back.
        var closed = files[ConfigFiles.Regions].ToList();
        while (closed.Find(r => !r.SelectTokens("conditions[*].regionId").Any(IsClosed)) is { } opens) closed.Remove(opens);
        foreach (var region in closed) files.Refuse(true, region, "it waits for a region that never opens before it");

        bool IsClosed(JToken id) => closed.Exists(r => $"{r["id"]}" == $"{id}");
    }

    private static void CheckLocation(ConfigFiles files, JToken location)
    {
        // A lookup gives an empty group for an absent key, so a difficulty without an entry counts
        // 0 and is refused below, just like one with 2.
        var prices = location["locationDifficult"]?.ToLookup(d => $"{d["difficultType"]}") ?? Array.Empty<JToken>().ToLookup(_ => "");
        foreach (var difficulty in s_difficulties)
        {
            files.Refuse(prices[difficulty].Count() != 1, location, $"it needs one entry for {difficulty}, or passing it pays nothing");
        }
        var isOnMap = files[ConfigFiles.Regions].SelectTokens("[*].locations[*]").Any(l => $"{l}" == $"{location["id"]}");
        // A missing "energyConsumption" is null, and null > 0 is false, so it counts as free.
        var hasPrice = prices.SelectMany(p => p).Any(d => (int?)d["energyConsumption"] > 0);
        files.Refuse(hasPrice && !isOnMap, location, "no region has it, so nobody can go there");
        // Start-up, death and the way home lead here whatever the player owns.
        if ((int?)location["id"] is not (1 or 14)) return;
        files.Refuse(location["conditions"]?.Any() == true, location, "it must be open without conditions");
        files.Refuse(prices.SelectMany(p => p).Any(d => (int?)d["energyConsumption"] > 0), location, "the way there must cost no energy");
    }

    private static void CheckRegion(ConfigFiles files, JToken region)
    {
        var conditions = region["conditions"]?.Select(c => $"{c["type"]}").ToList() ?? [];
        files.Refuse(conditions.Contains("locationPass"), region, "a region can't ask for a location, only for another region");
        files.Refuse(conditions.Contains("orderedPass")
            && (bool?)region["isOrdered"] != true, region, "\"orderedPass\" never holds for a region that isn't ordered");
        // CheckLocation tests the conditions of locations 1 and 14 themselves; this tests those of
        // the region around them.
        files.Refuse(
            region["locations"]?.Any(l => (int)l is 1 or 14) == true
                && conditions.Count > 0, region, "home and the tutorial must be open without conditions");
    }
}
