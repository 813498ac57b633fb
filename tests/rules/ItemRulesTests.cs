/*
 * Carries out item operations through the game's API and checks what becomes of the bag, the
 * equipment, the finds of a trip, the magazine and the money. Each test has a new `RulesGame`,
 * whose player begins with an empty bag and "glock17" in the hand; many of the numbers and cells
 * rely on that. The helpers at the end prepare the scene through the same API and assert that it
 * worked, so a failed preparation shows up there and not as a wrong result. Things received fill
 * the bag from cell 0, which is why tests can name cells by number.
 */
using AV.Q4.Server;
using AV.Q4.Server.Core.Containers;
using AV.Q4.Shared;
using AV.Q4.Shared.Configs.Items;
using AV.Q4.Shared.Configs.Shop;
using AV.Q4.Shared.Core.Containers;
using AV.Q4.Shared.Core.Items;
using Quarry.Engine;

namespace Quarry.Rules.Tests;

public sealed class ItemRulesTests : IDisposable
{
    /// <summary>
    /// Taken from the configs, so the tests follow a change of the stack size. The sums below need
    /// it to be at least 7.
    /// </summary>
    private static readonly int s_stack = RulesGame.Item("Wood").maxStackSize;

    private readonly RulesGame m_game = new();

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void What_is_refused_changes_nothing_and_saves_nothing()
    {
        // Leaves a full stack in cell 0, 5 pieces in cell 1 and the boots in cell 2.
        Receive("Wood", s_stack + 5);
        Receive("Boots_03", 1);
        var (wood, rest, boots) = (Bag(0), Bag(1), Bag(2));
        var before = m_game.Serializer.Serialize(m_game.State);
        var writes = m_game.Save.Writes;

        // Refused in turn: a full stack onto an occupied cell, an item that isn't in the cell
        // named as its source, boots worn as a bag, a target in the location, and boots on the
        // head. The calls without an assertion of their own are covered by the comparison at the
        // end.
        Assert.False(m_game.Api.TransferItem(wood, rest, Get(wood)));
        Assert.False(m_game.Api.TransferItem(wood, Bag(9), Get(rest)));
        Assert.False(m_game.Api.TransferItem(boots, Worn(EquipmentCellType.BAG), Get(boots)));
        Assert.False(m_game.Api.TransferItem(wood, new CellInfo { containerType = ContainerType.LOCATION }, Get(wood)));
        Assert.False(m_game.Api.TrySwapItems(boots, Worn(EquipmentCellType.HEAD)));
        m_game.Api.StackItems(wood, boots);
        m_game.Api.SplitItem(boots);
        m_game.Api.SplitItem(Bag(9));
        m_game.Api.UseItem(wood);
        m_game.Api.UseItem(RulesGame.Item("Stew"));
        // Far more than the bag can hold. Nothing may be received in part.
        Assert.False(m_game.Api.TryReceiveItem(RulesGame.Item("Wood"), 100_000, ItemGatheringType.DEFAULT_ITEM));

        Assert.Equal(before, m_game.Serializer.Serialize(m_game.State));
        // The same state isn't enough: a refused operation must not write the save again either.
        Assert.Equal(writes, m_game.Save.Writes);
    }

    [Fact]
    public void Stacks_fill_split_and_merge()
    {
        Receive("Wood", s_stack + 7);
        Assert.Equal([s_stack, 7], Counts());
        // Of 7 pieces, 4 stay and 3 go into a free cell.
        m_game.Api.SplitItem(Bag(1));
        Assert.Equal([s_stack, 4, 3], Counts());
        // The target is full, so nothing moves. The next call joins 3 and 4 to 7 again.
        m_game.Api.StackItems(Bag(2), Bag(0));
        Assert.Equal([s_stack, 4, 3], Counts());
        m_game.Api.StackItems(Bag(2), Bag(1));
        Assert.Equal([s_stack, 7], Counts());
        // The open stack is filled first: 7 and the new pieces make one full stack and 2 more,
        // which start a third.
        Receive("Wood", s_stack - 5);
        Assert.Equal([s_stack, s_stack, 2], Counts());
    }

