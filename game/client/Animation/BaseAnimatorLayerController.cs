/*
 * Fades the player's full-body combat layer in each frame, towards 0 while the animator's IsMove
 * is set and towards 1 otherwise.
 */
using Quarry.Engine;
using Quarry.Engine.Animation;

namespace AV.Q4.Client.Core.Animation.Views;

/// <summary>Gives the legs back to the walk while the player moves.</summary>
public sealed class BaseAnimatorLayerController : Component
{
    [Authored] private Animator? m_animator;
    [Authored(Meaning = "How fast the fighting pose comes and goes, in shares a second")] private float m_combatLayerSpeed = 8;

    protected override void OnWake() => m_animator ??= GetComponentInChildren<Animator>(includeInactive: true);

    protected override void OnUpdate()
    {
        if (!m_animator.IsAlive()) return;
        // Starting from the present weight makes the fade slow down near its target: at speed 8
        // and 60 frames a second, 1 becomes about 0.87, then 0.75.
        var weight = m_animator.GetLayerWeight(AnimatorLayers.PLAYER_COMBAT_FULL_BODY);
        var target = m_animator.GetBool(AnimatorParameters.IsMove) ? 0 : 1;
        // A long frame must not overshoot.
        m_animator.SetLayerWeight(
            AnimatorLayers.PLAYER_COMBAT_FULL_BODY, Scalars.Lerp(weight, target, Time.Delta * m_combatLayerSpeed));
    }
}
