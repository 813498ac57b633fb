/*
 * Holds the number of attacks and the timings that belong to a weapon, and copies them into the
 * parameters of the animator it is given.
 */
using AV.Q4.Client.Core.Animation.Views;
using Quarry.Engine;
using Quarry.Engine.Animation;

namespace AV.Q4.Client.Core.Animation;

/// <summary>What a weapon changes in its holder's animator, besides the clips.</summary>
public sealed class AnimatorSettings : DataAsset
{
    [Authored(Meaning = "How many different attacks there are")] private int m_attacksCount = 1;
    [Authored(Meaning = "Seconds that an attack lasts")] private float m_attackDuration = 0.5f;
    [Authored(Meaning = "Seconds that reloading lasts")] private float m_reloadDuration = 1;

    /// <summary>
    /// Copies the values as they are at the time of the call, so a later change to the asset
    /// reaches the animator only through another call.
    /// </summary>
    public void ApplyTo(Animator animator)
    {
        animator.SetInt(AnimatorParameters.AttacksCount, m_attacksCount);
        animator.SetFloat(AnimatorParameters.AttackDuration, m_attackDuration);
        animator.SetFloat(AnimatorParameters.ReloadAnimationDuration, m_reloadDuration);
    }
}
