namespace Quarry.Services.Hub;

/// <summary>What a watched advertisement is worth, by the place where the player started it.</summary>
internal static class Ads
{
    private const int Remembered = 100;
    private const int LongestId = 200;

    /// <summary>No advertisement is over sooner. Without this pause, whoever invents ids would be paid as fast as he can ask.</summary>
    private const int ShortestSeconds = 10;

    public static object? Claim(HubCall call)
    {
        var (id, type) = call.Read<Watched>();
        type ??= "";
        if (id is not { Length: > 0 and <= LongestId }) throw new Refusal("WRONG_AD");
        // The client repeats a claim when the answer got lost. An advertisement is paid for once.
        var watched = call.Player.WatchedAds;
        if (watched.Contains(id)) return Resolve([]);
        // The client asks again a moment later.
        if (call.Now < call.Player.LastAdAt + ShortestSeconds) return Reply("tryLater", []);
        call.Player.LastAdAt = call.Now;
        watched.Add(id);
        if (watched.Count > Remembered) watched.RemoveAt(0);
        Quests.Count(call, "watchAds", 1);
        return Resolve(type switch
        {
            "adsClickerBuff" => [Buffs.Strengthen(call)],
            "adsFastRewardsRG" => Give("adFR", "adsFRRGTimer"),
            "advGacha" => Give("advGacha", "advGachaTimer"),
            "progressbarAd" => Step(call),
            "x2LevelReward" => Profiles.ClaimLevelReward(call, times: 2),
            _ => throw new Refusal("UNKNOWN_AD"),
        });

        List<RewardEntity> Give(string currency, string timer)
        {
            Wait(call, type, timer);
            Purse.Add(call, Purse.Currency, currency, 1);
            return [RewardEntity.Of(Purse.Currency, currency, 1)];
        }
    }

    public static object? ClaimBar(HubCall call)
    {
        var bar = call.Model.Flags.AdProgressbar;
        if (bar.Progress < bar.Max) throw new Refusal("NO_REWARD");
        bar.Progress = 0;
        return new { rewardEntities = Rewards.Grant(call, GetBar(call).RewardId) };
    }

    public static void CatchUp(HubCall call) => call.Model.Flags.AdProgressbar.Max = call.Configs.GetEconomy<AdSettings>("ads").BarLength;

    private static List<RewardEntity> Step(HubCall call)
    {
        Wait(call, "progressbarAd", "adProgressbarTimer");
        var bar = call.Model.Flags.AdProgressbar;
        bar.Progress = Math.Min(bar.Max, bar.Progress + GetBar(call).Step);
        return [];
    }

    /// <summary>Anybody can invent ids of advertisements, but nobody can hurry the pause between two.</summary>
    private static void Wait(HubCall call, string type, string timer)
    {
        var timers = call.Model.Timers.Entries;
        if (timers.GetValueOrDefault(timer) > call.Now) throw new Refusal("NO_REWARD");
        timers[timer] = call.Now + call.Configs.GetEconomy<AdSettings>("ads").PauseSeconds.GetValueOrDefault(type);
    }

    private static Bar GetBar(HubCall call) => call.Configs.Get<GameSettings>("gameSettings").AdProgressbar;

    private static object Resolve(List<RewardEntity> paid) => Reply("resolved", paid);

    private static object Reply(string status, List<RewardEntity> paid) => new { status, rewardEntities = paid };

    private sealed record Watched(string? AdId, string? AdType);

    private sealed record GameSettings(Bar AdProgressbar);

    private sealed record Bar(int Step, string RewardId);

    internal sealed record AdSettings(int BarLength, Dictionary<string, int> PauseSeconds);
}
