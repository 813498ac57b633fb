namespace Quarry.Services.Hub;

/// <summary>Opens chests, one or ten at a time. Each holds one item.</summary>
internal static class Gacha
{
    private const string PromoCodes = "cert";

    public static object? Roll(HubCall call)
    {
        var (id, count) = call.Read<Opening>();
        var chest = call.Configs.Get<List<Chest>>("gachies").Find(c => c.Id == id) ?? throw new Refusal("UNKNOWN_GACHA");
        if (count is not (1 or 10)) throw new Refusal("WRONG_COUNT");
        var e = Events.All(call).Find(e => e.GachaId == id);
        if (e != null && !Events.IsRunning(call, e)) throw new Refusal("EVENT_IS_OVER");
        Purse.Pay(call, Purse.Currency, chest.Opening.CurrencyId, chest.Opening.Amount * count);

        // The chances are those that players are shown. Clothes with luck raise them for rare things.
        var chances = call.Configs.Get<List<ChestLook>>("gachiesUi").Single(c => c.Id == id).RarityParams.ToList();
        var luck = 1 + Avatar.Sum(call, "luck") / 100.0;
        var content = call.Configs.GetEconomy<Dictionary<string, List<Share>>>("chests").GetValueOrDefault(chest.Id) ?? [new Share(Items.Card, 1)];
        var found = Enumerable.Range(0, count).Select(_ =>
        {
            var (list, _, without) = Rewards.Draw(call.Chance, content, s => s.Weight);
            var code = list == PromoCodes && e != null ? Events.DrawCode(call, e) : null;
            if (list == PromoCodes) list = Items.Card;
            return RewardEntity.Of(Items.Add(call, code ?? Items.Draw(call, list, DrawRarity(), without)));
        }).ToList();
        Quests.Count(call, "openChests", count);
        return new { rewardEntities = Rewards.Merge(found) };

        string DrawRarity() => Rewards.Draw(call.Chance, chances, c => c.Value.DropChance * (c.Key is "common" or "uncommon" ? 1 : luck)).Key;
    }

    private sealed record Opening(string? GachaId, int Count);

    private sealed record Chest(string Id, ChestPrice Opening);

    private sealed record ChestPrice(string CurrencyId, int Amount);

    private sealed record ChestLook(string Id, Dictionary<string, RarityShare> RarityParams);

    private sealed record RarityShare(double DropChance);

    /// <param name="List">"card", "avatarAppearance", "expPot" or "cert".</param>
    /// <param name="Without">Items of that list that aren't drawn, since everybody has them from the start.</param>
    internal sealed record Share(string List, double Weight, List<string>? Without = null);
}
