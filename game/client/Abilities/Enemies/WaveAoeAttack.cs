using System.Numerics;
using AV.Q4.Client.Core.Animation.Views;
using AV.Q4.Client.Core.Combat.Abilities.View;
using Quarry.Engine;

namespace AV.Q4.Client.Core.Combat.Abilities;

/// <summary>A slam that hits what is near, and a wave from it that runs over the ground.</summary>
public sealed class WaveAoeAttack : AnnouncedAbility<WaveAoeDamageMeta, WaveAbilityView>
{
    private const float TRANSITION = 0.25f;

    private Vector3 m_startPoint;
    private bool m_isWaveStarted;
    private float m_currentDistance;
    private bool m_wasDamaged;

    public override bool needMoveToTarget => false;

    [Dependency] private ICombat combat { get; set; } = null!;

    public override void Update()
    {
        if (!m_isWaveStarted)
        {
            m_abilityView.SetPreparingProgress(preparingProgress);
            return;
        }
        if (m_currentDistance >= meta.maxWaveRadius)
        {
            m_abilityView.SetWaveProgress(1);
            m_abilityView.PlayComplete();
            state = IAbility.State.ANIMATED;
            return;
        }
        m_currentDistance += Time.Delta * meta.waveSpeed;
        m_abilityView.SetWaveProgress(m_currentDistance / meta.maxWaveRadius);
        if (!m_wasDamaged && IsWithin(m_currentDistance) && combat.CanAttack(m_character, m_mainTarget!, m_mainTarget!.pos - m_startPoint))
        {
            m_wasDamaged = TryHit(m_mainTarget);
        }
    }

    protected override void Announce()
    {
        (m_isWaveStarted, m_wasDamaged, m_currentDistance, m_startPoint) = (false, false, 0, m_character.pos);
        PlayPreparing(meta.preparingDuration, TRANSITION);
        m_abilityView.Prepare(m_startPoint, meta.startDamageRadius, meta.maxWaveRadius);
        m_abilityView.StartView();
        m_abilityView.PlayPrepare();
    }

    protected override void OnAbilityPrepared()
    {
        m_animationView.UsePreparingAbility();
        m_isWaveStarted = true;
        if (IsWithin(meta.startDamageRadius)) TryHit(m_mainTarget!);
        m_abilityView.PlayStart();
    }

    /// <summary>The wave goes on after the blow.</summary>
    protected override void OnPreparedAbilityUsed() { }

    protected override void Conceal()
    {
        base.Conceal();
        m_abilityView.StopView();
    }

    private bool IsWithin(float radius) => m_mainTarget.IsAlive() && Vector3.DistanceSquared(m_mainTarget!.pos, m_startPoint) <= radius * radius;
}
