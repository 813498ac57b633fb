using Ambervale.Lodestar.Services;

namespace Ambervale.Lodestar.MVVM.Views.Quests;

internal static class GameQuests
{
    /// <summary>What can be done in one game and isn't among the quests of the day already. None before the configs are there.</summary>
    public static List<QuestConfig>? GetGameQuests(this IConfigService configs, string gameId) =>
        configs.GetConfig<List<QuestConfig>>(ConfigsNames.DAILY_QUESTS)?.FindAll(q => !q.isShowAtDailyScreen
            && q.gameId == gameId && !q.IsEventQuest());
}
