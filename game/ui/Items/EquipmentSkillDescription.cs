using AV.Q4.Client.Core.Combat.Abilities;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI;

/// <summary>One of the player's abilities, beside his other values. Another weapon may bring others.</summary>
public sealed class EquipmentSkillDescription : KeelBehaviour
{
    [Authored(Meaning = "Counted from 0")] private int m_slot;
    [Authored] private AsyncImage? m_iconImage;
    [Authored] private Label? m_nameText;
    [Authored(Meaning = "Seconds between uses")] private Label? m_cooldownText;
    [Authored(Meaning = "Hidden while he has none there")] private SceneObject? m_content;

    [Dependency] private PlayerAbilityController playerAbilityController { get; set; } = null!;

    protected override void OnEnable()
    {
        playerAbilityController.SlotsChanged += Refresh;
        Refresh();
    }

    protected override void OnDisable() => playerAbilityController.SlotsChanged -= Refresh;

    private void Refresh()
    {
        var ability = playerAbilityController.abilityConfigs.ElementAtOrDefault(m_slot);
        m_content?.SetActive(ability != null);
        if (ability == null) return;
        m_iconImage?.SetSpriteAsync(ability.icon).Forget(this);
        m_nameText?.Words = new LocalizedString("Abilities", ability.titleLocKey);
        m_cooldownText?.Words = LocalizationExtensions.CreateStringUI("timeFormat_s", ability.cooldown);
    }
}
