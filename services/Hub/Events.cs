namespace Quarry.Services.Hub;

/// <summary>Events that come again and again: the files say how long a run lasts, the server when the current one is.</summary>
internal static class Events
{
    public const string Config = "gameEvents2";
    private const int Day = 24 * 60 * 60;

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

    /// <summary>A new run begins with an empty purse and fresh quests; events that go on meanwhile keep theirs.</summary>
    public static void CatchUp(HubCall call)
    {
        var known = call.Player.EventRun?.Split(' ') ?? [];
        var runs = All(call).Where(e => IsRunning(call, e)).Select(GetRun).ToList();
        foreach (var e in All(call).Where(e => known.Contains(GetRun(e)) != runs.Contains(GetRun(e))))
        {
            Purse.Set(call, e.Currency, 0);
            var stock = call.Configs.GetEconomy<Dictionary<string, Dictionary<string, int>>>("promoCodes");
            foreach (var code in e.PromoCodesPools.SelectMany(p => stock.GetValueOrDefault(p)?.Keys.ToArray() ?? [])) call.Player.CodesWon.Remove(code);
            Quests.StartEventQuests(call, e.Id);
        }
        call.Player.EventRun = string.Join(' ', runs);
    }

    private static string GetRun(GameEvent e) => $"{e.Id}@{e.Start}";

    /// <summary>One of the codes that are left, or null.</summary>
    public static string? DrawCode(HubCall call, GameEvent e)
    {
        var left = CodesLeft(call, e).SelectMany(p => p.Value).Where(c => c.Value > 0).Select(c => c.Key).ToList();
        if (left.Count == 0) return null;
        var code = left[call.Chance.Next(left.Count)];
        call.Player.CodesWon[code] = call.Player.CodesWon.GetValueOrDefault(code) + 1;
        return code;
    }

    /// <summary>Clients count an event without codes as over.</summary>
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

    internal sealed record Rates(decimal AvmtUsdt);
}
