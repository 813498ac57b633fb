/*
 * Records for crafting as they are read from JSON: recipes, and machines whose levels offer them.
 * The JSON "name" becomes id and the JSON "id" becomes serverId, and links between records use the
 * name. Members marked JsonIgnore are filled by CraftConfigInitializer or worked out from others,
 * so result, takenApart and FindResults are of use only after it has run.
 */
using System.Runtime.Serialization;
using Newtonsoft.Json;
using Newtonsoft.Json.Converters;

namespace AV.Q4.Shared.Configs.Craft;

/// <summary>
/// Read and written by the EnumMember texts, so "food" stands for FOOD. SURVIVAL is 0, the value
/// that a recipe has until another is read.
/// </summary>
[JsonConverter(typeof(StringEnumConverter))]
public enum CraftRecipeCategory
{
    [EnumMember(Value = "survival")] SURVIVAL,
    [EnumMember(Value = "weapon")] WEAPON,
    [EnumMember(Value = "armor")] ARMOR,
    [EnumMember(Value = "food")] FOOD,
    [EnumMember(Value = "material")] MATERIAL,
}

public sealed class CraftRecipeConfig : IConfig
{
    [JsonProperty("id")] public int serverId { get; private set; }
    [JsonProperty("name")] public string id { get; private set; } = "";
    /// <summary>
    /// An item's name, by which CraftConfigInitializer finds the result.
    /// </summary>
    [JsonProperty("result")] public string resultItemId { get; private set; } = "";

    /// <summary>Found while loading.</summary>
    [JsonIgnore] public ItemConfig result { get; internal set; } = null!;
    [JsonProperty] public CraftRecipeCategory category { get; private set; }
    [JsonProperty("count")] public int resultAmount { get; private set; }
    [JsonProperty("craftTime")] public int craftTimeSec { get; private set; }
    /// <summary>
    /// Validation refuses null and an empty list, so a recipe that passed it has at least one.
    /// </summary>
    [JsonProperty] public List<Ingredient>? ingredients { get; private set; }

    /// <summary>The thing that this recipe takes apart; null where it makes something of materials.</summary>
    [JsonIgnore] public ItemConfig? takenApart => ingredients is [{ count: 1, item: { type: not ItemType.RESOURCE } item }] ? item : null;

    /// <summary>
    /// Gives, for example, "2xplank = 3xlog". It also works before the result is bound, but then
    /// leaves its name out.
    /// </summary>
    public override string ToString() => $"{resultAmount}x{result?.id} = {string.Join(", ", ingredients ?? [])}";
}

public sealed class CraftMachineConfig : IUpgradableEntityConfig
{
    [JsonProperty("name")] public string id { get; private set; } = "";
    [JsonProperty("id")] public int serverId { get; private set; }
    [JsonProperty] public string title { get; private set; } = "";
    [JsonProperty] public string description { get; private set; } = "";
    [JsonProperty] public string icon { get; private set; } = "";
    [JsonProperty] public IReadOnlyList<UpgradableSkin> skins { get; private set; } = [];
    /// <summary>
    /// The index is the level's number, and the entry at 0 may be null, so code that walks the list
    /// has to allow for that.
    /// </summary>
    [JsonProperty] public IReadOnlyList<CraftMachineLevel> levels { get; private set; } = null!;
    [JsonIgnore] public IReadOnlyList<UpgradableLevel> baseLevelConfigs => levels;

    /// <summary>All that it makes, at whatever level.</summary>
    public IEnumerable<ItemConfig> FindResults() => levels.SelectMany(l => l?.availableRecipeConfigs ?? []).Select(r => r.result);

    public override string ToString()
    {
        // The index is taken before null levels are dropped, so the others keep their numbers:
        // without level 0 the text starts at "Level 1".
        var lines = levels.Select((l, i) => (Level: l, Index: i)).Where(l => l.Level != null).Select(l =>
            $"Level {l.Index}: "
                + $"{(l.Level.availableRecipeConfigs.Count > 0 ? string.Join(", ", l.Level.availableRecipeConfigs.Select(r => r.id)) : "None")}\n");
        return $"#{serverId}.{id}\n{string.Concat(lines)}";
    }
}

public sealed class CraftMachineLevel : UpgradableLevel
{
    /// <summary>
    /// Names of recipes, not their numbers; null means none.
    /// </summary>
    [JsonProperty] public List<string>? availableRecipes { get; private set; }

    /// <summary>The recipes that come with this level, in the order of their names.</summary>
    [JsonIgnore] public List<CraftRecipeConfig> availableRecipeConfigs { get; internal set; } = [];
}

/// <summary>An item's string id and a number, as craft records of locations may carry them.</summary>
public sealed class CraftIngredient
{
    /// <summary>
    /// Unlike Ingredient, this has public setters and no link to the item's record.
    /// </summary>
    [JsonProperty("name")] public string id { get; set; } = "";
    [JsonProperty] public int count { get; set; }
}
