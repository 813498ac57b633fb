using Ambervale.Lodestar.MVVM.Views.Popups.Reward;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.CombineSubscriptionServices;
using Ambervale.Lodestar.Services.Logger;
using Quarry.Engine;

namespace Ambervale.Lodestar.MVVM.Views.Inbox;

/// <summary>What a message brings, as a row of cells.</summary>
/// <param name="container">Its first child is the cell that is cloned.</param>
/// <param name="sender">Whose cells they are, for the log.</param>
internal sealed class InboxRewards(SceneObject container, RewardItem template, string sender)
{
    private readonly List<SceneObject> m_cells = [];

    public void Draw(string rewardId, bool isClaimed, int maxCount)
    {
        Clear();
        var listName = ConfigsNames.GetRewardConfigNameByRewardId(rewardId);
        if (ServiceLocator.instance!.Resolve<IConfigService>().GetConfig<List<RewardConfig>>(listName) is not { } rewards)
        {
            LogService.LogError("Cant find reward configs with name " + listName, sender);
            return;
        }
        if (rewards.Find(r => r.id == rewardId) is not { } reward)
        {
            LogService.LogError("Cant find reward config with id " + rewardId, sender);
            return;
        }
        container.SetActive(true);
        foreach (var position in reward.positions.Where(group => group is { Count: > 0 }).Select(group => group![0]).Take(maxCount))
        {
            var cell = template.Object.Clone(container.Transform);
            cell.SetActive(true);
            cell.GetComponent<RewardItem>()!.Init(position, RewardCountPosition.RIGHT, RewardCountPrefix.NONE, isClaimed);
            m_cells.Add(cell);
        }
    }

    public void Clear()
    {
        m_cells.ForEach(cell => cell.Destroy());
        m_cells.Clear();
    }

    /// <summary>While a reward is on its way to the player, counters stand still and no other popup comes between.</summary>
    public static void LetCountersGoOn(bool value)
    {
        var gates = ServiceLocator.instance!.Resolve<ICombineSubscriptionService>();
        gates.ChangeCurrencyFlagsValue(value);
        gates.ChangeProfileFlagsValue(value);
        gates.ChangeFlagValue(ReactiveFlagConstants.CAN_SHOW_NEW_COLLECTION_POPUP, value);
    }
}
