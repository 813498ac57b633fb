using Quarry.Engine;

namespace Ambervale.Lodestar.MVVM.Views.Avatar;

/// <summary>Passes on what happens inside the avatar's animator beside it.</summary>
public sealed class StateMachineEventTranslator : Component
{
    public event Action<ActivateItemEvent>? m_activateItemEvent;

    public event Action? m_defaultStateStartEvent;

    public event Action? m_defaultStateEndEvent;

    /// <summary>Carries the hash of the state that was left.</summary>
    public event Action<int>? m_onAnimExitEvent;

    public void TranslateActivateItemEvent(string _key, bool _state) => m_activateItemEvent?.Invoke(new ActivateItemEvent(_key, _state));

    public void DefaultEventStartEvent() => m_defaultStateStartEvent?.Invoke();

    public void DefaultEventEndEvent() => m_defaultStateEndEvent?.Invoke();

    internal void TranslateAnimExit(int state) => m_onAnimExitEvent?.Invoke(state);
}

/// <summary>Shows or hides one of the things that the avatar can hold.</summary>
public sealed record ActivateItemEvent(string m_itemKey, bool m_state);
