/*
 * Handles calls that change a player's clothes, all of them working on the items and slots in
 * call.Model. Slots map a slot name to the id of the worn item, and Find turns ids into items or
 * refuses the call. Upgrade feeds donors to an item until it gains levels, and only an item at the
 * highest level can go to Mint. Mint leaves a provisional token that CatchUp later replaces. Buffs
 * are rolled by rarity and level, move up with the item's level, and count in Sum only while the
 * item is worn.
 */
namespace Quarry.Services.Hub;

/// <summary>The figure's clothes: worn, improved with others, and minted.</summary>
internal static class Avatar
{
    /// <summary>
    /// Slot names double as item types, so this list also decides which items can be upgraded,
    /// minted or given buffs.
    /// </summary>
    private static readonly string[] s_slots = ["hair", "face", "makeup", "body", "handles", "legs"];

    public static object? Wear(HubCall call)
    {
        var slots = call.Model.Avatar.Slots;
        foreach (var (id, slot) in call.Read<Outfit>().Slots ?? [])
        {
            if (!s_slots.Contains(slot)) throw new Refusal("WRONG_SLOT");
            // An empty id takes the piece off, so only a real id is looked up and must be of the
            // slot's type.
            if (!string.IsNullOrEmpty(id) && Find(call, id).Type != slot) throw new Refusal("WRONG_SLOT");
            slots[slot!] = id ?? "";
        }
        return null;
    }

    public static object? Favour(HubCall call)
    {
        var (id, isFavorite) = call.Read<Favorite>();
        Find(call, id).InFavorites = isFavorite;
        return null;
    }

    /// <summary>
    /// Donors are used up one by one, so a later one can still be refused after earlier ones are
    /// gone. That relies on changes of refused calls not being saved.
    /// </summary>
    public static object? Upgrade(HubCall call)
    {
        var (id, donors) = call.Read<Donation>();
        var (item, settings) = (Find(call, id), GetSettings(call));
        if (!s_slots.Contains(item.Type) || item.Level >= settings.MaxLevel) throw new Refusal("WRONG_UPGRADE");
        if (donors is not { Count: > 0 } || donors.Distinct().Count() != donors.Count) throw new Refusal("WRONG_UPGRADE");
        foreach (var donorId in donors)
        {
            var donor = Find(call, donorId);
            // An item can't feed itself, and minted or worn pieces can't be used up. Removing a
            // worn one would leave its slot pointing to an item that Find refuses.
            if (donorId == id || donor.Nft != null || call.Model.Avatar.Slots.ContainsValue(donorId)) throw new Refusal("WRONG_DONOR");
            // A potion gives what its kind says, a piece of clothing what its own rarity and level
            // are worth. Experience the donor had collected itself isn't passed on.
            item.Exp += donor.Type == Items.Potion ? Items.FindKind(call, donor.CId)!.Params!.ContainExp
                : s_slots.Contains(donor.Type) ? settings.Merge[donor.Rarity][donor.Level].ContainExp
                : throw new Refusal("WRONG_DONOR");
            call.Model.Items.Entries.Remove(donorId);
        }
        // The entry of the next level holds its price, and one upgrade may climb several levels.
        // If level 2 costs 10 and level 3 costs 20, an item at level 1 with 35 ends at level 3
        // with 5 left.
        while (item.Level < settings.MaxLevel && item.Exp >= settings.Merge[item.Rarity][item.Level + 1].RequiredExp)
        {
            item.Level++;
            item.Exp -= settings.Merge[item.Rarity][item.Level].RequiredExp;
            // Each buff becomes the first one of its kind for the new level. FindBuffs reads
            // item.Level, so this must come after the increment.
            item.Buffs = item.Buffs.Keys.Select(b => FindBuffs(call, item, Group(b))[0]).ToDictionary(b => b, _ => true);
        }
        Quests.Count(call, "upgradeAvatar", 1);
        return null;
    }

    /// <summary>Marks the item as minted. There is no blockchain behind this server.</summary>
    public static object? Mint(HubCall call)
    {
        var (id, image, materials) = call.Read<Minting>();
        var item = Find(call, id);
        if (!s_slots.Contains(item.Type) || item.Level < GetSettings(call).MaxLevel || item.Nft != null || string.IsNullOrEmpty(image))
        {
            throw new Refusal("WRONG_MINT");
        }
        var prices = call.Configs.Get<Dictionary<string, MintSettings>>("avatarAppearanceMintSettings");
        // Paid only after the checks above. A rarity without a price of its own costs as much as a
        // common one.
        Purse.Pay(call, (prices.GetValueOrDefault(item.Rarity) ?? prices["common"]).Conditions[0]);
        // Keys that aren't whole numbers are dropped silently.
        item.Materials = materials?.Where(m => int.TryParse(m.Key, out _)).ToDictionary(m => int.Parse(m.Key), m => m.Value);
        // The bare "0x" is the mark by which CatchUp finds items still waiting for their token.
        item.Nft = CreateNft("0x", "0");
        return null;
    }

