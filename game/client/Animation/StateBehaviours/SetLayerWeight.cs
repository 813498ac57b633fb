/*
 * Starts a fade from the layer's present weight to m_layerWeight and doesn't wait for it, so the
 * visit counts as done while the fade still runs.
 */
using Quarry.Engine;
using Quarry.Engine.Animation;

namespace AV.Q4.Client.Core.Animation.AnimatorStateBehaviours.Behaviours;

/// <summary>Fades the weight of a layer, which goes on when the state has long been left.</summary>
public sealed class SetLayerWeight : TimedBehaviour
{
    [Authored(Meaning = "The layer to fade")] private int m_layerIndex = 0;
    [Authored] private float m_layerWeight = 0;
    [Authored(Meaning = "Seconds")] private float m_duration = 0;

    protected override void CompleteBehaviour(Animator animator) => Fade(animator).Forget(animator);

    private async Task Fade(Animator animator)
    {
        var from = animator.GetLayerWeight(m_layerIndex);
        // With no duration, t jumps from 0 to infinity and the loop ends after one pass.
        for (var t = 0f; t <= 1; t += m_duration > 0 ? Time.Delta / m_duration : float.PositiveInfinity)
        {
            animator.SetLayerWeight(m_layerIndex, from + t * (m_layerWeight - from));
            await Wait.PreLateUpdate(animator);
        }
        // The steps may pass 1 without landing on it, so the target is written here.
        animator.SetLayerWeight(m_layerIndex, m_layerWeight);
    }
}
