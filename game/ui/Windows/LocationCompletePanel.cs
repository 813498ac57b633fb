using System.Globalization;
using Ambervale.AdNetworkSDK;
using AV.Q4.Client.Traveling;
using Quarry.Engine;
using Quarry.Engine.Drawing;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI;

/// <summary>The window after a victory, with all that it brought.</summary>
public sealed class LocationCompletePanel : BaseResultPanel
{
    private static readonly ILog m_log = new Log<LocationCompletePanel>();

    [Authored] private Button m_homeButton = null!;
    [Authored(Meaning = "Doubles the spoils")] private Button? m_rewardsButton;
    [Authored(Meaning = "Opens the bag; there only while something has found no room in it")] private Button? m_bagButton;
    [Authored] private SceneObject? m_adTimerIcon;
    [Authored] private Label? m_adCount;
    [Authored] private LocalizedString m_adText = new();
    [Authored(Meaning = "Instead, while it takes one of the day's bonus trips")] private LocalizedString m_adBonusText = new();
    [Authored] private RichTextLocalization? m_adBtnTextLabel;
    [Authored(Meaning = "Used up, and available")] private List<Color> m_adButtonColors = [];

    private Countdown? m_adWait;

    [Dependency] private ITravelMediator travelMediator { get; set; } = null!;
    [Dependency] private IWindowManager windowManager { get; set; } = null!;
    [Dependency] private IAnalyticEventSender analyticEventSender { get; set; } = null!;
    [Dependency] private IAdsProvider adsProvider { get; set; } = null!;
    [Dependency] private ITimeProvider timeProvider { get; set; } = null!;

    protected override void OnOpening()
    {
        base.OnOpening();
        m_rewardsButton?.Object.SetActive(true);
        m_bagButton?.Object.SetActive(false);
        RefreshAdButton();
        analyticEventSender.LocationComplete(
            currentLocation.id, currentDifficult, "win", stopwatch.locationCompleteTime, gameState.readOnlyEquipment.primary.GetName());
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        m_adWait = new Countdown(timeProvider, left => m_adBtnTextLabel?.SetManualText(left.FormatWait()), RefreshAdButton);
        m_homeButton.Clicked.Add(() => GoHome().Forget(this));
        m_rewardsButton?.Clicked.Add(() => DoubleRewards().Forget(this));
        m_bagButton?.Clicked.Add(OpenBag);
    }

    protected override void OnEnable() => rewards.RewardsReceived += OnRewardsReceived;

    protected override void OnDisable() => rewards.RewardsReceived -= OnRewardsReceived;

    protected override void ShowLeftBehind()
    {
        base.ShowLeftBehind();
        m_bagButton?.Object.SetActive(rewards.readOnlyLeftBehind.Count > 0);
    }

    protected override void OnUpdate() => m_adWait?.Update();

    private void OnRewardsReceived()
    {
        // One of the day's bonus trips has been used up just now.
        RefreshAdButton();
        ShowRewards().Forget(this);
    }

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
        serverApi.UpdateAdDoubleRewards();
        var profile = gameState.readOnlyPlayerProfile;
        var (max, left) = (gameSettings.adDoubleRewardsMaxCount, gameSettings.adDoubleRewardsMaxCount - profile.adDoubleRewardCount);
        var isAvailable = left > 0;
        m_adCount?.Text = string.Create(CultureInfo.InvariantCulture, $"{left}/{max}");
        m_rewardsButton?.Interactable = isAvailable;
        if (m_adButtonColors.Count == 2) m_rewardsButton?.GetComponent<Image>()?.Color = m_adButtonColors[isAvailable ? 1 : 0];
        m_adTimerIcon?.SetActive(!isAvailable);
        m_adWait?.Stop();
        if (isAvailable) m_adBtnTextLabel?.StringReference = rewards.bonusesAmount > 0 ? m_adBonusText : m_adText;
        else m_adWait?.Start(profile.prevAdDoubleRewardTime.AddSeconds(gameSettings.adDoubleRewardsRefreshTime));
    }

    private async Task GoHome()
    {
        serverApi.RespawnPlayer();
        // The window closes only when the screen is dark, so that nobody sees the empty place behind it.
        windowManager.FindWindow<IFaderWithProgressBar>()?.WhenOpened(CloseNow);
        await travelMediator.TryTravelToLocationAsync(LocationUtils.HOME_LOCATION_ID, StartPosMarker.MAIN);
    }

    /// <summary>Whoever has seen the film stays to see what it brought.</summary>
    private async Task DoubleRewards()
    {
        analyticEventSender.AdDisplayStarted("location_double_rewards", AdType.REWARDED);
        if (await adsProvider.ShowRewarded())
        {
            serverApi.AdReceivePassRewards();
            m_rewardsButton?.Object.SetActive(false);
        }
        else
        {
            await GoHome();
        }
    }

    private void OpenBag()
    {
        if (windowManager.FindWindow<InventoryPanel>() is not { } bag) return;
        bag.WindowClosed += TakeRest;
        bag.OpenIfClosed();

        void TakeRest()
        {
            bag.WindowClosed -= TakeRest;
            serverApi.ReceiveLeftBehind();
            ShowLeftBehind();
        }
    }
}
