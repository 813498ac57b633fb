using System.Globalization;
using Ambervale.Lodestar.Helpers;
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.CombineSubscriptionServices;
using Ambervale.Lodestar.Services.ScreenService;
using Quarry.Engine;
using Quarry.Engine.Ui;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.ProfileViews;

/// <summary>All levels with their rewards. It opens at the one that waits for the player.</summary>
public sealed class UserLevelsProgressView : Component, ITableSource
{
    [Authored] private BaseWindow m_window = null!;
    [Authored] private LevelBannerView m_bannerTemplate = null!;
    [Authored] private TableView m_tableView = null!;
    [Authored(Meaning = "Hides the list until it has scrolled")] private UiGroup m_contentFade = null!;
    [Authored(Meaning = "So many levels are seen without scrolling")] private int m_levelsWithoutScroll = 2;
    [Authored] private float m_rowHeight = 152;

    private ProfileViewModel m_profile = null!;
    private PopupViewModel m_popups = null!;
    private AdViewModel m_ads = null!;
    private IConfigService m_configs = null!;

    public int RowCount => Math.Max(0, Levels.Count - 1);

    private List<ProfileLevelConfig> Levels => m_configs.GetConfig<List<ProfileLevelConfig>>(ConfigsNames.PROFILE_LEVELS) ?? [];

    public float HeightOf(int row) => m_rowHeight;

    /// <summary>Nobody is rewarded for the level that everybody begins with.</summary>
    public TableCell? CellFor(TableView table, int row)
    {
        var level = Levels[row + 1];
        var texts = m_configs.GetConfig<List<ProfileLevelUiConfig>>(ConfigsNames.PROFILE_LEVELS_UI)?.Find(l => l.level == level.level) ?? new();
        var banner = table.TakeFree(m_bannerTemplate.ReuseId) as LevelBannerView ?? m_bannerTemplate.Clone(m_bannerTemplate.Transform.Parent);
        banner.Object.Name = "Level" + level.level.ToString(CultureInfo.InvariantCulture);
        banner.Object.SetActive(true);
        banner.Init(level, texts, m_profile, m_popups, m_ads, m_configs);
        return banner;
    }

    protected override void OnWake()
    {
        var locator = ServiceLocator.instance!;
        m_profile = locator.Resolve<ProfileViewModel>();
        m_popups = locator.Resolve<PopupViewModel>();
        m_ads = locator.Resolve<AdViewModel>();
        m_configs = locator.Resolve<IConfigService>();
        Hold(m_profile.onProfileLevelRewardClaimed.Subscribe(rewards => GetCurrencyAnimationHandler.StartTicketAnimation(rewards)));
        Hold(m_ads.onAdClaimed.Where(ad => ad.m_metaAdId == AdConstants.X2_LEVEL_REWARD_AD_TYPE).Subscribe(ad => ShowDoubled(ad.m_rewards)));
        // Nothing flies to the counters then, so nobody else would let them go on.
        Hold(m_profile.onProfileLevelRewardClaimError.Subscribe(_ => ReleaseCounters()));
        Hold(m_ads.onAdClaimedError.Subscribe(_ => ReleaseCounters()));
        Hold(m_ads.onAdShowedWithError.Subscribe(_ => ReleaseCounters()));
        Hold(m_ads.onAdShowedSuccess.Where(ad => ad.m_showCompletionState == AdNetworkSDK.ShowCompletionState.SHOW_COMPLETE_BY_SKIP_BUTTON).Subscribe(_ => ReleaseCounters()));
        Hold(m_configs.onConfigsUpdated.Subscribe(_ => m_tableView.Reload()));
        m_tableView.Source = this;
        m_window.openStarted.Add(() => Build().Forget(this));
    }

    private static void ReleaseCounters() => ServiceLocator.instance!.Resolve<ICombineSubscriptionService>().ChangeCurrencyFlagsValue(true);

    private void ShowDoubled(List<RewardEntity> rewards) => m_popups.showRewardPopupCommand.Execute(new RewardPopupData
    {
        m_rewardEntities = rewards,
        m_closingBackground = false,
        m_onCollectButtonAction = () => GetCurrencyAnimationHandler.StartTicketAnimation(rewards),
    });

    private async Task Build()
    {
        m_contentFade.Alpha = 0;
        m_tableView.Reload();
        await Wait.Frame(this);
        var target = m_profile.unclaimedLevelRewards.Count > 0
            ? int.Parse(m_profile.unclaimedLevelRewards.Keys.First(), CultureInfo.InvariantCulture)
            : m_profile.level.CurrentValue;
        m_tableView.ScrollToRow(Math.Clamp(target - m_levelsWithoutScroll, 0, Math.Max(0, RowCount - 1)));
        m_contentFade.Alpha = 1;
    }
}
