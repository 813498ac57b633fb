namespace Ambervale.Lodestar.MVVM.Views.ItemsViews;

/// <summary>How far a player is with a collection, which he may not have begun yet. It has levels, like its cards.</summary>
public static class CollectionProgress
{
    /// <summary>Cards that have reached the level.</summary>
    public static int CountCards(this CollectionModel? collection, int level) =>
        collection?.existingItems?.Values.Count(card => card.level >= level) ?? 0;

    public static bool IsRewardReady(this CollectionModel? collection, int level) => collection?.unclaimedLevelRewards?.Contains(level) == true;

    public static bool IsRewardClaimed(this CollectionModel? collection, int level) => collection?.level >= level && !collection.IsRewardReady(level);

    /// <summary>The first with a reward to claim, else the one to be completed next.</summary>
    public static int GetLevelToShow(this CollectionModel? collection) => collection?.unclaimedLevelRewards is [var first, ..]
        ? first
        : Math.Min((collection?.level ?? 0) + 1, CollectionConstants.MAX_COLLECTION_LEVEL);
}
