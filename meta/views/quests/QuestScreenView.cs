/*
 * Builds the rows of the daily screen from quest models and configs, and keeps them current.
 * OnWake merges changes of daily and single quests into one redraw, for which the base class calls
 * CreateRows. A daily claim takes two steps: when it is asked for, the cell's height is stored;
 * when the reward comes, the list is redrawn and ShowPoints sends a label off from that height.
 * The clock drives the countdown and asks for updates once the day is over.
 */
using Ambervale.Lodestar.MVVM.Views.Engine;
using Ambervale.Lodestar.Services.Logger;
using Quarry.Engine;
using Quarry.Engine.Ui;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.Quests;

/// <summary>Today's quests, and below them those that are done once and can wait.</summary>
public sealed class QuestScreenView : BaseQuestScreenView
{
    [Authored] private SingleQuestView m_singleQuestViewPrefab = null!;
    [Authored] private QuestTypeCounter m_dailyQuestCounterPrefab = null!;
    [Authored] private QuestTypeCounter m_singleQuestCounterPrefab = null!;
    [Authored(Meaning = "Time until new quests come")] private Label m_currentTimeText = null!;
    [Authored(Meaning = "How many daily quests are done")] private Label m_questsProgressText = null!;

    [Authored(Meaning = "Goes up from a quest to the day's line, with a label for how much it is")]
    private TransformMoveComponent m_pointsTemplate = null!;
    [Authored(Meaning = "The line's counter")] private RectTransform m_pointsTarget = null!;

    /// <summary>Where the quest is whose reward was asked for. By the time of the answer the list has changed.</summary>
    private float m_claimedHeight;

    protected override List<QuestRow>? CreateRows()
    {
        var daily = configService.GetConfig<List<QuestConfig>>(ConfigsNames.DAILY_QUESTS)?.FindAll(q => q.isShowAtDailyScreen);
        var single = configService.GetConfig<List<QuestConfig>>(ConfigsNames.SINGLE_QUESTS)?.FindAll(q => !q.IsEventQuest());
        // Update must succeed before Choose is called below, since Choose reads the configs that
        // Update loads. Null makes the base class keep the rows it has.
        if (daily == null || single == null || !selection.Update()) return null;

        // A quest that has no model gives a null status and isn't counted. With ten configs, four
        // of them with models and one of those rewarded, the text is "1 / 4".
        var done = daily.Count(q => questsViewModel.dailyQuests.GetValueOrDefault(q.id)?.status == QuestSlotStatus.REWARDED);
        // Counts only the quests of today, since not every quest is offered every day.
        m_questsProgressText.Text = $"{done} / {daily.Count(q => questsViewModel.dailyQuests.ContainsKey(q.id))}";
        // Single quests vanish once rewarded, while daily ones stay and sink to the end of their
        // part, as their order is 0. The lookup keeps the order from Choose in both halves, and a
        // half without quests is just empty.
        var singleQuests = selection.Choose(questsViewModel.singleQuests.Where(q => q.Value.status != QuestSlotStatus.REWARDED), single)
            .ToLookup(id => IsReady(questsViewModel.singleQuests[id]), id => new QuestRow(m_singleQuestViewPrefab, id));
        var dailyQuests = selection.Choose(questsViewModel.dailyQuests, daily).ToLookup(id => IsReady(questsViewModel.dailyQuests[id]), RowOf);
        // Whatever waits to be collected comes before everything that is still to be done.
        var ready = singleQuests[true].Concat(dailyQuests[true]);
        // Without open single quests there is nothing to set the daily ones apart from, so both
        // headers are left out.
        if (!singleQuests[false].Any()) return [.. ready, .. adRow, .. dailyQuests[false]];
        return
        [
            .. ready, new QuestRow(m_dailyQuestCounterPrefab, m_questsProgressText.Text), .. adRow, .. dailyQuests[false],
            new QuestRow(m_singleQuestCounterPrefab), .. singleQuests[false],
        ];
    }

    private static bool IsReady(QuestModel quest) => quest.status == QuestSlotStatus.READY_FOR_REWARD;

    protected override void OnWake()
    {
        base.OnWake();
        var quests = questsViewModel;
        Hold(Observable.Merge(
                quests.dailyQuestsResetTime.AsUnitObservable(),
                quests.dailyQuests.ObserveAddRange().AsUnitObservable(), quests.dailyQuests.ObserveReplace().AsUnitObservable(),
                quests.singleQuests.ObserveAdd().AsUnitObservable(), quests.singleQuests.ObserveRemove()
                    .AsUnitObservable(), quests.singleQuests.ObserveReplace().AsUnitObservable())
            .Subscribe(_ => RedrawQuests()));
        // Taken when the claim is asked for, from the cells in sight. If none of them has this id,
        // the height becomes 0.
        Hold(quests.claimDailyQuestReward.Subscribe(id => m_claimedHeight = table.Shown.OfType<QuestView>()
            .FirstOrDefault(q => q.questId == id)?.Transform.Position.Y ?? 0));
        Hold(quests.onDailyQuestRewarded.Subscribe(OnQuestRewardClaimed));
        Hold(quests.onDailyQuestRewarded.Subscribe(ShowPoints));
        Hold(quests.onSingleQuestRewarded.Subscribe(OnQuestRewardClaimed));
        Hold(quests.onQuestExperienceRewarded.Subscribe(OnQuestExperienceRewardClaimed));
        Hold(applicationViewModel.currentTime.Subscribe(OnCurrentTimeChanged));
    }

    private void OnCurrentTimeChanged(long now)
    {
        // While configs are being updated the countdown stands still and no further update is
        // asked for.
        if (configService.isUpdating.CurrentValue) return;
        var left = questsViewModel.dailyQuestsResetTime.CurrentValue - now;
        m_currentTimeText.Text = Countdown.Hours(left);
        // With the reset at 500, a clock of 499 leaves 1 and waits, while 500 leaves 0 and asks
        // for updates.
        if (left < 1) applicationViewModel.getUpdatesCommand.Execute();
    }

    private void ShowPoints(List<RewardEntity> rewards)
    {
        // Rewards of 5 and 10 quest experience become one "+15". Other types don't count, so
        // without any experience the sum is 0 and no label appears.
        var amount = rewards.Where(r => r.type == RewardConstants.QUEST_EXPERIENCE_REWARD_TYPE).Sum(r => r.amount);
        if (amount <= 0 || !Object.ActiveInHierarchy) return;
        var points = m_pointsTemplate.Clone(m_pointsTarget.Parent!);
        points.Object.GetComponentInChildren<Label>(includeInactive: true)!.Text = $"+{amount:0}";
        points.Transform.Position = points.Transform.Position with { Y = m_claimedHeight };
        points.Setup((RectTransform)points.Transform, m_pointsTarget);
        // Shown last, when text, height and target are set.
        points.Object.SetActive(true);
    }

    private static void OnQuestExperienceRewardClaimed(List<RewardEntity> rewards)
    {
        LogService.LogMessage("Claimed quest experience reward with reward: \n" + string.Join("\n", rewards.Select(r => r.id)),
            nameof(QuestScreenView));
        GetCurrencyAnimationHandler.StartTicketAnimation(rewards);
    }
}
