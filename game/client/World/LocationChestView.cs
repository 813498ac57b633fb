/*
 * Lets the player search a container of the location once. RestoreStateFrom ties the view to its
 * server state and retires it if that is already open. StartInteraction requests content that
 * isn't generated yet and starts a slow interaction; when this ends, Open asks the server to open
 * the container and reads its state again. Success holds the reward, plays sound and animation and
 * ends in the container panel, while lack of space makes the chest available again.
 */
using AV.Q4.Client.Core.InteractiveObjects;
using Quarry.Engine;
using Quarry.Engine.Animation;

namespace AV.Q4.Client.Core.Chests;

/// <summary>Something to search, once. What is in it is drawn when the player begins.</summary>
public sealed class LocationChestView : BaseInteractiveObject
{
    private static readonly ILog m_log = new Log<LocationChestView>();

    [Authored] private InteractionType m_interactionType = InteractionType.OPEN_CONTAINER;
    [Authored(Meaning = "How it sounds when it opens")] private ChestViewType m_looks;
    [Authored(Meaning = "Opens it for the eye")] private ClipPlayer? m_endInteractionAnimation;

    public override InteractionType interactionType => m_interactionType;

    /// <summary>
    /// A container not yet restored counts as not opened, because null differs from OPENED.
    /// </summary>
    public override bool needShowRequiredItem =>
        m_interactionType != InteractionType.OPEN_CONTAINER && readOnlyContainer?.containerState != ContainerState.OPENED;

    public IReadOnlyLocationContainer? readOnlyContainer { get; private set; }

    [Dependency] private IWindowManager windowManager { get; set; } = null!;
    [Dependency] private IServerApi serverApi { get; set; } = null!;
    [Dependency] private IAudioSystem audioSystem { get; set; } = null!;
    [Dependency] private ISoundEventsProvider soundEventsProvider { get; set; } = null!;

    public override void RestoreStateFrom(int serverId, IReadOnlyLocationState state)
    {
        if (!state.TryGetContainer(serverId, out var container))
        {
            m_log.Error($"Can't find container state #{serverId}", this);
            return;
        }
        readOnlyContainer = container;
        if (container!.containerState != ContainerState.OPENED) return;
        interactionManager.UnregisterInteractiveObject(this);
        m_endInteractionAnimation?.Play();
    }

    public override IInteraction StartInteraction()
    {
        // Without a container the pattern fails and nothing is requested. The request isn't
        // awaited, so the interaction starts at once.
        if (readOnlyContainer is { contentState: ContentGenerationState.NOT_GENERATED } container)
        {
            serverApi.GenerateContainerContent(container.serverId).Forget(this);
        }
        return interactionFactory.CreateSlowInteraction(this, OnSlowInteractionFinished);
    }

    private void OnSlowInteractionFinished() => Open().Forget(this);

    private async Task Open()
    {
        // Taken out before the await, so that the chest can't be started again while the server
        // answers. Only the branch for lack of space puts it back.
        interactionManager.UnregisterInteractiveObject(this);
        if (readOnlyContainer is not { } container) return;
        await serverApi.OpenContainer(container.serverId);
        // Content that is ready in a container that still isn't open is taken to mean that the
        // inventory has no room.
        if (container is { containerState: not ContainerState.OPENED, contentState: ContentGenerationState.READY })
        {
            windowManager.FindWindow<ToastPanel>()?.ShowNoFreeSpaceInInventory();
            interactionManager.RegisterInteractiveObject(this);
            return;
        }
        serverApi.HoldContainerReward(container.serverId);
        NotifyInteractionCompleted();
        if (soundEventsProvider.GetChestSoundEvent(m_looks) is { } sound) audioSystem.PlayOneShot(sound, pos);
        if (m_endInteractionAnimation is { } animation)
        {
            animation.Play();
            // The panel waits until the lid has finished moving; without an animation it opens at
            // once.
            await Wait.Until(() => !animation.IsPlaying, this);
        }
        windowManager.FindWindow<ContainerPanel>()?.OpenAsync(container.rewardsIdCountPair);
    }
}
