/*
 * Reports quests, the daily progress line and tutorial steps, looking each up in the configs
 * before an event is sent. The progress line has two kinds of news, a reached reward and a claimed
 * quest, and takes its details from DescribeReward or DescribeQuest; null from either means no
 * event. Tutorial steps are also checked against m_initTutorValues, which is filled at
 * construction and only shrinks here.
 */
using Ambervale.Lodestar.Services.Logger;

namespace Ambervale.Lodestar.Services;

public sealed partial class DmpAnalyticsService
{
    public void QuestStateChanged(bool _isClaimed, string _questId, QuestAnalyticsCategory _questCategory)
    {
        // The category decides which config list is searched, so id and category have to belong
        // together.
        var isSingle = _questCategory is QuestAnalyticsCategory.SINGLE_EVENT or QuestAnalyticsCategory.SINGLE_QUEST;
        var configName = isSingle ? ConfigsNames.SINGLE_QUESTS : ConfigsNames.DAILY_QUESTS;
        if (FindQuest(configName, _questId) is not { } quest)
        {
            LogMissing(configName, "cant find quest config with id " + _questId);
            return;
        }
        // This has to come before the event is built, as NameOf turns the changed category into
        // the value that is sent.
        if (_questCategory == QuestAnalyticsCategory.DAILY && !quest.isShowAtDailyScreen) _questCategory = QuestAnalyticsCategory.PROJECT;
        SendEvent(AnalyticsConstants.META_QUESTS,
            (AnalyticsConstants.QUEST_CATEGORY, NameOf(_questCategory)), (AnalyticsConstants.QUEST_TYPE, quest.questType),
            (AnalyticsConstants.QUEST_OWNER, quest.gameId), (AnalyticsConstants.QUEST_ID, _questId),
            (AnalyticsConstants.EVENT_TYPE, _isClaimed ? AnalyticsConstants.CLAIMED_EVENT_TYPE : AnalyticsConstants.COMPLETED_EVENT_TYPE));
    }

    public void QuestLineUpdated(bool _isRewardCompleted, int _currentValue, string _questId)
    {
        const string name = AnalyticsConstants.META_DAILY_CUMMULATIVE;
        if (configService.GetConfig<DailyQuestsConfig>(ConfigsNames.DAILY_QUEST_SETTINGS)?.progressLine is not { } line)
        {
            LogMissing(name, "cant find config dailyQuests");
            return;
        }
        // _questId matters only for a claimed quest, whereas _currentValue goes into the event in
        // both cases and also picks the reward.
        var details = _isRewardCompleted ? DescribeReward(line, _currentValue) : DescribeQuest(_questId);
        if (details == null) return;
        SendEvent(name,
        [
            (AnalyticsConstants.EVENT_TYPE,
                _isRewardCompleted ? AnalyticsConstants.PROGRESS_UPDATE_EVENT_TYPE : AnalyticsConstants.DAILY_CLAIMED_EVENT_TYPE),
            (AnalyticsConstants.CURRENT_VALUE, _currentValue),
            (AnalyticsConstants.MAXIMUM_VALUE, line.maxProgress),
            .. details,
        ]);
    }

    public void TutorialStatePassed(string _stateId, string _tutorId)
    {
        const string name = AnalyticsConstants.META_TUTORIAL;
        // With step2 stored at the start, step2 is skipped however often it comes. The first other
        // step drops the entry, after which step2 would be sent too.
        if (m_initTutorValues.TryGetValue(_tutorId, out var initial) && initial == _stateId)
        {
            LogService.LogMessage($"Cant send event {name} because it equals to tutor step value on init", nameof(AnalyticsService));
            return;
        }
        // For a new player all tutorials count as finished until the server has sent them, and their real end must be told.
        m_initTutorValues.Remove(_tutorId);
        var tutorial = configService.GetConfig<List<TutorialConfigUI>>(ConfigsNames.TUTORIALS_UI)?.Find(t => t.id == _tutorId);
        if (tutorial?.steps?.Find(s => s.id == _stateId) is { } step)
            SendEvent(name,
                (AnalyticsConstants.TUTORIAL_ID, _tutorId), (AnalyticsConstants.TUTORIAL_STEP_ID, step.name),
                (AnalyticsConstants.TUTORIAL_STEP_NUMBER, step.num));
        else LogMissing(name, "cant find tutorial step config with id " + _stateId);
    }

    private static (string, object?)[]? DescribeReward(DailyQuestProgressLine line, int currentValue)
    {
        // Rewards are keyed by the progress they need, in no assumed order. Keys 20, 40 and 60
        // with a value of 45 leave 20 and 40, and MaxBy takes 40. The count check keeps MaxBy from
        // an empty list, on which it would throw.
        if (line.rewards?.Where(reward => reward.Key <= currentValue).ToList() is { Count: > 0 } reached)
        {
            var (step, reward) = reached.MaxBy(r => r.Key);
            return [(AnalyticsConstants.REWARD_STEP, step), (AnalyticsConstants.REWARD_ID, reward)];
        }
        LogService.LogError($"Cant send event {AnalyticsConstants.META_DAILY_CUMMULATIVE} with complete reward because cant find reward with "
            + $"steps <= currentValue ({currentValue})", nameof(AnalyticsService));
        return null;
    }

    /// <summary>Null also for quests that only move the line itself: there is nothing to tell about them.</summary>
    private (string, object?)[]? DescribeQuest(string questId)
    {
        const string name = AnalyticsConstants.META_DAILY_CUMMULATIVE;
        if (FindQuest(ConfigsNames.DAILY_QUESTS, questId) is not { } quest)
        {
            LogMissing(name, "cant find quest config with id " + questId);
            return null;
        }
        if (configService.GetConfig<List<RewardConfig>>(ConfigsNames.REWARDS_QUESTS)?.Find(r => r.id == quest.rewardId) is not { } reward)
        {
            LogMissing(name, "cant find quest reward config with id " + quest.rewardId);
            return null;
        }
        // A reward of dqExp alone gives null, and so does one with an empty list, since All is
        // true of nothing. One position of another type is enough for the quest to be told, and it
        // is told as well when reward.positions itself is null.
        if (reward.positions?.SelectMany(positions => positions ?? []).All(position => position.type == QUEST_EXPERIENCE) == true) return null;
        return [(AnalyticsConstants.QUEST_ID, questId)];
    }

    /// <summary>
    /// Null means either that the list isn't there or that the id isn't in it; the callers treat
    /// both alike.
    /// </summary>
    private QuestConfig? FindQuest(string configName, string id) =>
        configService.GetConfig<List<QuestConfig>>(configName)?.Find(quest => quest.id == id);
}