    [Fact]
    public void What_an_object_needs_may_come_from_this_trips_finds()
    {
        m_game.Api.SetLastVisitedLocation(2, 2);
        var (finds, fuel) = (m_game.State.rewards.containersRewards, RulesGame.Item("Fuel").serverId);
        finds[fuel] = 2;
        Receive("Fuel", 1);
        // The list holds what is left after each use, as found and carried. The piece in the bag
        // goes first, then the two finds, one at a time.
        Assert.Equal([(2, 0), (1, 0), (0, 0)], Enumerable.Range(0, 3).Select(_ => Use()).ToList());
        // The window of results names no find that is gone.
        Assert.Empty(finds);

        // The way out pays the finds first, and takes its price then.
        finds[fuel] = 2;
        // Puts the finds into the bag but leaves them listed in `finds`. The fuel used afterwards
        // must come from the bag, with the list unchanged.
        m_game.Api.ReceivePassRewards(false);
        var paid = m_game.State.inventory.GetItemCount("Fuel");
        // The left side is worked out before `Use()` runs, so it still has the numbers from before
        // the use.
        Assert.Equal((finds[fuel], paid - 1), Use());

        (int Found, int Carried) Use()
        {
            m_game.Api.ConsumeItem("Fuel");
            return (finds.GetValueOrDefault(fuel), m_game.State.inventory.GetItemCount("Fuel"));
        }
    }

    [Theory]
    [InlineData("bag", "Cloth", 2, 0)]
    [InlineData("pocket", "Bandage", 2, 0)]
    [InlineData("hand", "Revolver", 1, 0)]
    [InlineData("crate", "Cloth", 0, 2)]
    [InlineData("ground", "Cloth", 0, 2)]
    public void A_thing_counts_wherever_the_player_has_it(string where, string id, int carried, int found)
    {
        var item = RulesGame.Item(id);
        m_game.Api.SetLastVisitedLocation(2, 2);
        // Both cells must be empty, as the rows "pocket" and "hand" move their item there.
        foreach (var cell in (EquipmentCellType[])[EquipmentCellType.PRIMARY, EquipmentCellType.QUICK1]) m_game.State.equipment.SetItem(cell, null);
        m_game.State.quests.TryAddQuest("GlassWindows", out var windows);
        if (where == "crate") m_game.State.rewards.containersRewards[item.serverId] = found;
        // Covers "bag", "pocket" and "hand", which all begin in the bag. The crate's cloth is
        // entered directly as a find, and sack 12 on the ground holds the other 2.
        if (where != "ground" && found == 0) Receive(id, carried);
        if (where == "pocket") Assert.True(m_game.Api.TransferItem(Bag(0), Worn(EquipmentCellType.QUICK1), Get(Bag(0))));
        if (where == "hand") Assert.True(m_game.Api.TransferItem(Bag(0), Worn(EquipmentCellType.PRIMARY), Get(Bag(0))));
        if (where == "ground") PickUp(12);
        m_game.State.quests.UpdateCollectItemsSteps();

        Assert.Equal((carried, found), (m_game.State.CountCarried(id), m_game.State.CountFound(item)));
        // The third step of this quest asks for cloth and counts carried and found pieces alike,
        // so it shows 2 in all three rows with cloth.
        Assert.Equal(id == "Cloth" ? 2 : 0, windows!.steps[2].value);
    }

    /// <summary>Each of them would fit alone.</summary>
    [Theory]
    [InlineData(1, false, "Cloth", true)]
    [InlineData(1, false, "Cloth Tape", false)]
    [InlineData(2, false, "Cloth Tape", true)]
    [InlineData(2, false, "Cloth Tape sack", false)]
    [InlineData(1, true, "Cloth", false)]
    public void Finds_have_room_only_together(int cells, bool isDoubled, string finds, bool fit)
    {
        m_game.Api.SetLastVisitedLocation(2, 2);
        // Gloves don't stack, so this leaves exactly `cells` cells free.
        Receive("Gloves_02", m_game.State.inventory.FindEmptyCells().Count() - cells);
        // One bonus, used just now, doubles the finds. A full stack of cloth becomes two, which
        // don't fit into a single cell.
        m_game.State.rewards.bonusesAmount = isDoubled ? 1 : 0;
        m_game.State.rewards.prevBonusUseTime = Time.UtcNow;
        foreach (var id in finds.Split(' ').Where(i => i != "sack"))
        {
            // Full stacks, so that each kind needs a cell of its own. Cloth and tape need two
            // cells, and the sack on top of them a third.
            m_game.State.rewards.containersRewards[RulesGame.Item(id).serverId] = RulesGame.Item(id).maxStackSize;
        }
        if (finds.EndsWith("sack")) PickUp(11);
        // First the forecast, then the test of it: both ways of receiving are carried out, and
        // something may be left behind only if the forecast said no.
        Assert.Equal(fit, m_game.Api.HasRoomForFinds());
        m_game.Api.ReceiveLocationItems();
        m_game.Api.ReceivePassRewards(false);
        Assert.Equal(fit, m_game.State.rewards.leftBehind.Count == 0);
    }

