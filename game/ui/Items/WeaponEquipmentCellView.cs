namespace AV.Q4.Client.Core.Containers;

/// <summary>
/// One of the two weapons. A weapon that wears out stands in for the real one, which waits in the other slot: then the two
/// views swap, so that the first always shows the weapon that stays.
/// </summary>
public sealed class WeaponEquipmentCellView : EquipmentCellView
{
    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;

    public override EquipmentCellType equipmentCellType
    {
        get
        {
            var isSecondary = m_equipmentCellType == EquipmentCellType.SECONDARY;
            var isSwapped = gameState.readOnlyEquipment.primary?.IsBreakableWeapon() == true;
            return isSecondary != isSwapped ? EquipmentCellType.SECONDARY : EquipmentCellType.PRIMARY;
        }
    }

    public override bool isReadOnly => m_equipmentCellType == EquipmentCellType.SECONDARY;

    public override void EnableHighlight(IItem item)
    {
        if (!isReadOnly) base.EnableHighlight(item);
    }
}
