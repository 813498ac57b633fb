namespace Quarry.Services.Hub;

/// <summary>Everything a player can own more than one of: cards, clothes, potions, codes.</summary>
internal static class Items
{
    public const string Card = "card";
    public const string Potion = "expPot";
    public const string PromoCode = "promoCode";

    /// <summary>The lists of kinds; an id begins with the name of its list.</summary>
    private static readonly string[] s_lists = ["card__items", "avatarAppearance__items", "expPot__items", "cert__items"];

    public static ItemKind? FindKind(HubCall call, string id) =>
        s_lists.Where(l => id.StartsWith(l[..(l.IndexOf("__", StringComparison.Ordinal) + 2)], StringComparison.Ordinal))
            .SelectMany(l => call.Configs.Get<List<ItemKind>>(l)).FirstOrDefault(k => k.Id == id);

    /// <summary>The id of a random item of a list. All items of a rarity are equally likely.</summary>
    public static string Draw(HubCall call, string list, string? rarity, List<string>? without = null)
    {
        // Some lists, such as the potions, know no rarity.
        var kinds = call.Configs.Get<List<ItemKind>>(list + "__items").Where(k => rarity == null || (k.Params?.Rarity ?? rarity) == rarity).ToList();
        kinds.RemoveAll(k => without?.Contains(k.Id) == true);
        if (list == Card && call.Model.Collections.Entries.Count == 0) kinds.RemoveAll(k => !Collections.IsInFirst(call, k.Id));
        return kinds.Count == 0 ? throw new Refusal($"There is no {rarity} {list}") : kinds[call.Chance.Next(kinds.Count)].Id;
    }

    /// <summary>Gives the player one more item of this kind. Each copy has an entry of its own.</summary>
    public static ItemModel Add(HubCall call, string id)
    {
        var kind = FindKind(call, id) ?? throw new Refusal($"There is no item {id}");
        var item = new ItemModel { CId = id, Type = kind.Type, Rarity = kind.Params?.Rarity ?? "" };
        call.Model.Items.Entries[FindFreeKey(call)] = item;
        if (kind.Type == Card) Collections.Include(call, item);
        else if (kind.Type == PromoCode) item.Code = CreateCode(call);
        else if (kind.Type != Potion) Avatar.RollBuffs(call, item);
        return item;
    }

    /// <summary>Played scripts draw the same luck again after a restart, and so the same keys. No item may take another one's place.</summary>
    private static string FindFreeKey(HubCall call)
    {
        var bytes = new byte[12];
        string key;
        do
        {
            call.Chance.NextBytes(bytes);
            key = Convert.ToHexStringLower(bytes);
        }
        while (call.Model.Items.Entries.ContainsKey(key));
        return key;
    }

    public static object? MarkViewed(HubCall call)
    {
        foreach (var id in call.Read<ItemIds>().ItemsIds ?? [])
        {
            if (call.Model.Items.Entries.TryGetValue(id, out var item)) item.IsViewed = true;
        }
        return null;
    }

    /// <summary>A code of letters and digits that can't be mistaken for each other.</summary>
    private static string CreateCode(HubCall call) =>
        string.Concat(Enumerable.Range(0, 11).Select(i => i is 3 or 7 ? '-' : "ACDEFHKLMNPRTXY34679"[call.Chance.Next(20)]));

    private sealed record ItemIds(List<string>? ItemsIds);
}

public sealed record ItemKind(string Id, string Type, ItemKindParams? Params);

public sealed record ItemKindParams(string? Rarity, int ContainExp);
