/*
 * Connects a nest to the player's interactions and collects its reward. StartInteraction tells the
 * server that destroying has begun and returns a slow interaction, which ends in
 * OnInteractionCompleted; the nest's Cleared event leads to OnHiveCleared instead. Both ways
 * report completion, unregister the object and go through TakeReward. HiveObject must have
 * restored its state first, which isReadyForInteract checks.
 */
using AV.Q4.Client.Core.InteractiveObjects;
using Quarry.Engine;

namespace AV.Q4.Client.Core.Hive;

/// <summary>Lets the player destroy a nest, and gives him what was in it, also when it emptied by itself.</summary>
public sealed class HiveInteraction : BaseInteractiveObject
{
    private HiveObject m_hiveObject = null!;

    public override InteractionType interactionType => InteractionType.DESTROY_HIVE;

    public override bool isReadyForInteract => m_hiveObject.isInitialized;

    public int serverId => m_hiveObject.serverId;

    [Dependency] private IServerApi serverApi { get; set; } = null!;

    public override void RestoreStateFrom(int serverId, IReadOnlyLocationState state)
    {
        // A container already opened has given its reward, so the nest is no longer offered.
        if (state.TryGetContainer(serverId, out var container) && container!.containerState == ContainerState.OPENED)
        {
            interactionManager.UnregisterInteractiveObject(this);
        }
    }

    public override IInteraction StartInteraction()
    {
        // Generation is asked for at the start and not awaited, so it can run during the slow
        // interaction. The container state is null until the nest is initialized.
        if (m_hiveObject.containerState!.contentState != ContentGenerationState.READY) serverApi.GenerateContainerContent(serverId).Forget(this);
        serverApi.StartHiveDestroying(serverId);
        return interactionFactory.CreateSlowInteraction(this, OnInteractionCompleted);
    }

    public override void InterruptInteraction() => serverApi.InterruptHiveDestroying(serverId);

    protected override void OnCreated()
    {
        base.OnCreated();
        m_hiveObject = GetComponent<HiveObject>()!;
        this.CheckNotNull(m_hiveObject);
        m_hiveObject.Cleared += OnHiveCleared;
    }

    protected override void OnDestroy()
    {
        if (m_hiveObject != null) m_hiveObject.Cleared -= OnHiveCleared;
    }

    private void OnInteractionCompleted()
    {
        NotifyInteractionCompleted();
        interactionManager.UnregisterInteractiveObject(this);
        serverApi.FinishHiveDestroying(serverId);
        TakeReward().Forget(this);
    }

    /// <summary>
    /// Unlike OnInteractionCompleted this sends no FinishHiveDestroying, because the nest emptied
    /// and was not destroyed.
    /// </summary>
    private void OnHiveCleared()
    {
        NotifyInteractionCompleted();
        interactionManager.UnregisterInteractiveObject(this);
        TakeReward().Forget(this);
    }

    private async Task TakeReward()
    {
        // The reward is held after the opening has completed; if that fails, the next line is not
        // reached.
        await serverApi.OpenContainer(serverId);
        serverApi.HoldContainerReward(serverId);
    }
}
