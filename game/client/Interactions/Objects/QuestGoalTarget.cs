/*
 * Offers a one-time quest action and keeps its two scene objects and its registration in step with
 * the quests. RestoreStateFrom supplies the id, the remembered state and the quests concerned;
 * after that, finishing the interaction or a quest update leads to Refresh, which works everything
 * out anew.
 */
using AV.Q4.Client.Core.InteractiveObjects.Conditions;
using AV.Q4.Server.Steps;
using Quarry.Engine;

namespace AV.Q4.Client.Core.InteractiveObjects;

/// <summary>
/// What a quest asks to be done to, once. What a main quest asks for waits until that quest is there, and then for its turn, so that
/// nobody does it for nothing. At home it stays done for good; everywhere else each visit begins anew.
/// </summary>
public sealed class QuestGoalTarget : BaseInteractiveObject
{
    [Authored(Meaning = "There until it is done")] private SceneObject? m_questTargetObject;
    [Authored(Meaning = "There from then on")] private SceneObject? m_questCompleteObject;
    [Authored(Meaning = "Whoever does it has won the place")] private bool m_isVictory;

    private int m_serverId;
    private List<QuestConfig> m_quests = [];
    private bool m_isUsed;

    /// <summary>Only of things at home that can also be done without a quest.</summary>
    private IReadOnlyMutableObject? m_memory;

    public override InteractionType interactionType => InteractionType.USE_QUEST_ITEM;

    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;
    [Dependency] private IConfigStorage<QuestConfig> questConfigs { get; set; } = null!;
    [Dependency] private IServerApi serverApi { get; set; } = null!;
    [Dependency] private LocationPayout locationPayout { get; set; } = null!;

    /// <summary>
    /// Evaluated afresh on each use. Quests not yet given become null, and OfType drops them.
    /// </summary>
    private IEnumerable<IReadOnlyQuestState> givenQuests =>
        m_quests.Select(q => gameState.readOnlyQuests.TryFindState(q.id, out var given) ? given : null).OfType<IReadOnlyQuestState>();

    public override IInteraction StartInteraction() => interactionFactory.CreateSlowInteraction(this, OnInteractionFinished);

    public override void OnInteractionFinished()
    {
        // Set before anyone is notified, so a Refresh set off by a quest update meanwhile already
        // sees the object as used.
        m_isUsed = true;
        if (m_memory != null) serverApi.SetStateOnMutableObject(m_memory, true);
        NotifyInteractionCompleted();
        if (m_isVictory) locationPayout.Win();
        Refresh();
    }

    public override void RestoreStateFrom(int serverId, IReadOnlyLocationState state)
    {
        // Must come first, since IsAboutThis compares the quest steps with this id.
        m_serverId = serverId;
        m_isUsed = state.TryGetMutableObject(serverId, out m_memory) && m_memory!.isMutated;
        m_quests = [.. questConfigs.GetConfigs().Where(q => q.steps!.Exists(IsAboutThis))];
        Refresh();
    }

    /// <summary>What a quest wants before this, unless another quest wants this now.</summary>
    public IReadOnlyQuestStep? FindEarlierStep()
    {
        // Null means either that nobody asks for this or that it is due now. Otherwise the first
        // asking quest names the step to do before.
        var asking = givenQuests.Where(IsAsking).ToList();
        return asking.Exists(q => q.GetDueSteps().Any(IsAboutThis)) ? null : asking.FirstOrDefault()?.GetDueSteps().First();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        interactionConditions = [.. interactionConditions, new QuestTurnCondition { target = this }];
        gameState.readOnlyQuests.QuestsUpdated += OnQuestsUpdated;
        // A starting look only; Refresh corrects it once the saved state is known.
        Show(isComplete: false);
    }

    protected override void OnDestroy() => gameState?.readOnlyQuests.QuestsUpdated -= OnQuestsUpdated;

    private void OnQuestsUpdated(bool isSaveRequired) => Refresh();

    private void Refresh()
    {
        var given = givenQuests.ToList();
        var isDue = given.Exists(q => q.GetDueSteps().Any(IsAboutThis));
        var isTooEarly = given.Count == 0 && m_quests.Exists(q => q.questType == QuestType.MAIN);
        // Quests given and none still asking: at home that alone marks it done, even if m_isUsed
        // is false.
        var isDoneForGood = gameState.currentLocationId == LocationUtils.HOME_LOCATION_ID && given.Count > 0 && !given.Exists(IsAsking);
        // A due step overrides earlier use, so a later quest can ask for the same object again.
        var isDone = !isDue && (m_isUsed || isDoneForGood);
        Show(isDone);
        // Example: a main quest names this object but isn't given. No quest is given, so it is too
        // early: the target is shown but can't be used. Once the quest is given it is registered,
        // even if its step isn't due, and the turn is left to the condition added in OnCreated.
        var canBeUsed = Enabled && !isDone && !isTooEarly;
        // Acts only on a change, so the object is never registered or unregistered twice in a row
        // here.
        if (canBeUsed == interactionManager.HasInteractiveObject(this)) return;
        if (canBeUsed) interactionManager.RegisterInteractiveObject(this);
        else interactionManager.UnregisterInteractiveObject(this);
    }

    private bool IsAsking(IReadOnlyQuestState quest) => quest.readOnlySteps.Any(s => !s.isCompleted && IsAboutThis(s));

    private bool IsAboutThis(IReadOnlyQuestStep step) =>
        step is FinishInteractionStep use && use.locationId == gameState.currentLocationId && use.objectId == m_serverId;

    private bool IsAboutThis(IQuestStepConfig step) =>
        step is FinishInteractionStepConfig use && use.locationId == gameState.currentLocationId && use.serverId == m_serverId;

    private void Show(bool isComplete)
    {
        m_questTargetObject?.SetActive(!isComplete);
        m_questCompleteObject?.SetActive(isComplete);
    }
}
