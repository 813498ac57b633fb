using Ambervale.Lodestar.MVVM.Views.Popups.Reward;
using Ambervale.Lodestar.Services;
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
        if (ServiceLocator.Get<IConfigService>().FindRewardPositions(rewardId, sender) is not { } positions) return;
        container.SetActive(true);
        foreach (var position in positions.Take(maxCount))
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
}
