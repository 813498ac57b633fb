namespace Quarry.Services.Hub;

/// <summary>Pays what the reward tables promise.</summary>
internal static class Rewards
{
    /// <summary>Pays a reward of the tables: one position of each of its groups, drawn by weight.</summary>
    public static List<RewardEntity> Grant(HubCall call, string id, int times = 1)
    {
        var table = call.Configs.Get<List<RewardTable>>(id.Split('_')[0] + "__rewards").Find(r => r.Id == id)
            ?? throw new Refusal($"There is no reward {id}");
        var paid = new List<RewardEntity>();
        for (; times > 0; times--)
        {
            foreach (var group in table.Positions.Where(g => g.Count > 0))
                paid.AddRange(Grant(call, Draw(call.Chance, group, p => Math.Max(p.Weight, 1))));
        }
        return Merge(paid);
    }

    public static IEnumerable<RewardEntity> Grant(HubCall call, RewardPosition position)
    {
        var (id, amount) = (position.Params?.Id, position.Params?.Amount ?? 1);
        switch (position.Type)
        {
            case Purse.Currency or Purse.Token:
                Purse.Add(call, position.Type, id!, amount);
                return [RewardEntity.Of(position.Type, id!, amount)];
            case "experience":
                Profiles.AddExperience(call, (int)amount);
                return [RewardEntity.Of(position.Type, position.Type, amount)];
            case "dqExp":
                call.Model.DailyQuests.Exp += (int)amount;
                return [RewardEntity.Of(position.Type, position.Type, amount)];
            case "item" or Items.Potion:
                return Enumerable.Range(0, (int)amount).Select(_ => RewardEntity.Of(Items.Add(call, id ?? DrawItem()))).ToList();
            default:
                return [];
        }

        string DrawItem() => Items.Draw(call, position.Params?.List ?? Items.Card, position.Params?.Rarity);
    }

    /// <summary>One entry for each kind of thing, in the order in which the kinds came.</summary>
    public static List<RewardEntity> Merge(IEnumerable<RewardEntity> paid) =>
        [.. paid.GroupBy(r => (r.Type, r.Id)).Select(same =>
        {
            var (first, amount) = (same.First(), same.Sum(r => r.Amount));
            return first with { Amount = amount, Params = first.Params with { Amount = amount } };
        })];

    public static T Draw<T>(Random chance, IReadOnlyList<T> choices, Func<T, double> weight)
    {
        var left = chance.NextDouble() * choices.Sum(weight);
        foreach (var choice in choices)
        {
            left -= weight(choice);
            if (left < 0) return choice;
        }
        return choices[^1];
    }

    private sealed record RewardTable(string Id, List<List<RewardPosition>> Positions);
}

/// <param name="Weight">How likely it is among the positions of its group.</param>
public sealed record RewardPosition(int Weight, string Type, RewardParams? Params);

/// <param name="Id">Null draws a kind from the list.</param>
public sealed record RewardParams(string? Id, decimal? Amount, string? List, string? Rarity);

/// <summary>Something that a player was given.</summary>
public sealed record RewardEntity(string Type, string Id, decimal Amount, RewardEntityParams Params, ItemModel? ItemModel = null)
{
    public static RewardEntity Of(string type, string id, decimal amount) => new(type, id, amount, new RewardEntityParams(id, amount));

    public static RewardEntity Of(ItemModel item) =>
        new("item", item.CId, 1, new RewardEntityParams(item.CId, 1, item.Rarity, [.. item.Buffs.Keys]), item);
}

public sealed record RewardEntityParams(string Id, decimal Amount, string? Rarity = null, List<string>? Buffs = null);
