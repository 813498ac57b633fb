/*
 * Plays an attack clip on entry and swaps it at random intervals, keeping the due time on the
 * machine because the state asset is shared.
 */
using Quarry.Engine;

namespace AV.Q4.Client.Core.Animation.BakedStateMachine;

/// <summary>Works on a barricade, every now and then in another way.</summary>
public sealed class AttackBakedState : BaseBakedState
{
    [Authored] private float m_minChangeAnimationDelay = 0.5f;
    [Authored] private float m_maxChangeAnimationDelay = 1.5f;

    public override void OnEnter(BakedAnimStateMachine machine)
    {
        base.OnEnter(machine);
        PlanChange(machine);
    }

    public override void OnUpdate(BakedAnimStateMachine machine)
    {
        machine.agentMovement.UpdateStateRotation();
        if (Time.Now < machine.delayingTimestamp) return;
        SetRandomAnimation(machine);
        PlanChange(machine);
    }

    /// <summary>
    /// With the default delays and a draw of 0.25, a change planned at 10 falls due at 10.75.
    /// </summary>
    private void PlanChange(BakedAnimStateMachine machine) =>
        machine.delayingTimestamp = Time.Now + Between(m_minChangeAnimationDelay, m_maxChangeAnimationDelay);
}
