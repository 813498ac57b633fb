using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI;

public sealed class DurabilityWeaponsIcon : BaseDurabilityIndicator
{
    [Authored] private Image? m_primaryWeapon;

    protected override void OnEquipmentStateChanged()
    {
        if (m_primaryWeapon == null) return;
        var isShown = m_equipment.primary?.IsBreakableWeapon() == true;
        m_primaryWeapon.Object.SetActive(isShown);
        if (isShown) SetDurability(m_primaryWeapon, GetDurability(m_equipment.primary));
    }
}
