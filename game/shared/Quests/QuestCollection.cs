/*
 * Keeps the player's quests and moves them on as things happen in the game. The Update methods
 * hand their event to UpdateSteps, which offers it to the due steps of one kind; if a step
 * advanced, NotifyUpdate fetches progress, gives new quests and raises QuestsUpdated. Quests of
 * the hub come and go through RefreshAVMetaQuests instead. Initialize has to run before events
 * arrive, because it sets the game state and the config cache that fetching and giving quests
 * read.
 */
using AV.Q4.Server.AVMeta;
using AV.Q4.Server.Steps;

namespace AV.Q4.Shared.GameState
{
    public interface IReadOnlyQuestCollection
    {
        /// <summary>With whether the change must be saved.</summary>
        event Action<bool>? QuestsUpdated;

        IReadOnlyList<IReadOnlyQuestState> readOnlyStates { get; }

        bool TryFindState(string questId, out IReadOnlyQuestState? state);

        void RefreshAVMetaQuests(QuestType questType, List<MetaQuestModel> models);
    }
}

namespace AV.Q4.Server
{
    /// <summary>The player's quests: gives new ones, feeds events into their steps and says when something changed.</summary>
    public sealed class QuestCollection : IReadOnlyQuestCollection, IDisposable
    {
        /// <summary>Kinds of which a quest was finished in the running walk and still has to be counted.</summary>
        private readonly HashSet<QuestType> m_prevLoopCompletedQuestTypes = [];
        /// <summary>
        /// Filled by Initialize in storage order. While it is empty, neither main nor daily quests
        /// can be given.
        /// </summary>
        private List<QuestConfig> m_questConfigsCache = [];

        public event Action<bool>? QuestsUpdated;

        public List<QuestState> states { get; init; } = [];

        /// <summary>
        /// In UTC. The default value lies before any real day, so the first call of AddDailyQuests
        /// goes ahead.
        /// </summary>
        public DateTime prevDailyGeneration { get; set; }

        public IReadOnlyGameState? gameState { get; private set; }

        public IReadOnlyList<IReadOnlyQuestState> readOnlyStates => states;

        [Dependency] private IConfigStorage<QuestConfig> configStorage { get; set; } = null!;

        [Dependency] private IResolver<IQuestStep> questStepResolver { get; set; } = null!;

        [Dependency] private IGameSettings gameSettings { get; set; } = null!;

        [Dependency] private IRandomGenerator randomGenerator { get; set; } = null!;

        [Dependency] private ITimeProvider timeProvider { get; set; } = null!;

        /// <summary>What it adds is saved with the next save.</summary>
        public void Initialize(IReadOnlyGameState gameState)
        {
            // Must be set before ForceUpdate, as both the steps and the conditions read it.
            this.gameState = gameState;
            m_questConfigsCache = [.. configStorage.GetConfigs()];
            // Quests of the hub are left out; they get their model in RefreshAVMetaQuests.
            foreach (var state in states.Where(s => !s.type.IsMetaAV()))
            {
                // A state whose id isn't in the configs stays in the list as it is.
                if (m_questConfigsCache.Find(c => c.id == state.questId) is { } config) state.SetConfig(config);
            }
            ForceUpdate();
        }

        public void Dispose() => gameState = null;

        public void ForceUpdate()
        {
            // First, since a quest that is done by what the player has already must open the next one now: with nothing left
            // to advance, no event would ever come back here.
            FetchAllStates();
            AddAvailableQuests();
            AddDailyQuests();
        }

        /// <summary>
        /// A finished quest stays in the list and HasQuest still finds it, so it isn't given a
        /// second time. No event is raised here; that is up to the caller.
        /// </summary>
        public void AddAvailableQuests()
        {
            foreach (var config in m_questConfigsCache)
            {
                if (config.questType == QuestType.MAIN && !HasQuest(config.id) && ConditionsHelper.IsMetQuestConditions(gameState!, config))
                {
                    TryAddQuest(config, out _);
                }
            }
        }

        /// <summary>Once a day. Those that the player already has are not given again.</summary>
        public void AddDailyQuests()
        {
            var now = timeProvider.utcTime;
            // Compares calendar days, not hours: after a round at 23:50 the next one is due at
            // 00:00. A clock that was set back gives nothing.
            if (prevDailyGeneration.Date >= now.Date) return;
            var pool = m_questConfigsCache.FindAll(c => c.questType == QuestType.DAILY);
            for (var i = 0; i < gameSettings.dailyQuestsAmount && pool.Count > 0; i++)
            {
                TryAddQuest(pool[randomGenerator.GetRandom(0, pool.Count)], out _);
            }
            // Set even if nothing was added, so further calls on the same day return at once.
            prevDailyGeneration = now;
        }

