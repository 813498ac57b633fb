/*
 * Compares the steps in Quests.json with what the other configs can give: abilities, crafted and
 * usable items, and levels at home. Steps picks the wanted values by the type of step, and a value
 * without a match is reported through files.Refuse. Besides the steps, it tests that lesson
 * numbers are defined in TutorialStepType and that levels which have a next one also have a price.
 */
using Newtonsoft.Json.Linq;

namespace AV.Q4.Shared.Configs.Checking;

/// <summary>Steps that nobody could ever do, and that would keep their quest open for good.</summary>
internal static class QuestRules
{
    public static void Check(ConfigFiles files)
    {
        CheckAbilities(files);
        CheckItems(files);
        CheckLevels(files);
        CheckPrices(files);
        foreach (var lesson in files["Configs/Quests.json"].SelectTokens("$..tutorialStepId"))
        {
            files.Refuse(!Enum.IsDefined((TutorialStepType)(int)lesson), lesson, $"there is no lesson {lesson}");
        }
    }

    /// <summary>The player has the abilities of the settings and those of the weapons.</summary>
    private static void CheckAbilities(ConfigFiles files)
    {
        var own = files[ConfigFiles.Settings].SelectTokens("abilities[*]")
            .Concat(files[ConfigFiles.Items].SelectTokens("[*].meta.ability")).Select(a => $"{a}").ToHashSet();
        foreach (var wanted in Steps(files, "useAbility", "abilityId"))
        {
            // Steps give an ability's id, while settings and weapons give its name, so the record
            // is needed to get from one to the other. An id without a record is passed over here.
            var ability = files[ConfigFiles.Abilities].FirstOrDefault(a => $"{a["id"]}" == $"{wanted}");
            files.Refuse(ability != null && !own.Contains($"{ability["name"]}"), wanted,
                $"the player never has the ability \"{ability?["name"]}\", so the step can't be done");
        }
    }

    private static void CheckItems(ConfigFiles files)
    {
        // A recipe counts only if some bench lists it, at whatever level. The results then get
        // "any" added, so that a step with that as its itemId passes.
        var recipes = files["Configs/CraftMachines.json"].SelectTokens("[*].levels[*].availableRecipes[*]").Select(r => $"{r}").ToHashSet();
        var made = files["Configs/CraftRecipes.json"].Where(r => recipes.Contains($"{r["name"]}")).Select(r => $"{r["result"]}")
            .Append("any").ToHashSet();
        foreach (var wanted in Steps(files, "craftItems", "itemId"))
            files.Refuse(!made.Contains($"{wanted}"), wanted, $"no bench makes \"{wanted}\", so the step can't be done");

        var used = files[ConfigFiles.Items].Where(i => $"{i["type"]}" is "food" or "bag").Select(i => $"{i["name"]}").ToHashSet();
        foreach (var wanted in Steps(files, "useItem", "itemId"))
            files.Refuse(!used.Contains($"{wanted}"), wanted, $"\"{wanted}\" is neither eaten nor a bag, so using it never counts");
    }

    private static void CheckLevels(ConfigFiles files)
    {
        var home = files.Layouts().FirstOrDefault(l => (int?)l.Location["id"] == 1).Layout;
        foreach (var wanted in Steps(files, "upgradeEnvironment", "requiredLevel"))
        {
            // SelectTokens returns tokens that still sit in their tree: the first Parent is the
            // property "requiredLevel", the second is the step.
            var number = wanted.Parent!.Parent!["serverId"];
            var levels = FindLevels("upgradableEnvironments", "Configs/UpgradableEnvironments.json")
                ?? FindLevels("craftMachines", "Configs/CraftMachines.json");
            // Levels count from 0: with 3 of them the last is 2, so a requiredLevel of 3 is
            // refused. Where no levels are found, nothing is reported.
            files.Refuse(levels != null && (int)wanted >= levels.Count(), wanted,
                $"level {levels?.Count() - 1} is the last one, so the step can't be done");

            // Goes from the step's serverId to the entry under that key in the home layout, and by
            // its configId to the record with the levels. Any missing link gives null, which makes
            // the caller try the craft machines next.
            JToken? FindLevels(string kind, string file) =>
                home?[kind]?[$"{number}"]?["configId"] is { } id ? files[file].FirstOrDefault(r => $"{r["id"]}" == $"{id}")?["levels"] : null;
        }
    }

    /// <summary>The rules refuse a level without a price, and with it all quests for that level and those above.</summary>
    private static void CheckPrices(ConfigFiles files)
    {
        // The last level is left out, since there is no next one to pay for.
        foreach (var level in files["Configs/UpgradableEnvironments.json"].SelectTokens("[*].levels").SelectMany(l => l.SkipLast(1)))
        {
            files.Refuse(level["upgradeIngredients"]?.Any() != true, level, "without \"upgradeIngredients\" nobody gets beyond this level");
        }
    }

    private static IEnumerable<JToken> Steps(ConfigFiles files, string kind, string field) =>
        files["Configs/Quests.json"].SelectTokens($"[*].steps[?(@.type == '{kind}')].{field}");
}
