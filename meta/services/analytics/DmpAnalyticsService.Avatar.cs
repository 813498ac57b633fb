/*
 * Reports what happens to avatar items, from collecting and equipping to upgrades and NFTs. Each
 * method builds its parameters from the item it is given and hands them to SendEvent, with
 * DescribeItem and DescribeBuffs supplying the parts that several events share. Only collecting
 * needs the configs, as its item may be one that ResourceAdded has put together from a reward.
 */
using Ambervale.Lodestar.Services.Logger;

namespace Ambervale.Lodestar.Services;

public sealed partial class DmpAnalyticsService
{
    public void AvatarItemEquipped(AvatarItemFullData _itemData) =>
        SendEvent(AnalyticsConstants.META_AVATAR_ITEM_EQUIPPED, [.. DescribeItem(_itemData.m_itemModel), .. DescribeBuffs(_itemData.m_itemModel)]);

    /// <summary>
    /// inFavorites is read during the call, so the model has to hold the new state by then.
    /// </summary>
    public void AvatarItemFavorite(AvatarItemFullData _itemData) => SendEvent(AnalyticsConstants.META_AVATAR_ITEM_FAVOURITE,
    [
        .. DescribeItem(_itemData.m_itemModel),
        .. DescribeBuffs(_itemData.m_itemModel),
        (AnalyticsConstants.IS_ADDED, _itemData.m_itemModel.inFavorites),
    ]);

    public void AvatarItemCollect(AvatarItemFullData _itemData, string _sourceType, string _sourceId)
    {
        var item = _itemData.m_itemModel;
        // Type and rarity come from the config, since an item made by ResourceAdded carries
        // neither. A missing config list and an unknown id end alike, in a log entry and no event.
        if (configService.GetConfig<List<AvatarItemConfig>>(ConfigsNames.AVATAR_ITEMS_CONFIGURATION)?.Find(c => c.id == item.cId) is not { } config)
        {
            LogService.LogError("Can`t find avatar item config with id " + item.cId, nameof(AnalyticsService));
            return;
        }
        SendEvent(AnalyticsConstants.META_AVATAR_ITEM_COLLECT,
        [
            (AnalyticsConstants.ITEM_ID, item.cId),
            (AnalyticsConstants.ITEM_TYPE, config.type),
            (AnalyticsConstants.ITEM_RARITY, config.@params?.rarity),
            (AnalyticsConstants.ITEM_LEVEL, 1),
            (AnalyticsConstants.SOURCE_CATEGORY, _sourceType),
            (AnalyticsConstants.SOURCE_ID, _sourceId),
            .. DescribeBuffs(item),
        ]);
    }

    /// <summary>
    /// Donors are counted as items by m_itemConfig and as pots by m_expPotConfig and rarity. Two
    /// donors with only an item config and one with only a rare pot's configs give 2, 0, 1 and 0.
    /// </summary>
    public void AvatarItemUpgrade(AvatarItemFullData _upgradedItem, List<AvatarItemFullData> _donorItems) =>
        SendEvent(AnalyticsConstants.META_AVATAR_ITEM_UPGRADE,
    [
        .. DescribeItem(_upgradedItem.m_itemModel),
        (AnalyticsConstants.ITEM_EXP, _upgradedItem.m_itemModel.exp ?? 1),
        (AnalyticsConstants.ITEM_USED_TO_UPGRADE_COUNT, _donorItems.Count(donor => donor.m_itemConfig != null)),
        (AnalyticsConstants.EXP_POT_UNCOMMON_USED_TO_UPGRADE_COUNT, CountPots(_donorItems, "uncommon")),
        (AnalyticsConstants.EXP_POT_RARE_USED_TO_UPGRADE_COUNT, CountPots(_donorItems, "rare")),
        (AnalyticsConstants.EXP_POT_EPIC_USED_TO_UPGRADE_COUNT, CountPots(_donorItems, "epic")),
        .. DescribeBuffs(_upgradedItem.m_itemModel),
    ]);

    /// <summary>
    /// Buffs a, b before and a, b, c after give c as the NFT buff. Materials are numbered from 1,
    /// so the first becomes color_1. Without an item, id and type are empty strings and rarity is
    /// null.
    /// </summary>
    public void AvatarNftUpgrade(
        AvatarItemFullData? _upgradedItem, List<string> _buffsBeforeUpgrade, List<string> _buffsAfterUpgrade, List<string> _materials) =>
        SendEvent(AnalyticsConstants.META_AVATAR_ITEM_NFT_CREATE,
        [
            (AnalyticsConstants.ITEM_ID, _upgradedItem?.m_itemModel.cId ?? ""),
            (AnalyticsConstants.ITEM_TYPE, _upgradedItem?.m_itemModel.type ?? ""),
            (AnalyticsConstants.ITEM_BUFF, string.Join(",", _buffsBeforeUpgrade)),
            (AnalyticsConstants.ITEM_NFT_BUFF, string.Join(",", _buffsAfterUpgrade.Except(_buffsBeforeUpgrade))),
            (AnalyticsConstants.ITEM_RARITY, _upgradedItem?.m_itemModel.rarity),
            .. _materials.Select((material, i) => ($"color_{i + 1}", (object?)material)),
        ]);

    private static (string, object?)[] DescribeItem(ItemModel item) =>
    [
        (AnalyticsConstants.ITEM_ID, item.cId),
        (AnalyticsConstants.ITEM_TYPE, item.type),
        (AnalyticsConstants.ITEM_RARITY, item.rarity),
        (AnalyticsConstants.ITEM_LEVEL, item.level ?? 1),
    ];

    /// <summary>
    /// Only the keys count, whatever their values. Null or no buffs give an empty array, which
    /// leaves the parameter out of the event altogether.
    /// </summary>
    private static (string, object?)[] DescribeBuffs(ItemModel item) =>
        item.buffs is { Count: > 0 } buffs ? [(AnalyticsConstants.ITEM_BUFF, string.Join(",", buffs.Keys))] : [];

    /// <summary>
    /// The comparison is exact in case, and a pot without a UI config isn't counted.
    /// </summary>
    private static int CountPots(List<AvatarItemFullData> items, string rarity) =>
        items.Count(item => item.m_expPotConfig != null && item.m_expPotUIConfig?.rarity == rarity);
}
