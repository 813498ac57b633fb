/*
 * Gives two box triggers their effects, both driven by the base class's regular check.
 * BuildingTrigger also checks whenever the gameplay state changes, and QuestTrigger reports each
 * entry under the id it was given.
 */
using AV.Q4.Client.Gameplay;
using Quarry.Engine;

namespace AV.Q4.Client.Core.Triggers;

/// <summary>Takes the roof off while the player is inside and in control.</summary>
public sealed class BuildingTrigger : BoxTrigger
{
    [Authored] private SceneObject m_roof = null!;

    [Dependency] private IGameplayStateMachine gameplayStateMachine { get; set; } = null!;

    protected override void OnCreated()
    {
        base.OnCreated();
        // Without this the roof would wait for the next timed check, half a second by default,
        // when a state begins or ends.
        gameplayStateMachine.StateChanged += UpdateTrigger;
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        if (gameplayStateMachine != null) gameplayStateMachine.StateChanged -= UpdateTrigger;
    }

    /// <summary>
    /// Any other state counts as having left, so the roof comes back even if the player still
    /// stands inside.
    /// </summary>
    protected override bool IsPlayerInside() => gameplayStateMachine.currentGameplayType == GameplayStateType.DEFAULT && base.IsPlayerInside();

    protected override void OnPlayerEntered() => m_roof.SetActive(false);

    protected override void OnPlayerExit() => m_roof.SetActive(true);
}

/// <summary>Tells the quests that the player has come here.</summary>
public sealed class QuestTrigger : BoxTrigger, IRuntimeLocationObject
{
    private int m_serverId;

    [Dependency] private IServerApi serverApi { get; set; } = null!;

    /// <summary>
    /// Has to come before the player enters, or the server is told 0.
    /// </summary>
    public void RestoreStateFrom(int serverId, IReadOnlyLocationState state) => m_serverId = serverId;

    protected override void OnPlayerEntered() => serverApi.InvokeQuestTrigger(m_serverId);
}
