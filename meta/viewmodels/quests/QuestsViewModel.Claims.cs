/*
 * Handles claims of quest rewards, of the experience line and of the advertisement bar. Each claim
 * is first checked against the local model, and one that isn't due is logged and not sent. The
 * rest go out through HandleClaim, and the callback either reports the failure or sends the
 * rewards to analytics and then passes them on through a result command. The three quest claims
 * share IsClaimable, FailClaim and ReportClaim, while the experience line and the bar have checks
 * and error commands of their own.
 */
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.CombineSubscriptionServices;
using Quarry.Engine.Reactive;

namespace Ambervale.Lodestar.MVVM.ViewModels;

// What the player takes: rewards of quests, of the experience line, and of the bar that advertisements fill.
public sealed partial class QuestsViewModel
{
    /// <summary>Takes the quest's id.</summary>
    public Command<string> claimDailyQuestReward { get; } = new();

    /// <summary>For single quests, also those of events.</summary>
    public Command<string> claimQuestReward { get; } = new();

    /// <summary>
    /// Takes the id of an event quest that the server counts as a daily one.
    /// </summary>
    public Command<string> claimDailyEventQuestReward { get; } = new();

    public Command claimQuestExperienceReward { get; } = new();

    public Command claimAdProgressbarReward { get; } = new();

    public Command<List<RewardEntity>> onDailyQuestRewarded { get; } = new();

    public Command<List<RewardEntity>> onSingleQuestRewarded { get; } = new();

    public Command<List<RewardEntity>> onEventQuestRewarded { get; } = new();

    /// <summary>
    /// Raised by FailClaim for daily, single and daily event quests alike. A claim that IsClaimable
    /// turns down doesn't raise it, so a view that waits for an outcome gets none in that case.
    /// </summary>
    public Command onQuestRewardError { get; } = new();

    public Command<List<RewardEntity>> onQuestExperienceRewarded { get; } = new();

    /// <summary>
    /// Raised only when the answer to a sent claim is a failure; a missing config or too little
    /// experience is just logged.
    /// </summary>
    public Command onQuestExperienceRewardError { get; } = new();

    public Command<List<RewardEntity>> onAdProgressbarRewardClaimed { get; } = new();

    /// <summary>
    /// Carries the logged message, and is raised both when the bar isn't full and when the sent
    /// claim fails.
    /// </summary>
    public Command<string> onAdProgressbarRewardClaimedError { get; } = new();

    private void ClaimDailyQuestRewardAction(string id)
    {
        if (!IsClaimable("daily", id, dailyQuests.GetValueOrDefault(id))) return;
        m_commandHandler.HandleClaim(m_combineSubscriptionService, m_commandFactory.CreateClaimDailyQuestRewardCommand(id), answer =>
        {
            if (!answer.Succeeded("Can`t claim daily quest reward, because of error: ", out ClaimDailyQuestRewardCommand? command, out var message))
            {
                FailClaim(command, message);
                return;
            }
            var rewards = command.response.rewardEntities;
            ReportClaim(id, QuestAnalyticsCategory.DAILY, rewards);
            // The experience line is reported only if this answer brought experience with it.
            // False and the quest's id go with a gain from a quest; the claim of the line itself
            // passes true and no id.
            if (command.modelUpdates?.dailyQuests?.exp != null) m_analyticsService.QuestLineUpdated(false, currentQuestsExp.CurrentValue, id);
            GetCurrencyAnimationHandler.StartTicketAnimation(rewards);
            onDailyQuestRewarded.Execute(rewards);
        });
    }

    private void ClaimSingleQuestRewardAction(string id)
    {
        // The id may belong to a plain single quest or to one of an event. m_singleQuests is asked
        // first, in line with the choice of category below.
        if (!IsClaimable("single", id, m_singleQuests.GetValueOrDefault(id) ?? m_eventQuests.GetValueOrDefault(id))) return;
        m_commandHandler.HandleClaim(m_combineSubscriptionService, m_commandFactory.CreateClaimSingleQuestRewardCommand(id), answer =>
        {
            if (!answer.Succeeded("Can`t claim single quest reward, because of error: ", out ClaimQuestRewardCommand? command, out var message))
            {
                FailClaim(command, message);
                return;
            }
            var rewards = command.response.rewardEntities;
            // The category is looked up when the answer arrives, not when the claim is sent; an id
            // that m_singleQuests doesn't hold then counts as SINGLE_EVENT.
            ReportClaim(id, m_singleQuests.ContainsKey(id) ? QuestAnalyticsCategory.SINGLE_QUEST : QuestAnalyticsCategory.SINGLE_EVENT, rewards);
            GetCurrencyAnimationHandler.StartTicketAnimation(rewards);
            onSingleQuestRewarded.Execute(rewards);
        });
    }

    private void ClaimDailyEventQuestRewardAction(string id)
    {
        if (!IsClaimable("daily event", id, m_eventQuests.GetValueOrDefault(id))) return;
        // Daily quests of events are claimed with the same command as other daily quests; the
        // lookup before it and the steps after a success are what differ.
        m_commandHandler.HandleClaim(m_combineSubscriptionService, m_commandFactory.CreateClaimDailyQuestRewardCommand(id), answer =>
        {
            if (!answer.Succeeded("Can`t claim daily event quest reward, because of error: ",
                out ClaimDailyQuestRewardCommand? command, out var message))
            {
                FailClaim(command, message);
                return;
            }
            ReportClaim(id, QuestAnalyticsCategory.DAILY_EVENT, command.response.rewardEntities);
            onEventQuestRewarded.Execute(command.response.rewardEntities);
        });
    }

