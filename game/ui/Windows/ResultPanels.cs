/*
 * Closes a trip with a window that names the place, gives the time and lists the spoils, in one
 * form for success and one for death. On opening, the shared base writes the texts and clears the
 * reward cells, then leaves it to the subclass when the two reward lists are filled. The success
 * window waits for the event that rewards have come and fills the lists one after the other, while
 * the death window starts both at once. Both forms read game state through injected read-only
 * views and send changes to the server API or a mediator. Handlers on the profile and rewards
 * events have to be taken off again when the window goes.
 */
using Ambervale.AdNetworkSDK;
using System.Globalization;
using AV.Q4.Client.Core.Chests;
using AV.Q4.Client.Core.Items;
using AV.Q4.Client.Traveling;
using Quarry.Engine;
using Quarry.Engine.Drawing;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI;

/// <summary>Sums a trip up: where it was, how long it took, and what it brought.</summary>
public abstract class BaseResultPanel : TweenedWindow
{
    /// <summary>
    /// Real seconds between two filled cells, used just where empty cells are hidden. Five finds
    /// take 5 x 0.06 = 0.3 seconds to appear.
    /// </summary>
    private const double PAUSE_BETWEEN = 0.06;

    [Authored(Meaning = "{0} is the place")] private RichTextLocalization? m_locationNameText;
    [Authored(Meaning = "{0} is the time")] private RichTextLocalization? m_stopwatchText;
    [Authored] private Sprite? m_foundContainerSprite;
    [Authored] private Sprite? m_notFoundContainerSprite;
    /// <summary>
    /// The length of this list caps how many kinds of item can be seen. SetTitle also recognises
    /// the list by reference, so pass this very object and not a copy.
    /// </summary>
    [Authored] private List<RewardItemView> m_locationRewards = [];
    [Authored] private List<RewardItemView> m_containerRewards = [];
    [Authored(Meaning = "One for each chest of a place")] private List<Image> m_containersImage = [];
    /// <summary>
    /// If true, Clear leaves cells and titles alone and Show fills without pauses. If false, cells
    /// are hidden first and then appear one by one.
    /// </summary>
    [Authored] private bool m_showsEmptyCells = true;
    /// <summary>
    /// Order matters: index 0 belongs to the location rewards, index 1 to the container rewards.
    /// With any count but two, SetTitle switches no title.
    /// </summary>
    [Authored(Meaning = "Each is shown only while there is something of its kind")] private List<SceneObject> m_rewardTitles = [];
    [Authored(Meaning = "Said instead of showing nothing")] private SceneObject? m_nothingFound;
    [Authored(Meaning = "{0} is what found no room in the bag")] private RichTextLocalization? m_leftBehindText;

    protected IReadOnlyRewards rewards => gameState.readOnlyRewards;

    /// <summary>
    /// Looked up anew at each read, so it follows the current location id.
    /// </summary>
    protected LocationConfig currentLocation => locationConfigs.GetConfig(gameState.currentLocationId)!;

    protected LocationDifficultType currentDifficult => gameState.readOnlyLocationsPassing.GetDifficultSelection(gameState.currentLocationId);

    [Dependency] protected IServerApi serverApi { get; private set; } = null!;
    [Dependency] protected IGameSettings gameSettings { get; private set; } = null!;
    [Dependency] protected IReadOnlyGameState gameState { get; private set; } = null!;
    [Dependency] protected IConfigStorage<LocationConfig> locationConfigs { get; private set; } = null!;
    [Dependency] protected ILocationStopwatchController stopwatch { get; private set; } = null!;
    [Dependency] private ILocationActiveContainerProvider locationActiveContainerProvider { get; set; } = null!;
    [Dependency] private IConfigStorage<ItemConfig> itemConfigs { get; set; } = null!;

    /// <summary>
    /// Texts and cells are set before the base opens the window, so that cells left from an earlier
    /// trip aren't seen while new rewards are on their way.
    /// </summary>
    public override void OpenNow()
    {
        BuildUp();
        Fill(m_locationNameText, currentLocation.GetLocalizedTitle().ToString());
        Fill(m_stopwatchText, TimeSpan.FromSeconds(stopwatch.locationCompleteTime).FormatTimeLong());
        Clear(m_locationRewards);
        Clear(m_containerRewards);
        base.OpenNow();
    }

