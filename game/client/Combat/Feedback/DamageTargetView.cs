using System.Numerics;
using AV.Q4.Client.Core.Animation;
using AV.Q4.Client.Core.Animation.Views;
using Quarry.Engine;
using Quarry.Engine.Animation;
using Quarry.Engine.Drawing;
using Quarry.Engine.Sound;

namespace AV.Q4.Client;

/// <summary>Shows what a combatant suffers: blood at the spot, a flinch, the number, wounds, and the end.</summary>
public sealed class DamageTargetView : KeelBehaviour
{
    private const string BLOOD_POWER = "_BloodPower";

    /// <summary>How much of its surface blood may cover, 0 to 1: an enemy with more of it looks skinned.</summary>
    private const float BLOODIEST_ENEMY = 0.45f;

    /// <summary>Under this effect the player feels nothing.</summary>
    private const int NO_FEEDBACK_EFFECT = 6;

    private static readonly ILog m_log = new Log<DamageTargetView>();

    [Authored(Meaning = "Flinches; left out for what stands firm")] private BaseAnimationView? m_animationView;
    [Authored(Meaning = "Called after each hit that was shown")] private AuthoredEvents m_onDamageReceived = new();
    [Authored(Meaning = "Where hits show whatever side they come from")] private Transform? m_impactPoint;
    [Authored(Meaning = "Plays what a blow sounds like, unless the weapon has a sound of its own")] private SoundEmitter? m_struck;
    [Authored(Meaning = "Becomes bloody")] private SkinnedMeshRenderer? m_meshRenderer;
    [Authored] private ParticlesPackage m_damageParticles = new();
    [Authored] private ParticleSystem? m_healParticle;
    [Authored(Meaning = "What to show on the ground below the point once it lies")] private SceneObject? m_deathVfx;
    [Authored] private Transform? m_deathVfxPoint;

    private readonly Queue<AttackInfo> m_attacks = [];
    private BaseCombatCharacter? m_combatCharacter;
    private CombatCharacterView? m_combatCharacterView;
    private AnimatorEventsProvider? m_eventsProvider;
    private IReadOnlyBaseCharacterState? m_state;
    private HitFlash? m_flash;

    [Dependency] private IDamageCounterManager damageCounterManager { get; set; } = null!;

    protected override void OnCreated()
    {
        m_combatCharacter = GetComponent<BaseCombatCharacter>();
        m_combatCharacterView = GetComponent<CombatCharacterView>();
        m_eventsProvider = GetComponentInChildren<AnimatorEventsProvider>(includeInactive: true);
        m_flash = GetComponent<HitFlash>();
        if (m_combatCharacter == null) m_log.Error("Can't find damage target", this);
        else if (m_combatCharacter.isInitialized) SetUp();
        else m_combatCharacter.Initialized += SetUp;
    }

    protected override void OnDestroy()
    {
        if (m_combatCharacter == null) return;
        m_combatCharacter.Initialized -= SetUp;
        if (m_state == null) return;
        m_state.DamageReceived -= Receive;
        m_combatCharacter.health.HealthChanged -= ShowHeal;
        m_combatCharacter.attack.ViewDamageReceived -= ShowHit;
        m_combatCharacter.health.Dead -= ShowDeath;
        if (m_eventsProvider != null) m_eventsProvider.DeathAnimationCompleted -= ShowDeathVfx;
    }

    private void SetUp()
    {
        var character = m_combatCharacter!;
        character.Initialized -= SetUp;
        m_state = character.readOnlyCharacterState!;
        m_state.DamageReceived += Receive;
        character.health.HealthChanged += ShowHeal;
        character.attack.ViewDamageReceived += ShowHit;
        character.health.Dead += ShowDeath;
        if (m_eventsProvider != null) m_eventsProvider.DeathAnimationCompleted += ShowDeathVfx;
        if (m_impactPoint != null) m_damageParticles.AttachTo(m_impactPoint);
        ShowBlood();
    }

    private void Receive(AttackInfo attack)
    {
        m_attacks.Enqueue(attack);
        if (attack.attacker != null) return;
        // A blast has nobody whose blow arrives later and shows it.
        m_flash?.Show();
        ShowNumber(Transform.Position + Vector3.UnitY);
        ShowBlood();
    }

    private void ShowHit(ICombatCharacter? attacker)
    {
        var character = m_combatCharacter!;
        if (character.attributes.isActiveTrap || character.abilities.ContainsEffect(NO_FEEDBACK_EFFECT)) return;
        if (attacker is BaseCombatCharacter striker)
        {
            var hit = striker.GetHitData(Transform);
            ShowImpact(hit);
            Flinch(hit);
            ShowNumber(hit.m_hitPosition);
        }
        m_flash?.Show();
        ShowBlood();
        Sound(attacker);
        m_onDamageReceived.Invoke();
    }

    private void ShowImpact(HitData hit)
    {
        if (m_damageParticles.GetNextParticle() is not { } particle) return;
        var place = hit.m_hitPosition;
        if (m_impactPoint != null) place = m_impactPoint.Position.WithY(place.Y);
        particle.Transform.Position = place;
        particle.Transform.Rotation = Rotations.Look(-hit.m_hitNormal);
        particle.Object.SetActive(true);
        particle.Play();
    }

    private void Sound(ICombatCharacter? attacker)
    {
        if ((attacker as BaseCombatCharacter)?.hitSound is { IsEmpty: false } sound) SoundEvents.Play(sound, Transform.Position);
        else m_struck?.Play();
    }

    private void Flinch(HitData hit) => m_animationView?.SetDamage(FastMath.GetDirectionVelocity(-hit.m_hitNormal, Transform));

    /// <summary>Hits that were dealt at once are one number.</summary>
    private void ShowNumber(Vector3 place)
    {
        var (damage, isCritical) = (m_attacks.Sum(a => a.damage), m_attacks.Any(a => a.crit));
        m_attacks.Clear();
        if (damage <= 0) return;
        if (m_combatCharacter is PlayerCombatCharacter) damageCounterManager.ShowSuffered(place, damage);
        else damageCounterManager.ShowCounter(place, damage, isCritical);
    }

    private void ShowBlood()
    {
        var health = m_combatCharacter!.health;
        var most = m_combatCharacter is PlayerCombatCharacter ? 1 : BLOODIEST_ENEMY;
        if (m_meshRenderer?.Material is { } skin)
            skin.SetFloat(BLOOD_POWER, Math.Clamp(1 - (float)health.health / Math.Max(health.maxHealth, 1), 0, most));
    }

    private void ShowHeal(int change)
    {
        if (change <= 0) return;
        // A player who gets up again mustn't lie in the blood of his death.
        m_deathVfx?.SetActive(false);
        m_healParticle?.Play();
        damageCounterManager.ShowCounter(Transform.Position + Vector3.UnitY, -change, isCritical: true);
        ShowBlood();
    }

    private void ShowDeath() => m_combatCharacterView?.AnimateDeath();

    private void ShowDeathVfx()
    {
        // A finishing move ends in the same way for a player whose armour let him survive it.
        if (m_deathVfx == null || m_deathVfxPoint == null || !m_combatCharacter!.health.isDead) return;
        // Out of sight the body may not have moved since it began to fall.
        GetComponentInChildren<Animator>()?.Advance(0);
        m_deathVfx.Transform.LocalPosition = Transform.InverseTransformPoint(m_deathVfxPoint.Position).WithY(0);
        m_deathVfx.SetActive(true);
    }
}
