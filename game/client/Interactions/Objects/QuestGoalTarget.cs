using AV.Q4.Server.Steps;
using Quarry.Engine;

namespace AV.Q4.Client.Core.InteractiveObjects;

/// <summary>
/// What a quest asks to be done to, once. At home it stays done for good, and what a main quest asks for waits until that quest is there.
/// Everywhere else each visit begins anew.
/// </summary>
public sealed class QuestGoalTarget : BaseInteractiveObject
{
    [Authored(Meaning = "There until it is done")] private SceneObject? m_questTargetObject;
    [Authored(Meaning = "There from then on")] private SceneObject? m_questCompleteObject;

    public override InteractionType interactionType => InteractionType.USE_QUEST_ITEM;

    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;
    [Dependency] private IConfigStorage<QuestConfig> questConfigs { get; set; } = null!;

    public override IInteraction StartInteraction() => interactionFactory.CreateSlowInteraction(this, OnInteractionFinished);

    public override void OnInteractionFinished()
    {
        NotifyInteractionCompleted();
        interactionManager.UnregisterInteractiveObject(this);
        Show(isComplete: true);
    }

    public override void RestoreStateFrom(int serverId, IReadOnlyLocationState state)
    {
        if (gameState.currentLocationId != LocationUtils.HOME_LOCATION_ID) return;
        if (questConfigs.GetConfigs().FirstOrDefault(q => q.steps!.Exists(IsAboutThis)) is not { } quest) return;
        var isGiven = gameState.readOnlyQuests.TryFindState(quest.id, out var given);
        var isDone = isGiven && given!.readOnlySteps.OfType<FinishInteractionStep>().First(s => s.objectId == serverId).isCompleted;
        if (isDone || (!isGiven && quest.questType == QuestType.MAIN)) interactionManager.UnregisterInteractiveObject(this);
        Show(isDone);

        bool IsAboutThis(IQuestStepConfig step) =>
            step is FinishInteractionStepConfig use && use.locationId == LocationUtils.HOME_LOCATION_ID && use.serverId == serverId;
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        Show(isComplete: false);
    }

    private void Show(bool isComplete)
    {
        m_questTargetObject?.SetActive(!isComplete);
        m_questCompleteObject?.SetActive(isComplete);
    }
}
