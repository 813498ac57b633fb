/*
 * Turns the first damage it gets into a blast that damages other horde targets within a radius, so
 * one explosive can set off the next within the same call. Afterwards it shakes the camera, plays
 * sound and particles and switches its collider off. The object itself stays, with its exploded
 * view shown.
 */
using Quarry.Engine;
using Quarry.Engine.Drawing;
using Quarry.Engine.Sound;

namespace AV.Q4.Client.Core.Combat.Horde;

/// <summary>Goes off at the first hit and takes along whoever of the horde is near, other explosives included.</summary>
public sealed class HordeExplosionObject : KeelBehaviour, IHordeDamageTarget
{
    [Authored] private SoundRef m_explosionAudioEvent;
    [Authored] private ParticleSystem m_explosionParticle = null!;
    [Authored] private Collider m_collider = null!;
    [Authored(Meaning = "Shown while it is whole")] private SceneObject? m_baseView;
    [Authored(Meaning = "Shown afterwards")] private SceneObject? m_explodedView;

    private bool m_isExploded;

    [Dependency] private IGameSettings gameSettings { get; set; } = null!;
    [Dependency] private ICameraShaker cameraShaker { get; set; } = null!;
    [Dependency] private IAudioSystem audioSystem { get; set; } = null!;

    /// <summary>However small the damage.</summary>
    public void SetDamage(int damage)
    {
        if (m_isExploded) return;
        // Set before the loop because a neighbouring explosive hits back: A damages B, B's sphere
        // finds A, and A returns at once. Set later, the two would call each other without end.
        m_isExploded = true;
        SetView(isExploded: true);
        foreach (var hit in Physics.OverlapSphere(Transform.Position, gameSettings.hordeExplosionRadius))
        {
            if (hit.IsAlive() && hit.GetComponent<IHordeDamageTarget>() is { } target && target != this)
                target.SetDamage(gameSettings.hordeExplosionDamage);
        }
        cameraShaker.ShakeCameraExplosion();
        audioSystem.PlayOneShot(m_explosionAudioEvent, Transform.Position);
        m_explosionParticle.Play();
        m_collider.Enabled = false;
    }

    protected override void OnCreated() => SetView(isExploded: false);

    private void SetView(bool isExploded)
    {
        m_baseView?.SetActive(!isExploded);
        m_explodedView?.SetActive(isExploded);
    }
}
