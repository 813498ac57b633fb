/*
 * Waits the set delay after a call to Invoke, then fires the authored event.
 */
using Quarry.Engine;

namespace AV.Q4.Client.Core;

/// <summary>Passes an event on, a while later.</summary>
public sealed class EventInvokeComponent : Component
{
    [Authored(Meaning = "Seconds of real time")] private float m_delay;
    [Authored] private bool m_onceComplete;
    [Authored] private AuthoredEvents m_event = new();

    private bool m_isComplete;

    [AuthoredAction]
    public void Invoke()
    {
        if (!m_isComplete) InvokeLater().Forget(this);
    }

    private async Task InvokeLater()
    {
        await Wait.RealSeconds(m_delay, this);
        m_event.Invoke();
        // Combined with or, so a completed state stays completed; from then on Invoke does
        // nothing.
        m_isComplete |= m_onceComplete;
    }
}
