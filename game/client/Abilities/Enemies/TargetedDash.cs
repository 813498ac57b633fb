using System.Numerics;
using AV.Q4.Client.Core.Animation.Views;
using AV.Q4.Client.Core.Combat.Abilities.View;
using Quarry.Engine;

namespace AV.Q4.Client.Core.Combat.Abilities;

/// <summary>Charges after its target, faster and faster, until it hits it, or runs into something and is dazed.</summary>
public sealed class TargetedDash : AnnouncedAbility<TargetedDashMeta, TargetedDashAbilityView>
{
    private readonly RaycastHit[] m_castHits = new RaycastHit[10];
    private CapsuleCollider m_capsuleCollider = null!;
    private bool m_movementReady;
    private bool m_isDamaged;
    private float m_dashTime;
    private float m_currentSpeed;

    public override bool needRotateToTarget => !m_movementReady && !m_isDamaged;

    public override float performDistance => 1.25f;

    private bool m_isAnimated
    {
        get
        {
            var tag = m_animationView.animator.CurrentState(AnimatorLayers.ENEMY_COMBAT).TagHash;
            return tag == AnimatorParameters.AbilityTagHash || tag == AnimatorParameters.AbilityPrepareTagHash
                || tag == AnimatorParameters.AbilityIdleTagHash || tag == AnimatorParameters.AbilityUseTagHash;
        }
    }

    private Transform m_transform => m_mover.Transform;

    public override void SetCharacterOwner(ICharacterAI characterAI, int slotIndex, ExecutableAbilityConfig? executableConfig)
    {
        base.SetCharacterOwner(characterAI, slotIndex, executableConfig);
        m_capsuleCollider = m_mover.GetComponentInChildren<CapsuleCollider>(includeInactive: true)!;
    }

    public override void Update()
    {
        // A film has taken over the animation: then nobody tells when it is over, and he would stand there for ever.
        if (!m_movementReady && !m_isAnimated) OnPreparedAbilityUsed();
        if (!m_isDamaged) ShowWay();
        if (!m_movementReady || m_isDamaged) return;
        m_dashTime += Time.Delta / meta.duration;
        var way = m_character.pos.GetFlatDirectionTo(m_mainTarget!.pos);
        if (!way.IsZero()) m_transform.Rotation = Rotations.RotateTowards(m_transform.Rotation, Rotations.Look(way), meta.rotationSpeed * Time.Delta);
        m_currentSpeed = Math.Clamp(m_currentSpeed + meta.acceleration * Time.Delta, meta.startSpeed, meta.maxSpeed);
        m_animationView.SetAbilityIdleSpeed(m_currentSpeed / meta.baseAnimationSpeed);
        m_mover.ForceMove(m_transform.Forward * (Time.Delta * m_currentSpeed));
        if (m_dashTime < 1 && !TrySetDamage(m_mainTarget) && !TryHitObstacle()) return;
        m_animationView.UsePreparingAbility();
        m_characterAI.rootMotionMovementController.SetActive(true);
        (m_movementReady, m_isDamaged) = (false, true);
        m_abilityView.HideWay();
        m_abilityView.PlayComplete();
    }

    protected override void Announce()
    {
        (m_movementReady, m_isDamaged, m_dashTime, m_currentSpeed) = (false, false, 0, 0);
        PlayPreparing(0, 0);
        m_animationView.SetAbilityIdleSpeed(meta.startSpeed / meta.baseAnimationSpeed);
        m_animationView.SetAbilityPrepareSpeed(meta.startSpeed / meta.baseAnimationSpeed);
        // Before and after the charge his steps are those of the animation.
        m_characterAI.rootMotionMovementController.SetActive(true);
        m_abilityView.PlayPrepare();
    }

    protected override void OnAbilityPrepared()
    {
        m_characterAI.rootMotionMovementController.SetActive(false);
        m_movementReady = true;
        m_abilityView.PlayStart();
    }

    protected override void Conceal()
    {
        base.Conceal();
        m_abilityView.HideWay();
        m_characterAI.rootMotionMovementController.SetActive(false);
        (m_movementReady, m_isDamaged, m_dashTime) = (false, false, 0);
    }

    private void ShowWay()
    {
        var reach = MathF.Min(Vector3.Distance(m_character.pos, m_mainTarget!.pos), config.maxDistance);
        var length = StraightWay.FindLength(m_character.pos, m_transform.Forward * reach);
        m_abilityView.ShowWay(m_character.pos, m_transform.Rotation, length, m_movementReady ? 1 : preparingProgress);
    }

    private bool TrySetDamage(ICombatCharacter? character) =>
        character.IsAlive() &&
        Vector3.DistanceSquared(character!.pos, m_character.pos) <= performDistance.Pow2() &&
        TryHit(character);

    private bool TryHitObstacle()
    {
        var center = m_character.pos + m_capsuleCollider.Center;
        var half = Vector3.UnitY * (m_capsuleCollider.Height / 2);
        var count = Physics.CapsuleCast(center + half, center - half, m_capsuleCollider.Radius, m_transform.Forward,
            m_castHits, triggers: TriggerMode.Ignore);
        for (var i = 0; i < count; i++)
        {
            var hit = m_castHits[i];
            var character = hit.Owner<ICombatCharacter>();
            if (character == m_character) continue;
            if (character != null && hit.Owner<BaseBossFightEntity>() == null) return TrySetDamage(character);
            if (config.effect is { } effect) m_character.abilities.ApplyAbilityEffect(effect.serverId);
            return true;
        }
        return false;
    }
}
