using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI;

/// <summary>Switches between the two weapons and shows which kind the other one is.</summary>
public sealed class ChangeWeaponButton : Component
{
    [Authored] private Image? m_iconImage;
    [Authored] private Sprite? m_disableIcon;
    [Authored] private Sprite? m_enableIcon;
    [Authored] private SceneObject? m_selectedWeaponIndicators;
    [Authored] private SceneObject? m_primaryWeaponWidget;
    [Authored] private SceneObject? m_secondaryWeaponWidget;
    [Authored(Meaning = "In the place of the icon while the player's hands aren't free yet")] private SceneObject? m_waits;

    public Button button => field ??= Object.GetComponentInChildren<Button>(includeInactive: true)!;

    public void ShowWaiting(bool isWaiting)
    {
        m_waits?.SetActive(isWaiting);
        m_iconImage?.Object.SetActive(!isWaiting);
    }

    public void SetButtonState(bool hasSecondaryWeapon, bool isBreakableWeaponActive)
    {
        button.Interactable = hasSecondaryWeapon;
        m_iconImage?.Sprite = hasSecondaryWeapon ? m_enableIcon : m_disableIcon;
        m_selectedWeaponIndicators?.SetActive(hasSecondaryWeapon);
        if (!hasSecondaryWeapon) return;
        m_primaryWeaponWidget?.SetActive(isBreakableWeaponActive);
        m_secondaryWeaponWidget?.SetActive(!isBreakableWeaponActive);
    }
}
