using AV.Q4.Server;
using AV.Q4.Server.Core.Containers;
using AV.Q4.Shared.Configs.Craft;
using AV.Q4.Shared.Configs.Items;
using AV.Q4.Shared.Configs.Locations;
using AV.Q4.Shared.Configs.Shop;
using AV.Q4.Shared.Core.Containers;
using AV.Q4.Shared.Core.Items;
using AV.Q4.Shared.Utilities;
using Quarry.Engine;
using Quarry.Rules.Tests.Player;

namespace Quarry.Rules.Tests;

/// <summary>A player does random things at random times, and the test keeps account of every item that he owns.</summary>
public class RandomOperationsTests
{
    private static readonly EquipmentCellType[] s_equipmentCells = Enum.GetValues<EquipmentCellType>();

    private readonly List<string> m_steps = [];
    private readonly HashSet<int> m_finishedCrafts = [];
    private readonly Dictionary<(int Region, int Location, DateTime Day), int> m_passes = [];
    private RulesGame m_game = null!;
    private List<ItemConfig> m_items = null!;
    private BagItem? m_bag;

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    public void Nothing_is_lost_doubled_or_negative_whatever_the_player_does(int seed)
    {
        using var game = m_game = new RulesGame(seed);
        m_items = [.. RulesGame.Configs<ItemConfig>().GetConfigs()];
        for (var step = 0; step < 5000; step++)
        {
            var before = Count();
            try
            {
                var changes = Act(game.Luck.Next(25));
                foreach (var (id, change) in changes ?? []) before[id] = before.GetValueOrDefault(id) + change;
                if (changes != null) Assert.Equal(Text(before), Text(Count()));
                CheckState();
                if (step % 500 == 499) CheckRestart();
                if (step % 5 != 0) continue;
                var saved = game.Serializer.Serialize(game.State);
                Assert.Equal(saved, game.Serializer.Serialize(game.Serializer.DeserializeGameState(saved)));
            }
            catch (Exception e) when (e is not OutOfMemoryException)
            {
                Assert.Fail($"{e.Message}\nafter step {step}:\n{string.Join('\n', m_steps.TakeLast(4))}\n{e.StackTrace}");
            }
        }
    }

    /// <summary>Does one thing. Returns how the player's items must have changed; null where that is a matter of luck.</summary>
    private Dictionary<string, int>? Act(int choice)
    {
        var (api, state, luck) = (m_game.Api, m_game.State, m_game.Luck);
        var (from, to) = (AnyCell(), AnyCell());
        var item = Get(from);
        Note($"{choice}: {from} {item?.id} x{item?.count} -> {to} {Get(to)?.id}");
        switch (choice)
        {
            case < 4:
                if (item != null) api.TransferItem(from, to, item);
                return [];
            case < 6:
                api.TrySwapItems(from, to);
                return [];
            case 6:
                api.StackItems(from, to);
                return [];
            case 7:
                api.SplitItem(from);
                return [];
            case 8:
                if (item != null) api.ShiftItem(from, state.inventory, item);
                return [];
            case 9:
                api.SortInventory();
                return [];
            case 10:
                return api.TryDeleteItem(from) && item != null ? Change(item.id, -item.count) : [];
            case 11:
                {
                    var alive = state.playerState.health > 0;
                    api.UseItem(from);
                    return item?.IsFood() == true && alive ? Change(item.id, -1) : [];
                }
            case < 15:
                {
                    var (config, count) = (luck.GetItem(m_items), luck.Next(1, 12));
                    Note($"receive {config.id} x{count}");
                    return api.TryReceiveItem(config, count, ItemGatheringType.DEFAULT_ITEM) ? Change(config.id, count) : [];
                }
            case 15:
                return PickUp(luck.GetItem(m_items));
            case 16:
                return api.TryRemoveBreakableWeapon() ? null : [];
            case 17:
                // Between a minute and ten hours; short and long times are equally likely.
                m_game.Pass(TimeSpan.FromMinutes(Math.Pow(600, luck.NextDouble())));
                api.UpdateEnergy();
                api.UpdateRest();
                api.UpdateLimitedBundles();
                api.UpdateRewardBonuses();
                api.UpdatePlayerAbilityEffects();
                return [];
            case 18:
                {
                    var location = luck.GetItem([.. RulesGame.Configs<LocationConfig>().GetConfigs()]);
                    Note("travel to " + location.id);
                    // Nobody is without a weapon on the first road.
                    var isArmedThere = location.serverId == LocationUtils.TUTORIAL_LOCATION_ID && !Owned().Any(i => i is WeaponItem);
                    api.TrySpendEnergy(location.serverId);
                    api.SetLastVisitedLocation(location.regionId, location.serverId);
                    return isArmedThere ? Change("glock17", 1) : [];
                }
            case 19:
                Pass();
                api.ReceivePassRewards(true);
                api.ReceiveLocationItems();
                return null;
            case 20:
                return Craft();
            case 21:
                BuyEnergy(luck.Next(1, 20));
                api.ApplyCure();
                api.ApplyRest();
                return null;
            case 22:
                api.TryBuyBundle(luck.GetItem([.. RulesGame.Configs<BaseBundleConfig>().GetConfigs()]).serverId, out _);
                return null;
            case 23:
                return StrikeUntilItBreaks();
            default:
                if (item != null) api.ConsumeItem(item.id);
                return null;
        }
    }

