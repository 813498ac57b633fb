/*
 * Represents an item that can be picked up. RestoreStateFrom connects it to its model and hides it
 * if it was taken before; StartInteraction begins a fast or slow pickup, and both end in
 * OnInteractionFinished, which retires the object, tells the server and shows the item in the
 * container panel.
 */
using AV.Q4.Client.Core.InteractiveObjects;
using Quarry.Engine;

namespace AV.Q4.Client.Core.Quest;

/// <summary>Lies there until the player picks it up.</summary>
public sealed class LocationItemView : BaseInteractiveObject
{
    private static readonly ILog m_log = new Log<LocationItemView>();

    [Authored(Meaning = "Picked up in passing")] private bool m_isFastInteraction;
    [Authored(Meaning = "What is seen of it")] private SceneObject? m_graphicObject;

    public override InteractionType interactionType => InteractionType.PICKUP_ITEM;

    public IReadOnlyLocationItem? locationItemModel { get; private set; }

    public bool isPicked { get; private set; }

    [Dependency] private IServerApi serverApi { get; set; } = null!;
    [Dependency] private IWindowManager windowManager { get; set; } = null!;

    public override void RestoreStateFrom(int serverId, IReadOnlyLocationState state)
    {
        if (state.TryGetLocationItem(serverId, out var item))
        {
            locationItemModel = item;
            // Sets both cases, so a restore can also show the item again.
            m_graphicObject?.SetActive(!item!.isTaken);
            if (item!.isTaken) interactionManager.UnregisterInteractiveObject(this);
        }
        else m_log.Error($"Can't find location item #{serverId}", this);
    }

    public override IInteraction StartInteraction() => m_isFastInteraction
        ? interactionFactory.CreateFastInteraction(this, OnInteractionFinished)
        : interactionFactory.CreateSlowInteraction(this, OnInteractionFinished);

    public override void OnInteractionFinished()
    {
        NotifyInteractionCompleted();
        isPicked = true;
        interactionManager.UnregisterInteractiveObject(this);
        // Hidden without waiting for the server's answer.
        m_graphicObject?.SetActive(false);
        // An item whose state was never restored still disappears, but there is nothing to report
        // to the server or to show.
        if (locationItemModel == null) return;
        serverApi.PickupLocationItem(locationItemModel);
        windowManager.FindWindow<ContainerPanel>()?.OpenAsync(locationItemModel);
    }
}
