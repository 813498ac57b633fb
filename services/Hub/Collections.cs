namespace Quarry.Services.Hub;

/// <summary>Albums of cards. An album reaches a level when the player has had each of its cards at that level.</summary>
internal static class Collections
{
    private const int MaxLevel = 5;

    /// <summary>
    /// Notes the highest level that the player ever had of a card. It counts even after the card was given away in a merge.
    /// </summary>
    public static void Include(HubCall call, ItemModel card)
    {
        if (Find(call, card.CId) is not { } config) return;
        if (!call.Model.Collections.Entries.TryGetValue(config.Id, out var collection))
        {
            call.Model.Collections.Entries[config.Id] = collection = new CollectionModel();
        }
        if (collection.ExistingItems.TryGetValue(card.CId, out var known) && known.Level >= card.Level) return;
        if (known == null) Quests.Count(call, "collectCards", 1);
        collection.ExistingItems[card.CId] = new CollectionItemModel { Level = card.Level, Viewed = known?.Viewed ?? false };

        var level = Math.Min(MaxLevel, config.ItemIds.Min(id => collection.ExistingItems.GetValueOrDefault(id)?.Level ?? 0));
        for (; collection.Level < level; collection.Level++) collection.UnclaimedLevelRewards.Add(collection.Level + 1);
    }

    /// <summary>Whether the player never had a card of this kind with a higher level.</summary>
    public static bool IsBest(HubCall call, ItemModel card) =>
        Find(call, card.CId) is { } config && call.Model.Collections.Entries[config.Id].ExistingItems[card.CId].Level <= card.Level;

    public static object? View(HubCall call)
    {
        Open(call, call.Read<Place>()).Viewed = true;
        return null;
    }

    /// <summary>The first look at a card pays a little.</summary>
    public static object? ViewCard(HubCall call)
    {
        var place = call.Read<Place>();
        var card = Open(call, place).ExistingItems.GetValueOrDefault(place.ItemCId ?? "") ?? throw new Refusal("CARD_NOT_OWNED");
        if (card.Viewed) return new { rewardEntities = Array.Empty<RewardEntity>() };
        card.Viewed = true;
        return new { rewardEntities = Cards.PayLevel(call, place.ItemCId!, 1) };
    }

    public static object? ClaimLevel(HubCall call)
    {
        var place = call.Read<Place>();
        if (!Open(call, place).UnclaimedLevelRewards.Remove(place.Level)) throw new Refusal("NO_REWARD");
        var level = call.Configs.Get<List<Album>>("collections").Single(c => c.Id == place.CollectionId).Levels[place.Level];
        return new { rewardEntities = Rewards.Grant(call, level.RewardId) };
    }

    public static Album? Find(HubCall call, string card) => call.Configs.Get<List<Album>>("collections").Find(c => c.ItemIds.Contains(card));

    /// <summary>New players are led into the first collection, and shall find their first card there.</summary>
    public static bool IsInFirst(HubCall call, string card) => call.Configs.Get<List<Album>>("collections")[0].ItemIds.Contains(card);

    private static CollectionModel Open(HubCall call, Place place) =>
        call.Model.Collections.Entries.GetValueOrDefault(place.CollectionId ?? "") ?? throw new Refusal("UNKNOWN_COLLECTION");

    public sealed record Album(string Id, List<string> ItemIds, Dictionary<int, AlbumLevel> Levels);

    public sealed record AlbumLevel(string RewardId);

    private sealed record Place(string? CollectionId, string? ItemCId, int Level);
}
