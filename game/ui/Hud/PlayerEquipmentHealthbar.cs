using System.Globalization;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI;

/// <summary>The small bar beside the player's figure.</summary>
public sealed class PlayerEquipmentHealthbar : KeelBehaviour
{
    [Authored] private Image? m_sliderCurrent;
    [Authored] private Label? m_text;

    private float m_max;

    [Dependency] private PlayerCombatCharacter playerCombatCharacter { get; set; } = null!;

    protected override void OnCreated()
    {
        m_max = playerCombatCharacter.health.maxHealth;
        playerCombatCharacter.health.HealthChanged += OnHealthChanged;
    }

    protected override void OnEnable() => Refresh();

    protected override void OnDestroy()
    {
        if (playerCombatCharacter.IsAlive()) playerCombatCharacter.health.HealthChanged -= OnHealthChanged;
    }

    private void OnHealthChanged(int change) => Refresh();

    private void Refresh()
    {
        if (!playerCombatCharacter.IsAlive()) return;
        var health = playerCombatCharacter.health.health;
        m_sliderCurrent?.FillAmount = m_max > 0 ? health / m_max : 0;
        m_text?.Text = health.ToString("F0", CultureInfo.InvariantCulture);
    }
}
