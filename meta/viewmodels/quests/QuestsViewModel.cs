/*
 * Keeps the quest collections that are shown and claimed from, and ties the intent commands to
 * their handlers. Batches added to the model's slots pass through OnDailyQuestAddRange or
 * OnSingleQuestAddRange, where AddOrReplaceIfEventQuest uses the config to pick out event quests
 * and fill m_eventQuests. Single quests are cloned into m_singleQuests unless m_eventQuests holds
 * their id, while daily ones stay in the model's own dictionary. FindEventQuests repeats the event
 * check over all slots when configs load or change.
 */
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.CombineSubscriptionServices;
using Ambervale.Lodestar.Services.Logger;
using Ambervale.Lodestar.Services.Network;
using Quarry.Engine.Reactive;
using R3;

namespace Ambervale.Lodestar.MVVM.ViewModels;

/// <summary>
/// All quests of the hub: daily ones, single ones, and those of events, which can be either. Servers count them and say when
/// they are done; this passes on what the player claims and what the host game reports.
/// </summary>
public sealed partial class QuestsViewModel : ViewModel
{
    private const string LOG_SENDER = nameof(QuestsViewModel);

    private readonly IConfigService m_configService;
    private readonly ICommandHandler m_commandHandler;
    private readonly ICommandFactory m_commandFactory;
    private readonly IErrorHandlingService m_errorHandlingService;
    private readonly IAnalyticsService m_analyticsService;
    private readonly ICombineSubscriptionService m_combineSubscriptionService;
    private readonly ReactiveDictionary<string, QuestModel> m_singleQuests = [];
    /// <summary>
    /// Keyed by quest id and fed from both the daily and the single slots, so the two kinds must
    /// not share an id: one would replace or remove the other's entry.
    /// </summary>
    private readonly ReactiveDictionary<string, EventQuestModel> m_eventQuests = [];

    public QuestsViewModel(
        IModel model, IConfigService configService, ICommandHandler commandHandler, ICommandFactory commandFactory,
        IErrorHandlingService errorHandlingService, IAnalyticsService analyticsService,
            ICombineSubscriptionService combineSubscriptionService) : base(model)
    {
        (m_configService, m_commandHandler, m_commandFactory) = (configService, commandHandler, commandFactory);
        (m_errorHandlingService, m_analyticsService, m_combineSubscriptionService) =
            (errorHandlingService, analyticsService, combineSubscriptionService);

        model.singleQuestsSlots.ObserveAddRange().Subscribe(batch => OnSingleQuestAddRange(batch.Items));
        model.dailyQuestsSlots.ObserveAddRange().Subscribe(batch => OnDailyQuestAddRange(batch.Items));

        claimDailyQuestReward.Subscribe(ClaimDailyQuestRewardAction);
        claimQuestReward.Subscribe(ClaimSingleQuestRewardAction);
        claimDailyEventQuestReward.Subscribe(ClaimDailyEventQuestRewardAction);
        claimQuestExperienceReward.Subscribe(_ => ClaimQuestExperienceRewardAction());
        claimAdProgressbarReward.Subscribe(_ => ClaimAdProgressbarReward());
        updateDailyQuestProgress.Subscribe(report => UpdateDailyQuestProgressAction(report.Id, report.Progress));
        updateEventQuestProgress.Subscribe(report => UpdateEventQuestProgressAction(report.Id, report.Progress));

        // Finished quests are watched only once analytics is ready. Take(1) keeps a repeated ready
        // signal from adding a second subscription, which would report each finished quest twice.
        analyticsService.isAnalyticsReady.Where(isReady => isReady).Take(1)
            .Subscribe(_ => dailyQuests.ObserveAddRange().Subscribe(batch => ReportFinished(batch.Items)));
        // Runs for false as well. While a config is missing, GetConfigs gives an empty list, and
        // the search changes nothing.
        configService.isAllConfigsLoaded.Subscribe(_ => FindEventQuests());
        configService.onConfigsUpdated.Subscribe(_ => FindEventQuests());
    }

    /// <summary>Unix seconds at which new daily quests come.</summary>
    public ReadOnlyReactiveProperty<long> dailyQuestsResetTime => model.dailyQuestsResetTime;

    public ReadOnlyReactiveProperty<int> currentQuestsExp => model.currentQuestsExp;

    /// <summary>The last point of the experience line whose reward was taken.</summary>
    public ReadOnlyReactiveProperty<int> lastRewardedQuestsExp => model.lastRewardedQuestsExp;

