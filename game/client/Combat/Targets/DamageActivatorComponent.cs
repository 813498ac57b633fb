/*
 * Each time it is enabled, shakes the camera and has the server API deal the same damage to
 * everybody the enemy finder reports within the radius, however near or far they stand.
 */
using Quarry.Engine;

namespace AV.Q4.Client.Core.Combat;

/// <summary>Hurts everybody near it each time it is switched on: a collapse, a blast.</summary>
public sealed class DamageActivatorComponent : KeelBehaviour
{
    [Authored] private float m_radius;
    [Authored] private float m_damage;

    [Dependency] private IServerApi serverApi { get; set; } = null!;
    [Dependency] private IEnemyFinder enemyFinder { get; set; } = null!;
    [Dependency] private ICameraShaker cameraShaker { get; set; } = null!;

    protected override void OnEnable()
    {
        cameraShaker.ShakeCameraExplosion();
        // The finder only adds to the list it is handed, so each blast starts with an empty one.
        var struck = new List<ICombatCharacter>();
        enemyFinder.FindAllInRange(Transform.Position, m_radius, struck);
        foreach (var character in struck) serverApi.PerformDamage(character, m_damage);
    }
}
