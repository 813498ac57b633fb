using AV.Q4.Server;
using AV.Q4.Shared;
using AV.Q4.Shared.Combat.Abilities.Effects;
using AV.Q4.Shared.Configs.Abilities.Effects;
using AV.Q4.Shared.Configs.Craft;
using AV.Q4.Shared.Configs.Items;
using AV.Q4.Shared.Configs.Quest;
using AV.Q4.Shared.Core.Containers;
using AV.Q4.Shared.Utilities;
using Quarry.Engine;
using Quarry.Rules.Tests.Player;

namespace Quarry.Rules.Tests;

public sealed class PlayerRulesTests : IDisposable
{
    private const int Home = 1;
    private const int Street = 2;

    private readonly RulesGame m_game = new();

    private IServerApi Api => m_game.Api;

    private GameState State => m_game.State;

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void A_new_game_is_saved_at_once_and_found_again()
    {
        Assert.NotEmpty(m_game.Save.Text);
        Assert.Equal((1, "glock17", 15, 5), (State.sessionNumber, State.equipment.primary!.id, State.weaponState.currentAmmoCount, State.equipment.quick1!.count));
        Api.TryStartAttack(new Fighter(0, () => 1), new Fighter(1, () => 1));
        Api.SortInventory();
        m_game.Restart();
        Assert.Equal((2, 15), (State.sessionNumber, State.weaponState.currentAmmoCount));
    }

    [Theory]
    [InlineData(false, null)]
    [InlineData(true, "{ damaged")]
    public void Without_the_old_game_there_is_none_rather_than_a_new_one(bool isCloudThere, string? damaged)
    {
        var (save, text) = (m_game.Save, damaged ?? m_game.Save.Text);
        (save.Text, save.Copy, save.isInitialised) = (text, damaged, isCloudThere);
        m_game.Restart();
        Assert.Null(Api.gameState);
        Assert.Equal(text, save.Text);
        save.isInitialised = true;
    }

    [Fact]
    public void A_save_that_nobody_can_read_gives_way_to_its_copy()
    {
        State.playerProfile.energy = 3;
        Api.SortInventory();
        m_game.Restart();
        m_game.Save.Text = m_game.Save.Text[..^20];
        m_game.Restart();
        Assert.Equal(("glock17", 3), (State.equipment.primary!.id, State.playerProfile.energy));
        Assert.EndsWith("}", m_game.Save.Text);
    }

    [Fact]
    public void Whoever_threw_his_only_weapon_away_finds_another_on_the_first_road()
    {
        State.equipment.primary = null;
        Api.SetLastVisitedLocation(Street, Street);
        Assert.Null(State.equipment.primary);
        Api.SetLastVisitedLocation(0, LocationUtils.TUTORIAL_LOCATION_ID);
        Assert.Equal(("glock17", 15), (State.equipment.primary?.id, State.weaponState.currentAmmoCount));
        // The one in his bag is enough.
        State.inventory.SetItem(0, 0, State.equipment.primary);
        State.equipment.primary = null;
        Api.SetLastVisitedLocation(0, LocationUtils.TUTORIAL_LOCATION_ID);
        Assert.Null(State.equipment.primary);
    }

    [Fact]
    public void Energy_comes_back_in_steps_and_never_runs_over()
    {
        State.playerProfile.energy = 3;
        State.playerProfile.prevEnergySpendTime = Time.UtcNow.AddSeconds(-3.5 * m_game.Settings.energyRecoveryRate);
        Api.UpdateEnergy();
        Assert.Equal(6, State.playerProfile.energy);
        m_game.Pass(TimeSpan.FromSeconds(0.5 * m_game.Settings.energyRecoveryRate));
        Api.UpdateEnergy();
        Assert.Equal(7, State.playerProfile.energy);
        // The way home costs no energy, and doesn't restart the time until the next energy comes back.
        m_game.Pass(TimeSpan.FromSeconds(0.5 * m_game.Settings.energyRecoveryRate));
        Assert.True(Api.TrySpendEnergy(LocationUtils.HOME_LOCATION_ID));
        m_game.Pass(TimeSpan.FromSeconds(0.5 * m_game.Settings.energyRecoveryRate));
        Api.UpdateEnergy();
        Assert.Equal(8, State.playerProfile.energy);
        State.playerProfile.prevEnergySpendTime = default;
        Api.UpdateEnergy();
        Assert.Equal(m_game.Settings.maxEnergy, State.playerProfile.energy);
    }

