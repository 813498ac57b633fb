using System.Numerics;
using Quarry.Engine;
using Quarry.Engine.Drawing;

namespace AV.Q4.Client.Core.Combat.Abilities.Entities;

/// <summary>Something that flies in an arc and bursts where it lands, which is marked from the throw on.</summary>
public sealed class ExplodingProjectileAbilityView : KeelBehaviour
{
    private const string SFX_BANK = "ExplodingProjectile";
    private const string PREPARE_EVENT = "event:/Abilities/ExplodingProjectile/Prepare";
    private const string START_EVENT = "event:/Abilities/ExplodingProjectile/Start";
    private const string COMPLETE_EVENT = "event:/Abilities/ExplodingProjectile/Complete";

    [Authored(Meaning = "When it is made ready")] private ParticleSystem? m_prepare;
    [Authored(Meaning = "When it leaves the hand")] private ParticleSystem? m_splash;
    [Authored] private SceneObject m_projectile = null!;
    [Authored] private ParticleSystem? m_explosionParticle;
    [Authored(Meaning = "Shows where it will hurt, and how soon")] private TimedExplosionHelper? m_zone;
    [Authored(Meaning = "Of the hand that throws")] private float m_startHeight = 1.6f;
    [Authored(Meaning = "Of the arc")] private float m_height = 3;
    [Authored(Meaning = "Height along the way, both from 0 to 1")]
    private Curve m_trajectoryCurve = Curve.Parse("0 0; 0.2 0.64; 0.35 0.91; 0.5 1; 0.65 0.91; 0.8 0.64; 1 0");

    private Vector3 m_from;
    private Vector3 m_to;

    [Dependency] private IAudioSystem audioSystem { get; set; } = null!;

    public void Prepare(Vector3 from, Vector3 to)
    {
        (m_from, m_to) = (from, to);
        m_prepare?.Play();
        audioSystem.PlayOneShot(PREPARE_EVENT, Transform.Position);
    }

    /// <summary>The mark stays where it lands while the thrower walks on.</summary>
    public void ShowZone(float radius)
    {
        m_zone?.SetPosition(m_to);
        m_zone?.Show(radius);
        m_zone?.Evaluate(1);
    }

    public void EvaluatePoint(float time)
    {
        m_zone?.Evaluate(1 - Math.Clamp(time, 0, 1));
        var height = m_trajectoryCurve.At(time) * m_height + m_startHeight;
        m_projectile.Transform.Position = Vectors.Lerp(m_from + Vector3.UnitY * height, m_to, Math.Clamp(time, 0, 1));
    }

    public void ShowProjectile()
    {
        m_splash?.Play();
        m_projectile.SetActive(true);
        audioSystem.PlayOneShot(START_EVENT, Transform.Position);
    }

    public void ShowExplosion()
    {
        Hide();
        if (m_explosionParticle != null)
        {
            m_explosionParticle.Transform.Position = m_to;
            m_explosionParticle.Play();
        }
        audioSystem.PlayOneShot(COMPLETE_EVENT, m_to);
    }

    public void Hide()
    {
        m_projectile.SetActive(false);
        m_zone?.Hide();
    }

    protected override void OnCreated()
    {
        Hide();
        // The mark must stay where it is while the thrower walks on.
        m_explosionParticle?.Transform.SetParent(null);
        m_zone?.Transform.SetParent(null);
        audioSystem.TryLoadBank(SFX_BANK).Forget(this);
    }

    protected override void OnDestroy()
    {
        audioSystem?.ReleaseBank(SFX_BANK);
        if (m_explosionParticle.IsAlive()) m_explosionParticle!.Object.Destroy();
        if (m_zone.IsAlive()) m_zone!.Object.Destroy();
    }
}
