using AV.Q4.Client.Core.Combat.Weapon;
using AV.Q4.Client.Core.UpgradableEnvironment;

namespace AV.Q4.Client.Core.UI;

/// <summary>How much the mounted weapon can still take.</summary>
public sealed class StaticWeaponHealthbar : BaseHealthbar
{
    private IDestroyableObject? m_weaponDestroyable;

    [Dependency] private IStaticWeaponProvider staticWeaponProvider { get; set; } = null!;

    protected override void OnEnable()
    {
        if (staticWeaponProvider.staticWeapon is not { } weapon) return;
        m_weaponDestroyable = weapon.Object.GetComponentInChildren<IDestroyableObject>();
        this.CheckNotNull(m_weaponDestroyable);
        if (m_weaponDestroyable == null) return;
        Init(m_weaponDestroyable.maxDurability, m_weaponDestroyable.durability, m_weaponDestroyable.durability);
        m_weaponDestroyable.Damaged += OnDamaged;
    }

    protected override void OnDisable()
    {
        m_weaponDestroyable?.Damaged -= OnDamaged;
        m_weaponDestroyable = null;
    }

    private void OnDamaged() => UpdateHealth(m_weaponDestroyable!.durability);
}
