using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI;

/// <summary>On the attack button: the kind of weapon that it strikes or shoots with.</summary>
public sealed class HeldWeaponIcon : KeelBehaviour
{
    [Authored] private Sprite? m_gun;
    [Authored(Meaning = "Clubs, blades and bare hands")] private Sprite? m_club;

    private Image m_image = null!;

    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;

    protected override void OnCreated()
    {
        m_image = GetComponent<Image>()!;
        gameState.readOnlyEquipment.PrimaryWeaponChanged += Refresh;
        Refresh();
    }

    protected override void OnDestroy()
    {
        if (gameState != null) gameState.readOnlyEquipment.PrimaryWeaponChanged -= Refresh;
    }

    private void Refresh() => m_image.Sprite = gameState.readOnlyEquipment.primary?.type.IsMeleeWeapon() == false ? m_gun : m_club;
}
