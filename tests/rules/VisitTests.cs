using AV.Q4.Server;
using AV.Q4.Shared;
using AV.Q4.Shared.Combat.Abilities.Effects;
using AV.Q4.Shared.Configs.Locations;
using AV.Q4.Shared.Configs.Items;
using AV.Q4.Shared.Core.Containers;
using AV.Q4.Shared.Core.Location;
using Newtonsoft.Json.Linq;
using Quarry.Rules.Tests.Player;

namespace Quarry.Rules.Tests;

/// <summary>What a trip brings, on whatever way the player leaves, and wherever the program ends.</summary>
public sealed class VisitTests : IDisposable
{
    private const int GATE = 18;
    private const int PIT = 4;
    private const int FOREMAN = 101;

    private readonly RulesGame m_game = new();

    private IServerApi Api => m_game.Api;

    private GameState State => m_game.State;

    public void Dispose() => m_game.Dispose();

    /// <summary>The columns: quiet, somebody after him, fallen.</summary>
    [Theory]
    [InlineData(VisitStage.OPEN, WayOut.MAP, "loot, leave_early", "stays, condition_combat", "wound")]
    [InlineData(VisitStage.OPEN, WayOut.ROAD, "loot, leave_early", "leave_hunted", "wound")]
    [InlineData(VisitStage.OPEN, WayOut.QUIT, "loot, leave_early", "wound, leave_wounded", "wound")]
    [InlineData(VisitStage.OPEN, WayOut.HOME, "loot, leave_early", "loot, leave_early", "wound")]
    [InlineData(VisitStage.OPEN, WayOut.AGAIN, "kept", "kept", "anew")]
    [InlineData(VisitStage.OPEN, WayOut.CRASH, "", "", "")]
    [InlineData(VisitStage.BEATEN, WayOut.MAP, "stays, say_beaten", "stays, condition_combat", "wound")]
    [InlineData(VisitStage.BEATEN, WayOut.ROAD, "stays, say_beaten", "leave_hunted", "wound")]
    [InlineData(VisitStage.BEATEN, WayOut.QUIT, "loot, say_beaten", "wound, leave_wounded", "wound")]
    [InlineData(VisitStage.BEATEN, WayOut.CRASH, "", "", "")]
    [InlineData(VisitStage.WON, WayOut.MAP, "loot, prize", "loot, prize", "loot, prize, wound")]
    [InlineData(VisitStage.WON, WayOut.ROAD, "loot, prize", "loot, prize", "loot, prize, wound")]
    [InlineData(VisitStage.WON, WayOut.MOTORBIKE, "loot, prize", "loot, prize", "loot, prize, wound")]
    [InlineData(VisitStage.WON, WayOut.QUIT, "loot, prize", "loot, prize", "loot, prize, wound")]
    [InlineData(VisitStage.WON, WayOut.HOME, "loot, prize", "loot, prize", "loot, prize, wound")]
    [InlineData(VisitStage.WON, WayOut.AGAIN, "loot, prize", "loot, prize", "loot, prize")]
    [InlineData(VisitStage.WON, WayOut.CRASH, "loot, prize", "loot, prize", "loot, prize, wound")]
    [InlineData(VisitStage.OVER, WayOut.MAP, "", "stays, condition_combat", "")]
    [InlineData(VisitStage.OVER, WayOut.QUIT, "", "", "")]
    public void Each_way_out_of_each_state_brings_what_it_should(VisitStage stage, WayOut way, string quiet, string hunted, string fallen)
    {
        Assert.Equal(quiet, Describe(isHunted: false, hasFallen: false));
        Assert.Equal(hunted, Describe(isHunted: true, hasFallen: false));
        Assert.Equal(fallen, Describe(isHunted: false, hasFallen: true));

        string Describe(bool isHunted, bool hasFallen)
        {
            var leaving = Leaving.Decide(way, stage, isHunted, hasFallen, hasMotorbike: true);
            return string.Join(", ", new[]
            {
                leaving.isRefused ? "stays" : leaving.finds switch { Finds.PAID => "loot", Finds.KEPT => "kept", _ => null },
                leaving is { goesOn: true, finds: Finds.LOST } ? "anew" : null, leaving.hasPrize ? "prize" : null, leaving.isWounded ? "wound" : null, leaving.word,
            }.OfType<string>());
        }
    }

