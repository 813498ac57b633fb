using System.Numerics;
using AV.Q4.Client.Core.Animation.Views;
using AV.Q4.Client.Core.Combat.Abilities.Entities;
using Quarry.Engine;

namespace AV.Q4.Client.Core.Combat.Abilities;

/// <summary>A bomb thrown to where the target stands.</summary>
public sealed class ExplodingProjectile : EnemyAbility<ExplodingProjectileMeta, ExplodingProjectileAbilityView>
{
    private ICombatCharacter? m_mainTarget;
    private Vector3 m_startPoint;
    private Vector3 m_endPoint;
    private bool m_isAnimated;
    private float m_time;

    public override bool needRotateToTarget => !m_isAnimated;

    public override bool needMoveToTarget => true;

    public override bool needTarget => true;

    /// <summary>What has been thrown, flies.</summary>
    public override bool executeAfterDeath => m_isAnimated;

    [Dependency] private ICombat combat { get; set; } = null!;

    public override bool CanUse() => true;

    public override void SetTarget(ICombatCharacter? target) => m_mainTarget = target;

    public override void Start()
    {
        Use();
        state = IAbility.State.STARTED;
        (m_time, m_isAnimated, m_startPoint, m_endPoint) = (0, false, m_character.pos, m_mainTarget!.pos);
        m_animationView.SetPreparingAbility(false);
        m_animationView.animator.PlayAbility(0);
        m_abilityView.Prepare(m_startPoint, m_endPoint);
        m_abilityView.ShowZone(meta.explosionRadius);
        m_customEventsView!.AbilityAttackPerformed += OnAnimationAttackPerformed;
        combat.NotifyShot(m_character, m_mainTarget);
    }

    public override void Update()
    {
        if (!m_isAnimated || state != IAbility.State.STARTED) return;
        if (m_time < 1)
        {
            var distance = Vector3.Distance(m_startPoint, m_endPoint);
            m_time = distance > 0 ? m_time + Time.Delta * meta.projectileSpeed / distance : 1;
            m_abilityView.EvaluatePoint(m_time);
            return;
        }
        state = IAbility.State.ANIMATED;
        if (m_mainTarget.IsAlive() && Vector3.DistanceSquared(m_mainTarget!.pos, m_endPoint) <= meta.explosionRadius.Pow2() &&
            m_character.abilities.TryPerformAbilityAttack(m_mainTarget, config.serverId))
        {
            m_character.attack.NotifyAttacked(m_mainTarget);
        }
        m_abilityView.ShowExplosion();
    }

    public override void Finish()
    {
        m_customEventsView!.AbilityAttackPerformed -= OnAnimationAttackPerformed;
        m_abilityView.Hide();
        m_isAnimated = false;
        base.Finish();
    }

    private void OnAnimationAttackPerformed()
    {
        m_customEventsView!.AbilityAttackPerformed -= OnAnimationAttackPerformed;
        m_abilityView.EvaluatePoint(0);
        m_abilityView.ShowProjectile();
        m_isAnimated = true;
    }
}
