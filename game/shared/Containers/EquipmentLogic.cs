/*
 * Decides which slot an item may go into, which slot suits it best, what armor adds up to and
 * whether a move concerns bags. Nothing is stored here: the answers come from item types, cell
 * addresses and the equipment passed in. CanEquipItemTo is the binding rule, as Equipment.SetItem
 * asks it before storing, while GetEquipmentCellType only suggests a slot.
 */
namespace AV.Q4.Shared.Core.Containers;

/// <summary>Which item belongs where.</summary>
public static class EquipmentLogic
{
    private static readonly ILog m_log = new Log("EquipmentLogic");

    public static bool CanEquipItemTo(IItem item, EquipmentCellType cell) => CanEquipItemTo(item.type, cell);

    /// <summary>
    /// A slot type without a case is logged and takes nothing, so a new slot stays unusable until
    /// it is added here.
    /// </summary>
    public static bool CanEquipItemTo(ItemType item, EquipmentCellType cell)
    {
        switch (cell)
        {
            case EquipmentCellType.PRIMARY or EquipmentCellType.SECONDARY: return item.IsWeapon();
            case EquipmentCellType.HEAD: return item == ItemType.ARMOR_HEAD;
            case EquipmentCellType.LEGS: return item == ItemType.ARMOR_LEGS;
            case EquipmentCellType.TORSO: return item == ItemType.ARMOR_TORSO;
            case EquipmentCellType.FEET: return item == ItemType.ARMOR_FEET;
            case EquipmentCellType.GLOVES: return item == ItemType.ARMOR_HANDS;
            case EquipmentCellType.QUICK1 or EquipmentCellType.QUICK2: return item.IsFood();
            case EquipmentCellType.BAG: return item.IsBag();
        }
        m_log.Error("Unsupported equipment cell type: " + cell);
        return false;
    }

    /// <summary>Clubs break, so they and firearms keep out of each other's slot. An empty hand takes whatever there is.</summary>
    public static EquipmentCellType GetEquipmentCellType(ItemType item, IReadOnlyGameState gameState)
    {
        switch (item)
        {
            // The second pocket is never suggested, even when the first is full.
            case ItemType.FOOD: return EquipmentCellType.QUICK1;
            case ItemType.ARMOR_HEAD: return EquipmentCellType.HEAD;
            case ItemType.ARMOR_TORSO: return EquipmentCellType.TORSO;
            case ItemType.ARMOR_LEGS: return EquipmentCellType.LEGS;
            case ItemType.ARMOR_FEET: return EquipmentCellType.FEET;
            case ItemType.ARMOR_HANDS: return EquipmentCellType.GLOVES;
            case ItemType.BAG: return EquipmentCellType.BAG;
        }
        if (item.IsWeapon())
        {
            // Only the primary hand is looked at. With a firearm there, a club is sent to
            // SECONDARY; with a club there, another club is sent to PRIMARY to replace it. The
            // secondary hand may be occupied already.
            var held = gameState.readOnlyEquipment.primary;
            return held == null || held.IsBreakableWeapon() == item.IsBreakableWeapon() ? EquipmentCellType.PRIMARY : EquipmentCellType.SECONDARY;
        }
        m_log.Error("Attempt to get an equipment slot that is not an equipment: " + item);
        // A harmless answer for things that can't be worn: CanEquipItemTo lets only ARMOR_FEET
        // into this slot, so they are refused there.
        return EquipmentCellType.FEET;
    }

    /// <summary>Gloves don't protect.</summary>
    public static IEnumerable<ArmorItem> GetEquippedArmorItems(IReadOnlyEquipment equipment)
    {
        // Runs lazily: the slots are read while the result is walked through, and again on each
        // new walk.
        if (equipment.shirt is { } shirt) yield return shirt;
        if (equipment.pants is { } pants) yield return pants;
        if (equipment.helmet is { } helmet) yield return helmet;
        if (equipment.boots is { } boots) yield return boots;
    }

    /// <summary>
    /// A shirt of 10, boots of 5 and gloves of 3 make 15. With nothing worn the sum is 0.
    /// </summary>
    public static int GetTotalArmor(IReadOnlyEquipment equipment) => GetEquippedArmorItems(equipment).Sum(a => a.itemConfig.armor);

    /// <summary>
    /// One direction only, from the slot to the grid. It doesn't look at what lies in the target
    /// cell.
    /// </summary>
    public static bool IsTryingTakeOffBag(CellInfo source, CellInfo target, IItem item) =>
        source.containerType == ContainerType.EQUIPMENT && target.containerType == ContainerType.INVENTORY && item.IsBag();

    /// <summary>
    /// Either direction counts, but exactly one side has to be the inventory, which is what
    /// ContainerUtils.CanSwapBags relies on to find the grid.
    /// </summary>
    public static bool IsTryingSwapBags(CellInfo source, CellInfo target, IItem sourceItem, IItem targetItem) =>
        (source.containerType, target.containerType) is (ContainerType.EQUIPMENT, ContainerType.INVENTORY) or (ContainerType.INVENTORY,
            ContainerType.EQUIPMENT)
        && sourceItem.IsBag() && targetItem.IsBag();
}