    private Dictionary<string, int> PickUp(ItemConfig config)
    {
        var changes = new Dictionary<string, int>();
        void Drop(ItemConfig dropped, int count) => changes[dropped.id] = changes.GetValueOrDefault(dropped.id) - count;
        m_game.State.equipment.ItemDropped += Drop;
        Note("pick up " + config.id);
        if (m_game.Api.TryEquipDroppedItem(config, 1)) changes[config.id] = changes.GetValueOrDefault(config.id) + 1;
        m_game.State.equipment.ItemDropped -= Drop;
        return changes;
    }

    /// <summary>Passing a place counts for the current day alone.</summary>
    private void Pass()
    {
        var state = m_game.State;
        if (!m_game.Api.TrySetMaxPassedLevel()) return;
        var day = (state.currentRegionId, state.currentLocationId, Time.UtcNow.Date);
        var count = m_passes[day] = m_passes.GetValueOrDefault(day) + 1;
        Assert.Equal(count, state.locationsPassing.passedRegions[state.currentRegionId].passedLocations[state.currentLocationId].todayPassesCount);
    }

    private void BuyEnergy(int count)
    {
        var before = m_game.State.playerProfile.energy;
        m_game.Api.BuyEnergy(count);
        Assert.Contains(m_game.State.playerProfile.energy, (int[])[before, before + count]);
    }

    /// <summary>Clubs break after some blows, other weapons never do.</summary>
    private Dictionary<string, int> StrikeUntilItBreaks()
    {
        if (m_game.State.GetLocationState()?.EnumerateCharacters().FirstOrDefault() is not (> 0 and var enemy)) return [];
        var equipment = m_game.State.equipment;
        if (equipment.secondary?.IsBreakableWeapon() == true) m_game.Api.TrySwapItems(equipment.GetCellInfo(EquipmentCellType.SECONDARY), equipment.GetCellInfo(EquipmentCellType.PRIMARY));
        for (var blow = 0; blow < 50; blow++) m_game.Api.TryPerformAttack(new Fighter(0, () => 1) { damage = 100 }, new Fighter(enemy, () => 1));
        var broken = Owned().Where(i => i is IBreakableItem breakable && breakable.IsBroken()).GroupBy(i => i.id).ToDictionary(g => g.Key, g => -g.Count());
        Note("broken: " + string.Join(", ", broken.Keys));
        m_game.Api.DiscardBrokenWeapons();
        return broken;
    }

    private Dictionary<string, int> Craft()
    {
        var changes = new Dictionary<string, int>();
        var bag = m_game.State.inventory;
        // In a full bag there would be no room for anything crafted.
        foreach (var cell in bag.EnumerateCellsWithItems().Skip(8).ToList())
        {
            var (id, count) = (bag.GetItem(cell)!.id, bag.GetItem(cell)!.count);
            if (m_game.Api.TryDeleteItem(cell)) Add(id, -count);
        }
        // Coffee speeds crafting up. It is used up by itself, and must work until the result is taken.
        m_game.Api.TryReceiveItem(RulesGame.Item("Coffee"), 1, ItemGatheringType.DEFAULT_ITEM);
        foreach (var machine in Machines())
        {
            if (machine.isFinished && machine.TryPeekResults(out var result, out var made) && m_game.Api.TryToTakeCraftResult(machine))
            {
                Note($"take {result!.id} x{made}");
                Assert.False(machine.isStarted, "a craft was paid, but not taken out");
                m_finishedCrafts.Remove(machine.serverId);
                Add(result.id, made);
            }
            var (level, price) = (machine.level, machine.upgradeIngredients?.ToList());
            price?.ForEach(i => Receive(i.id, i.count));
            m_game.Api.UpgradeEntity(machine);
            if (machine.level > level) price!.ForEach(i => Add(i.id, -i.count));
            var (recipe, count, isFree) = (AnyRecipe(machine), m_game.Luck.Next(1, 20), !machine.isStarted);
            Note($"craft {recipe.id} x{count}");
            recipe.ingredients?.ForEach(i => Receive(i.id, i.count * count));
            m_game.Api.StartCraft(machine, recipe, count);
            if (isFree && machine.isStarted) recipe.ingredients?.ForEach(i => Add(i.id, -i.count * count));
            if (m_game.Luck.Next(5) == 0) m_game.Api.BuyCraftAcceleration(machine);
            if (m_game.Luck.Next(5) == 0) m_game.Api.AccelerateCraftByAd(machine);
        }
        return changes;

        void Add(string id, int count) => changes[id] = changes.GetValueOrDefault(id) + count;

        void Receive(string id, int count)
        {
            if (m_game.Api.TryReceiveItem(RulesGame.Item(id), count, ItemGatheringType.DEFAULT_ITEM)) Add(id, count);
        }
    }

