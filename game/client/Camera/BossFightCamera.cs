/*
 * Moves its own local position towards an offset while a boss is found, and back to zero
 * otherwise. In each late update FindBoss() looks for one, GetShift() adds a lean towards him, and
 * SmoothDamp carries the position there, with m_velocity kept between frames.
 */
using System.Numerics;
using Quarry.Engine;

namespace AV.Q4.Client.Core;

/// <summary>
/// Carries the camera farther away, and a little towards the boss, for as long as he fights the player: he strikes from
/// outside the usual picture.
/// </summary>
public sealed class BossFightCamera : KeelBehaviour
{
    private const float FARTHEST_SHIFT = 4;

    [Authored(Meaning = "How much farther, seen from the player")] private Vector3 m_offset;
    [Authored(Meaning = "How far towards the boss, as a share of the way")] private float m_share = 0.25f;
    [Authored(Meaning = "About how long this takes")] private float m_smoothTime = 0.8f;

    private Vector3 m_velocity;

    [Dependency] private ICombat combat { get; set; } = null!;
    [Dependency] private PlayerCombatCharacter player { get; set; } = null!;

    protected override void OnLateUpdate()
    {
        var wanted = FindBoss() is { } boss ? m_offset + GetShift(boss) : Vector3.Zero;
        if (wanted == Transform.LocalPosition) return;
        Transform.LocalPosition = Vectors.SmoothDamp(Transform.LocalPosition, wanted, ref m_velocity, m_smoothTime, Time.Delta);
    }

    private ICombatCharacter? FindBoss()
    {
        if (player.health is not { isDead: false }) return null;
        for (var i = 0; i < combat.characters.Count; i++)
        {
            if (combat.characters[i] is not IEnemyCombatCharacter { health.isDead: false } enemy || enemy.combatTarget == null) continue;
            // This health bar is what marks a boss; the first match in the list wins.
            if (enemy.config.healthbarType == HealthbarType.FIXED_SCREEN) return enemy;
        }
        return null;
    }

    private Vector3 GetShift(ICombatCharacter boss)
    {
        var way = player.pos.GetFlatDirectionTo(boss.pos) * m_share;
        // At a share of 0.25, a way of 12 shifts by 3; one of 20 would shift by 5 and is cut to 4.
        if (way.Length() > FARTHEST_SHIFT) way = way.Normalized() * FARTHEST_SHIFT;
        // LocalPosition is measured in the parent's axes, so the world vector is turned into them;
        // the object must have a parent.
        return Vector3.Transform(way, Quaternion.Inverse(Transform.Parent!.Rotation));
    }
}
