using System.Security.Cryptography;
using System.Text;

namespace Quarry.Services.Hub;

/// <summary>Taps fill a level's bar; the marks on it and its end each hold a reward.</summary>
internal static class Clicker
{
    private const int MostASecond = 30;

    /// <summary>Taps made without the servers arrive in one batch.</summary>
    private const int LongestBatchSeconds = 3600;

    public static object? Register(HubCall call)
    {
        var (clicks, sign) = call.Read<Batch>();
        var clicker = call.Model.Clicker;
        var last = call.Player.LastClicks;
        var total = clicker.TotalClicks;
        if (clicks <= 0) throw new Refusal("WRONG_CLICKS");
        if (sign != Sign(total, clicks))
        {
            // The client never got the last answer, so it sends that batch again, together with the taps made since.
            if (sign != Sign(last.Total, clicks) || clicks < last.Clicks) throw new Refusal("WRONG_SIGN");
            total = last.Total;
        }
        var isNew = total == clicker.TotalClicks;
        // Taps that come faster than fingers can tap aren't counted.
        var begin = Math.Max(last.DoneAt, call.Now - LongestBatchSeconds);
        var counted = Math.Clamp((int)((call.Now + 1 - begin) * MostASecond), 0, isNew ? clicks : clicks - last.Clicks);
        Fill(call, counted);
        call.Player.LastClicks = new ClickBatch(total, clicks, begin + (double)counted / MostASecond);
        return null;

        string Sign(int from, int count) => Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes($"{from}.{call.Model.PlayerId}.{count}")));
    }

    /// <summary>Taps once counted backwards after the machine's clock had been set back, and left players with less than nothing.</summary>
    public static void CatchUp(HubCall call)
    {
        var clicker = call.Model.Clicker;
        (clicker.Exp, clicker.TotalClicks) = (Math.Max(0, clicker.Exp), Math.Max(0, clicker.TotalClicks));
    }

    public static object? ClaimPoints(HubCall call)
    {
        var clicker = call.Model.Clicker;
        if (clicker.UnclaimedPointsRewards.Count == 0) throw new Refusal("NO_REWARD");
        var paid = FindLevel(call).Points.Where(p => clicker.UnclaimedPointsRewards.Contains(p.Percent))
            .SelectMany(p => Rewards.Grant(call, p.RewardId)).ToList();
        clicker.UnclaimedPointsRewards = [];
        return new { rewardEntities = Rewards.Merge(paid) };
    }

    public static object? ClaimLevel(HubCall call)
    {
        var clicker = call.Model.Clicker;
        // The rewards of the marks must be claimed first: they end with their level.
        if (clicker.LevelState == 0 || clicker.UnclaimedPointsRewards.Count > 0) throw new Refusal("NO_REWARD");
        var paid = Rewards.Grant(call, FindLevel(call).RewardId);
        (clicker.Level, clicker.Exp, clicker.LevelState) = (clicker.Level + 1, 0, 0);
        Quests.Count(call, "clickerLevels", 1);
        return new { rewardEntities = paid };
    }

    private static void Fill(HubCall call, int clicks)
    {
        var (clicker, level) = (call.Model.Clicker, FindLevel(call));
        var before = clicker.Exp;
        clicker.TotalClicks += clicks;
        clicker.Exp = (int)Math.Min(level.Exp, before + (long)clicks * clicker.ClickExp);
        clicker.UnclaimedPointsRewards.AddRange(level.Points.Where(p => IsReached(p, clicker.Exp) && !IsReached(p, before)).Select(p => p.Percent));
        if (clicker.Exp == level.Exp) clicker.LevelState = 1;
        Quests.Count(call, "clicks", clicks);

        bool IsReached(Point point, long exp) => exp * 100 >= (long)point.Percent * level.Exp;
    }

    /// <summary>
    /// The entry that describes the bar of the player's level is that of the next level. The last entry serves for all higher
    /// ones.
    /// </summary>
    private static Level FindLevel(HubCall call)
    {
        var levels = call.Configs.Get<List<Level>>("clickerLevels");
        return levels.Find(l => l.Number == call.Model.Clicker.Level + 1) ?? levels[^1];
    }

    private sealed record Batch(int Clicks, string? Sign);

    private sealed record Level([property: JsonPropertyName("level")] int Number, int Exp, string RewardId, List<Point> Points);

    private sealed record Point(int Percent, string RewardId);
}
