/*
 * Gives game code named calls for the parameters of a character's animator, so that it needn't
 * know their hashes or types. Each call goes through view.animator and writes, reads or clears
 * parameters there; the class keeps no state. Bools and floats hold until written again, so
 * callers must undo what they set, while triggers ask for a single change. Only the attack rate is
 * calculated; the other numbers are passed on without any check of range.
 */
using System.Numerics;

namespace AV.Q4.Client.Core.Animation.Views;

/// <summary>What can be told to a character's animation.</summary>
public static class AnimationViewExtensions
{
    public static void SetMovementSpeedMultiplier(this BaseAnimationView view, float value) =>
        view.animator.SetFloat(AnimatorParameters.MovementSpeedMultiplier, value);

    public static void SetStealth(this BaseAnimationView view, bool isSneaking) => view.animator.SetBool(AnimatorParameters.IsStealth, isSneaking);

    public static void SetCombat(this BaseAnimationView view, bool isCombat) => view.animator.SetBool(AnimatorParameters.IsCombat, isCombat);

    /// <summary>
    /// Lowers IsPlayingAttack, not the IsCombat flag that SetCombat writes; leaving combat takes
    /// SetCombat(false).
    /// </summary>
    public static void ResetCombat(this BaseAnimationView view) => view.animator.SetBool(AnimatorParameters.IsPlayingAttack, false);

    public static void SetBusy(this BaseAnimationView view, bool isBusy) => view.animator.SetBool(AnimatorParameters.IsBusy, isBusy);

    public static void SetDazed(this BaseAnimationView view, bool isDazed) => view.animator.SetBool(AnimatorParameters.IsDazed, isDazed);

    /// <param name="velocity">Where the blow pushes to, as the character sees it.</param>
    public static void SetDamage(this BaseAnimationView view, Vector2 velocity)
    {
        view.animator.SetFloat(AnimatorParameters.DamageVelocityX, velocity.X);
        view.animator.SetFloat(AnimatorParameters.DamageVelocityY, velocity.Y);
        // Raised after both velocities, so that whatever reacts to the flag finds the direction of
        // this blow and not of the last.
        view.animator.SetBool(AnimatorParameters.Damage, true);
    }

    public static void AnimateDeath(this BaseAnimationView view) => view.animator.SetTrigger(AnimatorParameters.Death);

    /// <summary>Dead at once, without dying.</summary>
    public static void AnimateForceDeath(this BaseAnimationView view) => view.animator.SetTrigger(AnimatorParameters.ForceDeath);

    /// <summary>
    /// Holds until UnlockDeathAnimation or ResetAnimatorStates lowers the flag.
    /// </summary>
    public static void LockDeathAnimation(this BaseAnimationView view) => view.animator.SetBool(AnimatorParameters.IsLockedDeath, true);

    public static void UnlockDeathAnimation(this BaseAnimationView view) => view.animator.SetBool(AnimatorParameters.IsLockedDeath, false);

    /// <summary>
    /// Readies a figure for another life. The lock is lifted and a Death still pending is withdrawn
    /// before Reset is asked for; otherwise the old request could kill the figure again right after
    /// it.
    /// </summary>
    public static void ResetAnimatorStates(this BaseAnimationView view)
    {
        view.animator.SetBool(AnimatorParameters.IsLockedDeath, false);
        view.animator.ResetTrigger(AnimatorParameters.Death);
        view.animator.SetTrigger(AnimatorParameters.Reset);
    }

    /// <summary>Puts the figure back to where its character stands.</summary>
    public static void ResetAnimator(this BaseAnimationView view)
    {
        // A figure that stands on the character's own object has no place of its own.
        if (view.animator.Object == view.Object) return;
        // Local values, so zero means the parent's place. On the character's own object the same
        // two lines would move the character itself, hence the return above.
        view.animator.Transform.LocalPosition = Vector3.Zero;
        view.animator.Transform.LocalRotation = Quaternion.Identity;
    }

    /// <summary>
    /// Uses the attack length that the animator holds at this moment. The multiplier is not
    /// recalculated when AttackDuration changes later, so call this again then.
    /// </summary>
    public static void SetAttackRate(this BaseAnimationView view, float rate) =>
        view.SetAttackRate(rate, view.animator.GetFloat(AnimatorParameters.AttackDuration));

