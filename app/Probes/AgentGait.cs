using Quarry.Engine;
using Quarry.Engine.Animation;

namespace Quarry.App.Probes;

/// <summary>Walks or runs as fast as the agent beside it moves.</summary>
public sealed class AgentGait : Component
{
    [Authored(Meaning = "Speed for which the walk was made")] private float m_walk = 1.5f;
    [Authored(Meaning = "Speed for which the run was made")] private float m_run = 4.5f;

    private static readonly int s_speed = Animator.Hash("Speed");
    private static readonly int s_isMove = Animator.Hash("IsMove");
    private static readonly int s_multiplier = Animator.Hash("MovementSpeedMultiplier");

    private Animator m_animator = null!;
    private NavAgent m_agent = null!;

    protected override void OnWake() => (m_animator, m_agent) = (GetComponent<Animator>()!, GetComponent<NavAgent>()!);

    protected override void OnUpdate()
    {
        var speed = m_agent.Velocity.Length();
        var strength = speed < 0.1f ? 0 : Math.Clamp(0.5f + (speed - m_walk) / (m_run - m_walk) / 2, 0.5f, 1);
        m_animator.SetFloat(s_speed, strength, 0.1f, Time.Delta);
        m_animator.SetBool(s_isMove, strength > 0);
        var made = m_walk + (m_run - m_walk) * (strength * 2 - 1);
        m_animator.SetFloat(s_multiplier, strength > 0 ? speed / made : 1);
    }
}