    [Theory]
    [InlineData(Home, false, false)]
    [InlineData(Street, false, true)]
    [InlineData(Street, true, false)]
    public void A_game_left_in_the_middle_of_a_fight_costs_health_unless_it_crashed(int location, bool hasCrashed, bool isPunished)
    {
        Api.SetLastVisitedLocation(location, location);
        Application.HasCrashed = hasCrashed;
        m_game.Restart();
        Application.HasCrashed = false;
        Assert.Equal(isPunished, State.playerAbilityEffects.Contains(CoreAbilityEffects.PENALTY_EFFECT));
        Assert.Equal(isPunished, State.playerState.health < State.playerState.maxHealth);
        if (!isPunished) return;

        Api.ApplyCure();
        Assert.True(State.playerAbilityEffects.Contains(CoreAbilityEffects.PENALTY_EFFECT));
        State.playerAbilityEffects.TryFindEffectByType<IAbilityEffectHealthPenalty>(out var penalty);
        var end = penalty!.endingTime;
        Api.ApplyRest();
        Api.ApplyRest();
        Assert.Equal(m_game.Settings.deathPenaltyRestTimeReduction, (end - penalty.endingTime).TotalSeconds);
        Api.TryReceiveItem(RulesGame.Item(m_game.Settings.deathPenaltyCureItem), 1, ItemGatheringType.DEFAULT_ITEM);
        Api.ApplyCure();
        Assert.Equal(State.playerState.maxHealth, State.playerState.health);
        Assert.True(State.inventory.isEmpty);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void After_a_crash_nobody_is_wounded_for_closing_the_game_while_it_loads(bool hasWon)
    {
        Api.SetLastVisitedLocation(2, Street);
        if (hasWon) Api.WinVisit();
        Application.HasCrashed = true;
        m_game.Restart();
        Application.HasCrashed = false;
        // A victory is paid behind the loading screen.
        if (hasWon) Api.EndVisit(Leaving.Decide(WayOut.CRASH, State.visit.stage, isHunted: false, hasFallen: false, hasMotorbike: true));
        m_game.Restart();
        Assert.False(State.playerAbilityEffects.Contains(CoreAbilityEffects.PENALTY_EFFECT));
    }

    [Fact]
    public void One_flight_costs_one_wound_however_often_the_game_is_closed_before_he_is_home()
    {
        Api.SetLastVisitedLocation(Street, Street);
        m_game.Restart();
        var health = State.playerState.health;
        m_game.Restart();
        Assert.Equal(health, State.playerState.health);
    }

    [Theory]
    [InlineData(40, false, 100)]
    [InlineData(40, true, 90)]
    [InlineData(0, false, 0)]
    public void Home_heals_all_but_wounds_and_the_fallen(int health, bool isWounded, int atHome)
    {
        Api.SetLastVisitedLocation(2, Street);
        if (isWounded) Api.TryApplyAbilityEffect(new Fighter(0, () => 100), CoreAbilityEffects.PENALTY_EFFECT);
        State.playerState.health = health;
        Api.SetLastVisitedLocation(1, Home);
        Assert.Equal(atHome, State.playerState.health);
    }

    [Fact]
    public void Health_keeps_its_share_when_a_location_has_scaled_it()
    {
        (State.playerState.health, State.playerState.maxHealth) = (75, 150);
        Api.SetLastVisitedLocation(2, Street);
        Assert.Equal((50, 100), (State.playerState.health, State.playerState.maxHealth));
    }

    [Fact]
    public void What_one_place_paid_is_no_find_in_the_next()
    {
        Api.SetLastVisitedLocation(2, Street);
        Api.ReceivePassRewards(true);
        Assert.True(State.rewards is { isUsedBonus: true, locationRewards.Count: > 0 });
        Api.SetLastVisitedLocation(2, Street);
        Assert.True(State.rewards is { isUsedBonus: false, locationRewards.Count: 0 });
    }

    [Fact]
    public void Whoever_is_dead_dies_only_once()
    {
        Api.SetLastVisitedLocation(2, Street);
        State.GetLocationState()!.TryGetCharacterState(101, out CharacterState? sleeper);
        var quest = RulesGame.Configs<QuestConfig>().GetConfig("QuietStreet")!;
        State.quests.TryAddQuest(quest, out var kills);
        var (me, enemy) = (new Fighter(0, () => 100) { damage = 1000 }, new Fighter(101, () => sleeper!.health));
        for (var i = 0; i < 3; i++) Assert.True(Api.TryPerformAttack(me, enemy));
        Assert.Equal((0, 1), (sleeper!.health, kills!.steps[0].value));
    }

    [Fact]
    public void New_daily_quests_come_after_the_last_day_of_a_month_too()
    {
        int Daily() => State.quests.states.Count(q => q.type == QuestType.DAILY);
        m_game.Pass(TimeSpan.FromDays(1));
        Api.SetLastVisitedLocation(1, Home);
        var before = Daily();
        Assert.Equal(31, Time.UtcNow.Day);
        for (var day = 0; day < 5; day++)
        {
            m_game.Pass(TimeSpan.FromDays(1));
            Api.SetLastVisitedLocation(1, Home);
        }
        Assert.True(Daily() > before);
    }

    [Theory]
    [InlineData(0, false)]
    [InlineData(1, false)]
    [InlineData(2, true)]
    public void Work_takes_as_long_as_was_said_before(int coffees, bool isHoliday)
    {
        Api.SetLastVisitedLocation(1, Home);
        foreach (var item in (string[])["Wood", "Planks", "Nails", "ScrapMetal"]) Api.TryReceiveItem(RulesGame.Item(item), 40, ItemGatheringType.DEFAULT_ITEM);
        State.homeLocationState!.TryGetCraftMachine(181, out CraftMachine? bench);
        Api.UpgradeEntity(bench!);
        if (coffees > 0) Api.TryReceiveItem(RulesGame.Item("Coffee"), coffees, ItemGatheringType.DEFAULT_ITEM);
        if (isHoliday)
        {
            Api.TryReceiveItem(RulesGame.Item("Lantern"), 1, ItemGatheringType.DEFAULT_ITEM);
            Api.ActivateHoliday(1);
        }
        var planks = RulesGame.Configs<CraftRecipeConfig>().GetConfig("PlanksRecipe")!;
        var work = TimeSpan.FromSeconds(planks.craftTimeSec * 10);
        var predicted = State.craftBonuses.PredictDuration(work);
        Assert.Equal(coffees > 0, predicted < work * 0.85);
        Api.StartCraft(bench!, planks, 10);
        Assert.Equal(predicted.TotalSeconds, bench!.timeLeft.TotalSeconds, 1.0);
        m_game.Pass(predicted / 2);
        Assert.Equal(predicted.TotalSeconds / 2, bench.timeLeft.TotalSeconds, 1.0);
        m_game.Pass(predicted / 2 - TimeSpan.FromSeconds(1));
        Assert.True(bench.isInProgress);
        m_game.Pass(TimeSpan.FromSeconds(1.1));
        Assert.True(bench.isFinished);
    }

    [Fact]
    public void A_refused_craft_keeps_the_ingredients_and_an_idle_machine_takes_no_money()
    {
        Api.SetLastVisitedLocation(1, Home);
        Api.TryReceiveItem(RulesGame.Item("Wood"), 20, ItemGatheringType.DEFAULT_ITEM);
        Api.TryReceiveItem(RulesGame.Item("ScrapMetal"), 2, ItemGatheringType.DEFAULT_ITEM);
        State.homeLocationState!.TryGetCraftMachine(181, out CraftMachine? bench);
        var planks = RulesGame.Configs<CraftRecipeConfig>().GetConfig("PlanksRecipe")!;
        Api.StartCraft(bench!, planks, 1);
        Api.BuyCraftAcceleration(bench!);
        Api.AccelerateCraftByAd(bench!);
        Assert.Equal((20, 1000, 0), (State.inventory.GetItemCount("Wood"), State.playerProfile.GetCurrencyCount(2), State.playerProfile.craftAdAccelerationCount));

        Api.UpgradeEntity(bench!);
        Api.StartCraft(bench!, planks, 2);
        Api.StartCraft(bench!, planks, 1);
        Assert.Equal(20 - 4 - 6, State.inventory.GetItemCount("Wood"));
        Assert.False(Api.TryToTakeCraftResult(bench!));
        Api.BuyCraftAcceleration(bench!);
        Assert.True(Api.TryToTakeCraftResult(bench!));
        Assert.Equal(8, State.inventory.GetItemCount("Planks"));
        Assert.InRange(State.playerProfile.GetCurrencyCount(2), 900, 999);
    }

    [Fact]
    public void Chests_open_without_a_draw_before_and_pay_when_the_place_is_passed()
    {
        Api.SetLastVisitedLocation(2, Street);
        m_game.Run(() => Api.OpenContainer(151));
        Api.HoldContainerReward(151);
        Assert.True(State.inventory.isEmpty);
        Assert.NotEmpty(State.rewards.containersRewards);
        Api.ReceivePassRewards(false);
        Assert.Equal(State.rewards.containersRewards.Sum(r => r.Value), State.inventory.items.Sum(i => i?.count ?? 0));
        m_game.Run(() => Api.OpenContainer(9999));
    }

    [Fact]
    public void A_reset_that_fails_leaves_the_game_as_it_was()
    {
        m_game.Save.IsAway = true;
        Assert.Throws<TimeoutException>(() => m_game.Run(() =>
        {
            var reset = Api.ResetFullProgress();
            // While the reset is under way, changes to the old game must not be saved.
            Api.SetLastVisitedLocation(2, Street);
            Assert.Equal("", m_game.Save.Text);
            return reset;
        }));
        Assert.NotNull(Api.gameState);
        Assert.NotEqual("", m_game.Save.Text);
        m_game.Save.IsAway = false;
        m_game.Run(Api.ResetFullProgress);
        Assert.Equal((true, ""), (GameLoop.IsQuitting, m_game.Save.Text));
    }
}
