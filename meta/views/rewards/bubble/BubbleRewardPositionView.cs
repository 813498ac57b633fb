/*
 * Fills one row of a reward bubble through a RewardItem and switches its mark for rewards already
 * received.
 */
using Ambervale.Lodestar.MVVM.Views.Popups.Reward;
using Ambervale.Lodestar.Services.Logger;
using Quarry.Engine;

namespace Ambervale.Lodestar.MVVM.Views.RewardBubbleView;

/// <summary>One reward in a bubble.</summary>
public sealed class BubbleRewardPositionView : Component
{
    [Authored(Meaning = "Shown once the player has it")] private SceneObject m_rewardCompleteObj = null!;
    [Authored] private RewardItem m_rewardItem = null!;

    /// <summary>
    /// A missing position is logged but still passed on: RewardItem turns null into a reward of
    /// unknown type with amount 0, so the row stays visible.
    /// </summary>
    public void InitReward(string rewardId, RewardPosition? position, bool isCompleted = false)
    {
        if (position == null) LogService.LogError("Cant find position in reward with id " + rewardId, nameof(BubbleRewardPositionView));
        m_rewardItem.Init(position);
        SetRewardCompleteStatus(isCompleted);
    }

    public void SetRewardCompleteStatus(bool isCompleted) => m_rewardCompleteObj.SetActive(isCompleted);
}
