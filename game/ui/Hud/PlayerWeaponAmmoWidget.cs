using System.Globalization;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI;

/// <summary>What is left in the magazine, filling up while the player reloads.</summary>
[ClassOrder(1000)]
public sealed class PlayerWeaponAmmoWidget : PlayerWidget
{
    [Authored] private Label? m_ammoCountText;
    [Authored] private Image? m_ammoCountIndicator;

    private float m_chargeTimer;
    private float m_chargeTime;

    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;
    [Dependency] private IConfigStorage<ItemConfig> itemConfigs { get; set; } = null!;

    protected override void OnCreated()
    {
        gameState.readOnlyEquipment.StateUpdated += UpdateVisibility;
        gameState.readOnlyWeaponState.StateUpdated += UpdateMagazine;
        // Nothing may change for a long time after a start with a gun in hand.
        UpdateVisibility();
        UpdateMagazine();
    }

    protected override void OnUpdate()
    {
        if (!gameState.readOnlyWeaponState.isReloading || m_chargeTime <= 0) return;
        m_ammoCountIndicator?.FillAmount = 1 - m_chargeTimer / m_chargeTime;
        m_chargeTimer = Math.Clamp(m_chargeTimer - Time.Delta, 0, m_chargeTime);
    }

    protected override void OnDestroy()
    {
        gameState.readOnlyEquipment.StateUpdated -= UpdateVisibility;
        gameState.readOnlyWeaponState.StateUpdated -= UpdateMagazine;
    }

    private void UpdateVisibility() => m_widgetObject?.SetActive(gameState.readOnlyEquipment.primary is { } weapon && !weapon.type.IsMeleeWeapon());

    private void UpdateMagazine()
    {
        var weapon = gameState.readOnlyWeaponState;
        m_ammoCountText?.Text = weapon.currentAmmoCount.ToString(CultureInfo.InvariantCulture);
        m_ammoCountIndicator?.FillAmount = weapon.maxAmmoCount > 0 ? (float)weapon.currentAmmoCount / weapon.maxAmmoCount : 0;
        if (weapon.isReloading && itemConfigs.GetConfig(weapon.weaponId) is WeaponItemConfig config)
            m_chargeTimer = m_chargeTime = config.reloadSpeed;
    }
}
