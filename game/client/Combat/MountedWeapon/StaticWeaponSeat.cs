using AV.Q4.Client.Core.Animation.GameplayActions;
using AV.Q4.Client.Core.Combat.Horde;
using AV.Q4.Client.Core.InteractiveObjects;
using Quarry.Engine;

namespace AV.Q4.Client.Core.Combat;

/// <summary>Puts the player behind the weapon and its controls in the place of his own, until one side has won.</summary>
public sealed class StaticWeaponSeat : KeelBehaviour, IInteractionListener
{
    private static readonly string[] s_ownControls = ["InteractionPanel", "HUD"];

    [Authored(Meaning = "Where he stands, looking along its forward axis")] private Transform m_seat = null!;

    [Authored(Meaning = "How he gets there")] private GameplayAction? m_mounting;

    private bool m_isTaken;

    [Dependency] private IWindowManager windowManager { get; set; } = null!;
    [Dependency] private HordeModeManager hordeModeManager { get; set; } = null!;
    [Dependency] private PlayerMovementController playerMovementController { get; set; } = null!;
    [Dependency("JoystickPlayer")] private IJoystickController playerJoystick { get; set; } = null!;
    [Dependency("JoystickCombat")] private IJoystickController combatJoystick { get; set; } = null!;

    public void OnInitialize() { }

    public void OnStartInteraction()
    {
        m_isTaken = true;
        hordeModeManager.PlayerDead += ClosePanel;
        playerMovementController.TeleportTo(m_seat.Position, m_seat.EulerAngles.Y);
        m_mounting?.Play();
        SetOwnControls(false);
        windowManager.FindWindow<StaticWeaponPanel>()?.OpenNow();
    }

    public void OnEndInteraction()
    {
        ClosePanel();
        SetOwnControls(true);
    }

    protected override void OnCreated() => this.CheckNotNull(m_seat);

    protected override void OnDestroy() => ClosePanel();

    private void ClosePanel()
    {
        if (!m_isTaken) return;
        m_isTaken = false;
        hordeModeManager.PlayerDead -= ClosePanel;
        windowManager.FindWindow<StaticWeaponPanel>()?.CloseNow();
    }

    private void SetOwnControls(bool isActive)
    {
        playerMovementController.Enabled = isActive;
        playerJoystick.SetActive(isActive);
        combatJoystick.SetActive(isActive);
        foreach (var window in s_ownControls.Select(windowManager.FindWindowByName))
        {
            if (isActive) window.OpenIfClosed();
            else window.CloseIfOpen();
        }
    }
}
