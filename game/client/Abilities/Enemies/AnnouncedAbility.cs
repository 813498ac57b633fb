using System.Numerics;
using AV.Q4.Client.Core.Animation;
using AV.Q4.Client.Core.Animation.Views;
using Quarry.Engine;

namespace AV.Q4.Client.Core.Combat.Abilities;

/// <summary>An attack that the enemy winds up for in plain sight, and that its animation carries through.</summary>
public abstract class AnnouncedAbility<T, TView> : EnemyAbility<T, TView> where T : class where TView : Component
{
    public override bool needMoveToTarget => true;

    public override bool needTarget => true;

    protected ICombatCharacter? m_mainTarget { get; private set; }

    protected BaseMovementController m_mover => m_characterAI.movementController;

    /// <summary>0 to 1, as far as the animation has wound up.</summary>
    protected float preparingProgress
    {
        get
        {
            var state = m_animationView.animator.CurrentState(AnimatorLayers.ENEMY_COMBAT);
            return state.TagHash == AnimatorParameters.AbilityPrepareTagHash ? state.Time : 0;
        }
    }

    public override void SetTarget(ICombatCharacter? target) => m_mainTarget = target;

    public override bool CanUse()
    {
        if (m_character.combatTarget is not { } target) return false;
        // It is announced so that the player can step out of it, which he can't while he is dazed.
        if (target is BaseCombatCharacter { animationView.isDazed: true }) return false;
        return Vector3.DistanceSquared(target.pos, m_character.pos).IsBetween(config.minDistance.Pow2(), config.maxDistance.Pow2());
    }

    public sealed override void Prepare()
    {
        if (!m_character.abilities.TryStartAbility(m_mainTarget, config.serverId))
        {
            Cancel();
            return;
        }
        Use();
        state = IAbility.State.PREPARING;
        m_customEventsView!.AbilityPreparingCompleted += OnPrepared;
        m_customEventsView.PreparedAbilityUsed += OnUsed;
        Announce();
    }

    /// <summary>All is done in the preparation: an ability that isn't configured to have one does nothing.</summary>
    public override void Start() => state = IAbility.State.STARTED;

    public override void Finish()
    {
        Conceal();
        base.Finish();
    }

    public override void Cancel()
    {
        m_animationView.CancelPreparingAbility();
        Conceal();
        base.Cancel();
    }

    /// <param name="duration">How long the winding up shall take.</param>
    /// <param name="transition">As a share of its length; 0 begins at once.</param>
    protected void PlayPreparing(float duration, float transition)
    {
        m_animationView.SetAbilityIdleSpeed(1);
        m_animationView.SetAbilityPrepareSpeed(GetSpeed(m_animationView.animator.GetPreparingAbilityEnterDuration(), duration));
        m_animationView.SetPreparingAbility(true);
        m_animationView.animator.PlayAbility(transition);
    }

    /// <summary>Makes the waiting pose last as long as the movement in it.</summary>
    protected void StretchIdle(float duration) =>
        m_animationView.SetAbilityIdleSpeed(GetSpeed(m_animationView.animator.GetPreparingAbilityIdleDuration(), duration));

    protected abstract void Announce();

    /// <summary>The winding up is over.</summary>
    protected abstract void OnAbilityPrepared();

    /// <summary>The blow itself has been dealt.</summary>
    protected virtual void OnPreparedAbilityUsed() => state = IAbility.State.ANIMATED;

    /// <summary>Takes back all that was shown and changed.</summary>
    protected virtual void Conceal()
    {
        m_customEventsView!.AbilityPreparingCompleted -= OnPrepared;
        m_customEventsView.PreparedAbilityUsed -= OnUsed;
        m_animationView.ResetAbilityParameters();
    }

    private static float GetSpeed(float length, float duration) => length > 0 && duration > 0 ? length / duration : 1;

    private void OnPrepared()
    {
        m_customEventsView!.AbilityPreparingCompleted -= OnPrepared;
        OnAbilityPrepared();
    }

    private void OnUsed()
    {
        m_customEventsView!.PreparedAbilityUsed -= OnUsed;
        OnPreparedAbilityUsed();
    }
}