    private CraftRecipeConfig AnyRecipe(CraftMachine machine)
    {
        var all = RulesGame.Configs<CraftRecipeConfig>().GetConfigs();
        return m_game.Luck.GetItem([.. m_game.Luck.Next(5) == 0 ? all : machine.availableRecipes.DefaultIfEmpty(all.First())]);
    }

    private IEnumerable<CraftMachine> Machines()
    {
        if (m_game.State.homeLocationState is not { } home) yield break;
        foreach (var id in home.EnumerateCraftMachines())
        {
            if (home.TryGetCraftMachine(id, out CraftMachine? machine)) yield return machine!;
        }
    }

    private void CheckState()
    {
        var (state, seen) = (m_game.State, new HashSet<IItem>(ReferenceEqualityComparer.Instance));
        foreach (var item in Owned())
        {
            Assert.True(seen.Add(item), $"{item.id} lies in two cells");
            Assert.InRange(item.count, 1, item.config.maxStackSize);
        }
        Assert.All(s_equipmentCells, c => Assert.True(state.equipment.GetItem(c) is not { } worn || EquipmentLogic.CanEquipItemTo(worn, c)));
        CheckRoom();
        Assert.All(state.playerProfile.availableCurrencies, c => Assert.True(c.Value >= 0, $"currency {c.Key}: {c.Value}"));
        Assert.True(state.playerProfile.energy >= 0, "energy");
        Assert.InRange(state.playerState.health, 0, state.playerState.maxHealth);
        var held = (WeaponItemConfig)(state.equipment.primary?.config ?? RulesGame.Item("DefaultWeapon"));
        Assert.Equal((held.serverId, held.ammoCount), (state.weaponState.weaponId, state.weaponState.maxAmmoCount));
        foreach (var machine in Machines())
        {
            if (machine.isFinished) m_finishedCrafts.Add(machine.serverId);
            else Assert.False(m_finishedCrafts.Contains(machine.serverId), "a finished craft runs again");
        }
    }

    /// <summary>After changing to a smaller bag, only cells that still hold something may be left of the bigger one.</summary>
    private void CheckRoom()
    {
        var (bag, inventory) = (m_game.State.equipment.bag, m_game.State.inventory);
        var (room, cells) = (m_game.Settings.inventoryMinAvailableCells + (bag?.itemConfig.capacity ?? 0), inventory.items.Count);
        Assert.True(cells == room || (cells > room && (bag == m_bag || ContainerUtils.GetLastExistItemIndex(inventory) >= room)), $"{cells} cells instead of {room}");
        m_bag = bag;
    }

    private void CheckRestart()
    {
        m_game.Api.SortInventory();
        var (before, quests) = (Text(Count()), m_game.State.quests.states.Select(Progress).ToList());
        m_game.Restart();
        Assert.Equal(before, Text(Count()));
        // A new day may have brought more.
        Assert.Equal(quests, m_game.State.quests.states.Select(Progress).Take(quests.Count));
    }

    private static string Progress(QuestState quest) => $"{quest.questId}: {string.Join(", ", quest.steps.Select(s => s.value))}";

    private IEnumerable<IItem> Owned() =>
        m_game.State.inventory.items.Concat(s_equipmentCells.Select(m_game.State.equipment.GetItem)).OfType<IItem>();

    /// <summary>Counts what the player owns, except items like coffee, which crafting uses up by itself.</summary>
    private Dictionary<string, int> Count() => Owned().Where(i => i.type != ItemType.CRAFT_BONUS_RESOURCE)
        .GroupBy(i => i.id).ToDictionary(g => g.Key, g => g.Sum(i => i.count));

    private static string Text(Dictionary<string, int> counts) =>
        string.Join(", ", counts.Where(c => c.Value != 0 && RulesGame.Item(c.Key).type != ItemType.CRAFT_BONUS_RESOURCE).OrderBy(c => c.Key).Select(c => $"{c.Key} {c.Value}"));

    private static Dictionary<string, int> Change(string id, int count) => new() { [id] = count };

    private CellInfo AnyCell() => m_game.Luck.Next(3) == 0
        ? m_game.State.equipment.GetCellInfo(m_game.Luck.GetItem(s_equipmentCells))
        : new CellInfo { containerType = ContainerType.INVENTORY, cellIndex = m_game.Luck.Next(m_game.State.inventory.items.Count) };

    private IItem? Get(CellInfo cell) => cell.containerType == ContainerType.EQUIPMENT ? m_game.State.equipment.GetItem(cell) : m_game.State.inventory.GetItem(cell);

    private void Note(string step) => m_steps.Add(step);
}

internal static class LuckExtensions
{
    public static T GetItem<T>(this Random random, IReadOnlyList<T> items) => items[random.Next(items.Count)];
}
