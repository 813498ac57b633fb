/*
 * Checks the arithmetic behind buff percentages, merged reward lines and the lookup of level
 * configs. The tests build small configs in memory and compare what the helpers return, so they
 * need no model or server.
 */
using Ambervale.Lodestar.DataModel;
using Ambervale.Lodestar.DataModel.Configs;
using Ambervale.Lodestar.Helpers;

namespace Quarry.Meta.Tests.Core;

public class CalculationTests
{
    /// <summary>
    /// A grown value is measured as result / start - 1, any other as start / result - 1: 100 - 20 =
    /// 80 gives 100 / 80 - 1, or 25 percent. Fractions round down, so 3 - 1 = 2 gives -33.3 and
    /// then -34. A number that isn't whole, an unknown operation, a zero start or a zero divisor
    /// gives 0.
    /// </summary>
    [Theory]
    [InlineData(100, "add", "20", true, 20)]
    [InlineData(100, "subtract", "20", false, 25)]
    [InlineData(3, "multiply", "2", true, 100)]
    [InlineData(100, "divide", "3", false, 200)]
    [InlineData(3, "add", "-1", true, -34)]
    [InlineData(100, "add", "1.5", true, 0)]
    [InlineData(100, "power", "2", true, 0)]
    [InlineData(0, "multiply", "3", true, 0)]
    [InlineData(100, "divide", "0", false, 0)]
    public void A_buff_is_shown_in_percent(int start, string operation, string number, bool isGrown, int expected)
    {
        var statistic = new BuffStatisticUIConfig { startValue = start, operation = operation, keyInParams = "n", isGrown = isGrown };
        Assert.Equal(expected, BuffCalculateHelper.CalculateBuff(new BuffConfig { @params = { ["n"] = number } }, statistic));
    }

    [Fact]
    public void Buffs_add_up_even_the_same_twice()
    {
        var statistic = new BuffStatisticUIConfig { startValue = 100, operation = "add", keyInParams = "n", isGrown = true };
        BuffConfig[] configs = [new() { id = "a", @params = { ["n"] = "10" } }, new() { id = "b", @params = { ["n"] = "5" } }];
        // "a" counts twice and "gone", which has no config, adds nothing: 10 + 10 + 5 = 25.
        BuffModel[] active = [new() { id = "a" }, new() { id = "gone" }, new() { id = "a" }, new() { id = "b" }];
        Assert.Equal(25, BuffCalculateHelper.CalculateBuffs(active, configs, statistic));
    }

    [Fact]
    public void The_same_rewards_become_one_line()
    {
        // Amounts are summed, with null as nothing, but the weight stays that of the first
        // position: 7, not 7 + 3.
        RewardPosition[] positions = [Position("a", 1, weight: 7), Position("b", 2, weight: 0), Position("a", null, weight: 3)];
        Assert.Equal([("a", 1m, 7), ("b", 2m, 0)], positions.MergeRewards().Select(r => (r.@params!.id!, r.@params.amount!.Value, r.weight)));

        RewardEntity[] got = [new() { id = "a", type = "item", amount = 1 }, new() { id = "a", amount = 2.5m }];
        Assert.Equal([("a", "item", 3.5m)], got.MergeRewards().Select(r => (r.id, r.type, r.amount)));

        static RewardPosition Position(string id, decimal? amount, int weight) => new() { weight = weight, @params = new() { id = id, amount = amount } };
    }

    [Fact]
    public void Beyond_the_last_level_all_are_like_it()
    {
        ClickerLevelConfig[] levels = [new() { level = 1, exp = 10 }, new() { level = 2, exp = 20 }];
        Assert.Equal([10, 20, 20], new[] { 1, 2, 50 }.Select(level => levels.GetLevelConfig(level)!.exp));
    }
}
