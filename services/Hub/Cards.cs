/*
 * Finds merges of cards and carries them out. Plan only proposes: FindMerges picks a receiver,
 * then a donor for each slot that the settings demand of it. Merge reads a road map of the same
 * form from the call and checks it anew against the same slots, with Fits as the shared rule. It
 * then removes the donors, raises the receiver, and passes the new level on to the album and the
 * rewards.
 */
namespace Quarry.Services.Hub;

/// <summary>Merging: a card rises by one level and takes others with it.</summary>
internal static class Cards
{
    /// <summary>
    /// A card at this level neither rises nor serves as a donor.
    /// </summary>
    private const int MaxLevel = 5;

    /// <summary>
    /// The order matters: Weight takes the position as the rank, so "common" is 0 and "legendary"
    /// is 4.
    /// </summary>
    private static readonly string[] s_rarities = ["common", "uncommon", "rare", "epic", "legendary"];

    /// <summary>Proposes merges that don't compete for the same cards.</summary>
    public static object? Plan(HubCall call) => new { roadMap = FindMerges(call) };

    /// <summary>Gives the player two doubles of a card that he has, since the lesson about merging needs cards that fit together.</summary>
    public static void PrepareLesson(HubCall call)
    {
        if (FindMerges(call).Count > 0) return;
        var kind = call.Model.Items.Entries.Values.FirstOrDefault(i => i.Type == Items.Card && i.Level == 1)?.CId;
        // Without a level 1 card, the player first gets a drawn common one, so that he too ends up
        // with three of a kind.
        if (kind == null) Items.Add(call, kind = Items.Draw(call, Items.Card, "common"));
        Items.Add(call, kind);
        Items.Add(call, kind);
    }

    private static Dictionary<string, List<string>> FindMerges(HubCall call)
    {
        var settings = call.Configs.Get<Settings>("collectionSettings");
        var cards = call.Model.Items.Entries.Where(i => i.Value.Type == Items.Card && i.Value.Level < MaxLevel).ToList();
        // One copy of each kind brings the album forward when it rises. It rises before any other does, and is never given away.
        var best = cards.Where(c => Collections.IsBest(call, c.Value)).DistinctBy(c => c.Value.CId).Select(c => c.Key).ToHashSet();
        // The least rare and lowest cards come first, so a slot that also accepts better ones uses
        // up the cheapest that fits.
        var donors = cards.Where(c => !best.Contains(c.Key)).OrderBy(c => Weight(c.Value)).ThenBy(c => c.Value.Level).ToList();
        var used = new HashSet<string>();
        var plan = new Dictionary<string, List<string>>();
        // Best copies choose their donors first, then low levels before high ones, and within a
        // level the rarer card.
        var receivers = cards.OrderByDescending(c => best.Contains(c.Key))
            .ThenBy(c => c.Value.Level).ThenByDescending(c => Weight(c.Value));
        foreach (var (id, card) in receivers)
        {
            if (used.Contains(id) || settings.AutoMerge.ExcludeRarities.Contains(card.Rarity)
                || settings.AutoMerge.ExcludeLevels.Contains(card.Level))
                continue;
            var chosen = new List<string>();
            foreach (var slot in settings.FindSlots(card))
            {
                // Receivers that aren't best copies are among the donors as well, so a card must
                // be kept from choosing itself. When nothing fits, Find returns a pair whose key
                // is null.
                var donor = donors.Find(d => d.Key != id && !used.Contains(d.Key) && !chosen.Contains(d.Key) && Fits(call, card, d.Value, slot));
                if (donor.Key != null) chosen.Add(donor.Key);
            }
            // A merge needs all its slots filled. If two of three were found, the card is skipped,
            // and those two stay free for later receivers, since only the next line marks cards as
            // used.
            if (chosen.Count == 0 || chosen.Count < settings.FindSlots(card).Count) continue;
            used.UnionWith([id, .. chosen]);
            plan[id] = chosen;
        }
        return plan;
    }

