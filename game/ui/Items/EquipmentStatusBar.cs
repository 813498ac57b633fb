using System.Globalization;
using Quarry.Engine;

namespace AV.Q4.Client.Core.UI;

/// <summary>What the player's things are worth in a fight.</summary>
public sealed class EquipmentStatusBar : KeelBehaviour
{
    [Authored] private EquipmentPlayerStat m_damageStat = null!;
    [Authored] private EquipmentPlayerStat m_fireRiteStat = null!;
    [Authored] private EquipmentPlayerStat m_critStat = null!;
    [Authored] private EquipmentPlayerStat m_ammoStat = null!;
    [Authored] private EquipmentPlayerStat m_armorStat = null!;
    [Authored] private EquipmentPlayerStat m_energyStat = null!;

    [Dependency] private PlayerCombatCharacter playerCombatCharacter { get; set; } = null!;
    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;

    protected override void OnEnable()
    {
        gameState.readOnlyEquipment.StateUpdated += Refresh;
        gameState.readOnlyPlayerProfile.ProfileUpdated += Refresh;
        Refresh();
    }

    protected override void OnDisable()
    {
        gameState.readOnlyEquipment.StateUpdated -= Refresh;
        gameState.readOnlyPlayerProfile.ProfileUpdated -= Refresh;
    }

    private static string Text(int value) => value.ToString(CultureInfo.InvariantCulture);

    private void Refresh()
    {
        var attributes = playerCombatCharacter.attributes;
        var weapon = (attributes as PlayerCharacterAttributes)?.currentWeaponItemConfig;
        m_damageStat.SetValueText(Text(attributes?.damage ?? 0));
        var rate = attributes is { fireRate: > 0 } ? 1 / attributes.fireRate : 0;
        m_fireRiteStat.SetValueText(rate is > 0 and < 1 ? rate.ToString("0.0", CultureInfo.InvariantCulture) : Text((int)rate));
        m_critStat.SetValueText(string.Create(CultureInfo.InvariantCulture, $"{weapon?.criticalChancePercent ?? 0}%"));
        m_ammoStat.SetValueText(Text(weapon?.ammoCount ?? 0));
        m_armorStat.SetValueText(Text(EquipmentLogic.GetTotalArmor(gameState.readOnlyEquipment)));
        m_energyStat.SetValueText(Text(gameState.readOnlyPlayerProfile.energy));
    }
}
