/*
 * Provides a weapon holder whose calls do nothing or finish at once with null, and a view that
 * passes reloading to its animator.
 */
using AV.Q4.Client.Core.Animation.Views;
using Quarry.Engine;

namespace AV.Q4.Client;

/// <summary>Puts the equipped weapon into the player's hand.</summary>
[StandIn]
public sealed class PlayerWeaponInstantiator : Component
{
    public void SetWeaponActive(bool isActive) { }

    public Task<SceneObject?> ShowWeapon(WeaponItem weapon) => Task.FromResult<SceneObject?>(null);
}

[StandIn]
public sealed class PlayerCombatCharacterView : BaseAnimationView
{
    /// <summary>
    /// With this fixed, only isBusy can make canMove false.
    /// </summary>
    public override bool isLockedByAttack => false;

    public void ReloadWeapon() => animator.PlayReload();
}