    [Fact]
    public void A_box_takes_as_much_as_it_holds_and_gives_it_back()
    {
        Receive("Wood", s_stack + 5);
        Receive("Boots_03", 1);
        var box = new Container(2, 1);
        // The box has two cells, so both stacks of wood go in and the boots stay in the bag.
        m_game.Api.ShiftAllItems(m_game.State.inventory, box);
        Assert.Equal(["Wood", "Wood"], box.items.Select(i => i?.id));
        // Shows that the shift was saved. The box belongs to the test and not to the save, so it
        // keeps the wood meanwhile.
        m_game.Restart();
        Assert.Equal("Boots_03", Assert.Single(m_game.State.inventory.items.OfType<IItem>()).id);
        m_game.Api.ShiftAllItems(box, m_game.State.inventory);
        Assert.True(box.isEmpty);
        // The boots never left cell 2, so the wood comes back into cells 0 and 1, ahead of them.
        Assert.Equal([s_stack, 5, 1], Counts());
    }

    [Fact]
    public void A_bag_comes_off_only_while_everything_fits_without_it()
    {
        var cells = m_game.State.inventory.items.Count;
        Receive("Backpack_01", 1);
        m_game.Api.TransferItem(Bag(0), Worn(EquipmentCellType.BAG), Get(Bag(0)));
        Assert.Equal(cells + ((BagItemConfig)RulesGame.Item("Backpack_01")).capacity, m_game.State.inventory.items.Count);
        // Fills as many cells as the bag had without the backpack. Only the added cells are free
        // now, and they go away with it.
        Receive("Gloves_02", cells);
        Assert.False(m_game.Api.TransferItem(Worn(EquipmentCellType.BAG), Bag(cells), m_game.State.equipment.bag!));
        // The backpack needs a cell itself once it is off. With cell 3 free it fits, although the
        // move names a cell that no longer exists afterwards.
        Assert.True(m_game.Api.TryDeleteItem(Bag(3)));
        Assert.True(m_game.Api.TransferItem(Worn(EquipmentCellType.BAG), Bag(cells), m_game.State.equipment.bag!));
        Assert.Equal((cells, true), (m_game.State.inventory.items.Count, m_game.State.inventory.HasItem("Backpack_01")));
    }

    [Theory]
    [InlineData("Shotgun", "glock17", "Shotgun")]
    [InlineData("Bat", "glock17", null)]
    [InlineData("Bat", null, null)]
    public void Death_costs_the_clubs_and_nothing_else(string second, string? first, string? left)
    {
        // A null for `first` stands both for the preparation, a crowbar in the hand, and for the
        // result, an empty hand. That row shows that clubs in both places are lost together.
        if (first == null)
        {
            m_game.Api.TryDeleteItem(Worn(EquipmentCellType.PRIMARY));
            Wear("Crowbar", EquipmentCellType.PRIMARY);
        }
        Wear(second, EquipmentCellType.SECONDARY);
        m_game.Api.TryRemoveBreakableWeapon();
        Assert.Equal((first, left), (m_game.State.equipment.primary?.id, m_game.State.equipment.secondary?.id));
    }

    [Theory]
    [InlineData("Bat")]
    [InlineData("Shotgun")]
    public void Nobody_boxes_who_has_a_weapon(string other)
    {
        var hand = Worn(EquipmentCellType.PRIMARY);
        m_game.Api.ShiftItem(hand, m_game.State.inventory, m_game.State.equipment.primary!);
        // The cell is asked for after the hand was emptied, since the answer depends on the state
        // of the game. The weapon must end up in the hand and not in second place.
        Wear(other, EquipmentLogic.GetEquipmentCellType(RulesGame.Item(other).type, m_game.State));
        Assert.Equal(other, m_game.State.equipment.primary?.id);

        // The other way round: the second weapon comes into the hand when the first is put away.
        Receive("Revolver", 1);
        Wear("Revolver", EquipmentCellType.SECONDARY);
        // Now both places are taken. Putting the first weapon away must move the revolver up and
        // leave the second place empty.
        m_game.Api.ShiftItem(hand, m_game.State.inventory, m_game.State.equipment.primary!);
        Assert.Equal(("Revolver", null), (m_game.State.equipment.primary?.id, m_game.State.equipment.secondary?.id));
    }