    /// <summary>What lay about and was taken, and what the place itself gave.</summary>
    protected Task ShowLocationReward()
    {
        // Keyed by item id, so both sources merge: two picked up and three given by the place
        // become one cell with 5.
        var found = new Dictionary<int, int>();
        var place = gameState.GetReadOnlyLocationState();
        // Without a location state the loop runs over nothing, which is why the body may take the
        // place as not null.
        foreach (var id in place?.EnumerateLocationItems() ?? [])
        {
            // Quest items and whatever was left lying don't count as spoils.
            if (!place!.TryGetLocationItem(id, out var item) || item is not { isTaken: true, isQuestItem: false }) continue;
            // Each unused entry adds one, so three entries of the same item make a count of 3.
            foreach (var entry in item.readOnlyContent.Where(e => !e.isUsed)) Add(found, entry.config.serverId, 1);
        }
        foreach (var (id, count) in rewards.readOnlyLocationRewards) Add(found, id, count);
        return Show(m_locationRewards, found);
    }

    protected Task ShowContainerReward()
    {
        m_leftBehindText?.Object.SetActive(rewards.readOnlyLeftBehind.Count > 0);
        m_leftBehindText?.SetArguments(ItemLists.Name(rewards.readOnlyLeftBehind, itemConfigs));
        var containers = locationActiveContainerProvider.activeLocationContainers;
        // The pictures show how many chests were opened, not which. With three chests, two of them
        // opened, and four images, the first two get the found sprite, the third the other one,
        // and the fourth is hidden.
        var opened = containers.Count(c => c.containerState == ContainerState.OPENED);
        for (var i = 0; i < m_containersImage.Count; i++)
        {
            m_containersImage[i].Object.SetActive(i < containers.Count);
            m_containersImage[i].Sprite = i < opened ? m_foundContainerSprite : m_notFoundContainerSprite;
            m_containersImage[i].Color = i < opened ? Theme.Accent : Theme.Faint;
        }
        return Show(m_containerRewards, rewards.readOnlyContainersRewards);
    }

    /// <summary>
    /// An id not yet in the dictionary starts from 0.
    /// </summary>
    private static void Add(Dictionary<int, int> found, int id, int count) => found[id] = found.GetValueOrDefault(id) + count;

    /// <summary>
    /// The new argument is put in first, then the text is refreshed by force. A label that isn't
    /// authored is skipped.
    /// </summary>
    private static void Fill(RichTextLocalization? text, string argument)
    {
        text?.StringReference?.Arguments = [argument];
        text?.ForceUpdateText();
    }

    /// <summary>
    /// Runs at opening and again at the start of Show, so a second delivery of rewards also starts
    /// from hidden cells.
    /// </summary>
    private void Clear(List<RewardItemView> views)
    {
        if (m_showsEmptyCells) return;
        foreach (var view in views) view.Object.SetActive(false);
        SetTitle(views, false);
    }

    private void SetTitle(List<RewardItemView> views, bool hasItems)
    {
        if (m_rewardTitles.Count == 2) m_rewardTitles[views == m_locationRewards ? 0 : 1].SetActive(hasItems);
        // Judged anew at each call from both titles: the note that appears after an empty first
        // list goes away once the second list has something.
        m_nothingFound?.SetActive(m_rewardTitles.All(t => !t.ActiveSelf));
    }

    /// <summary>What has no cell isn't shown.</summary>
    private async Task Show(List<RewardItemView> views, IReadOnlyDictionary<int, int> found)
    {
        // The copy gives access by index and stays the same across the awaits below, even if the
        // rewards change meanwhile.
        var items = found.ToList();
        Clear(views);
        SetTitle(views, items.Count > 0);
        for (var i = 0; i < views.Count; i++)
        {
            // Cells beyond the last item are still visited, so that they lose what they showed
            // before.
            if (i >= items.Count)
            {
                await views[i].SetItem(null, 0, m_showsEmptyCells);
                continue;
            }
            var count = items[i].Value.ToString(CultureInfo.InvariantCulture);
            // The bonus is only written behind the count, which itself isn't multiplied here: 3
            // items at a multiplier of 2 read as 3 (x2), the bracket in green.
            if (rewards.isUsedBonus) count += string.Create(CultureInfo.InvariantCulture, $" <color=green>(x{gameSettings.rewardBonusMultiplier})</color>");
            await views[i].SetItem(itemConfigs.GetConfig(items[i].Key), count, showEmpty: true);
            if (!m_showsEmptyCells) await Wait.RealSeconds(PAUSE_BETWEEN);
        }
    }
}

/// <summary>Made it.</summary>
public sealed class LocationCompletePanel : BaseResultPanel
{
    private static readonly ILog m_log = new Log<LocationCompletePanel>();

