/*
 * Checks references between config files from two tables, one for lists of records and one for
 * location layouts. Each row gives a JSONPath to the links and a Target that knows which names
 * exist. The public Check runs the first table over its files and the second over each layout; the
 * private one compares the found links with the target's names. To cover a new reference, add a
 * row, and a Target if none fits.
 */
using Newtonsoft.Json.Linq;

namespace AV.Q4.Shared.Configs.Checking;

/// <summary>Every place where a record names another one, and what must exist under that name.</summary>
internal static class Links
{
    /// <summary>
    /// What goes into the message. Names is a function because the targets are static, made before
    /// there are any files to read.
    /// </summary>
    private sealed record Target(string What, Func<ConfigFiles, IEnumerable<string>> Names);

    /// <summary>
    /// The targets must stay above the tables that use them: static fields are set in the order
    /// they are written, and a table placed earlier would hold nulls.
    /// </summary>
    private static readonly Target s_item = Record("item", ConfigFiles.Items, "name");
    /// <summary>
    /// Layouts name items by number, while most other files use the name, so there are two targets
    /// for the same file.
    /// </summary>
    private static readonly Target s_itemNumber = Record("item", ConfigFiles.Items, "id");
    private static readonly Target s_move = Record("finishing move", ConfigFiles.Moves, "name");
    private static readonly Target s_ability = Record("ability", ConfigFiles.Abilities, "name");
    /// <summary>
    /// Quest steps give an ability's number; items, enemies, settings and difficulty levels give
    /// its name.
    /// </summary>
    private static readonly Target s_abilityNumber = Record("ability", ConfigFiles.Abilities, "id");
    private static readonly Target s_effect = Record("effect", ConfigFiles.Effects, "name");
    /// <summary>
    /// Looks at the JSON "id", which CharacterConfig holds as serverId, and not at the enemy's
    /// name.
    /// </summary>
    private static readonly Target s_enemy = Record("enemy", ConfigFiles.Enemies, "id");
    private static readonly Target s_location = Record("location", ConfigFiles.Locations, "id");
    private static readonly Target s_region = Record("region", ConfigFiles.Regions, "id");
    private static readonly Target s_difficulty = Record("difficulty level", ConfigFiles.Difficulties, "id");
    /// <summary>
    /// Goes by name, while FixedRecords asks for the same currencies by id.
    /// </summary>
    private static readonly Target s_currency = Record("currency", ConfigFiles.Currencies, "name");
    private static readonly Target s_rewardGroup = Record("reward group", "Configs/RewardGroups.json", "name");
    private static readonly Target s_containerReward = Record("container reward", "Configs/ContainerReward.json", "id");
    private static readonly Target s_recipe = Record("recipe", "Configs/CraftRecipes.json", "name");
    /// <summary>
    /// The names are the objects' numbers in the home layout, not the ids of their configs, so a
    /// quest can ask for one particular object. Location 1 is home.
    /// </summary>
    private static readonly Target s_homeObject = new("upgradable object or machine at home", f => f.Layouts()
        .Where(l => (int?)l.Location["id"] == 1)
        .SelectMany(l => new[] { l.Layout.SelectToken("upgradableEnvironments"), l.Layout.SelectToken("craftMachines") })
        .OfType<JObject>().SelectMany(o => o.Properties().Select(p => p.Name)));