    /// <summary>Plays attacks faster where there is less time between two than one lasts.</summary>
    public static void SetAttackRate(this BaseAnimationView view, float rate, float duration)
    {
        // Here rate is the time between two attacks. With rate 0.5 and duration 1 the share is 0.5
        // and the speed 2; with rate 2 it is capped at 1, so attacks are never slowed below normal
        // speed. If either is 0 or less, the old multiplier stays, which also avoids a division by
        // zero.
        if (rate > 0 && duration > 0) view.animator.SetFloat(AnimatorParameters.AttackSpeedMultiplier, 1 / MathF.Min(rate / duration, 1));
    }

    /// <summary>
    /// Using or cancelling the ability goes through triggers of their own, which leave this flag as
    /// it is, so it has to be lowered by a separate call.
    /// </summary>
    public static void SetPreparingAbility(this BaseAnimationView view, bool isPreparing) =>
        view.animator.SetBool(AnimatorParameters.IsPreparingAbility, isPreparing);

    public static void SetAbilitySpeed(this BaseAnimationView view, float value) => view.animator.SetFloat(AnimatorParameters.AbilitySpeed, value);

    public static void SetAbilityIdleSpeed(this BaseAnimationView view, float value) =>
        view.animator.SetFloat(AnimatorParameters.AbilityIdleSpeedMultiplier, value);

    public static void SetAbilityPrepareSpeed(this BaseAnimationView view, float value) =>
        view.animator.SetFloat(AnimatorParameters.AbilityPreparingSpeedMultiplier, value);

    public static void SetAbilityUseSpeed(this BaseAnimationView view, float value) =>
        view.animator.SetFloat(AnimatorParameters.AbilityUseSpeedMultiplier, value);

    public static void SetAbilityPreparingSmooth(this BaseAnimationView view, bool isSmooth) =>
        view.animator.SetBool(AnimatorParameters.IsSmoothAbilityPreparing, isSmooth);

    /// <summary>
    /// AbilitySpeed and the use speed are not touched and keep their last values, so set them for
    /// each ability that needs others.
    /// </summary>
    public static void ResetAbilityParameters(this BaseAnimationView view)
    {
        view.SetAbilityIdleSpeed(1);
        view.SetAbilityPrepareSpeed(1);
        view.SetAbilityPreparingSmooth(false);
    }

    public static void UsePreparingAbility(this BaseAnimationView view) => view.animator.SetTrigger(AnimatorParameters.UsePreparingAbility);

    public static void CancelPreparingAbility(this BaseAnimationView view) => view.animator.SetTrigger(AnimatorParameters.CancelPreparingAbility);

    /// <summary>
    /// Entering and leaving are two separate triggers; asking for one doesn't withdraw the other.
    /// </summary>
    public static void SetInteraction(this BaseAnimationView view, bool isEntering) =>
        view.animator.SetTrigger(isEntering ? AnimatorParameters.InteractionEnter : AnimatorParameters.InteractionExit);

    /// <summary>
    /// Takes back an exit asked for by SetInteraction(false) that hasn't been used, so that it
    /// can't end the next interaction early.
    /// </summary>
    public static void ResetExitInteraction(this BaseAnimationView view) => view.animator.ResetTrigger(AnimatorParameters.InteractionExit);

    public static void SetInteractionSpeedMultiplier(this BaseAnimationView view, float value) =>
        view.animator.SetFloat(AnimatorParameters.InteractionSpeedMultiplier, value);

    public static void SetHasInteractionExit(this BaseAnimationView view, bool hasExit) =>
        view.animator.SetBool(AnimatorParameters.HasInteractionExit, hasExit);

    /// <summary>
    /// The hash must be made from the trigger's name, as Animator.Hash does it.
    /// </summary>
    public static void InvokeAnimationTrigger(this BaseAnimationView view, int hash) => view.animator.SetTrigger(hash);

    public static void InvokeAnimationTrigger(this BaseAnimationView view, string name) => view.animator.SetTrigger(name);

    /// <summary>
    /// There is no form that takes a name; to withdraw a trigger set by name, pass Animator.Hash of
    /// that name.
    /// </summary>
    public static void ResetAnimationTrigger(this BaseAnimationView view, int hash) => view.animator.ResetTrigger(hash);

    /// <summary>
    /// This class reads and lowers the flag but doesn't raise it. Call ResetActionReady before a
    /// new action, or a true left from the last one counts as ready at once.
    /// </summary>
    public static bool IsAnimationActionReady(this BaseAnimationView view) => view.animator.GetBool(AnimatorParameters.IsActionReady);

    public static void ResetActionReady(this BaseAnimationView view) => view.animator.SetBool(AnimatorParameters.IsActionReady, false);

    public static void SetAnimatorActionYaw(this BaseAnimationView view, float yaw) => view.animator.SetFloat(AnimatorParameters.ActionYaw, yaw);
}
