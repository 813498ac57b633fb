using Quarry.Engine;

namespace AV.Q4.Client.Core.Dressing;

/// <summary>Keeps the player's hand in step with the first weapon slot.</summary>
public sealed class PlayerWeaponChanger : KeelBehaviour
{
    private static readonly ILog m_log = new Log<PlayerWeaponChanger>();

    private PlayerWeaponInstantiator m_instantiator = null!;

    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;

    protected override void OnStart()
    {
        m_instantiator = GetComponent<PlayerWeaponInstantiator>()!;
        gameState.readOnlyEquipment.PrimaryWeaponChanged += OnWeaponChanged;
        OnWeaponChanged();
    }

    protected override void OnDestroy()
    {
        if (gameState != null) gameState.readOnlyEquipment.PrimaryWeaponChanged -= OnWeaponChanged;
    }

    private void OnWeaponChanged() => ApplyCurrentWeapon().Forget(this);

    private async Task ApplyCurrentWeapon()
    {
        var weapon = gameState.readOnlyEquipment.primary;
        try
        {
            await (weapon != null ? m_instantiator.SetWeapon(weapon) : m_instantiator.RemoveWeapon());
            m_log.Debug($"Weapon {weapon.GetName()} applied");
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            m_log.Error("Error when applying weapon " + weapon.GetName(), e);
            // If the new weapon can't be loaded, the player fights with his bare hands rather than not at all.
            if (weapon != null && weapon == gameState.readOnlyEquipment.primary) await m_instantiator.RemoveWeapon();
        }
    }
}