    [Authored] private Button? m_homeButton;
    [Authored(Meaning = "Doubles the spoils")] private Button? m_rewardsButton;
    [Authored] private SceneObject? m_adTimerIcon;
    [Authored] private Label? m_adCount;
    [Authored] private LocalizedString m_adText = new();
    [Authored] private RichTextLocalization? m_adBtnTextLabel;
    /// <summary>
    /// Index 0 is the colour for no ads left, index 1 for ads left. With any other count the button
    /// keeps its own colour.
    /// </summary>
    [Authored(Meaning = "Used up, and available")] private List<Color> m_adButtonColors = [];

    /// <summary>
    /// Set by RefreshAdButton. While true, OnUpdate has no countdown to write and returns at once.
    /// </summary>
    private bool m_isAvailableAds = true;

    [Dependency] private ITravelMediator travelMediator { get; set; } = null!;
    [Dependency] private IWindowManager windowManager { get; set; } = null!;
    [Dependency] private IAnalyticEventSender analyticEventSender { get; set; } = null!;
    [Dependency] private IAdsProvider adsProvider { get; set; } = null!;
    [Dependency] private ITimeProvider timeProvider { get; set; } = null!;

    /// <summary>
    /// The rewards aren't listed here but when RewardsReceived fires. The server call precedes the
    /// refresh, since the refresh reads the ad count from the profile.
    /// </summary>
    public override void OpenNow()
    {
        base.OpenNow();
        serverApi.UpdateAdDoubleRewards();
        RefreshAdButton();
        analyticEventSender.LocationComplete(
            currentLocation.id, currentDifficult, "win", stopwatch.locationCompleteTime, gameState.readOnlyEquipment.primary.GetName());
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        this.CheckNotNull(m_homeButton);
        m_homeButton?.Clicked.Add(() => GoHome().Forget(this));
        m_rewardsButton?.Clicked.Add(() => DoubleRewards().Forget(this));
    }

    /// <summary>
    /// Paired with OnDisable, so a disabled panel doesn't react and an enabled one holds a single
    /// handler.
    /// </summary>
    protected override void OnEnable() => rewards.RewardsReceived += OnRewardsReceived;

    protected override void OnDisable() => rewards.RewardsReceived -= OnRewardsReceived;

    protected override void OnUpdate()
    {
        if (m_isAvailableAds) return;
        // Last use plus the refresh time, less now. With a refresh time of 3600 seconds, 20
        // minutes after the last ad the label reads 0h 40m.
        var left = gameState.readOnlyPlayerProfile.prevAdDoubleRewardTime.AddSeconds(gameSettings.adDoubleRewardsRefreshTime) - timeProvider.utcTime;
        if (left < TimeSpan.Zero)
        {
            serverApi.UpdateAdDoubleRewards();
            RefreshAdButton();
        }
        // Asked again because the refresh above may just have made ads available and put the
        // normal text on the label, which a countdown would overwrite.
        if (!m_isAvailableAds) m_adBtnTextLabel?.SetManualText(left.ToString("%h'h 'mm'm'", CultureInfo.InvariantCulture));
    }

    private void OnRewardsReceived() => ShowRewards().Forget(this);

    /// <summary>
    /// The second list waits for the first, so the cells fill in one sequence. A failure in the
    /// first skips the second and ends in the log.
    /// </summary>
    private async Task ShowRewards()
    {
        try
        {
            await ShowLocationReward();
            await ShowContainerReward();
        }
        catch (Exception e)
        {
            m_log.Error(e.ToString());
        }
    }

    private void RefreshAdButton()
    {
        // What is left is the maximum less those used: 3 allowed and 1 used shows 2/3.
        var (max, left) = (gameSettings.adDoubleRewardsMaxCount, gameSettings.adDoubleRewardsMaxCount - gameState.readOnlyPlayerProfile.adDoubleRewardCount);
        m_isAvailableAds = left > 0;
        m_adCount?.Text = string.Create(CultureInfo.InvariantCulture, $"{left}/{max}");
        m_rewardsButton?.Interactable = m_isAvailableAds;
        if (m_adButtonColors.Count == 2) m_rewardsButton?.GetComponent<Image>()?.Color = m_adButtonColors[m_isAvailableAds ? 1 : 0];
        m_adTimerIcon?.SetActive(!m_isAvailableAds);
        // Only the normal text is set here. While no ad is left, OnUpdate writes the remaining
        // time instead.
        if (m_isAvailableAds) m_adBtnTextLabel?.StringReference = m_adText;
    }

