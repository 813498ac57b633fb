/*
 * Defines what things at home with levels have in common, and loads the upgradable environments.
 * CraftMachineConfig shares the interface, and its levels extend UpgradableLevel; both kinds give
 * their prices as Ingredient lists. For environments the initializer reads the file, validates all
 * records and then links the ingredients to their items, so the items must be registered before.
 */
using Newtonsoft.Json;

namespace AV.Q4.Shared.Configs;

/// <summary>Something at home that is improved level by level.</summary>
public interface IUpgradableEntityConfig : IConfig
{
    string title { get; }
    string description { get; }
    string icon { get; }
    /// <summary>
    /// The same list as the record's own levels, seen as the base type. It may hold null entries,
    /// which the loaders skip.
    /// </summary>
    IReadOnlyList<UpgradableLevel> baseLevelConfigs { get; }
    IReadOnlyList<UpgradableSkin> skins { get; }
}

public class UpgradableLevel
{
    [JsonProperty] public string title { get; protected set; } = "";
    [JsonProperty] public string description { get; protected set; } = "";
    [JsonProperty] public string icon { get; protected set; } = "";

    /// <summary>The price of the next level; null for none.</summary>
    [JsonProperty] public List<Ingredient>? upgradeIngredients { get; protected set; }

    /// <summary>
    /// A null price prints nothing, while an empty list still prints the heading.
    /// </summary>
    public override string ToString() =>
        $"{title}\n{description}\n{icon}\n"
            + (upgradeIngredients == null ? "" : "Upgrade ingredients: \n" + string.Join('\n', upgradeIngredients) + "\n");
}

public sealed class UpgradableSkin
{
    [JsonProperty] public string title { get; private set; } = "";
    [JsonProperty] public string icon { get; private set; } = "";
    [JsonProperty] public int index { get; private set; }
}

/// <summary>So many of an item.</summary>
public sealed class Ingredient
{
    /// <summary>
    /// Json.NET creates the object with this one and then fills the properties; the other
    /// constructor is for code that has the values already.
    /// </summary>
    public Ingredient() { }

    public Ingredient(string id, int count) => (this.id, this.count) = (id, count);

    /// <summary>
    /// The item's name. It stays the key even after item is set.
    /// </summary>
    [JsonProperty("name")] public string id { get; private set; } = "";
    [JsonProperty] public int count { get; private set; }

    /// <summary>Found after loading; null when no item has the id.</summary>
    [JsonIgnore] public ItemConfig? item { get; internal set; }

    /// <summary>
    /// Falls back to the id while no item is linked, so "3xlog" comes out either way.
    /// </summary>
    public override string ToString() => $"{count}x{item?.id ?? id}";
}

public sealed class UpgradableEnvironmentConfig : IUpgradableEntityConfig
{
    [JsonProperty("id")] public int serverId { get; private set; }
    [JsonProperty("name")] public string id { get; private set; } = "";
    [JsonProperty] public string title { get; private set; } = "";
    [JsonProperty] public string description { get; private set; } = "";
    [JsonProperty] public string icon { get; private set; } = "";
    [JsonProperty] public IReadOnlyList<UpgradableSkin> skins { get; private set; } = [];
    [JsonProperty] public IReadOnlyList<UpgradableLevel> levels { get; private set; } = null!;
    [JsonIgnore] public IReadOnlyList<UpgradableLevel> baseLevelConfigs => levels;

    /// <summary>
    /// Counts from 1 here, whereas CraftMachineConfig prints levels from 0. A null level keeps its
    /// number and prints as blank.
    /// </summary>
    public override string ToString() =>
        $"#{serverId}.{id}\nLevels: \n" + string.Concat(levels.Select((l, i) => $"Level {i + 1}: {l}\n"));
}

public static class UpgradableEnvironmentConfigInitializer
{
    public static IConfigStorage<UpgradableEnvironmentConfig> LoadAndValidateUpgradableEnvironments(KeelContainer container)
    {
        var environments = container.Resolve<ConfigLoader>().LoadArray<UpgradableEnvironmentConfig>("UpgradableEnvironments.json");
        // Comes before the linking because it refuses a record without levels, over which
        // SelectMany would fail.
        foreach (var environment in environments.GetConfigs()) Validate(environment);
        var items = container.Resolve<IConfigStorage<ItemConfig>>();
        foreach (var level in environments.GetConfigs().SelectMany(e => e.levels).Where(l => l != null))
        {
            // An unknown item leaves null here and loading goes on, while a craft machine with an
            // unknown ingredient stops it.
            foreach (var ingredient in level.upgradeIngredients ?? []) ingredient.item = items.GetConfig(ingredient.id);
        }
        return environments;
    }

    private static void Validate(UpgradableEnvironmentConfig environment)
    {
        var name = "Upgradable environment " + environment.id;
        Rules.Refuse(environment.id.IsEmpty(), "Upgradable environment Id must be not empty");
        Rules.Refuse(environment.serverId < 1, name + " server id must be positive");
        // Only a missing list is refused; an empty one passes, and null levels in it are skipped.
        Rules.Refuse(environment.levels == null, name + " has no levels");
        foreach (var level in environment.levels!.Where(l => l != null))
        {
            Rules.Refuse(level.title.IsEmpty(), name + " title must be not empty");
            Rules.Refuse(level.description.IsEmpty(), name + " description must be not empty");
            Rules.Refuse(level.icon.IsEmpty(), name + " icon must be not empty");
            // No price is allowed at any level here. That levels before the last have one is
            // tested by QuestRules.
            var ingredients = level.upgradeIngredients ?? [];
            for (var i = 0; i < ingredients.Count; i++)
            {
                // The number in the message is the position in the list, counted from 0.
                Rules.Refuse(ingredients[i].id.IsEmpty(), $"Upgrade ingredient #{i} for environment {environment.id} id must be not empty");
                Rules.Refuse(ingredients[i].count < 1, $"Upgrade ingredient #{i} for environment {environment.id} count must be positive");
            }
        }
    }
}