        /// <summary>
        /// False both for an unknown id and for a quest that the player already has; state is null
        /// in either case.
        /// </summary>
        public bool TryAddQuest(string questId, out QuestState? state)
        {
            state = null;
            return configStorage.GetConfig(questId) is { } config && TryAddQuest(config, out state);
        }

        /// <summary>
        /// Doesn't look at the quest's conditions; whoever needs them checks them first, as
        /// AddAvailableQuests does.
        /// </summary>
        public bool TryAddQuest(QuestConfig config, out QuestState? state)
        {
            state = null;
            if (HasQuest(config.id)) return false;
            state = new QuestState(config, questStepResolver);
            // A new quest starts with what the player has already reached, so it may be complete
            // the moment it is added.
            FetchState(state);
            states.Add(state);
            return true;
        }

        public bool HasQuest(string questId) => states.Exists(s => s.questId == questId);

        public bool TryFindState(string questId, out QuestState? state) => (state = states.Find(s => s.questId == questId)) != null;

        /// <summary>
        /// Serves the interface. It differs from the one above only in the out type, so callers
        /// that hold the class must write that type out: "out var" would be ambiguous.
        /// </summary>
        public bool TryFindState(string questId, out IReadOnlyQuestState? state) => (state = states.Find(s => s.questId == questId)) != null;

        /// <summary>
        /// With ignoreIfCompleted a finished quest stays. An unknown id does nothing, and no event
        /// is raised.
        /// </summary>
        public void RemoveQuest(string questId, bool ignoreIfCompleted)
        {
            if (TryFindState(questId, out QuestState? state) && !(ignoreIfCompleted && state!.isCompleted)) states.Remove(state!);
        }

        public void FetchAllStates()
        {
            // By index, since a foreach would throw if the list changed during a fetch.
            for (var i = 0; i < states.Count; i++) FetchState(states[i]);
        }

        /// <summary>
        /// Asks all steps, also those that are done or not yet due, and drops their answers: a
        /// change made here doesn't by itself raise QuestsUpdated.
        /// </summary>
        public void FetchState(QuestState state)
        {
            foreach (var step in state.steps) step.TryFetchFromGameState(gameState!);
        }

        public void UpdateEnvironmentSteps(int environmentId, int level) =>
            UpdateSteps<UpgradeEnvironmentStep>(QuestStepType.UPGRADE_ENVIRONMENT, s => s.TryUpdate(environmentId, level));

        /// <summary>
        /// One craft feeds two kinds of steps in two walks, so QuestsUpdated can be raised twice.
        /// </summary>
        public void UpdateCraftItemsSteps(string itemId, ItemType itemType, int count)
        {
            UpdateSteps<CraftItemsStep>(QuestStepType.CRAFT_ITEMS, s => s.TryUpdate(itemId, count));
            UpdateSteps<CraftAnyItemsByType>(QuestStepType.CRAFT_ANY_ITEMS_BY_TYPE, s => s.TryUpdate(itemType, count));
        }

        /// <summary>
        /// Has no arguments because the steps read their progress from the game state. The items
        /// must be there before the call.
        /// </summary>
        public void UpdateCollectItemsSteps() =>
            UpdateSteps<CollectItemsStep>(QuestStepType.COLLECT_ITEMS, s => s.TryFetchFromGameState(gameState!));

        public void UpdateCompleteLocationSteps(int locationId, LocationDifficultType difficult)
        {
            UpdateSteps<CompleteLocationStep>(QuestStepType.LOCATION_PASS, s => s.TryUpdate(locationId, difficult));
            // A passed location can meet a condition even when no step was waiting for it, so this
            // runs whether or not something advanced.
            GiveNewQuests();
        }

        public void UpdateKillEnemiesSteps(int characterId) =>
            UpdateSteps<KillEnemiesStep>(QuestStepType.KILL_ENEMIES, s => s.TryUpdate(characterId));

        public void UpdateLocationKillEnemiesSteps(int locationId, int enemyId) =>
            UpdateSteps<KillLocationEnemiesStep>(QuestStepType.KILL_LOCATION_ENEMIES, s => s.TryUpdate(locationId, enemyId));

        /// <summary>
        /// New quests are judged by the game state's currentTutorialStep, not by the argument, so
        /// the state must have moved on before the call.
        /// </summary>
        public void UpdateTutorialSteps(TutorialStepType step)
        {
            UpdateSteps<CompleteTutorialStep>(QuestStepType.COMPLETE_TUTORIAL_STEP, s => s.TryUpdate(step));
            GiveNewQuests();
        }

        public void UpdateInvokeTriggerSteps(int locationId, int serverId) =>
            UpdateSteps<InvokeTriggerStep>(QuestStepType.INVOKE_TRIGGER, s => s.TryUpdate(locationId, serverId));

        public void UpdateFinishInteractionSteps(int locationId, int serverId) =>
            UpdateSteps<FinishInteractionStep>(QuestStepType.FINISH_INTERACTION, s => s.TryUpdate(locationId, serverId));

