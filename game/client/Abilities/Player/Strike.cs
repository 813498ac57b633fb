using AV.Q4.Client.Core.Animation.Views;
using AV.Q4.Client.Core.Combat.CombatEvents;

namespace AV.Q4.Client.Core.Combat.Abilities;

/// <summary>A blow of the player's with an animation of its own, which says when it lands.</summary>
public abstract class Strike<T> : Ability<T> where T : class
{
    public override bool needMoveToTarget => true;

    public override bool needRotateToTarget => true;

    protected ICombatCharacter? m_mainTarget { get; private set; }

    [Dependency] protected PlayerCombatCharacter character { get; private set; } = null!;
    [Dependency] private IPlayerView playerView { get; set; } = null!;
    [Dependency] private CustomAnimatorEventsView customEventsView { get; set; } = null!;

    public override void SetTarget(ICombatCharacter? target) => m_mainTarget = target;

    public override void Finish()
    {
        base.Finish();
        playerView.eventsProvider.AbilityAnimationCompleted -= OnAbilityAnimationCompleted;
        customEventsView.AbilityAttackPerformed -= OnAbilityAttackPerformed;
    }

    protected void Swing()
    {
        Use();
        state = IAbility.State.STARTED;
        playerView.eventsProvider.AbilityAnimationCompleted += OnAbilityAnimationCompleted;
        customEventsView.AbilityAttackPerformed += OnAbilityAttackPerformed;
        playerView.animationView.SetPreparingAbility(false);
        playerView.animationView.animator.PlayAbility(0);
    }

    protected void PlayWeaponAttack() => (playerView.animationView as PlayerCombatCharacterView)?.PlayWeaponAttack();

    /// <summary>The moment of the blow.</summary>
    protected abstract void OnAbilityAttackPerformed();

    private void OnAbilityAnimationCompleted() => state = IAbility.State.ANIMATED;
}