    [Fact]
    public void Whoever_falls_and_closes_the_game_on_his_next_try_pays_for_his_death()
    {
        Enter(2);
        Leave(WayOut.AGAIN, hasFallen: true);
        Leave(WayOut.QUIT, hasFallen: true);
        Assert.True(State.playerAbilityEffects.TryFindEffectByType<IAbilityEffectHealthPenalty>(out _));
    }

    [Fact]
    public void What_is_chosen_on_the_map_during_a_trip_is_for_the_next()
    {
        Enter(2);
        Api.WinVisit();
        Enter(2);
        Assert.True(Api.TrySetDifficult(2, LocationDifficultType.NORMAL));
        Api.WinVisit();
        Assert.Equal(LocationDifficultType.EASY, State.locationsPassing.GetLevelPassing(State.currentRegionId, 2));
        Enter(2);
        Assert.Equal(LocationDifficultType.NORMAL, State.visit.difficult);
    }

    [Fact]
    public void A_beaten_Foreman_stays_beaten_until_he_is_clocked_out()
    {
        OpenPit();
        Enter(PIT);
        Assert.Equal(VisitStage.OPEN, State.visit.stage);
        Api.PerformDamage(new Fighter(FOREMAN, () => 1), 1_000_000);
        Assert.Equal(VisitStage.BEATEN, State.visit.stage);
        m_game.Restart();
        Enter(PIT);
        Assert.Equal((VisitStage.BEATEN, 0, true), (State.visit.stage, Foreman().health, State.GetLocationState()!.CanUseLocationItem("ForemansKey")));
        Api.WinVisit();
        Enter(PIT);
        Assert.Equal(VisitStage.OPEN, State.visit.stage);
        Assert.True(Foreman().health > 0);
    }

    [Fact]
    public void Whoever_is_beaten_on_one_difficulty_still_stands_there_on_the_next()
    {
        OpenPit();
        Enter(PIT);
        Api.WinVisit();
        Enter(PIT);
        Api.PerformDamage(new Fighter(FOREMAN, () => 1), 1_000_000);
        Assert.True(Api.TrySetDifficult(PIT, LocationDifficultType.NORMAL));
        Enter(PIT);
        Assert.Equal(VisitStage.OPEN, State.visit.stage);
        Assert.False(State.GetLocationState()!.CanUseLocationItem("ForemansKey"));
    }

    [Fact]
    public void A_program_that_ends_after_a_victory_owes_all_that_was_won()
    {
        Enter(GATE);
        FindSomething();
        var found = State.rewards.containersRewards.Concat(State.GetLocationState()!.CountPickedUp()).Sum(f => f.Value);
        Assert.True(found > 1);
        m_game.Restart();
        Assert.Empty(State.rewards.containersRewards);

        Enter(GATE);
        Api.WinVisit();
        FindSomething();
        m_game.Restart();
        Leave(WayOut.CRASH);
        Assert.True(Count() >= found);
        Assert.NotEmpty(State.rewards.locationRewards);
        var paid = Count();
        m_game.Restart();
        Leave(WayOut.CRASH);
        Assert.Equal(paid, Count());
    }

    /// <summary>The day's first trips pay more for chests and for the place, never for what lay about.</summary>
    [Theory]
    [InlineData(WayOut.MOTORBIKE)]
    [InlineData(WayOut.CRASH)]
    public void What_lay_on_the_ground_comes_home_as_it_is(WayOut way)
    {
        Enter(GATE);
        Api.WinVisit();
        TakeSack();
        var (id, found) = State.GetLocationState()!.CountPickedUp().First();
        if (way == WayOut.CRASH) m_game.Restart();
        Leave(way);
        Assert.True(State.rewards.isUsedBonus);
        var item = RulesGame.Configs<ItemConfig>().GetConfig(id)!;
        Assert.Equal(found + State.rewards.locationRewards.GetValueOrDefault(id), State.inventory.GetItemCount(item.id));
    }

    [Fact]
    public void Whoever_holds_the_gate_once_more_keeps_what_he_found_and_finds_it_once()
    {
        Enter(GATE);
        FindSomething();
        var bonuses = State.rewards.bonusesAmount;
        var found = State.rewards.containersRewards.ToDictionary();
        Leave(WayOut.AGAIN);
        Enter(GATE);
        Assert.Equal((0, bonuses), (Count(), State.rewards.bonusesAmount));
        Assert.Equal(found, State.rewards.containersRewards);
        Assert.True(State.GetLocationState()!.TryGetContainer(151, out IReadOnlyLocationContainer? chest));
        Assert.Equal(ContainerState.OPENED, chest!.containerState);
        Assert.NotEmpty(State.GetLocationState()!.CountPickedUp());
    }