    public static object? Merge(HubCall call)
    {
        var plan = call.Read<RoadMap>().Plan ?? [];
        var all = plan.SelectMany(p => p.Value.Append(p.Key)).ToList();
        // No card may appear twice, be it as receiver or donor. A plan of a with b and c, and d
        // with b and e, names six ids but only five different ones, so it is refused.
        if (all.Count == 0 || all.Distinct().Count() != all.Count) throw new Refusal("WRONG_MERGE");
        var settings = call.Configs.Get<Settings>("collectionSettings");
        var items = call.Model.Items.Entries;
        var paid = new List<RewardEntity>();
        foreach (var (id, donors) in plan)
        {
            var card = items.GetValueOrDefault(id) ?? throw new Refusal("CARD_NOT_OWNED");
            var slots = settings.FindSlots(card);
            if (card.Type != Items.Card || card.Level >= MaxLevel || slots.Count == 0 || slots.Count != donors.Count)
                throw new Refusal("WRONG_MERGE");
            // Donors are matched to slots by position, so their order counts. The whole merge is
            // checked before its first donor is removed.
            for (var i = 0; i < slots.Count; i++)
            {
                if (items.GetValueOrDefault(donors[i]) is not { } donor || !Fits(call, card, donor, slots[i])) throw new Refusal("WRONG_MERGE");
            }
            foreach (var donor in donors) items.Remove(donor);
            // The level must rise first, since the album and the reward below both read the new
            // one.
            card.Level++;
            Collections.Include(call, card);
            paid.AddRange(PayLevel(call, card.CId, card.Level));
        }
        Quests.Count(call, "mergeCards", plan.Count);
        return new { rewardEntities = Rewards.Merge(paid) };
    }

    /// <summary>
    /// Pays nothing when the kind is unknown or has no reward at that level. Collections also calls
    /// this, with level 1, for the first look at a card.
    /// </summary>
    public static List<RewardEntity> PayLevel(HubCall call, string card, int level) =>
        call.Configs.Get<List<Kind>>("card__items").Find(c => c.Id == card)?.Params.Levels.GetValueOrDefault(level) is { } reward
            ? Rewards.Grant(call, reward.RewardId) : [];

    /// <summary>
    /// Without "samePlus" the levels must be equal: a level 2 card then takes only level 2 donors,
    /// with it also levels 3 and 4. A slot type not listed here fits no card.
    /// </summary>
    private static bool Fits(HubCall call, ItemModel card, ItemModel donor, Slot slot) =>
        donor.Type == Items.Card && donor.Level < MaxLevel
        && (slot.Level == "samePlus" ? donor.Level >= card.Level : donor.Level == card.Level)
        && slot.Type switch
        {
            "same" => donor.CId == card.CId,
            "any" => IsRareEnough(card, donor, slot),
            "sameCollection" => Collections.Find(call, card.CId)?.ItemIds.Contains(donor.CId) == true && IsRareEnough(card, donor, slot),
            _ => false,
        };

    private static bool IsRareEnough(ItemModel card, ItemModel donor, Slot slot) =>
        slot.Rarity == "samePlus" ? Weight(donor) >= Weight(card) : Weight(donor) == Weight(card);

    /// <summary>
    /// A rarity missing from the list gives -1 and so ranks below "common".
    /// </summary>
    private static int Weight(ItemModel card) => Array.IndexOf(s_rarities, card.Rarity);

    private sealed record RoadMap([property: JsonPropertyName("roadMap")] Dictionary<string, List<string>>? Plan);

    private sealed record Settings(AutoMerge AutoMerge, Dictionary<string, Dictionary<int, List<Slot>>> UpgradeItemStrategy)
    {
        /// <summary>
        /// The settings are keyed by the level to be reached: a rare card of level 2 looks under
        /// "rare" and 3. A missing entry gives an empty list, which both callers take to mean that
        /// the card can't rise.
        /// </summary>
        public List<Slot> FindSlots(ItemModel card) => UpgradeItemStrategy.GetValueOrDefault(card.Rarity)?.GetValueOrDefault(card.Level + 1) ?? [];
    }

    private sealed record AutoMerge(List<string> ExcludeRarities, List<int> ExcludeLevels);

    /// <summary>What a card must be like to be given away in this place of a merge.</summary>
    private sealed record Slot(string Type, string? Level, string? Rarity);

    private sealed record Kind(string Id, KindParams Params);

    private sealed record KindParams(Dictionary<int, LevelReward> Levels);

    private sealed record LevelReward(string RewardId);
}
