/*
 * Expands rewards into a flat list of card models for the reward screen. Make passes each reward
 * to Add, which looks up its type in the configs and appends one card per item, and then fills the
 * gaps with unknown cards. Bad data is logged and skipped rather than thrown.
 */
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Logger;

namespace Ambervale.Lodestar.MVVM.Views.GachasViews;

/// <summary>Turns what chests brought into the cards that are dealt: one, or ten.</summary>
public sealed class GachaRewardCards(IConfigService configs)
{
    public const int MANY = 10;
    private const string LOGGER_HEADER = nameof(GachaRewardsScreenView);
    private const string UNKNOWN = "unknown";

    /// <summary>
    /// Two rewards of 3 items give 6 cards and 4 unknown ones. A single reward is only filled up to
    /// one card, so one with 3 items stays at 3, a count that the reward screen refuses.
    /// </summary>
    public List<ItemModel> Make(IReadOnlyCollection<RewardEntityWithItemModelData> rewards)
    {
        var cards = new List<ItemModel>();
        foreach (var reward in rewards) Add(cards, reward);
        // Whatever can't be shown still has its place in the deal.
        var wanted = rewards.Count == 1 ? 1 : MANY;
        while (cards.Count < wanted) cards.Add(new ItemModel { cId = UNKNOWN, type = UNKNOWN, level = 1 });
        return cards;
    }

    private void Add(List<ItemModel> cards, RewardEntityWithItemModelData reward)
    {
        var (entity, items) = (reward.rewardEntity, reward.itemModels);
        if (entity.type != RewardConstants.ITEM_REWARD_TYPE) return;
        if (FindType(entity.id) is not { } type)
        {
            LogService.LogError($"Cant find config for {entity.id} with type {entity.type}", LOGGER_HEADER);
            return;
        }
        if (items.Count != entity.amount)
            LogService.LogError($"Items count({items.Count}) and reward amount not match{entity.amount}", LOGGER_HEADER);
        // The smaller number wins: an amount of 3 with 2 items gives 2 cards.
        for (var i = 0; i < entity.amount && i < items.Count; i++)
        {
            // Checked before each Add, so the list can't grow beyond MANY.
            if (cards.Count == MANY)
            {
                LogService.LogError("Received more then 10 items", LOGGER_HEADER);
                return;
            }
            cards.Add(new ItemModel { cId = items[i].cId, type = type, level = 1, rarity = items[i].rarity });
        }
    }

    private string? FindType(string id) =>
        Find<CardItemConfig>(ConfigsNames.CARD_ITEM, id) ?? Find<AvatarItemConfig>(ConfigsNames.AVATAR_ITEMS_CONFIGURATION, id)
        ?? Find<ExpPotItemConfig>(ConfigsNames.EXP_POT, id) ?? Find<ItemConfig>(ConfigsNames.CERT_ITEMS, id);

    /// <summary>
    /// A missing list, a missing id and an empty type all give null, which lets FindType try the
    /// next config.
    /// </summary>
    private string? Find<T>(string config, string id) where T : ItemConfig => configs.GetConfig<List<T>>(config)?.Find(c => c.id == id)?.type;
}
