/*
 * Base for windows that show the outcome of a visit to a location. Opening fills in the place and
 * the time and clears the old rewards; derived windows then call ShowLocationReward and
 * ShowContainerReward and can await them. Both pass their finds to Show, which fills a fixed list
 * of cells one after the other. The two lists share the titles and the note that nothing was
 * found, so each change to one list judges that note anew.
 */
using System.Globalization;
using AV.Q4.Client.Core.Chests;
using AV.Q4.Client.Core.Items;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI;

/// <summary>Sums a trip up: where it was, how long it took, and what it brought.</summary>
public abstract class BaseResultPanel : TweenedWindow
{
    /// <summary>
    /// Seconds of real time between two cells, used only when empty cells are hidden.
    /// </summary>
    private const double PAUSE_BETWEEN = 0.06;

    [Authored(Meaning = "{0} is the place")] private RichTextLocalization? m_locationNameText;
    [Authored(Meaning = "{0} is the time")] private RichTextLocalization? m_stopwatchText;
    [Authored] private Sprite? m_foundContainerSprite;
    [Authored] private Sprite? m_notFoundContainerSprite;
    [Authored] private List<RewardItemView> m_locationRewards = [];
    [Authored] private List<RewardItemView> m_containerRewards = [];
    [Authored(Meaning = "One for each chest of a place")] private List<Image> m_containersImage = [];
    [Authored] private bool m_showsEmptyCells = true;
    [Authored(Meaning = "Each is shown only while there is something of its kind")] private List<SceneObject> m_rewardTitles = [];
    [Authored(Meaning = "Says what the number in brackets beside a count means")] private SceneObject? m_bonusNote;
    [Authored(Meaning = "Said instead of showing nothing")] private SceneObject? m_nothingFound;
    [Authored(Meaning = "{0} is what found no room in the bag")] private RichTextLocalization? m_leftBehindText;

    protected IReadOnlyRewards rewards => gameState.readOnlyRewards;

    /// <summary>
    /// The current location must have a config; OnOpening already reads it without a check for
    /// null.
    /// </summary>
    protected LocationConfig currentLocation => locationConfigs.GetConfig(gameState.currentLocationId)!;

    protected LocationDifficultType currentDifficult => gameState.readOnlyVisit.difficult;

    [Dependency] protected IServerApi serverApi { get; private set; } = null!;
    [Dependency] protected IGameSettings gameSettings { get; private set; } = null!;
    [Dependency] protected IReadOnlyGameState gameState { get; private set; } = null!;
    [Dependency] protected IConfigStorage<LocationConfig> locationConfigs { get; private set; } = null!;
    [Dependency] protected ILocationStopwatchController stopwatch { get; private set; } = null!;
    [Dependency] private ILocationActiveContainerProvider locationActiveContainerProvider { get; set; } = null!;
    [Dependency] private IConfigStorage<ItemConfig> itemConfigs { get; set; } = null!;

    protected override void OnOpening()
    {
        Fill(m_locationNameText, currentLocation.GetLocalizedTitle());
        Fill(m_stopwatchText, TimeSpan.FromSeconds(stopwatch.locationCompleteTime).FormatTimeLong());
        Clear(m_locationRewards);
        Clear(m_containerRewards);
        m_bonusNote?.SetActive(false);
    }

    /// <summary>What lay about and was taken, and what the place itself gave.</summary>
    protected Task ShowLocationReward()
    {
        var found = gameState.GetReadOnlyLocationState()?.CountPickedUp() ?? [];
        // Adds up both sources by item id: 2 picked up and 3 given by the place show as 5. Without
        // a location state, only what the place gave is counted.
        foreach (var (id, count) in rewards.readOnlyLocationRewards) found[id] = found.GetValueOrDefault(id) + count;
        m_bonusNote?.SetActive(rewards.isUsedBonus);
        // The rewards go in a second time on their own, so that Show can tell which finds the
        // bonus applies to.
        return Show(m_locationRewards, found, rewards.readOnlyLocationRewards);
    }

