/*
 * Checks the layout of each location for objects that clash, lack a partner or can't appear. Check
 * takes the layouts from ConfigFiles.Layouts, which leaves out those that couldn't be read, and
 * applies stricter rules to home than elsewhere. Objects are stored as properties whose name is
 * their number, so Records returns properties and the other methods look objects up by that name.
 * Summoning abilities come last, since they are compared with all layouts.
 */
using Newtonsoft.Json.Linq;

namespace AV.Q4.Shared.Configs.Checking;

/// <summary>What stands in the locations: numbers, nests, hordes and the boss's helpers.</summary>
internal static class LayoutRules
{
    private const int Home = 1;
    private const int MostHordeUnits = 1000;

    /// <summary>
    /// The kinds whose keys are object numbers. "difficulty" is left out because its keys are
    /// levels. A kind missing here escapes the check for shared numbers and can't be the target of
    /// a nest's condition.
    /// </summary>
    private static readonly string[] s_objects =
        ["enemies", "hives", "chests", "craftMachines", "upgradableEnvironments", "hordeGroups", "mutableObjects", "locationItems"];

    public static void Check(ConfigFiles files)
    {
        foreach (var (location, layout) in files.Layouts())
        {
            CheckNumbers(files, layout);
            foreach (var health in layout.SelectTokens("enemies.*.health"))
                files.Refuse((float)health <= 0, health, "nobody would be there");
            foreach (var hive in Records(layout, "hives")) CheckHive(files, layout, hive);
            // Adds up all groups and states of the location: 600 and 500 units make 1100 and are
            // refused, though each group alone would pass.
            var units = layout.SelectTokens("hordeGroups.*.hordeStates[*].instancesCount").Sum(c => (int)c);
            files.Refuse(units > MostHordeUnits, layout, $"a horde of {units} is more than {MostHordeUnits}");
            // Elsewhere than at home, a missing difficulty is refused like a wrong count, because
            // null differs from 3.
            if ((int?)location["id"] == Home) CheckHome(files, layout);
            else files.Refuse((layout["difficulty"] as JObject)?.Count != 3, layout, "it needs a difficulty record for \"0\", \"1\" and \"2\"");
        }
        foreach (var summon in files[ConfigFiles.Abilities].SelectTokens("[?(@.type == 'summon')].meta")) CheckSummon(files, summon);
    }

    /// <summary>A number belongs to one object of the scene; a nest is its own chest, and an enemy may be its own find.</summary>
    private static void CheckNumbers(ConfigFiles files, JToken layout)
    {
        var objects = s_objects.SelectMany(kind => Records(layout, kind).Select(r => (Kind: kind, Record: r)));
        foreach (var same in objects.GroupBy(o => o.Record.Name))
        {
            var kinds = same.Select(o => o.Kind).ToHashSet();
            // The sets must match exactly: a nest and a chest may share a number, but a nest, a
            // chest and an enemy may not.
            var mayShare = kinds.Count == 1 || kinds.SetEquals(["hives", "chests"]) || kinds.SetEquals(["enemies", "locationItems"]);
            files.Refuse(!mayShare, same.Last().Record, $"the number {same.Key} is taken by several objects");
        }
    }

    private static void CheckHive(ConfigFiles files, JToken layout, JProperty hive)
    {
        var groups = hive.Value["groups"]?.Count() ?? 0;
        files.Refuse(groups == 0, hive, "a nest without groups spawns nothing");
        // Links the nest to its loot by the number alone; this is why CheckNumbers lets the two
        // share one.
        files.Refuse(layout["chests"]?[hive.Name] == null, hive, "a chest with the same number must hold its loot");
        // With at most 3 active groups, a looped nest needs 4 or more. Without a maximum the rule
        // doesn't apply.
        files.Refuse(
            (bool?)hive.Value["isLooped"] == true && groups <= (int?)hive.Value["maxActiveGroupsCount"], hive,
            "it starts again only with more groups than may be active at once");
        // Numbers count within one layout, so the enemy is looked for here and not in other
        // locations.
        foreach (var target in hive.Value.SelectTokens("conditions[*].targetEnemyId"))
        {
            files.Refuse(layout["enemies"]?[$"{target}"] == null, target, $"there is no enemy {target} here");
        }
        foreach (var target in hive.Value.SelectTokens("conditions[*].interactiveObjectId"))
        {
            // The condition doesn't tell the kind of object, so all kinds are searched.
            files.Refuse(!s_objects.Any(kind => layout[kind]?[$"{target}"] != null), target, $"there is no object {target} here");
        }
    }

    /// <summary>Home is saved, but not all of it: the rest would be gone, or back, after the next start.</summary>
    private static void CheckHome(ConfigFiles files, JToken layout)
    {
        foreach (var kind in (string[])["difficulty", "hives", "locationItems"])
        {
            // The key alone is enough to be refused, even if it holds nothing.
            if (layout[kind] is { } records) files.Refuse(true, records, "home can't have these, the save doesn't keep them");
        }
    }

    /// <summary>Some location must have all that the ability raises.</summary>
    private static void CheckSummon(ConfigFiles files, JToken summon)
    {
        var columns = summon["columns"]?.Select(c => $"{c}").ToList() ?? [];
        var hives = summon["hives"]?.Select(h => $"{h}").ToList() ?? [];
        files.Refuse(columns.Count == 0 || hives.Count == 0, summon, "it needs \"columns\" and \"hives\", or nobody comes");
        // One location must have everything at once; columns in one and nests in another don't
        // count. A column must also be an enemy whose state machine is "abilityDummy", not just
        // any enemy with that number.
        files.Refuse(
            !files.Layouts().Any(l => columns.TrueForAll(c => $"{l.Layout.SelectToken($"enemies.{c}.enemyStateMachineType")}" == "abilityDummy")
                && hives.TrueForAll(h => l.Layout.SelectToken($"hives.{h}") != null)),
            summon, "no location has these columns and nests");
    }

    /// <summary>
    /// Gives nothing when the layout lacks the kind or holds something other than an object there,
    /// so callers need no null checks.
    /// </summary>
    private static IEnumerable<JProperty> Records(JToken layout, string kind) => (layout.SelectToken(kind) as JObject)?.Properties() ?? [];
}