    [Fact]
    public void The_magazine_belongs_to_the_weapon_in_hand()
    {
        Wear("Shotgun", EquipmentCellType.SECONDARY);
        Receive("Revolver", 1);
        // Exchanges the shotgun in second place for the revolver. The hand isn't touched, so the
        // magazine must still be that of "glock17".
        m_game.Api.TrySwapItems(Bag(0), Worn(EquipmentCellType.SECONDARY));
        Assert.Equal(RulesGame.Item("glock17").serverId, m_game.State.weaponState.weaponId);
        // The revolver comes into the hand and brings its own 6 rounds.
        m_game.Api.TrySwapItems(Worn(EquipmentCellType.SECONDARY), Worn(EquipmentCellType.PRIMARY));
        Assert.Equal((RulesGame.Item("Revolver").serverId, 6), (m_game.State.weaponState.weaponId, m_game.State.weaponState.currentAmmoCount));
    }

    /// <summary>All operations that change the weapon in the player's hand, which is "glock17" at first.</summary>
    public static TheoryData<string, string> WaysIntoTheHand => new()
    {
        { "the club broke", "glock17" },
        { "dragged into the empty hand", "Shotgun" },
        { "found with an empty hand", "Revolver" },
        { "found with both hands full", "Revolver" },
        { "loaded from a save that says otherwise", "glock17" },
        { "thrown away", "DefaultWeapon" },
    };

    [Theory]
    [MemberData(nameof(WaysIntoTheHand))]
    public void Whatever_comes_into_the_hand_has_its_own_rounds(string way, string expected)
    {
        var (api, hand, second) = (m_game.Api, Worn(EquipmentCellType.PRIMARY), Worn(EquipmentCellType.SECONDARY));
        switch (way)
        {
            case "the club broke":
                // "glock17" has to be in second place, so the bat is worn there and then swapped
                // into the hand. A club has no rounds, hence the 0.
                Wear("Bat", EquipmentCellType.SECONDARY);
                api.TrySwapItems(second, hand);
                Assert.Equal(0, m_game.State.weaponState.maxAmmoCount);
                // Gives the bat a state that ends in 0, by which `DiscardBrokenWeapons` takes it
                // for broken. "glock17" then moves up from second place.
                m_game.State.equipment.primary!.SetState(ItemState.CreateNonStackableItem(RulesGame.Item("Bat").serverId, 0));
                api.DiscardBrokenWeapons();
                break;
            case "dragged into the empty hand":
                api.TryDeleteItem(hand);
                Wear("Shotgun", EquipmentCellType.PRIMARY);
                break;
            case "found with an empty hand":
                api.TryDeleteItem(hand);
                api.TryEquipDroppedItem(RulesGame.Item("Revolver"), 1);
                break;
            case "found with both hands full":
                // The first find takes the empty second place. The next one finds both taken and
                // goes into cell 0 of the bag, from where it is swapped into the hand.
                api.TryEquipDroppedItem(RulesGame.Item("Shotgun"), 1);
                Assert.Equal(("glock17", "Shotgun"), (m_game.State.equipment.primary!.id, m_game.State.equipment.secondary!.id));
                api.TryEquipDroppedItem(RulesGame.Item("Revolver"), 1);
                Assert.Equal("Shotgun", m_game.State.equipment.secondary!.id);
                api.TrySwapItems(Bag(0), hand);
                break;
            case "loaded from a save that says otherwise":
                // The weapon state now names the bat while "glock17" is still in the hand. After
                // the restart, the weapon in the hand must decide.
                api.PrimaryWeaponEquipped(RulesGame.Item("Bat"));
                api.SortInventory();
                m_game.Restart();
                break;
            // Meant for "thrown away", where the empty hand counts as "DefaultWeapon". A new way
            // without a case of its own would end up here too.
            default:
                api.TryDeleteItem(hand);
                break;
        }
        var (weapon, state) = ((WeaponItemConfig)RulesGame.Item(expected), m_game.State.weaponState);
        // Whichever way it came, the weapon must have its own id and a full magazine of its own
        // size.
        Assert.Equal((weapon.serverId, weapon.ammoCount, weapon.ammoCount), (state.weaponId, state.maxAmmoCount, state.currentAmmoCount));
    }

