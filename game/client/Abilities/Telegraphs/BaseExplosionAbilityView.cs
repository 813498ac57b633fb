using System.Numerics;
using Quarry.Engine;
using Quarry.Engine.Drawing;

namespace AV.Q4.Client.Core.Combat.Abilities.Entities;

/// <summary>A zone on the ground with a circle that tells how soon it will blow up.</summary>
public class BaseExplosionAbilityView : KeelBehaviour
{
    private const string SFX_BANK = "ExplodingProjectile";
    private const string START_EVENT = "event:/Abilities/ExplodingProjectile/Start";
    private const string COMPLETE_EVENT = "event:/Abilities/ExplodingProjectile/Complete";

    [Authored] private TimedExplosionHelper m_explosionHelper = null!;
    [Authored] private ParticleSystem? m_prepare;
    [Authored] private ParticleSystem? m_explosion;

    private Vector3 m_lockedPosition;

    [Dependency] private IAudioSystem audioSystem { get; set; } = null!;

    public void Prepare(Vector3 position, float radius)
    {
        SetPosition(position);
        m_explosionHelper.Show(radius);
        audioSystem.PlayOneShot(START_EVENT, position);
        m_prepare?.Play();
    }

    public void SetPosition(Vector3 position)
    {
        m_lockedPosition = position;
        m_explosionHelper.SetPosition(position);
    }

    public void EvaluateTimerVisualizer(float time) => m_explosionHelper.Evaluate(time);

    public virtual void ShowExplosion()
    {
        Hide();
        audioSystem.PlayOneShot(COMPLETE_EVENT, Transform.Position);
        m_explosion?.Play();
    }

    public void Hide() => m_explosionHelper.Hide();

    protected override void OnStart()
    {
        Hide();
        audioSystem.TryLoadBank(SFX_BANK).Forget(this);
    }

    protected override void OnLateUpdate() => m_explosionHelper.SetPosition(m_lockedPosition);

    protected override void OnDestroy() => audioSystem?.ReleaseBank(SFX_BANK);
}
