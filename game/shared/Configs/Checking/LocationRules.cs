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
    }

    private static void CheckLocation(ConfigFiles files, JToken location)
    {
        var prices = location["locationDifficult"]?.ToLookup(d => $"{d["difficultType"]}") ?? Array.Empty<JToken>().ToLookup(_ => "");
        foreach (var difficulty in s_difficulties)
        {
            files.Refuse(prices[difficulty].Count() != 1, location, $"it needs one entry for {difficulty}, or passing it pays nothing");
        }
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
        files.Refuse(
            region["locations"]?.Any(l => (int)l is 1 or 14) == true
                && conditions.Count > 0, region, "home and the tutorial must be open without conditions");
    }
}
