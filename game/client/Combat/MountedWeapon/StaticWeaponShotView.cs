/*
 * Shows and sounds the firing, the hits and the overheating of the gun. Press and release switch
 * the muzzle effects, the events of StaticWeaponShoot drive the hit effects, and
 * OverheatController stops everything or lets it start again under a held trigger. m_isFiring
 * remembers whether the effects are on, so that repeated calls don't restart them.
 */
using System.Numerics;
using AV.Q4.Client.Core.Combat.Interfaces;
using Quarry.Engine;
using Quarry.Engine.Drawing;
using Quarry.Engine.Sound;

namespace AV.Q4.Client.Core.Combat;

/// <summary>Fire, noise, and what a hit looks like.</summary>
public sealed class StaticWeaponShotView : KeelBehaviour, IPressListener
{
    private const float BEFORE_HIT = 0.05f;

    /// <summary>Least seconds between two sounds of hits, since the gun fires faster than they could be told apart.</summary>
    private const float HIT_SOUND_PAUSE = 0.2f;

    [Authored(Meaning = "Switched on while it fires")] private List<SceneObject> m_shootComponents = [];
    [Authored(Meaning = "At the muzzle")] private ParticleSystem m_particleSystem = null!;
    [Authored] private ParticleSystem m_hitParticleSystem = null!;
    [Authored] private Transform m_bulletOrigin = null!;
    [Authored] private SoundRef m_overheatSoundEvent;
    [Authored(Meaning = "Tells that the aim is right")] private SoundRef m_hitSoundEvent;
    [Authored] private HordeSoundTrigger m_shootSoundTrigger = null!;
    [Authored(Meaning = "From the muzzle to the damage number")] private float m_damageCounterDistance = 1;
    [Authored] private float m_counterRandomOffset = 1;

    private StaticWeaponShoot m_weaponShoot = null!;
    private StaticWeaponOutput m_staticWeaponOutput = null!;
    private OverheatController m_overheatController = null!;
    private bool m_isFiring;
    private double m_lastHitSound;

    [Dependency] private IDamageCounterManager damageCounterManager { get; set; } = null!;
    [Dependency] private IAudioSystem audioSystem { get; set; } = null!;

    public void OnPress()
    {
        // A press on an overheated weapon isn't lost: OnOverheatStateChanged comes back here once
        // it has cooled, if the trigger is still held.
        if (m_overheatController.isOverheated || m_isFiring) return;
        SetFiring(true);
        m_particleSystem.Play();
        m_shootSoundTrigger.PlaySound();
    }

    public void OnRelease()
    {
        SetFiring(false);
        m_particleSystem.Stop();
        m_shootSoundTrigger.StopSound();
        m_hitParticleSystem.Stop();
    }

    protected override void OnCreated()
    {
        m_weaponShoot = GetComponent<StaticWeaponShoot>()!;
        m_staticWeaponOutput = GetComponent<StaticWeaponOutput>()!;
        m_overheatController = GetComponent<OverheatController>()!;
        m_weaponShoot.ShotDamaged += OnShotDamaged;
        // A miss ends the hit effect of the shot before.
        m_weaponShoot.ShotCanceled += m_hitParticleSystem.Stop;
        m_overheatController.OverheatStateChanged += OnOverheatStateChanged;
        SetFiring(false);
    }

    protected override void OnDestroy()
    {
        // The components are still null if OnCreated never ran.
        m_weaponShoot?.ShotDamaged -= OnShotDamaged;
        m_weaponShoot?.ShotCanceled -= m_hitParticleSystem.Stop;
        m_overheatController?.OverheatStateChanged -= OnOverheatStateChanged;
    }

    private void SetFiring(bool isFiring)
    {
        m_isFiring = isFiring;
        foreach (var part in m_shootComponents) part.SetActive(isFiring);
    }

    private void OnShotDamaged(Vector3 point)
    {
        // Pulled back a little towards the muzzle, so that the effect doesn't start within the
        // surface.
        m_hitParticleSystem.Transform.Position = point - m_bulletOrigin.Forward * BEFORE_HIT;
        m_hitParticleSystem.Play();
        PlayHitSound(point);
        var aside = RandomInSphere() * m_counterRandomOffset;
        // The number appears at a fixed distance from the muzzle, only in the direction of the
        // hit. The random offset is added at the hit, so it shrinks with range: 1 unit aside at 50
        // units moves a number 1 unit away by about 0.02.
        var way = (point + aside - m_bulletOrigin.Position).Normalized();
        damageCounterManager.ShowHordeCounter(m_bulletOrigin.Position + way * m_damageCounterDistance, m_weaponShoot.damage);
    }

    private void PlayHitSound(Vector3 point)
    {
        // The time is stored only when a sound plays; otherwise steady fire at 0.1 seconds would
        // put off the next sound forever.
        if (m_hitSoundEvent.IsEmpty || Time.Now - m_lastHitSound < HIT_SOUND_PAUSE) return;
        m_lastHitSound = Time.Now;
        audioSystem.PlayOneShot(m_hitSoundEvent, point);
    }

    private static Vector3 RandomInSphere()
    {
        var random = Luck.Looks;
        var way = new Vector3(random.NextSingle() - 0.5f, random.NextSingle() - 0.5f, random.NextSingle() - 0.5f).Normalized();
        // The cube root spreads the distances evenly over the volume: half the radius holds an
        // eighth of it, and 0.125 gives 0.5. Without it the points would crowd around the middle.
        return way * MathF.Cbrt(random.NextSingle());
    }

    private void OnOverheatStateChanged()
    {
        // Overheating raises the event once, so its sound plays once; cooling may raise it in many
        // frames, which the check in OnPress absorbs.
        if (m_overheatController.isOverheated)
        {
            audioSystem.PlayOneShot(m_overheatSoundEvent, Transform.Position);
            OnRelease();
        }
        else if (m_staticWeaponOutput.isPressed)
        {
            // The trigger was held all the while, so no new press will come to switch the effects
            // on.
            OnPress();
        }
    }
}