    /// <summary>With those of events.</summary>
    public IReadOnlyReactiveDictionary<string, QuestModel> dailyQuests => model.dailyQuestsSlots;

    /// <summary>Without those of events.</summary>
    public IReadOnlyReactiveDictionary<string, QuestModel> singleQuests => m_singleQuests;

    public IReadOnlyReactiveDictionary<string, EventQuestModel> eventQuests => m_eventQuests;

    public ReadOnlyReactiveProperty<int> maxAdvQuestProgress => model.maxAdsProgress;

    public ReadOnlyReactiveProperty<int> currentAdvQuestProgress => model.currentAdsProgress;

    /// <summary>Unix seconds from which the next advertisement counts.</summary>
    public ReadOnlyReactiveProperty<long> advQuestTimerValue => model.advProgressbarTimer;

    private void OnDailyQuestAddRange(IEnumerable<KeyValuePair<string, QuestModel>> batch)
    {
        var configs = GetConfigs(ConfigsNames.DAILY_QUESTS);
        foreach (var (id, quest) in batch)
        {
            // A null quest stands for a removal. One without a config is left as it is in the
            // model, and one that belongs to no event is put back as a clone.
            if (quest == null) m_eventQuests.Remove(id);
            else if (configs.Find(c => c.id == id) is { } config && !AddOrReplaceIfEventQuest(id, quest, config))
                model.dailyQuestsSlots[id] = quest.Clone();
        }
    }

    private void OnSingleQuestAddRange(IEnumerable<KeyValuePair<string, QuestModel>> batch)
    {
        var configs = GetConfigs(ConfigsNames.SINGLE_QUESTS);
        foreach (var (id, quest) in batch)
        {
            // A removed single quest may be in either dictionary, so both are cleared.
            if (quest == null)
            {
                m_singleQuests.Remove(id);
                m_eventQuests.Remove(id);
                continue;
            }
            AddOrReplaceIfEventQuest(id, quest, configs.Find(c => c.id == id));
            // Asks the dictionary, not the returned value, and the two can differ. An id already
            // known as an event quest stays out of m_singleQuests even if its config is missing
            // now, and an event quest whose config gives no event id is kept as a single one.
            if (!m_eventQuests.ContainsKey(id)) m_singleQuests[id] = quest.Clone();
        }
    }

    /// <summary>Only configs tell which quests belong to events, and they may come after the quests.</summary>
    private void FindEventQuests()
    {
        Find(model.dailyQuestsSlots, GetConfigs(ConfigsNames.DAILY_QUESTS));
        Find(model.singleQuestsSlots, GetConfigs(ConfigsNames.SINGLE_QUESTS));

        // Goes through the slots and not through m_singleQuests, so quests that came before their
        // config are found too.
        void Find(IEnumerable<KeyValuePair<string, QuestModel>> quests, List<QuestConfig> configs)
        {
            foreach (var (id, quest) in quests) AddOrReplaceIfEventQuest(id, quest, configs.Find(c => c.id == id));
        }
    }

    /// <returns>Whether it is one.</returns>
    private bool AddOrReplaceIfEventQuest(string id, QuestModel quest, QuestConfig? config)
    {
        // A missing config makes the left side null, which is not true either, so such a quest
        // counts as no event quest.
        if (config?.IsEventQuest() != true) return false;
        // Without an event id nothing is stored, yet the method still returns true: the result
        // tells the kind of quest, not that m_eventQuests has an entry. An existing entry is
        // replaced by a new object, not changed in place.
        if (config.GetEventId() is { } eventId) m_eventQuests[id] = new EventQuestModel(quest, eventId, config.gameId);
        return true;
    }

    private void ReportFinished(IEnumerable<KeyValuePair<string, QuestModel>> batch)
    {
        foreach (var (id, quest) in batch)
        {
            // The ?. skips null quests, which stand for removals.
            if (quest?.status == QuestSlotStatus.READY_FOR_REWARD) m_analyticsService.QuestStateChanged(false, id, QuestAnalyticsCategory.DAILY);
        }
    }

    /// <summary>
    /// An empty list in place of a missing config lets callers search it without a null check; each
    /// lookup then finds no config.
    /// </summary>
    private List<QuestConfig> GetConfigs(string name) => m_configService.GetConfig<List<QuestConfig>>(name) ?? [];

    private static void LogError(string message) => LogService.LogError(message, LOG_SENDER);
}
