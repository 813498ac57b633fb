/*
 * Tells how a level's reward stands, from the player's level and the unclaimed rewards, which are
 * keyed by level number as text and say whether each is ready.
 */
using System.Globalization;
using Ambervale.Lodestar.MVVM.ViewModels;

namespace Ambervale.Lodestar.MVVM.Views.ProfileViews;

public enum LevelRewardStatus
{
    BLOCKED,
    UNBLOCKED,
    READY_FOR_REWARD,
    REWARDED,
}

internal static class LevelRewardStatuses
{
    /// <param name="before">Stays where nothing else is known: the server holds the reward back.</param>
    public static LevelRewardStatus Find(ProfileViewModel profile, int level, LevelRewardStatus before)
    {
        var current = profile.level.CurrentValue;
        var isUnclaimed = profile.unclaimedLevelRewards.TryGetValue(level.ToString(CultureInfo.InvariantCulture), out var isReady);
        // The order of the checks counts. With the player on 5, level 7 is BLOCKED even if its
        // entry is ready, while 6 is UNBLOCKED unless ready. Level 4 is REWARDED if it has no
        // entry, READY_FOR_REWARD if its entry is true, and keeps its former status if it is
        // false.
        if (level > current + 1) return LevelRewardStatus.BLOCKED;
        if (isReady) return LevelRewardStatus.READY_FOR_REWARD;
        if (current >= level && !isUnclaimed) return LevelRewardStatus.REWARDED;
        return level == current + 1 ? LevelRewardStatus.UNBLOCKED : before;
    }
}
