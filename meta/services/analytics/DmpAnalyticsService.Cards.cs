/*
 * Reports cards and their collections: a completed collection, a card upgraded with two donors,
 * and a card gained as a reward, which comes from ResourceAdded through SendCardCollect. Model and
 * configs are searched first, and an event goes out only when the entries it needs are found;
 * otherwise the failed search is logged. Both card events get their collection part from
 * DescribeCollection.
 */
namespace Ambervale.Lodestar.Services;

public sealed partial class DmpAnalyticsService
{
    /// <summary>
    /// Used by ResourceAdded to pick out cards. The prefix stays on the id, which is looked up in
    /// the configs with it.
    /// </summary>
    private const string CARD_PREFIX = "card__";

    public void CollectionUpdated(string _collectionId)
    {
        if (model.collections.TryGetValue(_collectionId, out var collection))
            SendEvent(AnalyticsConstants.META_COLLECTION_COMPLETE,
                (AnalyticsConstants.COLLECTION_ID, _collectionId), (AnalyticsConstants.COLLECTION_LEVEL, collection.level));
        else LogMissing(AnalyticsConstants.META_COLLECTION_COMPLETE, $"cant find collection {_collectionId} model");
    }

    /// <summary>
    /// The recipient is found by its key in model.items, while the donors come as config ids with
    /// levels and needn't be in the model.
    /// </summary>
    public void CardUpgraded(string _recipientId, string _donor1Cid, int? _donor1Level, string _donor2Cid, int? _donor2Level)
    {
        const string name = AnalyticsConstants.META_CARD_UPGRADE;
        if (!model.items.TryGetValue(_recipientId, out var recipient))
        {
            LogMissing(name, $"cant find card {_recipientId} model");
            return;
        }
        if (configService.GetConfig<List<CardItemConfig>>(ConfigsNames.CARD_ITEM) is not { } cards)
        {
            LogMissing(name, "cant find cards configs");
            return;
        }
        // The order matters: the recipient is 0 and the donors are 1 and 2, here, in configs and
        // in the event below.
        string[] ids = [recipient.cId, _donor1Cid, _donor2Cid];
        var configs = Array.ConvertAll(ids, id => cards.Find(card => card.id == id));
        // IndexOf gives the first gap, or -1 when there is none. If only the second donor is
        // unknown, missing is 2 and the log names _donor2Cid. Past this check no config is null.
        if (Array.IndexOf(configs, null) is var missing and >= 0)
        {
            LogMissing(name, $"cant find card {ids[missing]} configs");
            return;
        }
        // DescribeCollection has already logged the reason when it gives null.
        if (DescribeCollection(name, recipient.cId, _recipientId) is not { } collection) return;
        SendEvent(name,
        [
            (AnalyticsConstants.CARD_ID, recipient.cId),
            (AnalyticsConstants.CARD_LEVEL, recipient.level),
            (AnalyticsConstants.CARD_RARITY, configs[0]!.@params?.rarity),
            .. collection,
            (AnalyticsConstants.DONOR_1_CARD_ID, _donor1Cid),
            (AnalyticsConstants.DONOR_1_CARD_LEVEL, _donor1Level),
            (AnalyticsConstants.DONOR_1_CARD_RARITY, configs[1]!.@params?.rarity),
            (AnalyticsConstants.DONOR_2_CARD_ID, _donor2Cid),
            (AnalyticsConstants.DONOR_2_CARD_LEVEL, _donor2Level),
            (AnalyticsConstants.DONOR_2_CARD_RARITY, configs[2]!.@params?.rarity),
        ]);
    }

    /// <returns>False when something is missing that the event can't do without.</returns>
    private bool SendCardCollect(string cardId, string sourceType, string sourceId)
    {
        const string name = AnalyticsConstants.META_CARD_COLLECT;
        if (configService.FindCard(cardId) is not { } card)
        {
            LogMissing(name, $"cant find card {cardId} configs");
            return false;
        }
        if (DescribeCollection(name, cardId, cardId) is not { } collection) return false;
        SendEvent(name,
        [
            (AnalyticsConstants.SOURCE_CATEGORY, sourceType),
            (AnalyticsConstants.SOURCE_ID, sourceId),
            (AnalyticsConstants.CARD_ID, cardId),
            (AnalyticsConstants.CARD_LEVEL, 1),
            (AnalyticsConstants.CARD_RARITY, card.@params?.rarity),
            .. collection,
        ]);
        return true;
    }

    /// <summary>The collection that a card belongs to, and how far the player is with it.</summary>
    private (string, object?)[]? DescribeCollection(string eventName, string cardId, string nameInLog)
    {
        if (configService.FindCollectionOfCard(cardId) is not { } config)
        {
            LogMissing(eventName, $"cant find collection configs with {nameInLog} card");
            return null;
        }
        if (!model.collections.TryGetValue(config.id, out var collection))
        {
            LogMissing(eventName, $"cant find collection {config.id} model");
            return null;
        }
        // An item counts once its level is above the collection's. With the collection at level 1,
        // items at 2, 2 and 1 and four itemIds, reached is 2 and the progress 0.5; without the
        // cast to float the division would give 0.
        var reached = collection.existingItems?.Values.Count(item => item.level > collection.level) ?? 0;
        return
        [
            (AnalyticsConstants.COLLECTION_ID, config.id),
            (AnalyticsConstants.COLLECTION_LEVEL, collection.level),
            (AnalyticsConstants.COLLECTION_PROGRESS, (float)reached / config.itemIds!.Count),
        ];
    }
}
