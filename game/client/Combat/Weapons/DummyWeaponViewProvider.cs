/*
 * Reports itself ready although there is no weapon, so nobody waits for one.
 */
using Quarry.Engine;

namespace AV.Q4.Client.Core.Combat.Weapon.Equipped;

/// <summary>For those who hold nothing.</summary>
public sealed class DummyWeaponViewProvider : Component, IAttackViewProvider
{
    public IAttackView? currentView => null;

    public bool viewReady => true;
}
