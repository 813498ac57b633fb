using Ambervale.Lodestar.Services;

namespace Ambervale.Lodestar.MVVM.Views.Popups.Generator;

internal static class GeneratorLevels
{
    /// <summary>What a player of this level is promised; beyond the last level that is known, what that one is.</summary>
    public static GeneratorRewardsUIConfig? FindGeneratorLevel(this IConfigService configs, int level)
    {
        var levels = configs.GetConfig<GeneratorRewardsUIConfigs>(ConfigsNames.GENERATOR_REWARDS_UI)?.v1 ?? [];
        return levels.Find(l => l.level == level) ?? levels.MaxBy(l => l.level);
    }
}