    /// <summary>
    /// "[*]" goes through the records of a list. Filters split keys with two meanings: a bundle's
    /// id is a currency when its type is "currency" and an item otherwise. The quest filter on
    /// 'any' leaves out steps that accept whatever item comes.
    /// </summary>
    private static readonly (string File, string Path, Target Target)[] s_links =
    [
        (ConfigFiles.Items, "[*].title", Text("Items")),
        (ConfigFiles.Items, "[*].description", Text("Items")),
        (ConfigFiles.Items, "[*].meta.overrideFatalities[*]", s_move),
        (ConfigFiles.Items, "[*].meta.ability", s_ability),
        (ConfigFiles.Enemies, "[*].localizedTitle", Text("Enemies")),
        (ConfigFiles.Enemies, "[*].fatalityNames[*]", s_move),
        (ConfigFiles.Enemies, "[*].stages[*].abilities[*].name", s_ability),
        (ConfigFiles.Enemies, "[*].stages[*].abilities[*].completedAbility", s_ability),
        (ConfigFiles.Difficulties, "[*].abilities[*].name", s_ability),
        (ConfigFiles.Abilities, "[*].title", Text("Abilities")),
        (ConfigFiles.Abilities, "[*].description", Text("Abilities")),
        (ConfigFiles.Abilities, "[*].meta.effectName", s_effect),
        (ConfigFiles.Abilities, "[*].meta.nestedAbility", s_ability),
        ("Configs/Shop.json", "[*].bundles[*]", Record("bundle", "Configs/ShopBundles.json", "name")),
        ("Configs/ShopBundles.json", "[*].currency", s_currency),
        ("Configs/ShopBundles.json", "[*].items[?(@.type != 'currency')].id", s_item),
        ("Configs/ShopBundles.json", "[*].items[?(@.type == 'currency')].id", s_currency),
        ("Configs/RewardGroups.json", "[*].items[*].itemId", s_item),
        ("Configs/ContainerReward.json", "[*].rewardGroups[*].rewardGroupId", s_rewardGroup),
        ("Configs/CraftRecipes.json", "[*].result", s_item),
        ("Configs/CraftRecipes.json", "[*].ingredients[*].name", s_item),
        ("Configs/CraftMachines.json", "[*].name", Text("Entities")),
        ("Configs/CraftMachines.json", "[*].levels[*].availableRecipes[*]", s_recipe),
        ("Configs/CraftMachines.json", "[*].levels[*].upgradeIngredients[*].name", s_item),
        ("Configs/UpgradableEnvironments.json", "[*].name", Text("Entities")),
        ("Configs/UpgradableEnvironments.json", "[*].levels[*].upgradeIngredients[*].name", s_item),
        ("Configs/Holidays.json", "[*].specialResources[*]", s_item),
        (ConfigFiles.Regions, "[*].locations[*]", s_location),
        (ConfigFiles.Regions, "[*].conditions[*].regionId", s_region),
        (ConfigFiles.Locations, "[*].name", Text("Locations")),
        (ConfigFiles.Locations, "[*].conditions[*].locationId", s_location),
        (ConfigFiles.Locations, "[*].conditions[*].regionId", s_region),
        (ConfigFiles.Locations, "[*].locationDifficult[*].weightedRewards[*].rewardGroupId", s_rewardGroup),
        (ConfigFiles.Locations, "[*].locationDifficult[*].randomRewards[*].rewardGroupId", s_rewardGroup),
        (ConfigFiles.Settings, "abilities[*]", s_ability),
        (ConfigFiles.Settings, "energyPurchaseCurrency", s_currency),
        (ConfigFiles.Settings, "craftAccelerationCurrency", s_currency),
        (ConfigFiles.Settings, "deathPenaltyCureItem", s_item),
        (ConfigFiles.Settings, "interactionSettings[*].conditions[*].requiredItem", s_item),
        (ConfigFiles.Settings, "interactionSettings[*].conditions[*].unavailableMessage", Text("UI")),
        ("Configs/Quests.json", "[*].titleLocKey", Text("Quests")),
        ("Configs/Quests.json", "[*].steps[*].descriptionLocKey", Text("Quests")),
        ("Configs/Quests.json", "[*].steps[?(@.itemId != 'any')].itemId", s_item),
        ("Configs/Quests.json", "[*].steps[*].abilityId", s_abilityNumber),
        ("Configs/Quests.json", "[*].steps[*].characterIds[*]", s_enemy),
        ("Configs/Quests.json", "[*].steps[?(@.type == 'upgradeEnvironment')].serverId", s_homeObject),
        ("Configs/Quests.json", "[*].steps[*].locationId", s_location),
        ("Configs/Quests.json", "[*].steps[*].availableLocations[*]", Record("location", ConfigFiles.Locations, "name")),
        ("Configs/Quests.json", "[*].conditions[*].locationId", s_location),
        ("Configs/Quests.json", "[*].conditions[*].regionId", s_region),
    ];

