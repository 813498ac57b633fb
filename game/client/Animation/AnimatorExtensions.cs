/*
 * Adds to the animator what its own calls lack: smoothed floats, questions about the current
 * state's tag, and clip lengths. The ability and fatality checks look at one layer,
 * PLAYER_COMBAT_FULL_BODY, and AimIK relies on them to let go of the body. The views' overloads
 * pass on to the animator's, so a rule is changed in one place.
 */
using AV.Q4.Client.Core.Animation.Views;
using Quarry.Engine;
using Quarry.Engine.Animation;

namespace AV.Q4.Client.Core.Animation;

public static class AnimatorExtensions
{
    private const float REST = 0.001f;
    private const float DAMPING_TIME = 0.1f;

    /// <summary>Moves a number towards a value. One that turns round passes through 0 at once.</summary>
    public static void SetFloatSmooth(this Animator animator, int parameter, float value)
    {
        // The damped step is skipped in a frame in which the number was set to 0, and goes on from
        // there in the next.
        if (!animator.TrySetFloatInstant(parameter, value)) animator.SetFloat(parameter, value, DAMPING_TIME, Time.SmoothDelta);
    }

    /// <summary>
    /// True means that 0 was written, not the value asked for; false means that nothing was
    /// changed.
    /// </summary>
    public static bool TrySetFloatInstant(this Animator animator, int parameter, float value)
    {
        // The sum is near 0 when the two are opposites: from -1 to 1 it is 0, so the number jumps
        // to 0. From 0.5 to -1 it is -0.5, so damping does the work. Two zeros pass as well and
        // simply stay 0.
        if (MathF.Abs(animator.GetFloat(parameter) + value) > REST) return false;
        animator.SetFloat(parameter, 0);
        return true;
    }

    public static bool IsStateTag(this Animator animator, int layer, int tag) => animator.CurrentState(layer).TagHash == tag;

    /// <summary>
    /// Hashes the text at each call; for checks in every frame, keep the hash and use the other
    /// overload.
    /// </summary>
    public static bool IsStateTag(this Animator animator, int layer, string tag) => animator.IsStateTag(layer, Animator.Hash(tag));

    /// <summary>
    /// An ability runs through several states with tags of their own, so all five count, from
    /// preparing to cancelling. A new phase with another tag must be added here, or AimIK would
    /// turn the body during it.
    /// </summary>
    public static bool IsPlayerAbilityState(this Animator animator)
    {
        var tag = animator.CurrentState(AnimatorLayers.PLAYER_COMBAT_FULL_BODY).TagHash;
        return tag == AnimatorParameters.AbilityTagHash || tag == AnimatorParameters.AbilityPrepareTagHash ||
            tag == AnimatorParameters.AbilityIdleTagHash || tag == AnimatorParameters.AbilityUseTagHash ||
            tag == AnimatorParameters.AbilityCancelTagHash;
    }

    public static bool IsPlayerAbilityState(this BaseAnimationView view) => view.animator.IsPlayerAbilityState();

    public static bool IsPlayerFatalityState(this Animator animator) => animator.IsPlayerCombatTag(AnimatorParameters.FatalityTagHash);

    public static bool IsPlayerFatalityState(this BaseAnimationView view) => view.animator.IsPlayerFatalityState();

    public static bool IsPlayerCombatTag(this Animator animator, int tag) => animator.IsStateTag(AnimatorLayers.PLAYER_COMBAT_FULL_BODY, tag);
}

/// <summary>Seconds of the clips that fill these places now.</summary>
public static class AnimatorDurations
{
    /// <summary>
    /// The names here and below must match the clip places in the animator exactly; a wrong one
    /// gives 0 and no error.
    /// </summary>
    public static float GetPreparingAbilityEnterDuration(this Animator animator) => animator.GetClipDuration("PreparingAbility");

    public static float GetPreparingAbilityIdleDuration(this Animator animator) => animator.GetClipDuration("PreparingIdle");

    public static float GetPreparingAbilityUseDuration(this Animator animator) => animator.GetClipDuration("UsePreparing");

    public static float GetPreparingAbilityCancelDuration(this Animator animator) => animator.GetClipDuration("CancelPreparing");

    public static float GetStartInteractionDuration(this Animator animator) => animator.GetClipDuration("InteractionEnter");

    public static float GetLoopInteractionDuration(this Animator animator) => animator.GetClipDuration("InteractionLoop");

    public static float GetEndInteractionDuration(this Animator animator) => animator.GetClipDuration("InteractionExit");

    /// <summary>
    /// The length of the clip itself, with no speed multiplier applied: a clip of 2 seconds played
    /// at speed 2 still gives 2. Without a clip the result is 0, so check before dividing by it.
    /// </summary>
    public static float GetClipDuration(this Animator animator, string clipName) => animator.GetClipOverride(clipName)?.Length ?? 0;
}
