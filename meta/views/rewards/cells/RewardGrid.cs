/*
 * Lays out a list of rewards in cells, cloning more when needed and hiding the surplus.
 */
using Quarry.Engine;

namespace Ambervale.Lodestar.MVVM.Views.Popups.Reward;

/// <summary>Rewards side by side, those of a kind together. Cells are used again.</summary>
public sealed class RewardGrid : Component
{
    [Authored(Meaning = "The first cell; the others are copies")] private RewardItem m_cell = null!;

    private readonly List<RewardItem> m_cells = [];

    public void Show(IEnumerable<RewardEntity> rewards)
    {
        if (m_cells.Count == 0) m_cells.Add(m_cell);
        // OrderBy is stable, so rewards of the same type keep the order they came in.
        var sorted = rewards.OrderBy(reward => reward.rewardType).ToList();
        while (m_cells.Count < sorted.Count) m_cells.Add(m_cell.Object.Clone(m_cell.Transform.Parent).GetComponent<RewardItem>()!);
        for (var i = 0; i < m_cells.Count; i++)
        {
            // With 5 cells and 3 rewards, the last two are switched off and kept for later.
            m_cells[i].Object.SetActive(i < sorted.Count);
            if (i < sorted.Count) m_cells[i].Init(sorted[i], RewardCountPosition.RIGHT, RewardCountPrefix.X_PREFIX);
        }
    }
}
