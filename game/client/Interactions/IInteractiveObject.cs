using System.Numerics;
using AV.Q4.Client.Core.InteractiveObjects.Conditions;
using Quarry.Engine;

namespace AV.Q4.Client.Core.InteractiveObjects;

/// <summary>Something that the player can use.</summary>
public interface IInteractiveObject
{
    event Action? InteractionCompleted;

    InteractionType interactionType { get; }

    /// <summary>May be selected now.</summary>
    bool isReadyForInteract { get; }

    /// <summary>Where it is used; all distances are measured to here.</summary>
    Vector3 pos { get; }

    /// <summary>What the highlight on the ground and the sign above belong to.</summary>
    Transform highlightParent { get; }

    Vector3? highlightOffset { get; }

    Vector3 indicatorOffset { get; }

    bool isEnabledHighlight { get; }

    /// <summary>Within it the object can be selected.</summary>
    float interactionAvailableDistance { get; }

    /// <summary>Within it the interaction can start.</summary>
    float interactionStartDistance { get; }

    bool needShowRequiredItem { get; }

    List<BaseInteractiveObjectCondition> interactionConditions { get; set; }

    IInteraction StartInteraction();

    void InterruptInteraction();

    void OnInteractionFinished();
}
