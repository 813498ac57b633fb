/*
 * Decides whether one card may be given up for another, and whether a card has enough donors to
 * rise a level. The static tests work on any pair of cards and serve both the card statuses and
 * the markers of the slots. CanBeUpdated collects for each condition of the next level the cards
 * that IsDonor accepts, then has CheckCardsSets make sure that no card is counted for two slots.
 * It needs the configs from TryFillConfigs and the list of cards that UpdateStatus stores.
 */
namespace Ambervale.Lodestar.MVVM.Views.MergeViews;

/// <summary>Which cards can be given up for which.</summary>
public sealed partial class MergeCardViewHelper
{
    /// <param name="collection">The donor's.</param>
    public static bool CanBeUsed(FullCardItemData recipient, FullCardItemData donor, CardMergeCondition? condition, CollectionConfig? collection) =>
        condition != null && collection != null && IsFitting(recipient, donor, condition, collection);

    public static bool IsFitting(FullCardItemData recipient, FullCardItemData donor, CardMergeCondition condition, CollectionConfig? collection)
    {
        // For the same collection, the recipient's kind is looked up in the donor's collection. A
        // donor without a level counts as -1, below the 0 of a recipient without one.
        var recipientKind = recipient.m_modelData?.cId;
        var isRightType = condition.type switch
        {
            MergeConstants.MERGE_TYPE_SAME => donor.m_modelData?.cId == recipientKind,
            MergeConstants.MERGE_TYPE_SAME_COLLECTION => recipientKind != null && collection?.itemIds.Contains(recipientKind) == true,
            MergeConstants.MERGE_TYPE_ANY => true,
            _ => false,
        };
        return isRightType
            && IsLevelCorrect(condition.level == MergeConstants.LEVEL_RULE_SAME_PLUS, recipient.m_modelData?.level
                ?? 0, donor.m_modelData?.level ?? -1)
            && IsRarityCorrect(condition.rarity == MergeConstants.RARITY_RULE_SAME_PLUS, WeightOf(recipient.m_configData?.@params?.rarity),
                WeightOf(donor.m_configData?.@params?.rarity));
    }

    public static bool IsLevelCorrect(bool canBeHigher, int recipientLevel, int donorLevel) =>
        canBeHigher ? donorLevel >= recipientLevel : donorLevel == recipientLevel;

    public static bool IsRarityCorrect(bool canBeHigher, int recipientWeight, int donorWeight) =>
        canBeHigher ? donorWeight >= recipientWeight : donorWeight == recipientWeight;

    /// <summary>Whether each pool can give a card of its own.</summary>
    public static bool CheckCardsSets(IReadOnlyList<IReadOnlyCollection<string>> pools)
    {
        // The union of the pools must hold at least as many cards as there are pools, and so must
        // every smaller group, which the recursion tests by leaving out one pool at a time. Pools
        // {a}, {a}, {b, c} have three cards for three slots, but without the last one there is one
        // card for two, so the answer is false.
        if (pools.SelectMany(pool => pool).Distinct().Count() < pools.Count) return false;
        return pools.Count is 0 or 2 || pools.Select((_, left) => CheckCardsSets([.. pools.Where((_, i) => i != left)])).All(isEnough => isEnough);
    }

    /// <summary>A rarity that nobody knows weighs as little as none, so that such a card fits nowhere.</summary>
    private static int WeightOf(string? rarity) => RarityConstants.RarityWeights.GetValueOrDefault(rarity ?? "", -1);

    private bool CanBeUpdated()
    {
        // The conditions are stored under the level to be reached: a card at level 3 looks up 4.
        // No entry for its rarity or that level means no merge.
        if (m_cardModel.level is not { } level || level >= CollectionConstants.MAX_COLLECTION_LEVEL) return false;
        if (mergeSettings.upgradeItemStrategy.GetValueOrDefault(m_cardItemConfig.@params?.rarity
            ?? "")?.GetValueOrDefault(level + 1) is not { } conditions)
            return false;
        var pools = new List<IReadOnlyCollection<string>>(conditions.Count);
        foreach (var condition in conditions)
        {
            var pool = m_cardsCopy.Where(other => other.m_id != m_id && IsDonor(other, condition, level)).Select(other => other.m_id).ToList();
            // CheckCardsSets relies on this: it stops at two pools and counts only their union, so
            // {a, b} beside an empty pool would pass.
            if (pool.Count == 0) return false;
            pools.Add(pool);
        }
        return CheckCardsSets(pools);
    }

    /// <summary>
    /// The same question as IsFitting, asked from the recipient's side: here the donor's kind is
    /// looked up in this card's collection. For a copy of the same card only the level and the kind
    /// count.
    /// </summary>
    private bool IsDonor(MergeCardViewHelper other, CardMergeCondition condition, int level)
    {
        if (!IsLevelCorrect(condition.level == MergeConstants.LEVEL_RULE_SAME_PLUS, level, other.m_cardModel.level ?? -1)) return false;
        var isRarityRight = IsRarityCorrect(condition.rarity == MergeConstants.RARITY_RULE_SAME_PLUS, Weight, other.Weight);
        return condition.type switch
        {
            MergeConstants.MERGE_TYPE_SAME => other.m_cardModel.cId == m_cardModel.cId,
            MergeConstants.MERGE_TYPE_ANY => isRarityRight,
            MergeConstants.MERGE_TYPE_SAME_COLLECTION => isRarityRight && m_collectionConfig.itemIds.Contains(other.m_cardModel.cId),
            _ => false,
        };
    }
}
