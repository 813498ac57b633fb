using System.Numerics;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI;

/// <summary>Turns the screen into the controls of a mounted weapon: hold anywhere to fire, drag to aim.</summary>
public sealed class StaticWeaponPanel : TweenedWindow
{
    private const float LEAST_FORWARD = 0.5f;

    [Authored(Meaning = "The fire area")] private PointerTrigger m_triggers = null!;
    [Authored(Meaning = "Fires by a key")] private HoldButton? m_fireButton;
    [Authored(Meaning = "Aims without a shot")] private StaticWeaponJoystickController m_stick = null!;
    [Authored] private HeatIndicator m_heatIndicator = null!;
    [Authored] private SceneObject m_gunHealthbar = null!;
    [Authored] private SceneObject m_enemyHealthbar = null!;
    [Authored(Meaning = "Goes with the first shot")] private SceneObject? m_hint;
    [Authored] private List<AbilityButton> m_abilityButtons = [];

    private StaticWeapon? m_currentWeapon;
    private bool m_isKeyHeld;

    public void AttachWeapon(StaticWeapon weapon)
    {
        Detach();
        m_currentWeapon = weapon;
        m_triggers.Add(PointerKinds.Down, Press);
        m_triggers.Add(PointerKinds.Up, Release);
        m_triggers.Add(PointerKinds.Drag, Aim);
        weapon.overheatController.Setup(m_heatIndicator);
        var configs = weapon.staticWeaponAbilities.abilityConfigs;
        for (var i = 0; i < m_abilityButtons.Count; i++)
        {
            var button = m_abilityButtons[i];
            if (i >= configs.Length)
            {
                button.Release();
                continue;
            }
            button.Initialize(configs[i]);
            button.Use += UseAbility;
            button.Prepare += PrepareAbility;
            button.CancelPrepare += CancelPrepareAbility;
            button.Dragging += AimAbility;
        }
    }

    protected override void OnOpening() => ShowBars(true);

    protected override void OnClosed()
    {
        Detach();
        ShowBars(false);
    }

    protected override void OnUpdate()
    {
        if (m_currentWeapon == null) return;
        FireByKey();
        m_currentWeapon.aim.Steer(m_stick.screenDir * m_stick.dirMagnitude);
        var abilities = m_currentWeapon.staticWeaponAbilities;
        for (var i = 0; i < m_abilityButtons.Count; i++) m_abilityButtons[i].SetCooldown(abilities.GetAbilityCooldown(i), abilities.IsInUse(i));
    }

    private void FireByKey()
    {
        var isHeld = m_fireButton?.isPressed ?? false;
        if (isHeld == m_isKeyHeld) return;
        m_isKeyHeld = isHeld;
        SetFiring(isHeld);
    }

    private void Detach()
    {
        if (m_currentWeapon == null) return;
        m_triggers.Remove(PointerKinds.Down, Press);
        m_triggers.Remove(PointerKinds.Up, Release);
        m_triggers.Remove(PointerKinds.Drag, Aim);
        foreach (var button in m_abilityButtons)
        {
            button.Use -= UseAbility;
            button.Prepare -= PrepareAbility;
            button.CancelPrepare -= CancelPrepareAbility;
            button.Dragging -= AimAbility;
            button.Release();
        }
        if (m_currentWeapon.IsAlive())
        {
            m_currentWeapon.weaponOutput.Release();
            m_currentWeapon.overheatController.Clear();
        }
        m_currentWeapon = null;
    }

    private void ShowBars(bool isShown)
    {
        m_gunHealthbar.SetActive(isShown);
        m_enemyHealthbar.SetActive(isShown);
    }

    private void Press(PointerEvent e) => SetFiring(true);

    private void Release(PointerEvent e) => SetFiring(false);

    private void SetFiring(bool isFiring)
    {
        if (!isFiring)
        {
            m_currentWeapon!.weaponOutput.Release();
            return;
        }
        m_currentWeapon!.weaponOutput.Press();
        m_hint?.SetActive(false);
    }

    private void Aim(PointerEvent e) => m_currentWeapon!.aim.Drag(e.Delta);

    private void UseAbility(IAbilityConfig config) => ForSlot(config, m_currentWeapon!.staticWeaponAbilities.UseAbility);

    private void PrepareAbility(IAbilityConfig config) => ForSlot(config, m_currentWeapon!.staticWeaponAbilities.PrepareAbility);

    private void CancelPrepareAbility() => m_currentWeapon!.staticWeaponAbilities.CancelPrepareAbility();

    /// <summary>Aims an ability of the mounted gun, but never behind the gun.</summary>
    private void AimAbility(Vector2 aim) =>
        m_currentWeapon!.staticWeaponAbilities.UpdatePrepareAbility(new Vector3(aim.X, 0, Math.Clamp(aim.Y, LEAST_FORWARD, 1)));

    private void ForSlot(IAbilityConfig config, Action<int> act)
    {
        var slot = Array.IndexOf(m_currentWeapon!.staticWeaponAbilities.abilityConfigs, config);
        if (slot >= 0) act(slot);
    }
}
