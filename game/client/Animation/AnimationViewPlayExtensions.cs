/*
 * Enters animator states directly, by Play or CrossFade, where the parameter calls leave the
 * change to the animator's own transitions. Attacks and abilities let the caller choose the blend,
 * fatalities use a fixed one, and reload and entry start at once.
 */
using Quarry.Engine.Animation;

namespace AV.Q4.Client.Core.Animation.Views;

/// <summary>States that code enters by itself.</summary>
public static class AnimationViewPlayExtensions
{
    private const float FATALITY_TRANSITION = 0.1f;

    /// <param name="transitionDuration">As a share of the attack's length; 0 enters at once.</param>
    public static void PlayAttack(this Animator animator, float transitionDuration)
    {
        var index = animator.GetInt(AnimatorParameters.AttackIndex);
        // The new index is stored before the state is entered, so that the state starts with this
        // attack and not the previous one. AttacksCount gives the upper bound of the choice.
        animator.SetInt(AnimatorParameters.AttackIndex, FastMath.GetNextRandomValue(index, 0, animator.GetInt(AnimatorParameters.AttacksCount)));
        PlayOrFade(animator, AnimatorParameters.AttackState, transitionDuration);
    }

    public static void PlayReload(this Animator animator)
    {
        // Without CanReload nothing is played, and the caller isn't told.
        if (animator.GetBool(AnimatorParameters.CanReload)) animator.Play(AnimatorParameters.ReloadWeaponState);
    }

    public static void PlayAbility(this Animator animator, float transitionDuration) =>
        PlayOrFade(animator, AnimatorParameters.AbilityState, transitionDuration);

    public static void PlayPerformFatality(this Animator animator) =>
        animator.CrossFade(AnimatorParameters.PerformFatalityState, FATALITY_TRANSITION);

    public static void PlayReceiveFatality(this Animator animator) =>
        animator.CrossFade(AnimatorParameters.ReceiveFatalityState, FATALITY_TRANSITION);

    public static void PlayEntry(this Animator animator) => animator.Play(AnimatorParameters.EntryState);

    private static void PlayOrFade(Animator animator, int state, float transitionDuration)
    {
        // A negative duration is treated like 0 and enters without a blend.
        if (transitionDuration > 0) animator.CrossFade(state, transitionDuration);
        else animator.Play(state);
    }
}
