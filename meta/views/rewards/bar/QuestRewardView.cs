/*
 * Works out a quest box's state from the last rewarded experience and the experience the bar
 * displays, and redraws when the former changes.
 */
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.MVVM.Views.Engine;
using Ambervale.Lodestar.MVVM.Views.RewardHolderView.Base;
using Ambervale.Lodestar.Services;
using Quarry.Engine.Ui;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.RewardHolderView.Quests;

/// <summary>A box on the day's line. It opens when the line has visibly reached it.</summary>
public sealed class QuestRewardView : BaseRewardView
{
    private static QuestsViewModel m_questsViewModel => ServiceLocator.Get<QuestsViewModel>();

    public override void Init(
        int rewardExp, int maxExp, string rewardId, RectTransform? bubbleLimit, ExperienceBlockAnimationHandler animationHandler,
            BaseRewardHolderView rewardHolderView,
        bool needChangePosition = true)
    {
        base.Init(rewardExp, maxExp, rewardId, bubbleLimit, animationHandler, rewardHolderView, needChangePosition);
        Hold(m_questsViewModel.lastRewardedQuestsExp.Skip(1).Subscribe(_ => RedrawState()));
    }

    /// <summary>
    /// Rewarded is tested first, as a claimed box also lies below the displayed experience. With 20
    /// rewarded and 45 displayed, the box at 20 is REWARDED, 40 is AVAILABLE and 60 is UNAVAILABLE.
    /// </summary>
    protected override RewardStatus CalculateStatus() =>
        m_questsViewModel.lastRewardedQuestsExp.CurrentValue >= rewardExp ? RewardStatus.REWARDED
        : rewardHolderView.currentDisplayedExp.CurrentValue >= rewardExp ? RewardStatus.AVAILABLE
        : RewardStatus.UNAVAILABLE;
}
