namespace Quarry.Services.Hub;

/// <summary>
/// Events that come again and again. The config files say how long a run lasts, the server works out when the current run is.
/// </summary>
internal static class Events
{
    public const string Config = "gameEvents2";
    private const int Day = 24 * 60 * 60;
    private const int RunsKept = 8;

    /// <summary>Fills in the times of the current runs, one after the other since 1970.</summary>
    public static string Schedule(string text, long now, out long nextChange)
    {
        nextChange = long.MaxValue;
        var events = JsonNode.Parse(text, documentOptions: new() { CommentHandling = System.Text.Json.JsonCommentHandling.Skip })!.AsArray();
        foreach (var item in events.OfType<JsonObject>())
        {
            if (item["runDays"]?.GetValue<int>() is not { } days) continue;
            var start = now - now % (days * Day);
            var end = start + days * Day;
            item["start"] = start;
            item["end"] = end;
            nextChange = Math.Min(nextChange, end);
        }
        return events.ToJsonString();
    }

    public static List<GameEvent> All(HubCall call) => call.Configs.Get<List<GameEvent>>(Config);

    public static bool IsRunning(HubCall call, GameEvent e) => e.Start <= call.Now && call.Now < e.End;

    /// <summary>
    /// Gives the player an empty purse and fresh quests for each event whose run has changed. A run that he had left goes on where
    /// he left it: that happens when the machine's clock ran ahead for a while and was set right.
    /// </summary>
    public static void CatchUp(HubCall call)
    {
        var known = call.Player.EventRun?.Split(' ') ?? [];
        var runs = All(call).Where(e => IsRunning(call, e)).Select(GetRun).ToList();
        foreach (var e in All(call).Where(e => known.Contains(GetRun(e)) != runs.Contains(GetRun(e))))
        {
            if (Array.Find(known, run => run.StartsWith(e.Id + '@')) is { } left)
            {
                Quests.PayEventQuests(call, e.Id);
                Leave(call, e, left);
                BuyLeftTokens(call, e);
            }
            Purse.Set(call, e.Currency, 0);
            foreach (var code in CodesOf(call, e)) call.Player.CodesWon.Remove(code);
            Quests.StartEventQuests(call, e.Id);
            if (call.Player.LeftRuns.Find(run => run.Run == GetRun(e)) is { } again) Return(call, e, again);
        }
        call.Player.EventRun = string.Join(' ', runs);
    }

    private static void Leave(HubCall call, GameEvent e, string run)
    {
        var codes = CodesOf(call, e).Where(call.Player.CodesWon.ContainsKey).ToDictionary(c => c, c => call.Player.CodesWon[c]);
        var runs = call.Player.LeftRuns;
        runs.Add(new LeftRun(run, (int)Purse.Get(call, Purse.Currency, e.Currency), codes, Quests.FindEventQuests(call, e.Id)));
        if (runs.Count > RunsKept) runs.RemoveAt(0);
    }

    /// <summary>What the player still has of the event's currency becomes tickets.</summary>
    private static void BuyLeftTokens(HubCall call, GameEvent e)
    {
        var tickets = (int)(Purse.Get(call, Purse.Currency, e.Currency) * call.Configs.GetEconomy<Rates>("rates").TicketsForEventToken);
        Purse.Add(call, Purse.Currency, Purse.Tickets, tickets);
        Inbox.Tell(call, "event_over", tickets);
    }

    private static void Return(HubCall call, GameEvent e, LeftRun run)
    {
        call.Player.LeftRuns.Remove(run);
        Purse.Set(call, e.Currency, run.Tokens);
        foreach (var (code, count) in run.CodesWon) call.Player.CodesWon[code] = count;
        Quests.GoOn(call, run.Quests);
    }

    private static List<string> CodesOf(HubCall call, GameEvent e)
    {
        var stock = call.Configs.GetEconomy<Dictionary<string, Dictionary<string, int>>>("promoCodes");
        return [.. e.PromoCodesPools.Where(stock.ContainsKey).SelectMany(pool => stock[pool].Keys).Distinct()];
    }

    private static string GetRun(GameEvent e) => $"{e.Id}@{e.Start}";

    /// <summary>A random promo code of those that are left, or null.</summary>
    public static string? DrawCode(HubCall call, GameEvent e)
    {
        var left = CodesLeft(call, e).SelectMany(p => p.Value).Where(c => c.Value > 0).Select(c => c.Key).ToList();
        if (left.Count == 0) return null;
        var code = left[call.Chance.Next(left.Count)];
        call.Player.CodesWon[code] = call.Player.CodesWon.GetValueOrDefault(code) + 1;
        return code;
    }

    /// <summary>The running events with the codes that are left. Clients count an event without codes as over.</summary>
    public static object GetState(HubCall call) => new
    {
        events = All(call).Where(e => IsRunning(call, e)).Select(e => new { e.Id, e.End, promoCodes = CodesLeft(call, e) }),
        avmtUsdtExchangeRate = call.Configs.GetEconomy<Rates>("rates").AvmtUsdt,
    };

    private static Dictionary<string, Dictionary<string, int>> CodesLeft(HubCall call, GameEvent e)
    {
        var stock = call.Configs.GetEconomy<Dictionary<string, Dictionary<string, int>>>("promoCodes");
        return e.PromoCodesPools.Where(stock.ContainsKey)
            .ToDictionary(p => p, p => stock[p].ToDictionary(c => c.Key, c => Math.Max(0, c.Value - call.Player.CodesWon.GetValueOrDefault(c.Key))));
    }

    public sealed record GameEvent(string Id, long Start, long End, string Currency, string GachaId, List<string> PromoCodesPools);

    internal sealed record Rates(decimal AvmtUsdt, decimal TicketsForEventToken);
}
