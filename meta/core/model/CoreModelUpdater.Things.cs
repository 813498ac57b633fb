/*
 * Merges the parts of a reply that are keyed by id into the model's dictionaries. Items and quests
 * go through MergeAll, which only works out a batch that the caller then adds at once; money goes
 * through UpdateBalances, which writes into one property per currency. Within an entry, a null
 * field keeps the old value. A null entry removes a collection and marks an item or quest for
 * removal, but leaves a balance or daily slot alone.
 */
using Quarry.Engine.Reactive;
using R3;

namespace Ambervale.Lodestar.DataModel;

/// <summary>Items, cards, money and quests: what the player has by an id. An entry that is null takes a thing away.</summary>
public sealed partial class CoreModelUpdater
{
    private void UpdateCollectionsData(CollectionsModel? collections)
    {
        foreach (var (id, changed) in collections?.map ?? [])
        {
            if (changed == null)
            {
                model.collections.Remove(id);
                continue;
            }
            // Changed in place, since views hold the record. Whether the player saw it isn't the server's to say here.
            var collection = model.collections.GetValueOrDefault(id)
                ?? new CollectionModel { existingItems = [], unclaimedLevelRewards = [] };
            collection.level = changed.level ?? collection.level;
            collection.unclaimedLevelRewards = changed.unclaimedLevelRewards ?? collection.unclaimedLevelRewards;
            // Cards are merged one by one, unlike the rewards above: with cards a and b held, a
            // reply naming only b leaves a as it was.
            foreach (var (card, state) in changed.existingItems ?? []) (collection.existingItems ??= [])[card] = state;
            // Needed for a known collection too, since the edits above went into the record and
            // not through the dictionary.
            model.collections[id] = collection;
        }
    }

    private void UpdateItemsData(ItemsModel? items)
    {
        var batch = MergeAll(model.items, items?.map, MergeItem);
        // OfType drops the nulls that stand for removals. A removed item's kind stays reached.
        var reached = batch.Values.OfType<ItemModel>().Select(i => i.cId).Distinct().Except(model.reachedItems);
        // The spread runs the lazy query to its end before the list it reads is changed. The kinds
        // go in first, so observers of items find them there.
        model.reachedItems.AddRange([.. reached]);
        model.items.AddRange(batch);
    }

    /// <summary>
    /// A field added to ItemModel must be listed here, or a merge loses it. Old level 3 and stars 2
    /// with a change to level 4 give level 4 and stars 2; buffs and materials are swapped whole.
    /// </summary>
    private static ItemModel MergeItem(ItemModel old, ItemModel changed) => new()
    {
        cId = changed.cId ?? old.cId,
        type = changed.type ?? old.type,
        level = changed.level ?? old.level,
        code = changed.code ?? old.code,
        inFavorites = changed.inFavorites ?? old.inFavorites,
        isViewed = changed.isViewed ?? old.isViewed,
        rarity = changed.rarity ?? old.rarity,
        exp = changed.exp ?? old.exp,
        stars = changed.stars ?? old.stars,
        nft = changed.nft ?? old.nft,
        killTime = changed.killTime ?? old.killTime,
        buffs = changed.buffs ?? old.buffs,
        materials = changed.materials ?? old.materials,
    };

    private void UpdateCurrenciesData(CurrenciesModel? currencies) =>
        UpdateBalances(model.currencies, currencies?.map, static (old, changed) =>
            new CurrencyModel { cId = changed.cId ?? old.cId, amount = changed.amount ?? old.amount });

    private void UpdateFiatCurrenciesData(FiatCurrenciesModel? currencies) =>
        UpdateBalances(model.fiatCurrencies, currencies?.map, static (old, changed) =>
            new FiatCurrencyModel { cId = changed.cId ?? old.cId, amount = changed.amount ?? old.amount });

    private void UpdateDailyRewardsData(DailyRewardsModel? rewards)
    {
        Take(model.dailyRewardsResetTime, rewards?.resetTime);
        foreach (var (id, slot) in rewards?.slots ?? [])
        {
            // A null slot keeps the known status here.
            var status = slot?.status ?? model.dailyRewardsSlots.GetValueOrDefault(id)?.status;
            model.dailyRewardsSlots[id] = new DailyRewardModel { status = status };
        }
    }

    private void UpdateDailyQuestsData(DailyQuestsModel? quests)
    {
        Take(model.dailyQuestsResetTime, quests?.resetTime);
        Take(model.currentQuestsExp, quests?.exp);
        Take(model.lastRewardedQuestsExp, quests?.rewardedExp);
        UpdateQuests(model.dailyQuestsSlots, quests?.map);
    }

    private static void UpdateQuests(ReactiveDictionary<string, QuestModel> slots, Dictionary<string, QuestModel?>? quests)
    {
        var batch = MergeAll(slots, quests, static (old, changed) => new QuestModel
        {
            progress = changed.progress ?? old.progress,
            maxProgress = changed.maxProgress ?? old.maxProgress,
            status = changed.status ?? old.status,
        });
        if (batch.Count > 0) slots.AddRange(batch);
    }

    /// <summary>The new state of everything named, ready to go in as one batch; null for what is to be removed.</summary>
    private static Dictionary<string, T> MergeAll<T>(
        ReactiveDictionary<string, T> all, Dictionary<string, T?>? delta, Func<T, T, T> merge) where T : class
    {
        var batch = new Dictionary<string, T>();
        foreach (var (id, changed) in delta ?? [])
        {
            // With only a held, a delta of a: null, b: null and a new c gives a batch of a: null
            // and c. The new c has no old state, so it is merged with itself.
            var old = all.GetValueOrDefault(id);
            if (changed != null) batch[id] = merge(old ?? changed, changed);
            else if (old != null) batch[id] = null!;
        }
        return batch;
    }

    private static void UpdateBalances<T>(
        ReactiveDictionary<string, ReactiveProperty<T?>> all, Dictionary<string, T?>? delta, Func<T, T, T> merge) where T : class
    {
        foreach (var (id, changed) in delta ?? [])
        {
            if (changed == null) continue;
            // A new property enters the dictionary still empty and is filled on the next line; a
            // known one is kept, and its subscribers with it.
            if (!all.TryGetValue(id, out var balance)) all[id] = balance = new ReactiveProperty<T?>();
            balance.Value = merge(balance.Value ?? changed, changed);
        }
    }
}
