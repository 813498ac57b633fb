/*
 * Puts the game into exploring mode for one object and takes it out again. StartExplore and
 * EndExplore form a pair that share the listeners gathered in OnCreated.
 */
using AV.Q4.Client.Gameplay;

namespace AV.Q4.Client.Core.InteractiveObjects;

public sealed class ExploreWaterfallObject : KeelBehaviour, IExploredObject
{
    private IInteractionListener[] m_interactionListeners = [];

    [Dependency] private IGameplayStateMachine gameplayStateMachine { get; set; } = null!;
    [Dependency] private IWindowManager windowManager { get; set; } = null!;

    public void StartExplore()
    {
        foreach (var listener in m_interactionListeners) listener.OnStartInteraction();
        // The panel learns its object before the state changes, so whatever reacts to EXPLORING
        // finds it set.
        windowManager.FindWindow<ExplorePanel>()?.SetExploredObject(this);
        gameplayStateMachine.SwitchTo(GameplayStateType.EXPLORING);
    }

    public void EndExplore()
    {
        foreach (var listener in m_interactionListeners) listener.OnEndInteraction();
        gameplayStateMachine.SwitchTo(GameplayStateType.DEFAULT);
    }

    protected override void OnCreated()
    {
        // Gathered once, so a listener component added later hears nothing.
        m_interactionListeners = [.. Object.Components.OfType<IInteractionListener>()];
        foreach (var listener in m_interactionListeners) listener.OnInitialize();
    }
}