    /// <summary>
    /// Both buttons end here. The callback on the fader is registered before the travel starts, so
    /// that an opening during the travel closes this window.
    /// </summary>
    private async Task GoHome()
    {
        serverApi.RespawnPlayer();
        // Nobody shall see the empty place behind this window.
        windowManager.FindWindow<IFaderWithProgressBar>()?.WhenOpened(CloseNow);
        await travelMediator.TryTravelToLocationAsync(LocationUtils.HOME_LOCATION_ID, StartPosMarker.MAIN);
    }

    /// <summary>
    /// The reward is claimed only if the ad reports success, but the player goes home either way.
    /// </summary>
    private async Task DoubleRewards()
    {
        analyticEventSender.AdDisplayStarted("location_double_rewards", AdType.REWARDED);
        if (await adsProvider.ShowRewarded()) serverApi.AdReceivePassRewards();
        await GoHome();
    }
}

/// <summary>Didn't make it: leave, try again, or stand up where one fell.</summary>
public sealed class DeathPanel : BaseResultPanel
{
    [Authored] private Button? m_leaveButton;
    [Authored] private Button? m_retryButton;
    [Authored] private Label? m_retryPriceText;
    [Authored] private Label? m_energyAmountText;
    [Authored] private Button? m_resurrectButton;
    [Authored] private Label? m_resurrectAmountText;

    [Dependency] private IRestartLevelMediator restartLevelMediator { get; set; } = null!;
    [Dependency] private IAdsProvider adsProvider { get; set; } = null!;
    [Dependency] private IAnalyticEventSender analyticEventSender { get; set; } = null!;

    /// <summary>
    /// The subscription keeps prices and counts current while the window is open, and the direct
    /// call to RefreshButtons gives the first state without waiting for an event. Neither reward
    /// list awaits the other, so their cells fill side by side.
    /// </summary>
    public override void OpenNow()
    {
        base.OpenNow();
        serverApi.UpdateEnergy();
        serverApi.UpdateResurrections();
        gameState.readOnlyPlayerProfile.ProfileUpdated += RefreshButtons;
        RefreshButtons();
        ShowLocationReward().Forget(this);
        ShowContainerReward().Forget(this);
    }

    public override void CloseNow()
    {
        base.CloseNow();
        gameState.readOnlyPlayerProfile.ProfileUpdated -= RefreshButtons;
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        this.CheckNotNull(m_leaveButton);
        this.CheckNotNull(m_retryButton);
        this.CheckNotNull(m_resurrectButton);
        m_leaveButton?.Clicked.Add(restartLevelMediator.Leave);
        m_retryButton?.Clicked.Add(restartLevelMediator.RestartCurrentLocation);
        m_resurrectButton?.Clicked.Add(() => Resurrect().Forget(this));
    }

    /// <summary>
    /// Covers a window destroyed without CloseNow. Removing a handler that is already gone does
    /// nothing.
    /// </summary>
    protected override void OnDestroy() => gameState.readOnlyPlayerProfile.ProfileUpdated -= RefreshButtons;

    private void RefreshButtons()
    {
        var profile = gameState.readOnlyPlayerProfile;
        // A difficulty without an entry costs 0. With a price of 5 and an energy of 4, retry is
        // disabled and the energy turns red.
        var price = currentLocation.energyConsumption.GetValueOrDefault(currentDifficult);
        var canPay = profile.energy >= price;
        m_retryButton?.Interactable = canPay;
        m_retryPriceText?.Text = price.ToString(CultureInfo.InvariantCulture);
        m_energyAmountText?.Text = profile.energy.ToString(CultureInfo.InvariantCulture);
        m_energyAmountText?.Color = canPay ? Color.White : new Color(1, 0, 0);

        // Boss places draw on their own stock of resurrections with their own maximum, so the
        // count and the limit must be chosen by the same test.
        var isBoss = currentLocation.locationType == LocationType.BOSS;
        var left = (isBoss ? profile.readonlyBossResurrection : profile.readonlyDefaultResurrections).availableCount;
        var max = isBoss ? gameSettings.maxBossResurrections : gameSettings.maxDefaultResurrections;
        // One resurrection blocks the next even if some are left: the label may read 2/3 while the
        // button is disabled.
        m_resurrectButton?.Interactable = !gameState.wasResurrection && left > 0;
        m_resurrectAmountText?.Text = string.Create(CultureInfo.InvariantCulture, $"{left}/{max}");
    }

    /// <summary>
    /// Without a completed ad nothing changes here, and the player can still choose another button.
    /// </summary>
    private async Task Resurrect()
    {
        analyticEventSender.AdDisplayStarted("death_resurrect", AdType.REWARDED);
        if (await adsProvider.ShowRewarded()) restartLevelMediator.Resurrect();
    }
}
