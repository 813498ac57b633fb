using System.Numerics;

namespace AV.Q4.Client.Core.Combat.Weapon;

/// <summary>Something that flies from an enemy to its target.</summary>
public interface IProjectile
{
    IEnemyCombatCharacter character { get; }

    /// <summary>Sends it off.</summary>
    /// <param name="shootPoint">Seen from the shooter's feet.</param>
    void Setup(IEnemyCombatCharacter character, Vector3 shootPoint);
}

public interface IProjectilePool
{
    /// <summary>One of the shooter's own kind. None where that can't be had.</summary>
    Task<IProjectile?> Get(IEnemyCombatCharacter character);

    void Return(IProjectile projectile);
}
