using Quarry.Engine;
using Quarry.Engine.Animation;

namespace AV.Q4.Client.Core.Animation.AnimatorStateBehaviours;

/// <summary>Follows the states of the animator beside it and drives their behaviours.</summary>
public sealed class AnimatorStateBehaviourHandler : Component
{
    private Animator? m_animator;
    private AnimatorLayer[] m_layers = [];

    protected override void OnWake()
    {
        m_animator = GetComponent<Animator>();
        if (m_animator != null) m_layers = [.. Enumerable.Range(0, m_animator.LayerCount).Select(i => new AnimatorLayer(m_animator, i))];
    }

    protected override void OnLateUpdate()
    {
        if (!m_animator.IsAlive()) return;
        for (var i = 0; i < Math.Min(m_layers.Length, m_animator.LayerCount); i++)
        {
            var current = m_animator.CurrentState(i);
            if (m_animator.IsBlending(i)) m_layers[i].Update(current, m_animator.NextState(i));
            else m_layers[i].Update(current);
        }
    }
}
