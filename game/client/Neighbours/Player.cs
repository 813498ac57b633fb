using AV.Q4.Client.Core.Animation.Views;
using Quarry.Engine;

namespace AV.Q4.Client;

/// <summary>Plays the effects that belong to moments of the player's animations.</summary>
[StandIn]
public sealed class CustomAnimatorEvents : Component;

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
    public override bool isLockedByAttack => false;
}

[StandIn]
public sealed class LocationChestView : Component;
