/*
 * Checks how avatar item cells are built from item data and how two comparers order them. Item
 * makes one copy of an item, Cell wraps a single copy, and the tests read the cell's fields or the
 * ids after sorting.
 */
using Ambervale.Lodestar.DataModel;

namespace Quarry.Meta.Tests.Core;

public class AvatarItemTests
{
    [Fact]
    public void A_cell_takes_its_values_from_the_first_copy_and_its_marks_from_any()
    {
        // The first copy has no level, so the cell shows 1 and not the 9 of the second, while the
        // favourite mark comes from the second copy alone.
        var cell = new AvatarItemSetupData([Item("hat", "hair", rarity: "epic"), Item("hat", "hair", level: 9, favorite: true)], false, true);
        Assert.Equal((1, "epic", BodyPart.HAIR, true, false), (cell.m_level, cell.m_rarity, cell.m_bodyPart, cell.m_isFavorite, cell.m_isSelected));
    }

    [Fact]
    public void The_best_comes_first_and_in_the_inventory_what_is_used()
    {
        // Level outranks rarity: "a" is legendary, but at level 3 it comes after the common cells
        // of level 5. With equal level, rarity and type the later id leads, so "e" stands before
        // "d".
        AvatarItemSetupData[] items =
        [
            Cell(Item("a", "hair", level: 3, rarity: "legendary")), Cell(Item("b", "hair", level: 5)), Cell(Item("c", "hair", level: 5, rarity: "epic")),
            Cell(Item("d", "legs", level: 5)), Cell(Item("e", "legs", level: 5)), Cell(Item("potion", "expPot")),
            Cell(Item("loved", "hair", favorite: true)), Cell(Item("worn", "hair", selected: true)),
        ];

        Assert.Equal(["c", "e", "d", "b", "a", "potion", "worn", "loved"], Order(new DefaultAvatarItemsComparer()));
        Assert.Equal(["potion", "worn", "loved", "c", "e", "d", "b", "a"], Order(new InventoryAvatarItemsComparer()));

        IEnumerable<string> Order(IComparer<AvatarItemSetupData> by) => items.Order(by).Select(i => i.m_cId);
    }

    private static AvatarItemSetupData Cell(AvatarItemFullData item) => new(item, isShowCount: false, isInteractable: true);

    private static AvatarItemFullData Item(
        string id, string type, int? level = null, string rarity = "common", bool favorite = false, bool selected = false) => new()
        {
            m_itemModel = new() { cId = id, type = type, level = level, rarity = rarity, inFavorites = favorite },
            m_expPotUIConfig = new() { rarity = rarity },
            m_isSelected = selected,
        };
}
