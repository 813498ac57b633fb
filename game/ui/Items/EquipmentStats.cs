using System.Globalization;
using Quarry.Engine;
using Quarry.Engine.Drawing;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI;

/// <summary>What the player's things are worth in a fight.</summary>
public sealed class EquipmentStatusBar : KeelBehaviour
{
    [Authored] private EquipmentPlayerStat? m_damageStat;
    [Authored] private EquipmentPlayerStat? m_fireRiteStat;
    [Authored] private EquipmentPlayerStat? m_critStat;
    [Authored] private EquipmentPlayerStat? m_ammoStat;
    [Authored] private EquipmentPlayerStat? m_armorStat;
    [Authored] private EquipmentPlayerStat? m_energyStat;

    [Dependency] private PlayerCombatCharacter playerCombatCharacter { get; set; } = null!;
    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;

    protected override void OnStart()
    {
        this.CheckNotNull(m_damageStat);
        this.CheckNotNull(m_fireRiteStat);
        this.CheckNotNull(m_critStat);
        this.CheckNotNull(m_ammoStat);
        this.CheckNotNull(m_armorStat);
        this.CheckNotNull(m_energyStat);
    }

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
        m_damageStat?.SetValueText(Text(attributes?.damage ?? 0));
        var rate = attributes is { fireRate: > 0 } ? 1 / attributes.fireRate : 0;
        m_fireRiteStat?.SetValueText(rate is > 0 and < 1 ? rate.ToString("0.0", CultureInfo.InvariantCulture) : Text((int)rate));
        m_critStat?.SetValueText(string.Create(CultureInfo.InvariantCulture, $"{weapon?.criticalChancePercent ?? 0}%"));
        m_ammoStat?.SetValueText(Text(weapon?.ammoCount ?? 0));
        m_armorStat?.SetValueText(Text(EquipmentLogic.GetTotalArmor(gameState.readOnlyEquipment)));
        m_energyStat?.SetValueText(Text(gameState.readOnlyPlayerProfile.energy));
    }
}

public sealed class EquipmentPlayerStat : Component
{
    [Authored] private Label? m_nameText;
    [Authored] private Label? m_valueText;

    public void SetValueText(string text) => m_valueText?.Text = text;

    protected override void OnWake()
    {
        this.CheckNotNull(m_nameText);
        this.CheckNotNull(m_valueText);
    }
}

/// <summary>Shows how worn something is that the player wears or holds.</summary>
public abstract class BaseDurabilityIndicator : KeelBehaviour
{
    private static readonly ILog m_log = new Log<BaseDurabilityIndicator>();

    [Authored] private Gradient? m_gradient;

    protected IReadOnlyEquipment m_equipment => gameState.readOnlyEquipment;

    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;

    protected abstract void OnEquipmentStateChanged();

    protected static float GetDurability(IItem? item)
    {
        if (item is IBreakableItem breakable) return breakable.GetNormalizedDurability();
        if (item != null) m_log.Debug("Trying to get the durability value for an item without durability: " + item.id);
        return 0;
    }

    protected void SetDurability(Image image, float value) => GradientBars.Show(image, m_gradient, value);

    protected override void OnCreated()
    {
        m_equipment.StateUpdated += OnEquipmentStateChanged;
        OnEquipmentStateChanged();
    }

    protected override void OnDestroy() => m_equipment.StateUpdated -= OnEquipmentStateChanged;
}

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
