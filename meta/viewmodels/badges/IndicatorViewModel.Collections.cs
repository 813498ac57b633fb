/*
 * Turns changes of the player's collections, reached items and wardrobe into badges, with a tree
 * path for each thing. Collections and merging report through the subscriptions made here, while
 * UpdateItemsIndicator is called from SubscribeMainScreen when items are added.
 * OnCollectionChanged and OnReachedItemsAdded only light badges; UpdateMerge and
 * UpdateItemsIndicator also put them out.
 */
using System.Globalization;
using Ambervale.Lodestar.Patterns.ReactiveTreeIndicators;
using Ambervale.Lodestar.Services.Logger;
using R3;

namespace Ambervale.Lodestar.MVVM.ViewModels;

/// <summary>Cards, clothes and collections that are new, complete or ready to be merged.</summary>
public sealed partial class IndicatorViewModel
{
    private void SubscribeCollections()
    {
        model.collections.ObserveAdd().Subscribe(added => OnCollectionChanged(added.Key, added.Value));
        model.collections.ObserveReplace().Subscribe(replaced => OnCollectionChanged(replaced.Key, replaced.NewValue));
        model.reachedItems.ObserveAddRange().Subscribe(added => OnReachedItemsAdded(added.Value));
        // What turns up during the start is what the player left behind; the tree remembers whether he has looked at it.
        model.isMergeAvailable.Where(_ => LodestarAPI.isInitialized).Subscribe(_ => UpdateMerge());
    }

    private void UpdateMerge() =>
        Set(model.isMergeAvailable.Value, TreeIndicatorSelfResolveCondition.ON_VIEW_DISABLE, "hub_node", "merge_node", "merge_screen_node");

    private void OnCollectionChanged(string id, CollectionModel collection)
    {
        foreach (var level in collection.unclaimedLevelRewards ?? [])
            Show(true, "hub_node", "collection_node", id, "collection_rewards_base_node", level.ToString(CultureInfo.InvariantCulture));
        foreach (var (item, _) in (collection.existingItems ?? []).Where(i => !i.Value.viewed))
        {
            Show(true, "collections_card_items", id, "1", item);
            LogService.LogMessage("Added new indicator node " + item, LOG_PREFIX);
        }
    }

    private void OnReachedItemsAdded(IEnumerable<string> items)
    {
        var configs = m_configService.GetConfig<List<CollectionConfig>>(ConfigsNames.COLLECTIONS);
        foreach (var item in items.Where(i => !string.IsNullOrEmpty(i)))
        {
            // The first collection that lists the item gets the badge; an item in no collection,
            // or missing configs, lights nothing.
            if (configs?.Find(c => c.itemIds.Contains(item)) is not { } collection) continue;
            Set(true, TreeIndicatorSelfResolveCondition.ON_VIEW_ENABLE, "hub_node", "collection_node", collection.id);
            // Null keeps the icon's own way of going out, unlike the collection node above.
            Set(true, null, "collections_card_items", collection.id, "collection_reward_icon_node");
        }
    }

    private void UpdateItemsIndicator(IEnumerable<KeyValuePair<string, ItemModel>> added)
    {
        foreach (var (key, item) in added)
        {
            // Has to come first, even for a null item: level and rarity are part of the path, so
            // an item that rose from level 1 to 2 would otherwise keep its old badge under 1.
            ForgetItem(key);
            if (item == null || item.type.GetBodyPart() is BodyPart.UNKNOWN or BodyPart.EXP_POT) continue;
            var level = (item.level ?? 1).ToString(CultureInfo.InvariantCulture);
            // A missing viewed mark counts as new.
            Show(item.isViewed != true, "hub_node", "avatar_node", item.type!, level, item.rarity ?? "common", key);
        }
    }

    /// <summary>An item that was used up or has risen leaves the place where its badge was.</summary>
    private void ForgetItem(string key)
    {
        // Walks down through type, level and rarity to the items, the same depth as the path built
        // in UpdateItemsIndicator; the two must change together.
        var places = baseTreeIndicator.CurrentValue?.GetChildById(["hub_node", "avatar_node"])?.children.SelectMany(type => type.children)
            .SelectMany(level => level.children);
        foreach (var badge in (places ?? []).SelectMany(rarity => rarity.children).Where(item => item.id == key)) badge.SetSelfIndicatorStatus(false);
    }
}
