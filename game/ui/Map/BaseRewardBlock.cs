/*
 * Lists the rewards of the selected place in a fixed row of cells. PrepareBlock fills the row when
 * the panel is built, and SelectionUpdated fills it again while the block is enabled; both go
 * through SetReward. Subclasses only choose the reward groups through FindGroups, while merging,
 * ordering and drawing are done here.
 */
using Quarry.Engine;

namespace AV.Q4.Client.Core.UI.GlobalMap;

/// <summary>What a place gives.</summary>
public abstract class BaseRewardBlock : KeelBehaviour, IMapPanelBlock
{
    [Authored] private List<RewardItemView> m_locationRewards = [];
    [Authored(Meaning = "Shown only above something")] private SceneObject? m_heading;

    [Dependency] protected IGlobalMapSelection globalMapSelection { get; private set; } = null!;
    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;

    public async Task PrepareBlock(LocationType locationType)
    {
        BuildUp();
        // Home gives no rewards, so its block is hidden and the cells aren't touched.
        Object.SetActive(locationType != LocationType.HOME);
        if (locationType != LocationType.HOME) await SetReward();
    }

    /// <summary>
    /// Called at each refill. A null group is allowed and counts as empty.
    /// </summary>
    protected abstract IEnumerable<IRewardGroup?> FindGroups(LocationConfig location, LocationDifficultType difficult);

    protected override void OnEnable() => gameState.readOnlyLocationsPassing.SelectionUpdated += OnSelectionUpdated;

    protected override void OnDisable() => gameState.readOnlyLocationsPassing.SelectionUpdated -= OnSelectionUpdated;

    private void OnSelectionUpdated() => SetReward().Forget(this);

    /// <summary>
    /// Entries with the same item become one, with the smallest minimum and the largest maximum and
    /// not their sum: 2 to 4 nails and 1 to 6 nails show as 1 to 6. Without a selected place the
    /// cells stay as they are.
    /// </summary>
    private async Task SetReward()
    {
        if (globalMapSelection.selectedLocation is not { } location) return;
        // Several groups hold nails: for the player they are one thing.
        var items = FindGroups(location, globalMapSelection.GetDifficult()).SelectMany(g => g?.items ?? []).GroupBy(i => i.item)
            .Select(same => (Item: same.Key, Min: same.Min(i => i.minCount), Max: same.Max(i => i.maxCount))).ToList();
        m_heading?.SetActive(items.Count > 0);
        // Rewards that find no free cell are left out.
        for (var i = 0; i < m_locationRewards.Count; i++)
        {
            // Past the end of the list this gives a null item, which SetItem hides because
            // showEmpty is false. That clears cells left over from a place with more rewards.
            var (item, min, max) = items.ElementAtOrDefault(i);
            await m_locationRewards[i].SetItem(item, min, max, showEmpty: false);
        }
    }
}

public sealed class GuaranteedRewardBlock : BaseRewardBlock
{
    [Authored(Meaning = "{0} is how many of them one trip brings")] private RichTextLocalization? m_title;

    protected override IEnumerable<IRewardGroup?> FindGroups(LocationConfig location, LocationDifficultType difficult)
    {
        // Set here because FindGroups runs at each refill and knows the difficulty. With 3
        // weighted rewards and 1 sure extra the title says 4; a difficulty without an entry adds
        // 0.
        m_title?.SetArguments(location.maxWeightedRewards.GetValueOrDefault(difficult)
            + ItemOrigins.FindExtras(location, difficult, areSure: true).Count());
        return ItemOrigins.FindPrizes(location, difficult);
    }
}

/// <summary>
/// Takes only the extras that aren't sure; the sure ones are counted in the title of
/// GuaranteedRewardBlock.
/// </summary>
public sealed class RandomRewardBlock : BaseRewardBlock
{
    protected override IEnumerable<IRewardGroup?> FindGroups(LocationConfig location, LocationDifficultType difficult) =>
        ItemOrigins.FindExtras(location, difficult, areSure: false);
}
