/*
 * Gives bare hands the same interface as a weapon model, so that callers need no special case. An
 * attack plays one fixed sound, reloads and trails do nothing, and hitSound is left to the default
 * of the interface.
 */
using Quarry.Engine;

namespace AV.Q4.Client.Core.Combat.Weapon.Equipped;

/// <summary>The player's bare hands.</summary>
public sealed class DefaultPlayerWeapon : KeelBehaviour, IAttackView
{
    private const string ATTACK_SOUND = "event:/Player/Attack";

    [Authored] private Transform m_characterTransform = null!;
    [Authored(Meaning = "The fist")] private Transform m_attackOrigin = null!;

    public Transform attackOrigin => m_attackOrigin;

    public Transform pivot => Transform;

    [Dependency] private IAudioSystem audioSystem { get; set; } = null!;

    public void PlayAttack() => audioSystem.PlayOneShot(ATTACK_SOUND, m_characterTransform.Position);

    public void PlayReload() { }

    public void StartShowTrail(TrailType type) { }

    public void StopShowTrail() { }

    /// <summary>
    /// The fist gives only the point; the transform handed on is the character's.
    /// </summary>
    public HitData GetHitData(Transform target) => new(m_characterTransform, target, m_attackOrigin.Position);
}
