using System.Numerics;
using Quarry.Engine;
using Quarry.Engine.Animation;

namespace Ambervale.Lodestar.Animation;

/// <summary>Fires a trigger once, some time after the state began: a figure that blinks never does so in time with others.</summary>
public sealed class AVBlinkTimer : StateBehaviour
{
    [Authored(Meaning = "Seconds: at least, at most")] private Vector2 m_minMaxTime;
    [Authored] private string m_triggerName = "";

    private double m_timer;
    private bool m_triggered;

    public override void OnStateEnter(Animator animator, StateInfo info, int layer)
    {
        m_triggered = false;
        m_timer = Time.RealNow + float.Lerp(m_minMaxTime.X, m_minMaxTime.Y, Luck.Looks.NextSingle());
    }

    public override void OnStateUpdate(Animator animator, StateInfo info, int layer)
    {
        if (m_triggered || Time.RealNow <= m_timer) return;
        m_triggered = true;
        animator.SetTrigger(m_triggerName);
    }
}
