using System.Security.Cryptography;

namespace Quarry.Services.Hub;

/// <summary>Creates players with what everybody has at the start.</summary>
internal static class NewPlayers
{
    /// <param name="kind">A file of the economy: "newPlayer", or "veteran" for developers.</param>
    /// <param name="body">What the game sent that asks for a player.</param>
    public static HubPlayer Create(HubConfigs configs, string kind, string? invitedBy, JsonObject body, long now, Random chance)
    {
        var start = configs.GetEconomy<Start>(kind);
        var id = Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(12));
        var player = new HubPlayer
        {
            Model = { PlayerId = id, ModelVersion = 1 },
            Account = { Id = Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(12)), InvitedBy = invitedBy },
        };
        var call = new HubCall(player, configs, body, now, chance);
        // A running event begins with an empty purse, which the gifts then fill.
        CatchUp(call);
        var profile = player.Model.Profile;
        (profile.Name, profile.Level) = ($"{start.Name} {chance.Next(1000, 10000)}", 1);
        (profile.Visuals.AvatarId, profile.Visuals.FrameId) = (start.Visuals.First(), start.Visuals.Last());
        foreach (var visual in configs.Get<List<Visual>>("profileVisuals")) profile.Visuals.Entries[visual.Id] = start.Visuals.Contains(visual.Id);
        Profiles.AddExperience(call, start.Experience);
        foreach (var (currency, amount) in start.Currencies) Purse.Set(call, currency, amount);
        foreach (var (token, amount) in start.Tokens) Purse.Add(call, Purse.Token, token, amount);
        foreach (var timer in start.Timers) player.Model.Timers.Entries[timer] = 0;
        foreach (var (slot, item) in start.Wears)
        {
            var worn = Items.Add(call, item);
            // The first lesson at the tailor's is about how a buff grows, which counts only on what is worn.
            (worn.IsViewed, worn.Buffs) = (true, slot == "body" ? Avatar.FirstBuff(call, worn) : []);
            player.Model.Avatar.Slots[slot] = player.Model.Items.Entries.Last().Key;
        }
        foreach (var item in start.Items) Items.Add(call, item);
        foreach (var message in start.Messages) Inbox.Send(player, message, now);
        foreach (var game in start.Games ?? []) player.Model.Hosts.Entries[game] = new HostModel();
        if (start.KnowsAll) Tutorials.FinishAll(call);
        // Games recognise a new player by version 1, so the first call must find nothing left to change.
        CatchUp(call);
        return player;
    }

    /// <summary>Translates the name that a player was given at the start into his language, as long as he hasn't chosen another.</summary>
    public static void Translate(HubCall call)
    {
        var (start, profile) = (call.Configs.GetEconomy<Start>("newPlayer"), call.Model.Profile);
        var names = start.Names ?? [];
        if (profile.Name.Split(' ') is not [var name, { Length: 4 } number] || name != start.Name && !names.ContainsValue(name)) return;
        profile.Name = $"{names.GetValueOrDefault(call.Player.Account.Locale, start.Name)} {number}";
    }

    /// <summary>Brings a player up to this second.</summary>
    public static void CatchUp(HubCall call)
    {
        TimeOfDay.CatchUp(call);
        Clicker.CatchUp(call);
        Tutorials.CatchUp(call);
        Events.CatchUp(call);
        Quests.CatchUp(call);
        Days.CatchUp(call);
        Ads.CatchUp(call);
        Buffs.CatchUp(call);
        Generator.CatchUp(call);
        Hosts.CatchUp(call);
        Avatar.CatchUp(call);
        MarketGood.CatchUp(call);
        Inbox.CatchUp(call);
    }

    /// <param name="Visuals">The first is worn as the picture, the last as its frame.</param>
    internal sealed record Start(
        string Name, List<string> Visuals, Dictionary<string, int> Currencies, Dictionary<string, decimal> Tokens, List<string> Timers,
        Dictionary<string, string> Wears, List<string> Items, List<string> Messages, List<string>? Games, bool KnowsAll,
            int Experience, Dictionary<string, string>? Names);

    private sealed record Visual(string Id);
}
