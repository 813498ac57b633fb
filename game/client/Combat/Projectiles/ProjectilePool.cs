/*
 * Lends out projectiles by the projectileId in the shooter's config, and makes a new one only when
 * no idle one of that id is left. The user calls Setup on what he gets, and Return puts it back
 * under the id of its shooter.
 */
using System.Numerics;
using AV.Q4.Client.Content;
using Quarry.Engine;

namespace AV.Q4.Client.Core.Combat.Weapon;

/// <summary>The projectiles of one place, used again and again.</summary>
public sealed class ProjectilePool : IProjectilePool
{
    private readonly SceneObject m_parent = new("ProjectilesPool");
    private readonly Dictionary<int, Stack<IProjectile>> m_idle = [];

    [Dependency] private IResourceManager resourceManager { get; set; } = null!;

    public async Task<IProjectile?> Get(IEnemyCombatCharacter character)
    {
        var id = character.config.projectileId;
        if (GetIdle(id).TryPop(out var idle)) return idle;
        var made = await resourceManager.InstantiateAsync("Projectile_" + id, character.pos, Quaternion.Identity, m_parent.Transform);
        // Null if nothing could be made, or if the made object carries no IProjectile.
        return made?.GetComponent<IProjectile>();
    }

    public void Return(IProjectile projectile)
    {
        var idle = GetIdle(projectile.character.config.projectileId);
        // A projectile returned twice is kept once; otherwise two shooters could be given the same
        // one.
        if (!idle.Contains(projectile)) idle.Push(projectile);
    }

    private Stack<IProjectile> GetIdle(int id) => m_idle.TryGetValue(id, out var idle) ? idle : m_idle[id] = new Stack<IProjectile>();
}
