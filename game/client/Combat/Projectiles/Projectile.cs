/*
 * Moves a shot from an enemy along a straight line, frame by frame, until it touches something or
 * its lifetime ends. Setup must come first: it sets shooter, speed, direction and place and
 * switches the object on. OnUpdate then looks for a contact on the next step and moves on only if
 * the way is free. At the end Stop hands the projectile back to the pool, from where a later Setup
 * starts it afresh.
 */
using System.Numerics;
using Quarry.Engine;

namespace AV.Q4.Client.Core.Combat.Weapon;

/// <summary>Flies straight on until it meets something, and hurts whom it meets.</summary>
public sealed class Projectile : KeelBehaviour, IProjectile
{
    private const float MAX_LIFETIME = 5;

    [Authored(Meaning = "How thick it is")] private float m_radius = 0.08f;

    /// <summary>
    /// Filled anew by each cast; it takes at most ten contacts per frame, and only the first count
    /// entries are current.
    /// </summary>
    private readonly RaycastHit[] m_hits = new RaycastHit[10];
    private Vector3 m_direction;
    private float m_speed;
    private float m_lifeTime;

    public IEnemyCombatCharacter character { get; private set; } = null!;

    [Dependency] private IProjectilePool projectilePool { get; set; } = null!;
    [Dependency] private ICombat combat { get; set; } = null!;

    public void Setup(IEnemyCombatCharacter character, Vector3 shootPoint)
    {
        this.character = character;
        (m_lifeTime, m_speed) = (MAX_LIFETIME, character.config.projectileSpeed);
        // The direction is fixed at launch, so a target that moves can get out of the way. Without
        // a target it is zero, and the projectile stays in place until its time runs out.
        m_direction = character.combatTarget is { } target ? (target.pos - character.pos).Normalized() : Vector3.Zero;
        Transform.Position = character.physicsPos + Vector3.Transform(shootPoint, Rotations.Yaw(character.rotY));
        // A zero direction gives nothing to look along, so the old rotation is kept.
        if (m_direction != Vector3.Zero) Transform.Rotation = Rotations.Look(m_direction);
        Object.SetActive(true);
        combat.NotifyShot(character, character.combatTarget);
    }

    protected override void OnUpdate()
    {
        m_lifeTime -= Time.Delta;
        var step = m_speed * Time.Delta;
        if (m_lifeTime <= 0) Stop();
        else if (FindContact(step) is { } met)
        {
            Stop();
            // Walls and other things without a combat character end the flight too, but nobody is
            // hurt.
            if (met.GetComponentInParent<ICombatCharacter>() is { } victim) Hit(victim);
        }
        else Transform.Position += m_direction * step;
    }

    /// <summary>The whole way of this frame is searched, so that nothing thin is flown through.</summary>
    private Collider? FindContact(float step)
    {
        var from = Transform.Position;
        var count = Physics.CapsuleCast(from, from, m_radius, m_direction, m_hits, step, triggers: TriggerMode.Ignore);
        RaycastHit? nearest = null;
        foreach (var hit in m_hits.AsSpan(0, count))
        {
            // The shooter's own colliders are passed over, or the shot could end at its own
            // muzzle. The nearest is picked by distance, without relying on the order of the hits.
            if (hit.Owner<ICombatCharacter>() != character && (nearest == null || hit.Distance < nearest.Value.Distance)) nearest = hit;
        }
        return nearest?.Collider;
    }

    private void Hit(ICombatCharacter victim)
    {
        // One of the shooter's own side stops the shot but takes no harm.
        if (victim.attributes.characterSide == character.attributes.characterSide) return;
        // The attack is announced only if the attempt succeeded.
        if (combat.TryPerformAttack(character, victim)) character.attack.NotifyAttacked(victim);
    }

    private void Stop()
    {
        Object.SetActive(false);
        projectilePool.Return(this);
    }
}
