using System.Globalization;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI;

/// <summary>The small bar beside the player's figure.</summary>
public sealed class PlayerEquipmentHealthbar : KeelBehaviour
{
    [Authored] private Image? m_sliderCurrent;
    [Authored] private Label? m_text;

    [Dependency] private PlayerCombatCharacter playerCombatCharacter { get; set; } = null!;

    protected override void OnCreated() => playerCombatCharacter.health.HealthChanged += OnHealthChanged;

    protected override void OnEnable() => Refresh();

    protected override void OnDestroy()
    {
        if (playerCombatCharacter.IsAlive()) playerCombatCharacter.health.HealthChanged -= OnHealthChanged;
    }

    private void OnHealthChanged(int change) => Refresh();

    private void Refresh()
    {
        if (!playerCombatCharacter.IsAlive()) return;
        var health = playerCombatCharacter.health;
        // Asked each time, since a place's difficulty changes the maximum.
        m_sliderCurrent?.FillAmount = health.maxHealth > 0 ? (float)health.health / health.maxHealth : 0;
        m_text?.Text = health.health.ToString(CultureInfo.InvariantCulture);
    }
}
