/*
 * Holds three components around the use of an interactive object. The goal target swaps its two
 * scene objects and withdraws itself once its slow interaction finishes. The other two listen for
 * the completion of a neighbour: the marker sends its id to the server API, and the callback
 * raises authored events. Both depend on the neighbour calling NotifyInteractionCompleted.
 */
using Quarry.Engine;

namespace AV.Q4.Client.Core.InteractiveObjects;

/// <summary>What a quest asks to be done to, once.</summary>
public sealed class QuestGoalTarget : BaseInteractiveObject
{
    [Authored(Meaning = "There until it is done")] private SceneObject? m_questTargetObject;
    [Authored(Meaning = "There from then on")] private SceneObject? m_questCompleteObject;

    public override InteractionType interactionType => InteractionType.USE_QUEST_ITEM;

    public override IInteraction StartInteraction() => interactionFactory.CreateSlowInteraction(this, OnInteractionFinished);

    public override void OnInteractionFinished()
    {
        // Listeners hear of it while the object is still registered and still looks undone.
        NotifyInteractionCompleted();
        interactionManager.UnregisterInteractiveObject(this);
        Show(isComplete: true);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        Show(isComplete: false);
    }

    private void Show(bool isComplete)
    {
        // Either object may be left unset; the two are always switched in opposite directions.
        m_questTargetObject?.SetActive(!isComplete);
        m_questCompleteObject?.SetActive(isComplete);
    }
}

/// <summary>Tells the quests when the object beside it was used.</summary>
public sealed class QuestInteractiveMarker : KeelBehaviour
{
    private IInteractiveObject? _interaction;
    private int _serverId;

    [Dependency] private IServerApi serverApi { get; set; } = null!;

    protected override void OnCreated()
    {
        _interaction = GetComponent<IInteractiveObject>();
        // Read once, so a later change of the id isn't noticed.
        _serverId = GetComponent<SynchronizableObjectId>()?.serverId ?? SynchronizableObjectId.ID_NOT_SET;
        this.CheckNotNull(_interaction);
        if (_interaction != null) _interaction.InteractionCompleted += OnInteractionCompleted;
    }

    protected override void OnDestroy()
    {
        // Matches the subscription in OnCreated, so the neighbour keeps no reference to a
        // destroyed marker.
        if (_interaction != null) _interaction.InteractionCompleted -= OnInteractionCompleted;
    }

    private void OnInteractionCompleted() => serverApi.UpdateQuestInteractions(_serverId);
}

/// <summary>Lets authors attach something to the use of the object beside it.</summary>
public sealed class InteractiveObjectCallback : Component
{
    [Authored] private AuthoredEvents m_onInteractionCompleted = new();

    private IInteractiveObject? m_interactiveObject;

    protected override void OnWake()
    {
        // Has to run before OnEnable, which subscribes nothing while this field is null.
        m_interactiveObject = GetComponent<IInteractiveObject>();
        this.CheckNotNull(m_interactiveObject);
    }

    protected override void OnEnable()
    {
        if (m_interactiveObject != null) m_interactiveObject.InteractionCompleted += m_onInteractionCompleted.Invoke;
    }

    protected override void OnDisable()
    {
        // Pairs with OnEnable; otherwise each new enabling would add another call per use.
        if (m_interactiveObject != null) m_interactiveObject.InteractionCompleted -= m_onInteractionCompleted.Invoke;
    }
}
