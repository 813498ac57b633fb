using System.Numerics;
using Quarry.Engine;
using Quarry.Engine.Animation;

namespace AV.Q4.Client.Core.Animation.Views;

/// <summary>Owns a character's animator and shows it how the character moves.</summary>
public abstract class BaseAnimationView : KeelBehaviour
{
    private const float DELTA = 0.00001f;

    [Authored(Meaning = "How long an attack is blended in, as a share of its length")]
    private float m_attackTransitionDuration;

    private Vector3 m_prevPosition;

    public Animator animator { get; private set; } = null!;

    /// <summary>0.5 shows as walking, 1 as running.</summary>
    public float movementStrength { get; set; } = 1;

    public float attackTransitionDuration => m_attackTransitionDuration;

    /// <summary>An attack is playing during which the character stands.</summary>
    public abstract bool isLockedByAttack { get; }

    public virtual bool isBusy => animator.GetBool(AnimatorParameters.IsBusy);

    public bool isInStealth => animator.GetBool(AnimatorParameters.IsStealth);

    /// <summary>Of the player only: others have no such movement.</summary>
    public bool isDazed => animator.GetBool(AnimatorParameters.IsDazed);

    public bool isPlayingAttack => animator.GetBool(AnimatorParameters.IsPlayingAttack);

    public bool isPlayingFatality => animator.GetBool(AnimatorParameters.IsPlayingFatality);

    public bool isAttacking => isPlayingAttack || isPlayingFatality;

    /// <summary>Of the player only: others have another layer there.</summary>
    public bool isInCombatState => animator.IsStateTag(AnimatorLayers.PLAYER_COMBAT_FULL_BODY, AnimatorParameters.CombatTagHash);

    /// <summary>Of the player only: others have another layer there.</summary>
    public bool isInInteractionState => animator.IsStateTag(AnimatorLayers.PLAYER_ACTIONS, AnimatorParameters.InteractionTagHash);

    protected override void OnCreated()
    {
        m_prevPosition = Transform.Position;
        animator = GetComponentInChildren<Animator>(includeInactive: true)!;
        this.CheckNotNull(animator);
        if (animator == null) return;
        animator.MakeOverride();
        animator.AppliesMotion = false;
        animator.SetFloat(AnimatorParameters.Random, Luck.Fate.NextSingle());
    }

    protected override void OnUpdate()
    {
        var displacement = Transform.Position - m_prevPosition;
        m_prevPosition = Transform.Position;
        if (!animator.IsAlive()) return;
        var movement = isBusy ? Vector2.Zero : FastMath.GetDirectionVelocity(displacement, Transform) * movementStrength;
        animator.SetFloatSmooth(AnimatorParameters.Yaw, movement.X);
        animator.SetFloatSmooth(AnimatorParameters.Speed, movement.Y);
        animator.SetBool(AnimatorParameters.IsMove, movement.LengthSquared() > DELTA);
    }
}

/// <summary>Of those that never move or animate. They count as busy.</summary>
public sealed class DummyAnimationView : BaseAnimationView
{
    public override bool isLockedByAttack => false;

    public override bool isBusy => true;

    protected override void OnCreated() { }

    protected override void OnUpdate() { }
}
