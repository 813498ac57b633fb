/*
 * Pays income for the time since the last claim, up to a finish time, and sells fixed spans of it
 * for a price or an ad. GetIncome turns seconds into exact amounts and GetPayable cuts them to
 * what can be paid. Plan shows the result without changing anything, while Claim pays it, keeps
 * the cut-off fractions in the player's IncomeLeft and starts a new span. CatchUp starts the first
 * span and refills the daily purchases.
 */
namespace Quarry.Services.Hub;

/// <summary>Income that grows while the player is away. Some of it can be bought at once.</summary>
internal static class Generator
{
    private const string Timer = "fastRewardsTimer";

    public static object? Plan(HubCall call) =>
        new { rewardEntities = GetPayable(GetIncome(call, Elapsed(call), call.Player.IncomeLeft)).Select(Describe) };

    public static object? Claim(HubCall call)
    {
        // Must come before Start, which moves the start time to now and would leave no elapsed
        // time to pay for.
        var paid = Pay(call, Elapsed(call), call.Player.IncomeLeft);
        Start(call);
        Quests.Count(call, "claimGenerator", 1);
        return new { rewardEntities = paid };
    }

    public static object? BuyFast(HubCall call) => BuyFast(call, s => s.FastRewardsConditions);

    public static object? BuyFastWithAd(HubCall call) => BuyFast(call, s => s.FastRewardsAdsConditions);

    public static void CatchUp(HubCall call)
    {
        var generator = call.Model.RewardsGenerator;
        // Zero means that no span was ever started.
        if (generator.StartTime == 0) Start(call);
        generator.Enabled = true;
        generator.IsActive = call.Now < generator.FinishTime;
        // The sum from the clothes is in minutes. BuyFast adds it to a number of seconds.
        generator.FastRewardTimeBuff = Avatar.Sum(call, "time") * 60;
        // A missing timer counts as 0, so a new player gets his purchases at once.
        if (call.Now < call.Model.Timers.Entries.GetValueOrDefault(Timer)) return;
        call.Model.Timers.Entries[Timer] = Days.Next(call.Now);
        // The count is set, not added to, so unused purchases don't carry over to the next day.
        generator.FastRewardsAvailableCount = call.Configs.GetEconomy<FastRewards>("fastRewards").PerDay;
    }

    private static void Start(HubCall call)
    {
        var generator = call.Model.RewardsGenerator;
        (generator.StartTime, generator.FinishTime, generator.IsActive) = (call.Now, call.Now + GetSettings(call).Duration, true);
    }

    private static object BuyFast(HubCall call, Func<Settings, List<Price>> prices)
    {
        var (generator, settings) = (call.Model.RewardsGenerator, GetSettings(call));
        if (generator.FastRewardsAvailableCount <= 0) throw new Refusal("NO_FAST_REWARDS");
        // Only the first price in the list is charged.
        Purse.Pay(call, prices(settings)[0]);
        generator.FastRewardsAvailableCount--;
        // The empty dictionary keeps this sale apart from IncomeLeft: earlier fractions aren't
        // added, and the new ones are dropped.
        return new { rewardEntities = Pay(call, settings.FastRewardsSec + generator.FastRewardTimeBuff, []) };
    }

    /// <summary>
    /// Time after the finish earns nothing: with start 1000, finish 4600 and now 6000, the result
    /// is 3600. A clock set back before the start gives 0, not a negative span.
    /// </summary>
    private static long Elapsed(HubCall call) =>
        Math.Max(0, Math.Min(call.Now, call.Model.RewardsGenerator.FinishTime) - call.Model.RewardsGenerator.StartTime);

    /// <param name="left">Fractions that were too small to be paid the last time. They are added, and replaced by what is too small now.</param>
    private static List<RewardEntity> Pay(HubCall call, long seconds, Dictionary<string, decimal> left)
    {
        var income = GetIncome(call, seconds, left);
        // GetIncome has already added the old fractions, so they are overwritten here. Adding to
        // them would pay them twice. From 3.8 cards, 3 are paid and 0.8 is kept.
        foreach (var (rate, amount) in income) left[GetKey(rate)] = amount - GetPayable(rate, amount);
        return Rewards.Merge(GetPayable(income).SelectMany(p => Rewards.Grant(call, p)));
    }

    /// <summary>What a player of this level earns in so many seconds.</summary>
    private static List<(RewardPosition Rate, decimal Amount)> GetIncome(HubCall call, long seconds, Dictionary<string, decimal> left)
    {
        var levels = call.Configs.Get<Incomes>("rewardsGeneratorUI").V1.OrderBy(l => l.Level).ToList();
        // Takes the highest entry that isn't above the player's level. With entries for 1, 5 and
        // 10, level 7 uses 5. A level below all entries uses the lowest.
        var income = levels.FindLast(l => l.Level <= call.Model.Profile.Level) ?? levels[0];
        var bonus = 1 + Avatar.Sum(call, "income") / 100m;
        // Rates are per minute. A rate of 2 with a bonus of 10 percent over 90 seconds gives 2 *
        // 1.1 * 90 / 60 = 3.3, plus the fraction left from before.
        return income.PerMinRewards.ConvertAll(rate => (rate, (rate.Params?.Amount ?? 0) * bonus * seconds / 60
            + left.GetValueOrDefault(GetKey(rate))));
    }

    /// <summary>
    /// Copies each rate with the new amount, so the records from the config stay as they are, and
    /// leaves out what comes to zero.
    /// </summary>
    private static IEnumerable<RewardPosition> GetPayable(IEnumerable<(RewardPosition Rate, decimal Amount)> income) =>
        income.Select(i => i.Rate with { Params = i.Rate.Params! with { Amount = GetPayable(i.Rate, i.Amount) } }).Where(p => p.Params!.Amount > 0);

    /// <summary>Tokens are paid in fractions, everything else in whole pieces.</summary>
    private static decimal GetPayable(RewardPosition rate, decimal amount) => rate.Type == Purse.Token
        ? Math.Round(amount, 4, MidpointRounding.ToZero) : Math.Floor(amount);

    /// <summary>
    /// Fractions are kept under this key in the player's data, apart for each type, id and rarity.
    /// With another format, those already kept would no longer be found.
    /// </summary>
    private static string GetKey(RewardPosition rate) => $"{rate.Type} {rate.Params?.Id} {rate.Params?.Rarity}";

    /// <summary>What the player will get. Cards are drawn only when he claims them, so here they have no id.</summary>
    private static RewardEntity Describe(RewardPosition position) =>
        new(position.Type, position.Params!.Id ?? "", position.Params.Amount!.Value,
            new RewardEntityParams(position.Params.Id ?? "", position.Params.Amount.Value, position.Params.Rarity));

    private static Settings GetSettings(HubCall call) => call.Configs.Get<Settings>("rewardsGenerator");

    private sealed record Settings(long Duration, long FastRewardsSec, List<Price> FastRewardsConditions, List<Price> FastRewardsAdsConditions);

    private sealed record Incomes(List<Income> V1);

    private sealed record Income(int Level, List<RewardPosition> PerMinRewards);

    /// <summary>
    /// Not private, since EconomyCheck names this type as well.
    /// </summary>
    internal sealed record FastRewards(int PerDay);
}
