using System.Numerics;
using AV.Q4.Client.Core.Animation.Views;
using AV.Q4.Client.Core.Combat.Abilities.Entities;
using Quarry.Engine;

namespace AV.Q4.Client.Core.Combat.Abilities;

/// <summary>Crouches while a zone follows the target, then leaps to where that stood last.</summary>
public sealed class JumpAoeAttack : AnnouncedAbility<JumpAoeDamageMeta, BaseExplosionAbilityView>
{
    private bool m_movementReady;
    private bool m_isDamaged;
    private float m_jumpTime;
    private Vector3 m_startPoint;
    private Vector3 m_damagePoint;
    private Vector3 m_endPoint;

    public override bool needRotateToTarget => !m_movementReady && !m_isDamaged;

    public override float performDistance => 1.5f;

    public override bool CanUse() =>
        base.CanUse() && !Sight.HasObstaclesBetween(m_character, m_character.combatTarget!)
            && Sight.IsValidTargetByPath(m_character, m_character.combatTarget!);

    public override void Update()
    {
        if (m_isDamaged) return;
        if (!m_movementReady)
        {
            m_abilityView.SetPosition(m_mainTarget!.pos);
            return;
        }
        if (m_jumpTime >= 1)
        {
            Land();
            return;
        }
        m_jumpTime += Time.Delta / meta.jumpDuration;
        m_mover.Transform.Position = Vectors.Lerp(m_startPoint, m_endPoint, MathF.Min(m_jumpTime, 1));
        m_mover.RotateTo(m_endPoint);
        m_abilityView.EvaluateTimerVisualizer(1 - MathF.Min(m_jumpTime, 1));
    }

    protected override void Announce()
    {
        (m_movementReady, m_isDamaged, m_jumpTime) = (false, false, 0);
        PlayPreparing(meta.trackingTime, 0);
        m_mover.SetActive(false);
        m_abilityView.Prepare(m_mainTarget!.pos, meta.damageRadius);
        m_abilityView.EvaluateTimerVisualizer(1);
    }

    protected override void OnAbilityPrepared()
    {
        m_startPoint = m_character.pos;
        m_damagePoint = m_mainTarget!.pos;
        var way = m_damagePoint - m_startPoint;
        m_endPoint = m_startPoint + way.Normalized() * (way.Length() - performDistance);
        StretchIdle(meta.jumpDuration);
        m_movementReady = true;
        m_abilityView.SetPosition(m_damagePoint);
    }

    protected override void Conceal()
    {
        base.Conceal();
        // An enemy that died during the leap stays where it fell.
        if (!m_character.health.isDead) m_mover.SetActive(true);
        m_abilityView.Hide();
        (m_movementReady, m_isDamaged, m_jumpTime) = (false, false, 0);
    }

    private void Land()
    {
        (m_movementReady, m_isDamaged) = (false, true);
        m_animationView.UsePreparingAbility();
        m_abilityView.ShowExplosion();
        if (!m_mainTarget.IsAlive()) return;
        if (Vector3.DistanceSquared(m_mainTarget!.pos, m_damagePoint) <= meta.damageRadius.Pow2()) TryHit(m_mainTarget);
    }
}
