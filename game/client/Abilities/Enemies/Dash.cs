using System.Numerics;
using AV.Q4.Client.Core.Animation.Views;
using AV.Q4.Client.Core.Combat.Abilities.Entities;
using Quarry.Engine;

namespace AV.Q4.Client.Core.Combat.Abilities;

/// <summary>
/// A rush in a straight line to where the target stood, with a blow at its end. Whatever lies between them stops the rush and dazes him, also
/// sandbags over which he could strike.
/// </summary>
public sealed class Dash : AnnouncedAbility<DashMeta, DashAbilityView>
{
    private bool m_movementReady;
    private bool m_isHeldUp;
    private Vector3 m_dashDir;
    private Vector3 m_endPoint;
    private float m_dashTime;

    public override bool needRotateToTarget => !m_movementReady;

    public override float performDistance => 1.5f;

    [Dependency] private ICombat combat { get; set; } = null!;

    public override bool CanUse() => true;

    public override void Update()
    {
        if (!m_movementReady) return;
        if (m_dashTime > 0)
        {
            m_dashTime -= Time.Delta;
            m_mover.ForceMove(m_dashDir * (meta.movementSpeed * Time.Delta));
            m_mover.RotateTo(m_endPoint);
            return;
        }
        m_movementReady = false;
        m_animationView.UsePreparingAbility();
        m_abilityView.CompleteView();
    }

    protected override void Announce()
    {
        m_movementReady = false;
        PlayPreparing(meta.preparingDuration, 0);
        m_abilityView.Prepare(m_character, m_mainTarget!, config.maxDistance, () => preparingProgress);
    }

    protected override void OnAbilityPrepared()
    {
        var way = m_mainTarget!.pos - m_character.pos;
        m_dashDir = way.Normalized();
        var length = MathF.Min(way.Length(), config.maxDistance);
        var free = StraightWay.FindLength(m_character.pos, m_dashDir * length);
        m_isHeldUp = free < length;
        m_dashTime = (m_isHeldUp ? free : length - performDistance) / meta.movementSpeed;
        m_endPoint = m_character.pos + way;
        StretchIdle(m_dashTime);
        m_movementReady = true;
        m_abilityView.StartView();
    }

    protected override void OnPreparedAbilityUsed()
    {
        base.OnPreparedAbilityUsed();
        if (m_isHeldUp)
        {
            if (config.effect is { } effect) m_character.abilities.ApplyAbilityEffect(effect.serverId);
        }
        else if (m_mainTarget.IsAlive() && combat.CanAttack(m_character, m_mainTarget!, m_dashDir * performDistance)) TryHit(m_mainTarget!);
    }

    protected override void Conceal()
    {
        base.Conceal();
        m_movementReady = false;
        m_abilityView.StopView();
    }
}
