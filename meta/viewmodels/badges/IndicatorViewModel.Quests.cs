/*
 * Compares quest progress with what the configs demand and sets the badges of quests, the
 * experience line and the ad quest. Both quest lists pass through UpdateQuests, which picks a path
 * for each config and asks IsReady. Except for daily quests and the clearing of old events, the
 * checks do nothing before the tasks tutorial is finished, and OnTutorialFinished runs them again
 * then.
 */
using Ambervale.Lodestar.Services.Logger;
using R3;

namespace Ambervale.Lodestar.MVVM.ViewModels;

/// <summary>Quests whose reward can be taken.</summary>
public sealed partial class IndicatorViewModel
{
    private void SubscribeQuests()
    {
        model.currentQuestsExp.Subscribe(_ => OnRewardExpLineUpdated());
        model.lastRewardedQuestsExp.Subscribe(_ => OnRewardExpLineUpdated());
        model.currentAdsProgress.Subscribe(_ => OnAdQuestProgressUpdated());
        model.maxAdsProgress.Subscribe(_ => OnAdQuestProgressUpdated());
        model.dailyQuestsSlots.ObserveAddRange().Subscribe(_ => OnDailyQuestsUpdated());
        model.singleQuestsSlots.ObserveAddRange().Subscribe(_ => OnSingleQuestsUpdated());
        model.readyEvents.ObserveAdd().Subscribe(_ => ClearOldEventsIndicators());
    }

    private void OnDailyQuestsUpdated() => UpdateQuests(ConfigsNames.DAILY_QUESTS, model.dailyQuestsSlots, isDaily: true);

    private void OnSingleQuestsUpdated()
    {
        if (isTaskTutorDone) UpdateQuests(ConfigsNames.SINGLE_QUESTS, model.singleQuestsSlots, isDaily: false);
    }

    private void UpdateQuests(string configKey, IEnumerable<KeyValuePair<string, QuestModel>> slots, bool isDaily)
    {
        var quests = slots.ToDictionary();
        // All quests of the configs, since badges of quests that the player no longer has must go out.
        foreach (var config in m_configService.GetConfig<List<QuestConfig>>(configKey) ?? [])
        {
            var id = config.id;
            // Order matters: an event quest goes to its event's branch even when it is daily, and
            // only then does isShowAtDailyScreen decide. Single quests that belong to no event
            // share the experience line's branch with the remaining daily ones.
            string[] path = config switch
            {
                _ when config.IsEventQuest() => ["event_tasks_node", config.GetEventId() ?? "", id],
                _ when isDaily && !config.isShowAtDailyScreen => ["tasks_node", "project_quests_node", config.gameId, id],
                _ => ["tasks_node", "quest_reward_exp_line_node", id],
            };
            Show(IsReady(quests.GetValueOrDefault(id)), path);
        }
    }

    private void OnRewardExpLineUpdated()
    {
        if (!isTaskTutorDone || model.modelVersion.Value == 0) return;
        if (m_configService.GetConfig<DailyQuestsConfig>(ConfigsNames.DAILY_QUEST_SETTINGS) is not { } config)
        {
            LogService.LogError("Cant find daily quests config", LOG_PREFIX);
            return;
        }
        // If FindNextPoint gives 50, a current value of 50 lights the badge and 49 does not;
        // without a progress line the comparison is false and the badge goes out.
        Show(model.currentQuestsExp.Value >= config.progressLine?.FindNextPoint(model.lastRewardedQuestsExp.Value),
            "tasks_node", "quest_reward_exp_line_node");
    }

    private void OnAdQuestProgressUpdated()
    {
        if (isTaskTutorDone) Show(model.currentAdsProgress.Value >= model.maxAdsProgress.Value, "tasks_node", "ad_quest_node");
    }

    private void ClearOldEventsIndicators()
    {
        if (baseTreeIndicator.CurrentValue?.GetChildById("event_tasks_node") is not { } events) return;
        // An event whose end is exactly now still counts as live.
        var live = model.readyEvents.Where(e => e.end >= m_timeService.currentTime.CurrentValue).Select(e => e.id).ToHashSet();
        // ToList copies the selection first, because RemoveChild changes the children being
        // walked.
        foreach (var old in events.children.Where(e => !live.Contains(e.id)).ToList()) events.RemoveChild(old);
    }
}