    [Fact]
    public void What_found_no_room_waits_at_home_until_there_is_some()
    {
        Enter(GATE);
        FindSomething();
        Api.TryReceiveItem(RulesGame.Item("Gloves_02"), State.inventory.items.Count, ItemGatheringType.DEFAULT_ITEM);
        var full = Count();
        Leave(WayOut.MAP);
        var left = State.rewards.leftBehind.ToDictionary();
        Assert.NotEmpty(left);
        m_game.Restart();
        Enter(1);
        Api.ReceiveLeftBehind();
        Assert.Equal(left, State.rewards.waitingAtHome);
        // Away from home it isn't within reach.
        Enter(2);
        while (State.inventory.items.Any(i => i?.id == "Gloves_02")) Api.TryDeleteItem(State.inventory.EnumerateCellsWithItems().First());
        Api.ReceiveLeftBehind();
        Assert.Equal(0, Count());
        Enter(1);
        Api.ReceiveLeftBehind();
        Assert.Empty(State.rewards.waitingAtHome);
        Assert.Equal(left.Sum(i => i.Value), Count());
    }

    /// <summary>"From crates", "Pick up on the way" and "Rewards for places" each mean their own, whether there was room or not.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Errands_count_finds_by_where_they_were_found(bool isFull)
    {
        string[] errands = ["DailyLids", "DailyWayside", "DailyWages"];
        foreach (var errand in errands) State.quests.TryAddQuest(errand, out _);
        Enter(GATE);
        FindSomething();
        if (isFull) Api.TryReceiveItem(RulesGame.Item("Gloves_02"), State.inventory.items.Count, ItemGatheringType.DEFAULT_ITEM);
        Leave(WayOut.MAP);
        Enter(1);
        while (State.inventory.items.Any(i => i?.id == "Gloves_02")) Api.TryDeleteItem(State.inventory.EnumerateCellsWithItems().First());
        Api.ReceiveLeftBehind();
        Assert.Empty(State.rewards.waitingAtHome);
        Assert.Equal([9, 4, 0], errands.Select(Progress));

        int Progress(string errand) => State.quests.TryFindState(errand, out QuestState? state) ? state!.readOnlySteps[0].value : -1;
    }

    [Fact]
    public void A_save_that_knows_nothing_of_visits_still_loads()
    {
        Enter(1);
        var save = JObject.Parse(m_game.Save.Text);
        save.Remove("visit");
        ((JObject)save["locationsPassing"]!).Remove("beatenEnemies");
        foreach (var added in new[] { "waitingAtHome", "owed", "owedFromGround" }) ((JObject)save["rewards"]!).Remove(added);
        m_game.Save.Text = save.ToString();
        m_game.Save.Copy = null;
        m_game.Restart();
        Assert.Equal(VisitStage.OVER, State.visit.stage);
        Enter(GATE);
        Leave(WayOut.MAP);
    }

    private void Enter(int place) => Api.SetLastVisitedLocation(RulesGame.Configs<LocationConfig>().GetConfig(place)!.regionId, place);

    private void Leave(WayOut way, bool hasFallen = false) =>
        Api.EndVisit(Leaving.Decide(way, State.visit.stage, isHunted: false, hasFallen, hasMotorbike: true));

    private void OpenPit()
    {
        foreach (var place in new[] { 2, 3, GATE })
        {
            Enter(place);
            Assert.True(Api.TrySetMaxPassedLevel());
        }
    }

    /// <summary>In a crate, and on the ground.</summary>
    private void FindSomething()
    {
        m_game.Run(() => Api.OpenContainer(151));
        Api.HoldContainerReward(151);
        TakeSack();
    }

    private void TakeSack()
    {
        Assert.True(State.GetLocationState()!.TryGetLocationItem(11, out IReadOnlyLocationItem? sack));
        Api.PickupLocationItem(sack!);
    }

    private CharacterState Foreman() => State.GetLocationState()!.TryGetCharacterState(FOREMAN, out CharacterState? found) ? found! : throw new KeyNotFoundException();

    private int Count() => State.inventory.items.Sum(i => i?.count ?? 0);
}
