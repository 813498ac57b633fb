using System.Globalization;

namespace Quarry.Services.Hub;

/// <summary>
/// Keeps the players' times right when the machine's clock isn't. Whoever played while it ran ahead would otherwise wait for new
/// quests until that day comes again.
/// </summary>
internal static class TimeOfDay
{
    /// <summary>Clocks are set right by a few seconds all the time.</summary>
    private const int Tolerance = 60;

    public static void CatchUp(HubCall call)
    {
        var ahead = call.Player.LastSeen - call.Now;
        if (ahead > Tolerance) MoveBack(call, ahead);
        // Set only now and then, since each change makes the player be saved.
        if (Math.Abs(ahead) > Tolerance) call.Player.LastSeen = call.Now;
    }

    private static void MoveBack(HubCall call, long seconds)
    {
        var model = call.Model;
        model.DailyRewards.ResetTime -= seconds;
        model.DailyQuests.ResetTime -= seconds;
        model.RewardsGenerator.StartTime -= seconds;
        model.RewardsGenerator.FinishTime -= seconds;
        foreach (var (id, time) in model.Timers.Entries.ToList()) model.Timers.Entries[id] = Math.Max(0, time - seconds);
        foreach (var (id, start) in model.Buffs.Entries.ToList())
            model.Buffs.Entries[id] = (long.Parse(start, CultureInfo.InvariantCulture) - seconds).ToString(CultureInfo.InvariantCulture);
        call.Player.LastClicks = call.Player.LastClicks with { DoneAt = call.Player.LastClicks.DoneAt - seconds };
        foreach (var item in model.Items.Entries.Values) item.KillTime -= seconds;
        call.Player.LastAdAt -= seconds;
        foreach (var message in call.Player.Messages) message.CreatedAt = Math.Min(message.CreatedAt, call.Now);
    }
}
