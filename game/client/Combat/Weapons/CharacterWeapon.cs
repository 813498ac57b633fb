/*
 * Shows and sounds the weapon model and tells where its hits come from. Initialize derives the
 * sound events from the bank named in the config and starts loading that bank; with an empty name
 * the events stay empty and the weapon is silent. CombatCharacterView calls PlayAttack and the
 * trail methods on animation events, and the player's view calls PlayReload. OnDestroy gives the
 * bank back.
 */
using Quarry.Engine;
using Quarry.Engine.Animation;
using Quarry.Engine.Drawing;
using Quarry.Engine.Sound;

namespace AV.Q4.Client.Core.Combat.Weapon.Equipped;

/// <summary>The model of a weapon in the player's hand.</summary>
public sealed class CharacterWeapon : KeelBehaviour, IAttackView
{
    private static readonly ILog m_log = new Log<CharacterWeapon>();

    [Authored(Meaning = "Where the aim line starts; left out for what isn't aimed")] private Transform? m_aimHelperOrigin;
    [Authored(Meaning = "The muzzle, or what strikes")] private Transform m_attackOrigin = null!;
    [Authored(Meaning = "The flash of a shot")] private ParticleSystem? m_particles;
    [Authored] private TrailRenderer? m_trailRenderer;

    private Transform? m_characterTransform;
    private string m_sfxBankName = "";
    private string m_sfxShotEventName = "";
    private string m_sfxReloadEventName = "";

    public Transform? aimHelperOrigin => m_aimHelperOrigin;

    public Transform attackOrigin => m_attackOrigin;

    public Transform pivot => Transform;

    /// <summary>
    /// Both a weapon without a bank and a bank without a Hit event give the default.
    /// </summary>
    public SoundRef hitSound => m_sfxBankName.Length > 0 ? SoundEvents.Find($"event:/Weapons/{m_sfxBankName}/Hit") ?? default : default;

    [Dependency] private IAudioSystem audioSystem { get; set; } = null!;

    public void Initialize(WeaponItemConfig config)
    {
        // Comes before the early return, so weapons without sound are built up too.
        BuildUp();
        if (config.soundBank.Length == 0) return;
        m_sfxBankName = config.soundBank;
        m_sfxShotEventName = $"event:/Weapons/{m_sfxBankName}/Shot";
        m_sfxReloadEventName = $"event:/Weapons/{m_sfxBankName}/Reload";
        // Nobody waits for the bank: the weapon can be used while it is still loading.
        audioSystem.TryLoadBank(m_sfxBankName).Forget(this);
    }

    public void PlayAttack()
    {
        m_particles?.Play();
        Play(m_sfxShotEventName);
    }

    public void PlayReload() => Play(m_sfxReloadEventName);

    public void StartShowTrail(TrailType type)
    {
        // LEFT and RIGHT are logged and draw nothing, as there is one renderer only.
        if (type != TrailType.GENERAL) m_log.Error("Currently player weapon has only general trail");
        else if (m_trailRenderer != null) m_trailRenderer.Emitting = true;
    }

    public void StopShowTrail()
    {
        if (m_trailRenderer != null) m_trailRenderer.Emitting = false;
    }

    /// <summary>
    /// A model that isn't under an Animator gives its own transform in place of the character's.
    /// </summary>
    public HitData GetHitData(Transform target) => new(m_characterTransform ?? Transform, target, m_attackOrigin.Position);

    protected override void OnCreated()
    {
        m_characterTransform = GetComponentInParent<Animator>()?.Transform;
        // The trail may have been authored switched on; it should show only between the two trail
        // events.
        StopShowTrail();
    }

    protected override void OnDestroy()
    {
        // The name is set only just before the bank is loaded, so nothing is released that was
        // never asked for.
        if (m_sfxBankName.Length > 0) audioSystem.ReleaseBank(m_sfxBankName);
    }

    private void Play(string soundEvent)
    {
        if (soundEvent.Length > 0) audioSystem.PlayOneShot(soundEvent, Transform.Position);
    }
}
