/*
 * Reports from inside animator states when one is entered, left or has reached a set moment. The
 * behaviours look up the StateMachineEventTranslator on the animator's object and call it, and it
 * raises the matching event for whoever listens.
 */
using Ambervale.Lodestar.Services.Logger;
using Quarry.Engine;
using Quarry.Engine.Animation;

namespace Ambervale.Lodestar.MVVM.Views.Avatar;

/// <summary>Tells when the avatar is back at its default movement, and when it leaves it.</summary>
public sealed class DefaultAnimationStartStateMachineEventSender : StateBehaviour
{
    [Authored] private bool m_onEnter;
    [Authored] private bool m_onExit;

    public override void OnStateEnter(Animator animator, StateInfo info, int layer)
    {
        // Without a translator the call is dropped silently, while the two other behaviours log an
        // error.
        if (m_onEnter) animator.GetComponent<StateMachineEventTranslator>()?.DefaultEventStartEvent();
    }

    public override void OnStateExit(Animator animator, StateInfo info, int layer)
    {
        if (m_onExit) animator.GetComponent<StateMachineEventTranslator>()?.DefaultEventEndEvent();
    }
}

/// <summary>Puts something into the avatar's hands, or away, at a moment of the state.</summary>
public sealed class ActivateItem : StateBehaviour
{
    [Authored] private string m_itemKey = "";
    [Authored(Meaning = "Share of the state's clip")] private float m_time;
    [Authored] private bool m_state;

    /// <summary>
    /// Keeps the event to one for each entry, since updates go on after the moment has passed.
    /// </summary>
    private bool m_done;

    public override void OnStateEnter(Animator animator, StateInfo info, int layer) => m_done = false;

    public override void OnStateUpdate(Animator animator, StateInfo info, int layer)
    {
        // The comparison is strict: with 0.5 set, an update at exactly 0.5 does nothing and the
        // next later one fires. A state left earlier sends nothing.
        if (m_done || info.Time <= m_time) return;
        m_done = true;
        if (animator.GetComponent<StateMachineEventTranslator>() is { } translator) translator.TranslateActivateItemEvent(m_itemKey, m_state);
        else LogService.LogError("Event receiver not find", nameof(ActivateItem));
    }
}

public sealed class NotifyOnAnimExit : StateBehaviour
{
    public override void OnStateExit(Animator animator, StateInfo info, int layer)
    {
        if (animator.GetComponent<StateMachineEventTranslator>() is { } translator) translator.TranslateAnimExit(info.PathHash);
        else LogService.LogError("Event receiver not found", nameof(NotifyOnAnimExit));
    }
}
