/*
 * Builds one LayerTracker per animator layer on waking and updates them in the late update; a
 * tracker makes an AnimatorState when it first meets a state.
 */
using Quarry.Engine;
using Quarry.Engine.Animation;

namespace AV.Q4.Client.Core.Animation.AnimatorStateBehaviours;

/// <summary>Follows the states of the animator beside it and drives their behaviours.</summary>
public sealed class AnimatorStateBehaviourHandler : Component
{
    private Animator? m_animator;
    private LayerTracker<AnimatorState>[] m_layers = [];

    protected override void OnWake()
    {
        m_animator = GetComponent<Animator>();
        if (m_animator is { } animator) m_layers = [.. Enumerable.Range(0, animator.LayerCount).Select(i => Track(animator, i))];
    }

    protected override void OnLateUpdate()
    {
        if (!m_animator.IsAlive()) return;
        for (var i = 0; i < Math.Min(m_layers.Length, m_animator.LayerCount); i++) m_layers[i].Update(m_animator, i);
    }

    /// <summary>
    /// Each layer has its own dictionary, so one path hash on two layers gives two separate
    /// records.
    /// </summary>
    private static LayerTracker<AnimatorState> Track(Animator animator, int layer) => new([], info => new AnimatorState(animator, info, layer));
}