    /// <summary>The Foreman's sledgehammer falls on the spot where his key lies.</summary>
    [Theory]
    [InlineData("glock17", "Shotgun", "Sledgehammer", false, "glock17", "Shotgun", true)]
    [InlineData("glock17", "Shotgun", "Revolver", false, "glock17", "Shotgun", true)]
    [InlineData("glock17", "Bat", "Crowbar", false, "glock17", "Bat", true)]
    [InlineData("glock17", "Bat", "Crowbar", true, "glock17", "Crowbar", true)]
    [InlineData("Bat", "glock17", "Shotgun", true, "Shotgun", "glock17", true)]
    [InlineData("glock17", "Shotgun", "Bat", true, "glock17", "Shotgun", false)]
    public void Whoever_steps_on_a_weapon_keeps_his_guns_where_he_has_them(
        string first, string second, string found, bool isBagFull, string firstAfter, string secondAfter, bool isTaken)
    {
        // Empties the hand, because `Wear` can't put a weapon into a cell that is taken.
        m_game.Api.TryDeleteItem(Worn(EquipmentCellType.PRIMARY));
        Wear(first, EquipmentCellType.PRIMARY);
        Wear(second, EquipmentCellType.SECONDARY);
        if (isBagFull) Receive("Gloves_02", m_game.State.inventory.FindEmptyCells().Count());
        // With room in the bag, the find goes there and both places stay as they are. With a full
        // bag it replaces a club, wherever that is worn. Two guns are kept, so even a bat is left
        // on the ground.
        Assert.Equal(isTaken, m_game.Api.TryEquipDroppedItem(RulesGame.Item(found), 1));
        Assert.Equal((firstAfter, secondAfter), (m_game.State.equipment.primary!.id, m_game.State.equipment.secondary!.id));
        // In these rows the bag has the find exactly when it had room, for otherwise it was worn
        // or not taken.
        Assert.Equal(!isBagFull, m_game.State.inventory.HasItem(found));
    }

    [Fact]
    public void A_bundle_without_room_is_neither_charged_nor_granted()
    {
        var bundle = RulesGame.Configs<BaseBundleConfig>().GetConfig("BuildersPack")!;
        Assert.True(m_game.Api.TryBuyBundle(bundle.serverId, out var notice));
        Assert.NotEmpty(notice!.readOnlyItems);
        // The player starts with 5000 of currency 1. The same sum is expected again at the end,
        // which shows that the refused purchase cost nothing.
        Assert.Equal(5000 - bundle.price, m_game.State.playerProfile.GetCurrencyCount(1));

        Receive("Gloves_02", m_game.State.inventory.FindEmptyCells().Count());
        // Free cells aren't the only room: the bundle's things could also go onto stacks that
        // aren't full. Filling them closes that way too.
        foreach (var stack in m_game.State.inventory.items.OfType<IItem>().Where(i => i.IsStackable())) ContainerUtils.SetItemCount(stack, stack.config.maxStackSize);
        Assert.False(m_game.Api.TryBuyBundle(bundle.serverId, out notice));
        Assert.Null(notice);
        Assert.Equal(5000 - bundle.price, m_game.State.playerProfile.GetCurrencyCount(1));
    }

    private void Receive(string id, int count) => Assert.True(m_game.Api.TryReceiveItem(RulesGame.Item(id), count, ItemGatheringType.DEFAULT_ITEM));

    private void PickUp(int sackId)
    {
        // A location must have been visited before, since the sack is looked up in the present
        // one.
        Assert.True(m_game.State.GetLocationState()!.TryGetLocationItem(sackId, out LocationItem? sack));
        m_game.Api.PickupLocationItem(sack!);
    }

    private void Wear(string id, EquipmentCellType cell)
    {
        Receive(id, 1);
        // The item passes through the bag, so a free cell is needed there as well as an empty cell
        // to wear it in.
        var item = m_game.State.inventory.GetItem(id)!;
        Assert.True(m_game.Api.TransferItem(m_game.State.inventory.GetCellInfo(item), Worn(cell), item));
    }

    /// <summary>
    /// Empty cells are left out, so the result shows the order of the stacks but not where they
    /// lie.
    /// </summary>
    private int[] Counts() => [.. m_game.State.inventory.items.OfType<IItem>().Select(i => i.count)];

    /// <summary>
    /// Looks into the bag alone. Worn items are reached through `equipment`, with the cells that
    /// `Worn` gives.
    /// </summary>
    private IItem Get(CellInfo cell) => m_game.State.inventory.GetItem(cell)!;

    private CellInfo Worn(EquipmentCellType cell) => m_game.State.equipment.GetCellInfo(cell);

    private static CellInfo Bag(int cell) => new() { containerType = ContainerType.INVENTORY, cellIndex = cell };
}
