/*
 * Plays limited and timed actions against the rules in a RulesGame and checks when they are
 * refused and granted. xUnit builds a new object for each case, so every case starts with its own
 * game and Dispose ends it. Time moves where a test calls Pass, which lets hours go by at once.
 * TryUse turns five different actions into one yes or no, so a single theory can count them.
 */
using AV.Q4.Shared;
using AV.Q4.Shared.Configs.Craft;
using AV.Q4.Shared.Configs.Items;
using AV.Q4.Shared.Configs.Shop;
using AV.Q4.Shared.Core.Containers;
using AV.Q4.Server;
using Quarry.Engine;
using Quarry.Rules.Tests.Player;

namespace Quarry.Rules.Tests;

/// <summary>Actions that are limited in number, and actions that take time.</summary>
public sealed class LimitTests : IDisposable
{
    private readonly RulesGame m_game = new();

    private IServerApi Api => m_game.Api;

    private GameState State => m_game.State;

    public void Dispose() => m_game.Dispose();

    [Theory]
    [InlineData("film for energy", 5, 24)]
    [InlineData("doubled loot", 5, 12)]
    [InlineData("free ration", 1, 24)]
    [InlineData("second life", 3, 24)]
    [InlineData("holiday", 1, 23)]
    public void What_is_limited_comes_back_when_its_time_is_over_and_not_before(string what, int times, int hours)
    {
        // The game begins at noon.
        var used = 0;
        while (used < 100 && TryUse(what)) used++;
        // The cap of 100 ends the loop for an action that is never refused, which then fails here
        // as a wrong count.
        Assert.Equal(times, used);
        // For 24 hours this is 1439 minutes, one short of the limit; the two minutes below lead to
        // 1441, one past it.
        m_game.Pass(TimeSpan.FromMinutes(hours * 60 - 1));
        // The refused try really calls the action, so a refusal that started the wait anew would
        // fail the last check.
        Assert.False(TryUse(what));
        m_game.Pass(TimeSpan.FromMinutes(2));
        Assert.True(TryUse(what));
    }

    [Fact]
    public void A_magazine_is_full_when_its_time_is_over_and_not_before()
    {
        var weapon = (WeaponItemConfig)State.equipment.primary!.config;
        // One shot leaves the magazine one short, so the reload has something to fill.
        Api.TryStartAttack(new Fighter(0, () => 1), new Fighter(1, () => 1));
        Api.StartManualReload();
        m_game.Pass(TimeSpan.FromSeconds(weapon.reloadSpeed * 0.9));
        Assert.False(Api.TryEndReloadWeapon());
        Assert.Equal(weapon.ammoCount - 1, State.weaponState.currentAmmoCount);
        // The player looks into his bag for a minute, and the fight stands still meanwhile.
        m_game.Pass(TimeSpan.FromMinutes(1));
        // Moves the fight by the same minute that the clock moved, so the reload still stands at
        // 0.9 of its time. The next 0.2 brings it to 1.1.
        Api.DelayFight(TimeSpan.FromMinutes(1));
        Assert.False(Api.TryEndReloadWeapon());
        m_game.Pass(TimeSpan.FromSeconds(weapon.reloadSpeed * 0.2));
        Assert.True(Api.TryEndReloadWeapon());
        Assert.Equal(weapon.ammoCount, State.weaponState.currentAmmoCount);
    }

    [Theory]
    [InlineData("glock17", 15)]
    [InlineData("Axe", 300)]
    public void Shots_run_out_and_blows_never_do(string weapon, int times)
    {
        // Empties the hand first, so that the dropped weapon has a free cell to go to.
        Api.TryDeleteItem(State.readOnlyEquipment.GetCellInfo(EquipmentCellType.PRIMARY));
        Api.TryEquipDroppedItem(RulesGame.Item(weapon), 1);
        Assert.Equal(weapon, State.equipment.primary!.id);
        // Both fighters keep a health of 1, so no death ends the attacks. The glock17 must be
        // refused after 15, while the Axe has to reach the cap of 300.
        var used = 0;
        while (used < 300 && Api.TryStartAttack(new Fighter(0, () => 1), new Fighter(1, () => 1))) used++;
        Assert.Equal(times, used);
    }

    [Fact]
    public void Chests_of_the_last_trip_are_not_paid_with_the_next()
    {
        Api.SetLastVisitedLocation(2, 2);
        m_game.Run(() => Api.OpenContainer(151));
        Api.HoldContainerReward(151);
        // Sets out again without opening a chest, so anything paid below could only come from the
        // trip before.
        Api.SetLastVisitedLocation(2, 2);
        Api.ReceivePassRewards(false);
        Assert.True(State.inventory.isEmpty);
    }

