using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Logger;

namespace Ambervale.Lodestar.MVVM.Views.Quests;

/// <summary>Which quests a list can show, and in which order: finished ones first, then by how far the player is.</summary>
/// <param name="sender">Whose list it is, for the log.</param>
public sealed class QuestSelection(IConfigService configs, string? gameId, string sender)
{
    private List<RewardConfig>? m_rewards;
    private List<PreviewUIConfig>? m_previews;
    private List<GameUIConfig>? m_games;

    /// <summary>Reads the configs anew.</summary>
    /// <returns>Whether they are all there.</returns>
    public bool Update()
    {
        m_rewards = configs.GetConfig<List<RewardConfig>>(ConfigsNames.REWARDS_QUESTS);
        m_previews = configs.GetConfig<List<PreviewUIConfig>>(ConfigsNames.PREVIEW_UI);
        m_games = configs.GetConfig<List<GameUIConfig>>(ConfigsNames.GAMES_UI);
        var missing = (m_rewards, m_previews, m_games) switch
        {
            (null, _, _) => "rewardConfigs",
            (_, null, _) => "previewUIConfigs",
            (_, _, null) => "gameUIConfigs",
            _ => null,
        };
        if (missing != null) LogService.LogError(missing + " is null", sender);
        return missing == null;
    }

    /// <summary>After <see cref="Update"/>.</summary>
    /// <param name="wanted">Only these.</param>
    /// <param name="needsPreview">Whether a quest must have a reward that can be drawn. Off: all that are given should be wanted.</param>
    public List<string> Choose<T>(IEnumerable<KeyValuePair<string, T>> quests, List<QuestConfig> wanted,
        bool needsPreview = true) where T : QuestModel =>
    [
        .. quests
            .Where(q => (!needsPreview || wanted.Exists(c => c.id == q.Key)) && IsQuestValid(q.Key, q.Value, wanted, needsPreview))
            .OrderByDescending(q => GetOrder(q.Value) ?? float.MinValue)
            .Select(q => q.Key),
    ];

    /// <returns>None while nobody knows how far the player is.</returns>
    public static float? GetOrder(QuestModel quest)
    {
        if (quest.progress is not { } progress || quest.maxProgress is not { } max) return null;
        var share = progress / (max == 0 ? 1 : max) * 100 + 1;
        return quest.status switch
        {
            QuestSlotStatus.READY_FOR_REWARD => share + 1000,
            QuestSlotStatus.AVAILABLE => share + 100,
            QuestSlotStatus.REWARDED => 0,
            _ => share,
        };
    }

    private bool IsQuestValid(string id, QuestModel quest, List<QuestConfig> wanted, bool needsPreview)
    {
        if (quest.progress == null || quest.maxProgress == null) return Refuse("Quest progress or maxProgress dont have value. Quest id: " + id);
        if (wanted.Find(c => c.id == id) is not { } config) return Refuse("No quest at questConfig with id " + id);
        if (m_rewards!.Find(r => r.id == config.rewardId) is not { } reward) return Refuse("No questReward at configs with id " + config.rewardId);
        if (config.gameId != QuestConstants.SELF_GAME_ID && config.gameId != gameId)
        {
            if (m_games!.Find(g => g.gameId == config.gameId) is not { } game)
                return Refuse($"Cant find game with id {config.gameId} in games ui configs");
            if (!game.isAndroidSupported)
            {
                LogService.LogWarning($"Current quest for game {config.gameId} which is not supported on current device: android", sender);
                return false;
            }
        }
        return !needsPreview || reward.GetFirstAvailableReward()?.@params?.id != null
            || Refuse("The first quest reward is null. Reward Quest id: " + reward.id);
    }

    private bool Refuse(string reason)
    {
        LogService.LogError(reason, sender);
        return false;
    }
}
