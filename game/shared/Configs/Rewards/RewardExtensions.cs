namespace AV.Q4.Shared.Configs.Reward;

/// <summary>
/// The rolls. Random numbers are drawn in a fixed order: for each weighted slot one for the group, then one for the item;
/// for chances one for all entries together, so that rarer finds always come with the commoner ones.
/// </summary>
public static class RewardExtensions
{
    public static IRewardItem[] GetRewards(this IContainerReward reward, IRandomGenerator random) =>
        reward.rewardGroups.GetRewards(random, reward.maxGroupsCount);

    /// <summary>Different groups by weight, one item of each. Groups and items that don't exist are passed over.</summary>
    public static IRewardItem[] GetRewards(this IEnumerable<IWeightedReward> rewards, IRandomGenerator random, int count)
    {
        var left = rewards.Where(r => r.rewardGroup != null).ToList();
        var drawn = new List<IRewardItem>();
        for (var slots = Math.Min(Math.Max(count, 0), left.Count); slots > 0; slots--)
        {
            var chosen = Draw(left, r => r.weight, random.GetRandom01())!;
            if (chosen.rewardGroup!.items.GetItem(random) is { } item) drawn.Add(item);
            left.Remove(chosen);
        }
        return [.. drawn];
    }

    public static IRewardItem[] GetRewards(this IEnumerable<IRandomReward> rewards, IRandomGenerator random)
    {
        var chance = random.GetRandom01();
        var drawn = new List<IRewardItem>();
        foreach (var reward in rewards)
        {
            if (chance <= reward.probability && reward.rewardGroup?.items.GetItem(random) is { } item) drawn.Add(item);
        }
        return [.. drawn];
    }

    internal static IRewardItem? GetItem(this IEnumerable<IRewardItem> items, IRandomGenerator random) =>
        Draw(items.Where(i => i.item != null).ToList(), i => i.weight, random.GetRandom01());

    private static T? Draw<T>(List<T> entries, Func<T, int> weight, float chance) where T : class
    {
        var target = chance * entries.Sum(weight);
        var sum = 0f;
        foreach (var entry in entries)
        {
            sum += weight(entry);
            if (sum >= target) return entry;
        }
        return entries.LastOrDefault();
    }
}