    private void ClaimQuestExperienceRewardAction()
    {
        // The pattern fails both when the config is missing and when it has no progressLine, so
        // line is never null below.
        if (m_configService.GetConfig<DailyQuestsConfig>(ConfigsNames.DAILY_QUEST_SETTINGS) is not { progressLine: { } line })
        {
            LogError("Can`t find DAILY_QUEST_SETTINGS config");
            return;
        }
        // With 100 rewarded last and a next point of 200, experience of 150 is logged as 150/200
        // and nothing is sent, while 200 is enough. A null next is taken to mean that no point is
        // left. The command itself names no point.
        var next = line.FindNextPoint(lastRewardedQuestsExp.CurrentValue);
        if (next == null || currentQuestsExp.CurrentValue < next)
        {
            LogError(next == null ? "All rewards are claimed" : $"Not enough exp to claim reward: {currentQuestsExp.CurrentValue}/{next}");
            return;
        }
        m_commandHandler.HandleClaim(m_combineSubscriptionService, m_commandFactory.CreateClaimDailyQuestExperienceRewardCommand(), answer =>
        {
            if (!answer.Succeeded("Can`t claim quest experience reward, because of error: ",
                out ClaimDailyQuestExperienceRewardCommand? command, out var message))
            {
                // FailClaim isn't used here, because it would raise onQuestRewardError, and this
                // claim has its own error command.
                LogError(message);
                onQuestExperienceRewardError.Execute();
                m_errorHandlingService.ShowErrorCommandPopup(null);
                return;
            }
            var rewards = command.response.rewardEntities;
            m_analyticsService.QuestLineUpdated(true, currentQuestsExp.CurrentValue, "");
            m_analyticsService.ResourceAdded(rewards, "quest_experience_line", currentQuestsExp.CurrentValue.ToString());
            onQuestExperienceRewarded.Execute(rewards);
        });
    }

    private void ClaimAdProgressbarReward()
    {
        // Both numbers are read once, so the check and its message agree. A bar at 3 of 5 is
        // refused; 5 of 5 is sent.
        var (current, max) = (currentAdvQuestProgress.CurrentValue, maxAdvQuestProgress.CurrentValue);
        if (current < max)
        {
            Fail($"Can`t claim ad progressbar reward, because current progress less then max: {current} < {max}");
            return;
        }
        m_commandHandler.HandleClaim(m_combineSubscriptionService, m_commandFactory.CreateClaimAdProgressbarRewardCommand(), answer =>
        {
            if (!answer.Succeeded("Can`t claim ad progressbar reward, because of error: ", out ClaimAdProgressbarRewardCommand? command,
                out var message))
            {
                Fail(message);
                return;
            }
            m_analyticsService.ResourceAdded(command.response.rewardEntities, "ads_reward", "progressbarAd");
            onAdProgressbarRewardClaimed.Execute(command.response.rewardEntities);
        });

        // Shows no popup, unlike the other claims, so telling the player is left to whoever
        // listens to the error command.
        void Fail(string message)
        {
            LogError(message);
            onAdProgressbarRewardClaimedError.Execute(message);
        }
    }

    /// <summary>
    /// Judges only what the local model knows, so a claim that passes can still fail on the server.
    /// The reason for a refusal goes to the log, and the caller gets just the answer.
    /// </summary>
    private static bool IsClaimable(string kind, string id, QuestModel? quest)
    {
        // The first matching arm wins. Progress comes before status, so 3/5 is refused with its
        // numbers whatever the status, and 5/5 still needs READY_FOR_REWARD. A quest without
        // progress or maxProgress skips the second arm and is judged by status alone.
        var problem = quest switch
        {
            null => $"Cant find {kind} quest {id} on model",
            { progress: { } progress, maxProgress: { } max } when progress < max => $"Cant claim not finished {kind} quest {id}: {progress}/{max}",
            { status: not QuestSlotStatus.READY_FOR_REWARD } => $"Cant claim not ready for reward {kind} quest {id} with status {quest.status}",
            _ => null,
        };
        if (problem != null) LogError(problem);
        return problem == null;
    }

    /// <summary>
    /// The command is null when the answer belonged to another one; it is passed on to the popup as
    /// it is.
    /// </summary>
    private void FailClaim(BaseMetaCommand? command, string message)
    {
        LogError(message);
        onQuestRewardError.Execute();
        m_errorHandlingService.ShowErrorCommandPopup(command);
    }

    private void ReportClaim(string id, QuestAnalyticsCategory category, List<RewardEntity> rewards)
    {
        // True marks a claimed quest; ReportFinished sends the same event with false for one that
        // is done but not yet claimed.
        m_analyticsService.QuestStateChanged(true, id, category);
        m_analyticsService.ResourceAdded(rewards, "quest", id);
    }
}
