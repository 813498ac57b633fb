namespace Ambervale.Lodestar.Helpers;

public static class ConfigStaticHelper
{
    /// <summary>Levels beyond the last one are like the last one.</summary>
    public static ClickerLevelConfig? GetLevelConfig(this IReadOnlyCollection<ClickerLevelConfig> levels, int level) =>
        levels.FirstOrDefault(l => l.level == level) ?? levels.LastOrDefault();
}

public static class ItemTypeHelper
{
    /// <summary>Ids begin with the kind of item.</summary>
    public static string GetItemTypeByCid(string id) => id.Split('_')[0];
}
