/*
 * Lets the player look at something from a fixed point. Using the point ends in its completion
 * callback, which starts the exploration on the component beside it. That component tells its
 * listeners, hands itself to the explore panel and switches the gameplay state; EndExplore later
 * tells the listeners again and restores the default state.
 */
using AV.Q4.Client.Gameplay;
using Quarry.Engine;

namespace AV.Q4.Client.Core.InteractiveObjects;

/// <summary>From here one can look at something.</summary>
public sealed class InteractiveExploreWaterfallPoint : BaseInteractiveObject
{
    private ExploreWaterfallObject m_exploreObject = null!;

    public override InteractionType interactionType => InteractionType.EXPLORE_POINT;

    public override IInteraction StartInteraction() => interactionFactory.CreateFastInteraction(this, OnInteractionCompleted);

    protected override void OnCreated()
    {
        base.OnCreated();
        // The explore component must sit on the same object, since OnInteractionCompleted calls it
        // without a null test.
        m_exploreObject = GetComponent<ExploreWaterfallObject>()!;
        this.CheckNotNull(m_exploreObject);
    }

    private void OnInteractionCompleted()
    {
        NotifyInteractionCompleted();
        m_exploreObject.StartExplore();
    }
}

public sealed class ExploreWaterfallObject : KeelBehaviour, IExploredObject
{
    private IInteractionListener[] m_interactionListeners = [];

    [Dependency] private IGameplayStateMachine gameplayStateMachine { get; set; } = null!;
    [Dependency] private IWindowManager windowManager { get; set; } = null!;

    public void StartExplore()
    {
        foreach (var listener in m_interactionListeners) listener.OnStartInteraction();
        // Without an explore panel this step is skipped, yet the state still switches.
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
        // Until this runs the array is empty, so starting or ending an exploration reaches no
        // listener.
        m_interactionListeners = [.. Object.Components.OfType<IInteractionListener>()];
        foreach (var listener in m_interactionListeners) listener.OnInitialize();
    }
}
