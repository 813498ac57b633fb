namespace Quarry.Services.Hub;

/// <summary>Days begin at midnight UTC.</summary>
internal static class Days
{
    private const int Length = 24 * 60 * 60;

    public static long Next(long now) => now - now % Length + Length;

    /// <summary>Gives the daily currencies, which aren't saved up from day to day, and the letter of the day.</summary>
    public static void CatchUp(HubCall call)
    {
        var daily = call.Model.DailyRewards;
        if (call.Now < daily.ResetTime) return;
        daily.ResetTime = Next(call.Now);
        foreach (var (currency, amount) in call.Configs.GetEconomy<Dictionary<string, int>>("daily"))
        {
            if (Purse.Get(call, Purse.Currency, currency) < amount) Purse.Set(call, currency, amount);
        }
        var letters = call.Configs.GetEconomy<List<string>>("letterDays");
        if (call.Player.LettersSent < letters.Count) Inbox.Send(call.Player, letters[call.Player.LettersSent++], call.Now);
    }
}
