/*
 * Supplies the daily quest bar with its experience, its maximum and its boxes, the last two from
 * the progress line in the daily quests config. ClaimAction picks the rewards between the last
 * rewarded experience and the present one, shows them in a popup and claims them when its button
 * is pressed. Without a config the line is null, which is logged, and the bar gets a maximum of 0
 * and no rewards.
 */
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.MVVM.Views.RewardHolderView.Base;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Logger;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.RewardHolderView.Quests;

/// <summary>The line that the quests of a day fill. All rewards that are reached are taken at once.</summary>
public sealed class QuestRewardHolderView : BaseRewardHolderView
{
    private static QuestsViewModel m_questsViewModel => ServiceLocator.Get<QuestsViewModel>();

    public override ReadOnlyReactiveProperty<int> currentExp => m_questsViewModel.currentQuestsExp;

    public override void ClaimAction()
    {
        var popup = new RewardPopupData
        {
            m_rewardPositions = GetRewards(GetAvailableRewards()),
            m_onCollectButtonAction = () => m_questsViewModel.claimQuestExperienceReward.Execute()
        };
        if (popup.m_rewardPositions.Count > 0) popupViewModel.showRewardPopupCommand.Execute(popup);
        else LogError("There is no rewards for opening reward popup");
    }

    protected override int GetMaxExp() => GetLine("Cant find daily quests config")?.maxProgress ?? 0;

    protected override void DrawRewards()
    {
        if (GetLine("Cant find daily quests config") is { } line) DrawRewards(line.rewards, line.maxProgress);
    }

    protected override List<string> GetAvailableRewards()
    {
        if (GetLine("Can`t find dailyQuests config") is not { } line) return [];
        var (exp, last) = (currentExp.CurrentValue, m_questsViewModel.lastRewardedQuestsExp.CurrentValue);
        // These checks only log why there may be nothing to claim; the filter below decides the
        // result.
        var next = line.FindNextPoint(last);
        if (next == null) LogError("All rewards are claimed");
        else if (exp < next) LogError($"Not enough exp to claim reward: {exp}/{next}");
        // The lower bound is excluded and the upper included: with 20 rewarded last and 60
        // reached, boxes at 20, 40, 60 and 80 yield those at 40 and 60.
        return [.. line.rewards.Where(r => r.Key > last && r.Key <= exp).Select(r => r.Value)];
    }

    private DailyQuestProgressLine? GetLine(string problem)
    {
        var line = configService.GetConfig<DailyQuestsConfig>(ConfigsNames.DAILY_QUEST_SETTINGS)?.progressLine;
        if (line == null) LogError(problem);
        return line;
    }

    private static void LogError(string message) => LogService.LogError(message, nameof(QuestRewardHolderView));
}