    protected Task ShowContainerReward()
    {
        ShowLeftBehind();
        var containers = locationActiveContainerProvider.activeLocationContainers;
        var opened = containers.Count(c => c.containerState == ContainerState.OPENED);
        // Pictures show how many chests were opened, not which ones. With 4 pictures, 3 chests and
        // 1 opened, the first is lit, the next two are faint and the fourth is hidden.
        for (var i = 0; i < m_containersImage.Count; i++)
        {
            m_containersImage[i].Object.SetActive(i < containers.Count);
            m_containersImage[i].Sprite = i < opened ? m_foundContainerSprite : m_notFoundContainerSprite;
            m_containersImage[i].Color = i < opened ? Theme.Accent : Theme.Faint;
        }
        return Show(m_containerRewards, rewards.readOnlyContainersRewards, rewards.readOnlyContainersRewards);
    }

    /// <summary>
    /// Runs at the start of ShowContainerReward; a derived window can override it to tell of the
    /// left items in another way.
    /// </summary>
    protected virtual void ShowLeftBehind()
    {
        m_leftBehindText?.Object.SetActive(rewards.readOnlyLeftBehind.Count > 0);
        m_leftBehindText?.SetArguments(ItemLists.Name(rewards.readOnlyLeftBehind, itemConfigs));
    }

    private static void Fill(RichTextLocalization? text, object argument)
    {
        // Replaces the arguments of the text already set, then redraws it, as the placeholder
        // would otherwise keep its old value.
        text?.StringReference?.Arguments = [argument];
        text?.ForceUpdateText();
    }

    private void Clear(List<RewardItemView> views)
    {
        // Windows that show empty cells keep them visible, and Show overwrites each one later.
        if (m_showsEmptyCells) return;
        foreach (var view in views) view.Object.SetActive(false);
        SetTitle(views, false);
    }

    private void SetTitle(List<RewardItemView> views, bool hasItems)
    {
        // The list itself serves as the key: title 0 belongs to the location rewards, title 1 to
        // those from chests. With any other number of titles, none is switched.
        if (m_rewardTitles.Count == 2) m_rewardTitles[views == m_locationRewards ? 0 : 1].SetActive(hasItems);
        // At home things go straight into the bag.
        m_nothingFound?.SetActive(currentLocation.locationType != LocationType.HOME && m_rewardTitles.TrueForAll(t => !t.ActiveSelf));
    }

    /// <summary>Shows what was found, as far as there are cells for it.</summary>
    /// <param name="paid">The day's bonus multiplies only these, not what lay about.</param>
    private async Task Show(List<RewardItemView> views, IReadOnlyDictionary<int, int> found, IReadOnlyDictionary<int, int> paid)
    {
        var items = found.ToList();
        // Clear also switches the title off, so the title is set after it.
        Clear(views);
        SetTitle(views, items.Count > 0);
        // Runs over the cells, not the finds: with 6 cells and 8 finds the last two aren't shown,
        // and with 4 finds the last two cells are emptied.
        for (var i = 0; i < views.Count; i++)
        {
            if (i >= items.Count)
            {
                await views[i].SetItem(null, 0, m_showsEmptyCells);
                continue;
            }
            // The number is shown as it is, and the multiplier is only named beside it: 12 with a
            // multiplier of 2 reads 12 (x2), not 24.
            var count = items[i].Value.ToString(CultureInfo.InvariantCulture);
            // Of a single thing there is never half a one more.
            if (rewards.isUsedBonus && paid.GetValueOrDefault(items[i].Key) > 1)
                count += string.Create(CultureInfo.InvariantCulture, $" <color=green>(x{gameSettings.rewardBonusMultiplier})</color>");
            // Awaited before the next cell is touched, so the rewards appear in order.
            await views[i].SetItem(itemConfigs.GetConfig(items[i].Key), count, showEmpty: true);
            if (!m_showsEmptyCells) await Wait.RealSeconds(PAUSE_BETWEEN);
        }
    }
}
