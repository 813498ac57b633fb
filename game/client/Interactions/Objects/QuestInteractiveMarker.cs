/*
 * Reports each completed use of the neighbouring interactive object to the server API, under the
 * id read at creation. It listens from creation until destruction.
 */
namespace AV.Q4.Client.Core.InteractiveObjects;

/// <summary>Tells the quests when the object beside it was used.</summary>
public sealed class QuestInteractiveMarker : KeelBehaviour
{
    private IInteractiveObject? _interaction;
    private int _serverId;

    [Dependency] private IServerApi serverApi { get; set; } = null!;

    protected override void OnCreated()
    {
        _interaction = GetComponent<IInteractiveObject>();
        // Without an id component, ID_NOT_SET is what gets sent.
        _serverId = GetComponent<SynchronizableObjectId>()?.serverId ?? SynchronizableObjectId.ID_NOT_SET;
        this.CheckNotNull(_interaction);
        if (_interaction != null) _interaction.InteractionCompleted += OnInteractionCompleted;
    }

    protected override void OnDestroy()
    {
        if (_interaction != null) _interaction.InteractionCompleted -= OnInteractionCompleted;
    }

    private void OnInteractionCompleted() => serverApi.UpdateQuestInteractions(_serverId);
}
