using Ambervale.Lodestar.Services.Logger;

namespace Ambervale.Lodestar.Services;

/// <summary>What a reward will bring. The list in which it stands follows from its id.</summary>
public static class RewardLookup
{
    /// <param name="sender">Who logs that it is missing.</param>
    public static RewardConfig? FindReward(this IConfigService configs, string? id, string sender)
    {
        var name = ConfigsNames.GetRewardConfigNameByRewardId(id);
        var rewards = configs.GetConfig<List<RewardConfig>>(name);
        var reward = rewards?.Find(r => r.id == id);
        if (reward == null)
            LogService.LogError(rewards == null ? "Cant find reward configs with name " + name : "Cant find reward with id " + id, sender);
        return reward;
    }

    /// <summary>Where chance decides, the first possibility. Never empty; null after an error.</summary>
    public static List<RewardPosition>? FindRewardPositions(this IConfigService configs, string? id, string sender)
    {
        if (configs.FindReward(id, sender) is not { } reward) return null;
        List<RewardPosition> positions = [.. (reward.positions ?? []).Where(group => group is { Count: > 0 }).Select(group => group![0])];
        if (positions.Count > 0) return positions;
        LogService.LogError("Cant find position in reward with id " + id, sender);
        return null;
    }
}
