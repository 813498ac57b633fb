using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services;
using R3;

namespace Ambervale.Lodestar.Helpers.InitialisationChain.Handlers;

/// <summary>Keeps the host informed about those quests that belong to it.</summary>
internal sealed class HostQuestReports(QuestsViewModel quests, Model model, IConfigService configs, string gameId)
{
    public void SubscribeApiListener()
    {
        quests.dailyQuests.ObserveAddRange().Subscribe(_ => ExecuteDailyQuestsUpdatedEvent());
        quests.eventQuests.ObserveAddRange().Subscribe(_ => ExecuteEventQuestsUpdatedEvent());
        quests.eventQuests.ObserveReplace().Subscribe(_ => ExecuteEventQuestsUpdatedEvent());
        // The host must stop counting for an event that is over.
        quests.eventQuests.ObserveRemove().Subscribe(_ => ExecuteEventQuestsUpdatedEvent());
        quests.singleQuests.ObserveRemove().Subscribe(_ => ExecuteEventQuestsUpdatedEvent());
        quests.singleQuests.ObserveAdd().Subscribe(_ => ExecuteEventQuestsUpdatedEvent());
        quests.singleQuests.ObserveReplace().Subscribe(_ => ExecuteEventQuestsUpdatedEvent());
        quests.onExternalQuestUpdateError.Subscribe(error =>
            LodestarAPI.events.OnQuestUpdateError(error.Id, new AVMetaErrorData(AVMetaErrorType.UPDATE_QUEST_ERROR, error.Message)));
        ExecuteDailyQuestsUpdatedEvent();
        ExecuteEventQuestsUpdatedEvent();
    }

    private void ExecuteDailyQuestsUpdatedEvent() =>
        LodestarAPI.events.OnDailyQuestUpdated(Describe(quests.dailyQuests, ConfigsNames.DAILY_QUESTS));

    /// <summary>
    /// Reports the quests of events, and the single quests that belong to no event, which the host counts in the same way.
    /// </summary>
    private void ExecuteEventQuestsUpdatedEvent() =>
        LodestarAPI.events.OnEventQuestUpdated(Describe(model.singleQuestsSlots, ConfigsNames.SINGLE_QUESTS));

    private List<MetaQuestModel> Describe(IEnumerable<KeyValuePair<string, QuestModel>> states, string configName)
    {
        var known = configs.GetConfig<List<QuestConfig>>(configName) ?? [];
        var models = new List<MetaQuestModel>();
        foreach (var (id, state) in states)
        {
            if (known.Find(c => c.id == id) is { } config && config.gameId == gameId) models.Add(Describe(id, state, config));
        }
        return models;
    }

    private static MetaQuestModel Describe(string id, QuestModel state, QuestConfig config) => new()
    {
        id = id,
        type = config.questType,
        mechanics = config.mechanics,
        progress = state.progress ?? 0,
        maxProgress = state.maxProgress ?? 0,
        status = (MetaQuestStatus)(state.status ?? QuestSlotStatus.AVAILABLE),
        @params = config.@params,
    };
}
