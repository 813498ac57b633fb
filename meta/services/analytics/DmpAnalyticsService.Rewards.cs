/*
 * Breaks a batch of rewards into events by kind, told by id prefix or type, in the order
 * resources, cards, avatar items, experience. Spending goes straight to SendResourceChange, which
 * adds the player's balance from the model.
 */
namespace Ambervale.Lodestar.Services;

public sealed partial class DmpAnalyticsService
{
    private const string AVATAR_ITEM_PREFIX = "avatarAppearance__";
    private const string EXPERIENCE = "experience";
    private const string QUEST_EXPERIENCE = "dqExp";

    public void ResourceAdded(List<RewardEntity> _rewards, string _sourceType, string _sourceId)
    {
        // Must come first, as the prefix tests below rely on an id being there. Experience without
        // an id is dropped here too.
        var rewards = _rewards.FindAll(reward => reward.type != QUEST_EXPERIENCE && reward.id != null);
        foreach (var reward in rewards.Where(IsResource)) SendResourceChange(reward.type, reward.id!, reward.amount, _sourceType, _sourceId);
        // All stops at the first card that can't be sent and the method ends there, without the
        // later cards, avatar items and experience, though the resources are already reported.
        // With no cards All is true.
        if (!rewards.Where(IsCard).All(reward => SendCardCollect(reward.id!, _sourceType, _sourceId))) return;
        foreach (var reward in rewards.Where(IsAvatarItem))
        {
            // The model exists just for this report. Buffs become keys because DescribeBuffs reads
            // only those; a buff listed twice would make ToDictionary throw.
            var item = new ItemModel { cId = reward.id!, buffs = reward.@params?.buffs?.ToDictionary(buff => buff, _ => true) };
            AvatarItemCollect(new AvatarItemFullData { m_itemModel = item }, _sourceType, _sourceId);
        }
        foreach (var reward in rewards.Where(IsExperience))
            SendEvent(AnalyticsConstants.META_EXP_GAIN,
                (AnalyticsConstants.SOURCE_TYPE, _sourceType), (AnalyticsConstants.SOURCE_ID, _sourceId),
                (AnalyticsConstants.AMOUNT, reward.amount), (AnalyticsConstants.LEVEL, model.level.Value));
    }

    public void ResourceSpent(string _resId, int _resCount, string _sourceType, string _sourceId) =>
        SendResourceChange(AnalyticsConstants.CATEGORY_CURRENCY, _resId, _resCount, _sourceType, _sourceId);

    private static bool IsCard(RewardEntity reward) => reward.id!.StartsWith(CARD_PREFIX, StringComparison.Ordinal);

    private static bool IsAvatarItem(RewardEntity reward) => reward.id!.StartsWith(AVATAR_ITEM_PREFIX, StringComparison.Ordinal);

    private static bool IsExperience(RewardEntity reward) => reward.type == EXPERIENCE;

    /// <summary>
    /// Takes whatever the other tests don't claim, so a new kind of reward with its own event has
    /// to be excluded here, or it is sent twice.
    /// </summary>
    private static bool IsResource(RewardEntity reward) => !IsCard(reward) && !IsAvatarItem(reward) && !IsExperience(reward);

    private void SendResourceChange(string? category, string id, object amount, string sourceType, string sourceId) =>
        SendEvent(AnalyticsConstants.META_RESOURCE_CHANGES,
            (AnalyticsConstants.SOURCE_CATEGORY, sourceType), (AnalyticsConstants.SOURCE_ID, sourceId),
            (AnalyticsConstants.RESOURCE_CATEGORY, category), (AnalyticsConstants.RESOURCE_ID, id),
            (AnalyticsConstants.RESOURCE_CHANGE_AMOUNT, amount), (AnalyticsConstants.RESOURCE_BALANCE, GetBalance(id)));

    /// <summary>
    /// Turns to fiatCurrencies when the id or its value is missing in currencies. A balance of 0 is
    /// found as 0, while an id unknown to both gives null.
    /// </summary>
    private decimal? GetBalance(string id)
    {
        if (model.currencies.TryGetValue(id, out var currency) && currency.Value?.amount is { } amount) return amount;
        return model.fiatCurrencies.TryGetValue(id, out var fiat) ? fiat.Value?.amount : null;
    }
}