    [Fact]
    public void What_a_full_bag_leaves_behind_is_named_to_the_unit()
    {
        Api.SetLastVisitedLocation(2, 2);
        m_game.Run(() => Api.OpenContainer(151));
        Api.HoldContainerReward(151);
        // The day's bonus is counted in.
        var found = State.rewards.containersRewards.ToDictionary(r => r.Key, r => (int)(r.Value * m_game.Settings.rewardBonusMultiplier));
        // Two empty dictionaries would be equal at the end and prove nothing. The expected counts
        // are worked out before the payout and cut to whole numbers, so 4.5 would count as 4.
        Assert.NotEmpty(found);
        Api.TryReceiveItem(RulesGame.Item("Gloves_02"), State.inventory.items.Count, ItemGatheringType.DEFAULT_ITEM);
        Api.ReceivePassRewards(false);
        Assert.Equal(found, State.rewards.leftBehind);
    }

    [Theory]
    [InlineData(null)]
    [InlineData("Backpack_01")]
    public void The_Foremans_pack_is_never_left_behind_for_want_of_room(string? worn)
    {
        if (worn != null)
        {
            Api.TryReceiveItem(RulesGame.Item(worn), 1, ItemGatheringType.DEFAULT_ITEM);
            // Takes the pack from the first cell, where it lies because the bag was empty until
            // now.
            Api.TransferItem(new CellInfo { containerType = ContainerType.INVENTORY }, State.equipment.GetCellInfo(EquipmentCellType.BAG), State.inventory.items[0]!);
            Assert.Equal(worn, State.equipment.bag?.id);
        }
        Api.SetLastVisitedLocation(2, 2);
        // The count is read after the pack is put on, so cells that it may add are filled too.
        Api.TryReceiveItem(RulesGame.Item("Gloves_02"), State.inventory.items.Count, ItemGatheringType.DEFAULT_ITEM);
        // Puts the pack straight among the held rewards, so no chest's contents play a part.
        State.rewards.containersRewards[RulesGame.Item("Backpack_03").serverId] = 1;
        Api.ReceivePassRewards(false);
        Assert.Equal("Backpack_03", State.equipment.bag?.id);
        Assert.Empty(State.rewards.leftBehind);
        // The pack worn before must move into the bag exactly once; with none worn there is
        // nothing to move.
        Assert.Equal(worn == null ? 0 : 1, State.inventory.items.Count(i => i?.id == "Backpack_01"));
    }

    [Fact]
    public void A_film_takes_half_an_hour_off_a_craft()
    {
        Api.SetLastVisitedLocation(1, 1);
        State.homeLocationState!.TryGetCraftMachine(181, out CraftMachine? bench);
        // Hands over just what the upgrade asks for, since the bench is upgraded before it gets
        // work.
        foreach (var needed in bench!.upgradeIngredients!) Api.TryReceiveItem(RulesGame.Item(needed.id), needed.count, ItemGatheringType.DEFAULT_ITEM);
        Api.UpgradeEntity(bench);
        Api.TryReceiveItem(RulesGame.Item("Cloth"), 180, ItemGatheringType.DEFAULT_ITEM);
        Api.StartCraft(bench, RulesGame.Configs<CraftRecipeConfig>().GetConfig("RopeRecipe")!, 50);
        Assert.True(bench.isInProgress);
        // Kept before the film, because the bench's own finish time changes with it.
        var end = bench.totalFinishTime;
        Api.AccelerateCraftByAd(bench);
        Assert.Equal(TimeSpan.FromMinutes(30), end - bench.totalFinishTime);
    }

    /// <summary>
    /// Tries the action once and tells whether it took effect, by the call's own answer or by the
    /// state it leaves.
    /// </summary>
    private bool TryUse(string what)
    {
        switch (what)
        {
            case "film for energy":
                // Success shows only as a rise in energy.
                var energy = State.playerProfile.energy;
                Api.RecoveryEnergyByAd();
                return State.playerProfile.energy > energy;
            case "doubled loot":
                Api.ReceivePassRewards(false);
                return State.rewards.isUsedBonus;
            case "free ration":
                return Api.TryBuyBundle(RulesGame.Configs<BaseBundleConfig>().GetConfig("DailyRation")!.serverId, out _);
            case "second life":
                // Enters the place anew before each try, so the limit of three has to hold across
                // visits.
                Api.SetLastVisitedLocation(2, 2);
                return Api.TrySpendResurrection();
            default:
                // Supplies both items before each try, so that their lack can't be the cause of a
                // refusal.
                Api.TryReceiveItem(RulesGame.Item("Lantern"), 1, ItemGatheringType.DEFAULT_ITEM);
                Api.TryReceiveItem(RulesGame.Item("Coffee"), 1, ItemGatheringType.DEFAULT_ITEM);
                // Counts the entries stamped with this very moment before and after, which needs a
                // clock that stands still between the two counts.
                var celebrated = State.craftBonuses.holidayActivation.Count(h => h.Time == Time.UtcNow);
                Api.ActivateHoliday(1);
                return State.craftBonuses.holidayActivation.Count(h => h.Time == Time.UtcNow) > celebrated;
        }
    }
}
