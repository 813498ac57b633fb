/*
 * Chooses the ring's colour for the nearest interactive object and keeps it up to date while that
 * object is the target. For containers, Watch subscribes to the object and stores how to undo it;
 * OnTargetLost runs that when the base class drops the target. Other objects get their colour
 * once, by interaction type.
 */
using System.Numerics;
using AV.Q4.Client.Core.InteractiveObjects;
using AV.Q4.Client.Core.Chests;

namespace AV.Q4.Client.Core.UI;

/// <summary>Marks what the player would use now, and tells by its colour what it is and whether it is still full.</summary>
public sealed class InteractionTargetHighlighter : TargetHighlighter<IInteractiveObject>
{
    private static readonly ILog m_log = new Log<InteractionTargetHighlighter>();

    /// <summary>
    /// Removes the one subscription that Watch has made; null while nothing is watched.
    /// </summary>
    private Action? m_stopWatching;

    [Dependency] private INearestInteractiveObjectProvider nearestInteractiveObjectProvider { get; set; } = null!;

    protected override IInteractiveObject? FindTarget() => nearestInteractiveObjectProvider.interactiveObject;

    protected override void OnTargetFound(IInteractiveObject target)
    {
        // The base class has hidden the ring before this call, so returning leaves it hidden. It
        // doesn't ask again until the target changes.
        if (!target.isEnabledHighlight) return;
        if (IsContainer(target))
        {
            Watch(target);
            Show(highlightColorProvider.GetContainerColor(target));
        }
        else
        {
            Show(highlightColorProvider.GetInteractionColor(target.interactionType));
        }
    }

    protected override void OnTargetLost(IInteractiveObject target)
    {
        m_stopWatching?.Invoke();
        m_stopWatching = null;
    }

    /// <summary>
    /// The target's own offset replaces the ring's and isn't added to it. A parent at height 2 with
    /// an own offset of 1 puts the ring at 3; without one and with the default 0.1, at 2.1.
    /// </summary>
    protected override Vector3 GetPlace(IInteractiveObject target, Vector3 offset) =>
        target.highlightParent.Position + (target.highlightOffset ?? offset);

    private static bool IsContainer(IInteractiveObject target) =>
        target.interactionType is InteractionType.OPEN_CONTAINER or InteractionType.CHECK_CORPSE or InteractionType.OPEN_HOOD;

    private void Watch(IInteractiveObject target)
    {
        switch (target)
        {
            case LocationChestView chest:
                // The chest still gets its colour from OnTargetFound, but there is nothing to
                // follow.
                if (chest.readOnlyContainer is not { } container) return;
                // It has a name so that the stored action can remove the same handler.
                void Recolor() => Show(highlightColorProvider.GetContainerColor(chest));
                container.StateUpdated += Recolor;
                m_stopWatching = () => container.StateUpdated -= Recolor;
                break;
            case CharacterTrapView corpse:
                // The corpse remains the target when it starts to rise, so the ring stays hidden
                // until another target is found.
                corpse.ResurrectionStarted += Hide;
                m_stopWatching = () => corpse.ResurrectionStarted -= Hide;
                break;
            default:
                m_log.Error("Not supported container type", this);
                break;
        }
    }
}