        public void UpdateGatherItemsSteps(string itemId, ItemType itemType, int count, ItemGatheringType gatheringType) =>
            UpdateSteps<GatherAnyItemsByTypeStep>(QuestStepType.GATHER_ANY_ITEMS_BY_TYPE, s => s.TryUpdate(itemType, count, gatheringType));

        public void UpdateWatchingAds() => UpdateSteps<WatchAdsStep>(QuestStepType.WATCH_ADS, s => s.TryUpdate());

        public void UpdateIapPurchase() => UpdateSteps<IapPurchaseStep>(QuestStepType.IAP_PURCHASE, s => s.TryUpdate());

        public void UpdateUsingAbility(int abilityId) => UpdateSteps<UseAbilityStep>(QuestStepType.USE_ABILITY, s => s.TryUpdate(abilityId));

        public void UpdateUsingItem(string itemId) => UpdateSteps<UseItemStep>(QuestStepType.USE_ITEM, s => s.TryUpdate(itemId));

        public void UpdateQuestsCompletions()
        {
            // A loop, because counting one finished quest can finish another: a completed DAILY
            // quest may close a step that counts those, and the type of that step's quest then
            // joins the set.
            while (m_prevLoopCompletedQuestTypes.Count > 0)
            {
                var questType = m_prevLoopCompletedQuestTypes.First();
                // Taken out before the walk, since UpdateSteps calls back into this method and
                // would otherwise find the same type again without end.
                m_prevLoopCompletedQuestTypes.Remove(questType);
                UpdateSteps<CompleteAnyQuestsStep>(QuestStepType.COMPLETE_ANY_QUESTS, s => s.TryUpdate(questType));
            }
        }

        public void NotifyUpdate(bool saveRequired)
        {
            // Before the event, so that listeners already see the new quests.
            ForceUpdate();
            QuestsUpdated?.Invoke(saveRequired);
        }

        /// <summary>The hub's own quests live as long as it offers them, and its progress wins.</summary>
        public void RefreshAVMetaQuests(QuestType questType, List<MetaQuestModel> models)
        {
            // A quest that the hub no longer lists gives null here, which also differs from
            // AVAILABLE. So it goes, just like one that is ready for its reward or rewarded.
            states.RemoveAll(s => s.type == questType && models.Find(m => m.id == s.questId)?.status != MetaQuestStatus.AVAILABLE);
            foreach (var model in models.Where(m => m.status == MetaQuestStatus.AVAILABLE))
            {
                // Leaves state null if the factory can't make a config from the model; the line
                // after it then does nothing.
                if (!TryFindState(model.id, out QuestState? state) && AVMetaQuestFactory.TryCreate(model, out var config))
                    TryAddQuest(config!, out state);
                // Runs for known quests as well as new ones, so each refresh brings the hub's
                // latest model to the step.
                state?.SetupMetaAV(model);
            }
            ForceUpdate();
            QuestsUpdated?.Invoke(false);
        }

        /// <summary>Some quests wait for a lesson or a place, not for the quest before them.</summary>
        private void GiveNewQuests()
        {
            var known = states.Count;
            AddAvailableQuests();
            // AddAvailableQuests only adds, so a higher count is enough to tell that something is
            // new.
            if (states.Count > known) NotifyUpdate(saveRequired: true);
        }

        /// <summary>Offers an event to all open steps of its kind.</summary>
        private void UpdateSteps<TStep>(QuestStepType kind, Func<TStep, bool> rule) where TStep : class, IQuestStep
        {
            var (isAdvanced, isSaveRequired) = (false, false);
            // By index: the hub, told about progress, may change the list.
            for (var i = 0; i < states.Count; i++)
            {
                var quest = states[i];
                // Taken before the steps see the event, so a quest counts as finished in the one
                // walk that closes it and not in later ones.
                var wasCompleted = quest.isCompleted;
                // The steps are worked out while the loop runs. If the event closes a step, the
                // ordered one behind it becomes due in the same walk and is offered the event too.
                foreach (var step in quest.GetDueSteps())
                {
                    // The cast needs the class that is resolved for this kind to be a TStep. The
                    // rule runs for every matching step, also when an earlier one has advanced,
                    // because |= doesn't skip its right side.
                    if (step.type == kind) isAdvanced |= rule((TStep)step);
                }
                isSaveRequired |= isAdvanced && !quest.type.IsMetaAV();
                if (!wasCompleted && quest.isCompleted) m_prevLoopCompletedQuestTypes.Add(quest.type);
            }
            // Before the notification below, so that quests closed by the count are done when new
            // ones are given. These inner walks may raise events of their own first.
            UpdateQuestsCompletions();
            if (isAdvanced) NotifyUpdate(isSaveRequired);
        }
    }
}
