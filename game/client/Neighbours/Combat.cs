/*
 * Answers every request for a static weapon with null.
 */
using AV.Q4.Client.Core.Combat.Weapon;

namespace AV.Q4.Client;

[StandIn]
public sealed class NoStaticWeapon : IStaticWeaponProvider
{
    public IStaticWeapon? staticWeapon => null;
}