    /// <summary>Gives minted items their token, which clients expect a while after the mint: with the next call.</summary>
    public static void CatchUp(HubCall call)
    {
        foreach (var (id, item) in call.Model.Items.Entries)
        {
            // The address becomes the item's id, filled up with zeros or cut to 40 characters, and
            // the token the last six digits of the time: 1700001234 gives "1234". As the address
            // is no longer "0x", later calls leave the item alone.
            if (item.Nft?["contractAddress"] == "0x") item.Nft = CreateNft("0x" + id.PadRight(40, '0')[..40], (call.Now % 1_000_000).ToString());
        }
    }

    /// <summary>What the buffs of one kind on worn items add up to.</summary>
    public static int Sum(HubCall call, string kind) =>
        call.Model.Avatar.Slots.Values.Where(i => i.Length > 0).SelectMany(i => Find(call, i).Buffs.Keys).Where(b => Group(b) == "property__" + kind)
            .Sum(b => int.Parse(call.Configs.Get<List<Buff>>("property__buffs").Single(c => c.Id == b).Params["value"]));

    /// <summary>
    /// The chance is in percent: Next(100) gives 0 to 99, so 30 succeeds for 0 to 29. A rarity that
    /// isn't listed counts as 0 and never gets a buff.
    /// </summary>
    public static void RollBuffs(HubCall call, ItemModel item)
    {
        if (!s_slots.Contains(item.Type) || call.Chance.Next(100) >= GetSettings(call).TheProbabilityOfGettingABuff.GetValueOrDefault(item.Rarity))
            return;
        AddBuff(call, item);
    }

    /// <summary>The buff of the first piece that a player gets: always the weakest of the first kind.</summary>
    public static Dictionary<string, bool> FirstBuff(HubCall call, ItemModel item) =>
        new() { [call.Configs.Get<List<BuffMap>>("avatarAppearanceBuffsMaps")[0].Rarities[item.Rarity][item.Level][0]] = true };

    /// <summary>
    /// Draws a map first and then one of its buffs for the item's rarity and level. The result
    /// replaces the buffs the item had.
    /// </summary>
    private static void AddBuff(HubCall call, ItemModel item)
    {
        var maps = call.Configs.Get<List<BuffMap>>("avatarAppearanceBuffsMaps");
        var buffs = maps[call.Chance.Next(maps.Count)].Rarities[item.Rarity][item.Level];
        item.Buffs = new() { [buffs[call.Chance.Next(buffs.Count)]] = true };
    }

    /// <summary>
    /// A list's kind is judged by its first id alone, so each list must be non-empty and hold one
    /// kind only.
    /// </summary>
    private static List<string> FindBuffs(HubCall call, ItemModel item, string group) =>
        call.Configs.Get<List<BuffMap>>("avatarAppearanceBuffsMaps").Select(m => m.Rarities[item.Rarity][item.Level])
            .First(b => Group(b[0]) == group);

    /// <summary>Buffs of one kind differ only in the last part of their id.</summary>
    private static string Group(string buff) => buff[..buff.LastIndexOf('_')];

    private static ItemModel Find(HubCall call, string? id) =>
        call.Model.Items.Entries.GetValueOrDefault(id ?? "") ?? throw new Refusal("ITEM_NOT_OWNED");

    private static Dictionary<string, string> CreateNft(string address, string token) => new() { ["contractAddress"] = address, ["tokenId"] = token };

    private static UpgradeSettings GetSettings(HubCall call) => call.Configs.Get<UpgradeSettings>("avatarAppearanceItemsSettings");

    private sealed record Outfit(List<Worn>? Slots);

    private sealed record Worn(string? ItemId, string? Slot);

    private sealed record Favorite(string? ItemId, bool IsFavorite);

    private sealed record Donation(string? ItemId, List<string>? DonorsIds);

    private sealed record Minting(string? ItemId, string? Image, Dictionary<string, string>? Materials);

    private sealed record MintSettings(List<Price> Conditions);

    private sealed record UpgradeSettings(int MaxLevel,
        Dictionary<string, int> TheProbabilityOfGettingABuff, Dictionary<string, Dictionary<int, MergeInfo>> Merge);

    /// <summary>
    /// ContainExp is what a piece of this level gives as a donor, RequiredExp what it costs to
    /// reach this level.
    /// </summary>
    private sealed record MergeInfo(int ContainExp, int RequiredExp);

    private sealed record Buff(string Id, Dictionary<string, string> Params);

    private sealed record BuffMap(string Id, Dictionary<string, Dictionary<int, List<string>>> Rarities);
}
