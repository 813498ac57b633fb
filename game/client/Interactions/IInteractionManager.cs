namespace AV.Q4.Client.Core.InteractiveObjects;

public enum InteractionState
{
    NO_INTERACTIONS_AVAILABLE,

    /// <summary>Selected, but still too far away to start.</summary>
    INTERACTION_AVAILABLE,
    CAN_START_INTERACTION,
    INTERACTION_IN_PROGRESS,

    /// <summary>The last one ended, was refused or was broken off. Stays until the next try.</summary>
    FINISHED_INTERACTION,
}

/// <summary>Knows what the player can use now, and what he is using.</summary>
public interface IInteractionManager
{
    event Action<IInteractiveObject>? Registered;
    event Action<IInteractiveObject>? Unregistered;

    InteractionState state { get; }

    InteractionType interactionType { get; }

    IInteraction? interaction { get; }

    bool TryStartInteraction();

    /// <summary>Whether nothing is running any more.</summary>
    bool TryToInterrupt();

    void UpdateState();

    void RegisterInteractiveObject(IInteractiveObject interactiveObject);

    void UnregisterInteractiveObject(IInteractiveObject interactiveObject);

    bool HasInteractiveObject(IInteractiveObject interactiveObject);

    IInteractiveObject? GetNearestByType(InteractionType type);
}

public interface INearestInteractiveObjectProvider
{
    event Action? InteractiveObjectChanged;

    /// <summary>The one that would be used now.</summary>
    IInteractiveObject? interactiveObject { get; }
}