    /// <summary>
    /// A layout is an object, so these paths begin with a kind, and "*" goes through its objects
    /// whatever their numbers. Some targets are found in other files, such as enemies and rewards,
    /// so the same number may be used in many layouts.
    /// </summary>
    private static readonly (string Path, Target Target)[] s_layoutLinks =
    [
        ("difficulty.*.levelDifficulty", s_difficulty),
        ("difficulty.*.playerDifficulty", s_difficulty),
        ("difficulty.*.enemiesDifficulty", s_difficulty),
        ("difficulty.*.allEnemiesRewards[*]", s_containerReward),
        ("enemies.*.configId", s_enemy),
        ("enemies.*.difficultConfigId", s_difficulty),
        ("enemies.*.dropItemId", s_itemNumber),
        ("enemies.*.rewardConfigId", s_containerReward),
        ("hives.*.rewardConfigId", s_containerReward),
        ("hives.*.groups[*].characters[*].characterStateTemplate.configId", s_enemy),
        ("hives.*.groups[*].characters[*].characterStateTemplate.difficultConfigId", s_difficulty),
        ("hives.*.groups[*].characters[*].characterStateTemplate.rewardConfigId", s_containerReward),
        ("chests.*.containerRewardId", s_containerReward),
        ("craftMachines.*.configId", Record("craft machine", "Configs/CraftMachines.json", "id")),
        ("upgradableEnvironments.*.configId", Record("upgradable environment", "Configs/UpgradableEnvironments.json", "id")),
        ("hordeGroups.*.hordeStates[*].configId", Record("horde character", "Configs/HordeCharacters.json", "id")),
        ("locationItems.*.items[*]", s_itemNumber),
    ];

    public static void Check(ConfigFiles files)
    {
        foreach (var (file, path, target) in s_links) Check(files, files[file], path, target);
        // Layouts have no fixed file names; they come from the scene names in the list of
        // locations.
        foreach (var (_, layout) in files.Layouts())
        {
            foreach (var (path, target) in s_layoutLinks) Check(files, layout, path, target);
        }
    }

    /// <summary>
    /// Finds the links by path and refuses those whose text isn't among the target's names. A path
    /// that matches nothing gives no mistake, so a mistyped path in a table would go unnoticed.
    /// </summary>
    private static void Check(ConfigFiles files, JToken content, string path, Target target)
    {
        // Stays null until a link needs it, so the target's file isn't read for links that are
        // absent or mean "none".
        HashSet<string>? names = null;
        foreach (var link in content.SelectTokens(path))
        {
            // Nothing, 0 and -1 are how records say "none" or "any"; where one is needed, loading refuses them.
            if ($"{link}" is not { Length: > 0 } name || name is "0" or "-1") continue;
            // Built once for all links of this path, as a set, so that long lists don't search the
            // target file again for each link.
            names ??= [.. target.Names(files)];
            // If the target's file is missing, the set is empty and each link to it is refused as
            // well, beside the mistake about the file.
            files.Refuse(!names.Contains(name), link, $"there is no {target.What} \"{name}\"");
        }
    }

    /// <summary>
    /// Compares as text: a quest's character 52 matches the enemy whose id is the number 52.
    /// </summary>
    private static Target Record(string what, string file, string key) => new(what, f => f.Values(file, key));

    /// <summary>
    /// A text table is an object with the keys as property names; an unreadable one is an empty
    /// list and has none. The wording ends in "under" so that the message reads: there is no text
    /// in the table "Items" under "some_key".
    /// </summary>
    private static Target Text(string table) =>
        new($"text in the table \"{table}\" under", f => f[TextRules.File(table)].OfType<JProperty>().Select(p => p.Name));
}
