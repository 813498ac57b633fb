/*
 * Keeps currentView on the view that attacks should use: the one inside the loaded weapon, or the
 * default weapon. OnCreated finds the parts among the children and subscribes to the equipment and
 * the instantiator. A change of primary weapon lowers viewReady; WeaponLoaded or WeaponRemoved
 * then leads to SetView, which swaps the view and raises the flag again. Before the first of those
 * two events currentView is null.
 */
using AV.Q4.Client.Core.Animation.Views;
using AV.Q4.Client.Core.Dressing;
using Quarry.Engine;

namespace AV.Q4.Client.Core.Combat.Weapon.Equipped;

/// <summary>Follows the weapon in the player's hand.</summary>
public sealed class PlayerWeaponViewProvider : KeelBehaviour, IAttackViewProvider
{
    private DefaultPlayerWeapon m_defaultWeapon = null!;
    private PlayerWeaponInstantiator m_weaponInstantiator = null!;
    private PlayerCombatCharacterView m_animationView = null!;

    public IAttackView? currentView { get; private set; }

    public bool viewReady { get; private set; }

    [Dependency] private PlayerCombatCharacter combatCharacter { get; set; } = null!;
    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;

    protected override void OnCreated()
    {
        m_defaultWeapon = GetComponentInChildren<DefaultPlayerWeapon>(includeInactive: true)!;
        m_weaponInstantiator = GetComponentInChildren<PlayerWeaponInstantiator>(includeInactive: true)!;
        m_animationView = GetComponentInChildren<PlayerCombatCharacterView>(includeInactive: true)!;
        this.CheckNotNull(m_defaultWeapon);
        this.CheckNotNull(m_weaponInstantiator);
        this.CheckNotNull(m_animationView);
        gameState.readOnlyEquipment.PrimaryWeaponChanged += OnPrimaryWeaponChanged;
        m_weaponInstantiator.WeaponLoaded += OnWeaponLoaded;
        m_weaponInstantiator.WeaponRemoved += OnWeaponRemoved;
    }

    protected override void OnDestroy()
    {
        // Only OnCreated fills this field, so null means that there are no subscriptions to take
        // back.
        if (m_weaponInstantiator == null) return;
        gameState.readOnlyEquipment.PrimaryWeaponChanged -= OnPrimaryWeaponChanged;
        m_weaponInstantiator.WeaponLoaded -= OnWeaponLoaded;
        m_weaponInstantiator.WeaponRemoved -= OnWeaponRemoved;
    }

    /// <summary>
    /// currentView still holds the previous view here, so viewReady has to be checked before it is
    /// used.
    /// </summary>
    private void OnPrimaryWeaponChanged() => viewReady = false;

    private void OnWeaponLoaded(SceneObject weapon) => SetView(weapon.GetComponentInChildren<IAttackView>(includeInactive: true) ?? m_defaultWeapon);

    private void OnWeaponRemoved() => SetView(m_defaultWeapon);

    private void SetView(IAttackView view)
    {
        currentView = view;
        // Both values are read at the swap; a later change of the attributes does not reach the
        // animation view from here.
        m_animationView.SetAttackRate(combatCharacter.attributes.fireRate);
        m_animationView.SetReloadDuration(combatCharacter.attributes.reloadDuration);
        viewReady = true;
    }
}
