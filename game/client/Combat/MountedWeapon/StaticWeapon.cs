using AV.Q4.Client.Core.Combat.Horde;
using AV.Q4.Client.Core.InteractiveObjects;
using Quarry.Engine;

namespace AV.Q4.Client.Core.Combat;

/// <summary>A heavy gun that stays where it is. Whoever takes it keeps it until the horde is dead.</summary>
public sealed class StaticWeapon : KeelBehaviour
{
    [Authored] private StaticWeaponAim m_aim = null!;
    [Authored] private StaticWeaponOutput m_weaponOutput = null!;
    [Authored] private OverheatController m_overheatController = null!;

    private IInteractionListener[] m_interactionListeners = [];
    private bool m_isMounted;

    public StaticWeaponAim aim => m_aim;

    public StaticWeaponOutput weaponOutput => m_weaponOutput;

    public OverheatController overheatController => m_overheatController;

    public StaticWeaponAbilities staticWeaponAbilities { get; private set; } = null!;

    /// <summary>Some places have none, and at the end of the game it may be gone before this gun.</summary>
    [Dependency] private IWeakResolver<IQteSystem> qteSystem { get; set; } = null!;
    [Dependency] private HordeModeManager hordeModeManager { get; set; } = null!;

    public void EnableWeapon()
    {
        if (m_isMounted) return;
        m_isMounted = true;
        foreach (var listener in m_interactionListeners) listener.OnStartInteraction();
        staticWeaponAbilities.Give();
        qteSystem.Resolve()?.ActivateSystem();
        SetEnabled(true);
        hordeModeManager.HordeDead += DisableWeapon;
        hordeModeManager.PlayerDead += Dismount;
        hordeModeManager.NotifyGunTaken();
    }

    public void DisableWeapon()
    {
        if (!m_isMounted) return;
        Dismount();
        foreach (var listener in m_interactionListeners) listener.OnEndInteraction();
    }

    protected override void OnCreated()
    {
        staticWeaponAbilities = GetComponent<StaticWeaponAbilities>()!;
        this.CheckNotNull(staticWeaponAbilities);
        m_interactionListeners = [.. Object.Components.OfType<IInteractionListener>()];
        foreach (var listener in m_interactionListeners) listener.OnInitialize();
        SetEnabled(false);
    }

    protected override void OnDestroy()
    {
        if (m_isMounted) Dismount();
    }

    /// <summary>Gives the player his own abilities back. After a lost fight nothing else happens, since a cutscene is playing.</summary>
    private void Dismount()
    {
        m_isMounted = false;
        hordeModeManager.HordeDead -= DisableWeapon;
        hordeModeManager.PlayerDead -= Dismount;
        SetEnabled(false);
        staticWeaponAbilities.TakeBack();
        qteSystem.Resolve()?.DeactivateSystem();
    }

    private void SetEnabled(bool isEnabled) => m_aim.Enabled = m_weaponOutput.Enabled = Enabled = isEnabled;
}
