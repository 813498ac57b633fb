/*
 * Keeps the tap multiplier as an item in the player's model, with its end in KillTime. Strengthen
 * ends the running multiplier and starts the next one, and CatchUp ends those whose time is over.
 * Both finish with Weigh, which works out ClickExp anew from the items that are left.
 */
using System.Globalization;

namespace Quarry.Services.Hub;

/// <summary>Multipliers of what a tap is worth. They last for a while.</summary>
internal static class Buffs
{
    /// <summary>From the weakest to the strongest.</summary>
    private static readonly (string Item, int Factor)[] s_clicker = [("buff__clickerX2", 2), ("buff__clickerX4", 4), ("buff__clickerX8", 8)];

    /// <summary>Replaces the running multiplier by the next stronger one.</summary>
    public static RewardEntity Strengthen(HubCall call)
    {
        // Without a running multiplier this is -1, so the next is X2. With X4 running it is 1 and
        // the next is X8, which is followed by itself with a fresh end time.
        var running = Array.FindLastIndex(s_clicker, b => Find(call, b.Item).Value != null);
        var next = s_clicker[Math.Min(running + 1, s_clicker.Length - 1)].Item;
        var config = call.Configs.Get<List<Buff>>("buff__items").Single(b => b.Id == next);
        // Must come before the new buff is entered, or End would remove that one and its
        // properties too.
        foreach (var (item, _) in s_clicker) End(call, item);

        var buff = new ItemModel { CId = next, Type = "buff", IsViewed = true, KillTime = call.Now + config.Params.LiveTime };
        call.Model.Items.Entries[next] = buff;
        foreach (var property in config.Buffs) call.Model.Buffs.Entries[property] = call.Now.ToString(CultureInfo.InvariantCulture);
        call.Model.Timers.Entries["adsClickerBuff"] = buff.KillTime.Value;
        Weigh(call);
        return RewardEntity.Of(buff);
    }

    public static void CatchUp(HubCall call)
    {
        foreach (var (item, _) in s_clicker)
        {
            // A missing item or one without KillTime compares as false and is left alone.
            if (Find(call, item).Value?.KillTime <= call.Now) End(call, item);
        }
        Weigh(call);
    }

    /// <summary>
    /// Searches by kind, since the key may differ from it. If nothing is found, key and value are
    /// both null, which the callers test for.
    /// </summary>
    private static KeyValuePair<string, ItemModel> Find(HubCall call, string id) => call.Model.Items.Entries.FirstOrDefault(i => i.Value.CId == id);

    private static void End(HubCall call, string id)
    {
        if (Find(call, id) is not { Key: { } key }) return;
        call.Model.Items.Entries.Remove(key);
        foreach (var property in call.Configs.Get<List<Buff>>("buff__items").Single(b => b.Id == id).Buffs) call.Model.Buffs.Entries.Remove(property);
    }

    /// <summary>
    /// The strongest factor counts, not the product; with none running a tap is worth 1.
    /// </summary>
    private static void Weigh(HubCall call) =>
        call.Model.Clicker.ClickExp = s_clicker.Where(b => Find(call, b.Item).Value != null).Select(b => b.Factor).DefaultIfEmpty(1).Max();

    private sealed record Buff(string Id, BuffTime Params, List<string> Buffs);

    private sealed record BuffTime(int LiveTime);
}
