using AV.Q4.Server;
using AV.Q4.Shared;
using AV.Q4.Shared.Configs.Craft;
using AV.Q4.Shared.Configs.Items;
using AV.Q4.Shared.Configs.Locations;
using AV.Q4.Shared.Core.Location;
using Xunit.Abstractions;

namespace Quarry.Rules.Tests;

public class SpoilsTests(ITestOutputHelper output)
{
    private const int Trips = 150;

    /// <summary>How much work it is to come by one, measured in pieces of wood; of all else, what it is made of tells.</summary>
    private static readonly Dictionary<string, float> s_found = new()
    {
        ["Wood"] = 1,
        ["ScrapMetal"] = 1,
        ["Cloth"] = 1,
        ["Tape"] = 1,
        ["Herbs"] = 1,
        ["Berries"] = 1,
        ["Water"] = 1,
        ["CannedBeans"] = 2,
        ["Fuel"] = 2,
        ["Gunpowder"] = 3,
        ["Leather"] = 4,
        ["Electronics"] = 6,
        ["GunParts"] = 7,
        ["Crowbar"] = 8,
        ["Lantern"] = 8,
        ["HuntingRifle"] = 150,
        ["Backpack_03"] = 150,
    };

    /// <summary>Whoever dares more must not come home with less.</summary>
    [Theory]
    [InlineData("MillStreet")]
    [InlineData("TruckDepot")]
    [InlineData("QuarryGate")]
    [InlineData("QuarryPit")]
    public void The_harder_the_place_the_fuller_the_bag(string place)
    {
        using var game = new RulesGame();
        var worths = new[] { LocationDifficultType.EASY, LocationDifficultType.NORMAL, LocationDifficultType.HARD }
            .Select(difficult => Enumerable.Range(0, Trips).Average(_ => Loot(game, RulesGame.Configs<LocationConfig>().GetConfig(place)!, difficult))).ToList();
        output.WriteLine($"{place}: {worths[0]:0}, {worths[1]:0}, {worths[2]:0}");
        Assert.True(worths[0] * 1.1 < worths[1] && worths[1] * 1.1 < worths[2], $"{worths[0]:0}, {worths[1]:0}, {worths[2]:0}");
    }

    /// <summary>Takes everything, without the day's bonus.</summary>
    private static float Loot(RulesGame game, LocationConfig place, LocationDifficultType difficult)
    {
        var rewards = game.State.rewards;
        (rewards.bonusesAmount, rewards.prevBonusUseTime) = (0, Quarry.Engine.Time.UtcNow);
        game.State.locationsPassing.SetDifficultSelection(place.serverId, difficult);
        game.Api.SetLastVisitedLocation(place.regionId, place.serverId);
        var state = game.State.GetLocationState()!;
        var worth = 0f;
        foreach (var id in state.EnumerateCharacters().Where(IsThere).ToList())
        {
            var drops = new Dictionary<ItemConfig, int>();
            game.Api.GetEnemyRewards(id, drops);
            worth += drops.Sum(d => d.Value * Worth(d.Key.id));
        }
        foreach (var id in state.EnumerateLocationItems().Where(IsThere).ToList())
        {
            if (state.TryGetLocationItem(id, out LocationItem? item) && !item!.isQuestItem) worth += item.content.Sum(c => Worth(c.config.id));
        }
        foreach (var id in state.EnumerateChests().Where(IsThere).ToList())
        {
            game.Run(() => game.Api.OpenContainer(id));
            game.Api.HoldContainerReward(id);
        }
        game.Api.ReceivePassRewards(true);
        return worth + rewards.locationRewards.Concat(rewards.containersRewards)
            .Sum(r => r.Value * Worth(RulesGame.Configs<ItemConfig>().GetConfig(r.Key)!.id));

        bool IsThere(int id) => id < 100 || id / 100 == (int)difficult + 1;
    }

    private static float Worth(string itemId)
    {
        if (s_found.TryGetValue(itemId, out var worth)) return worth;
        var recipe = RulesGame.Configs<CraftRecipeConfig>().GetConfigs().FirstOrDefault(r => r.resultItemId == itemId);
        return recipe == null ? 0 : recipe.ingredients!.Sum(i => i.count * Worth(i.id)) / recipe.resultAmount;
    }
}
