/*
 * Lists the levels with their rewards in a table and scrolls to the one that matters when the
 * window starts to open. The table asks this component for the number of rows, their height and
 * their cells, and CellFor binds a free or newly cloned banner to the row's level. The banners
 * share one doubling ad, whose rewards are shown here in a popup of their own. Build hides the
 * list, reloads it, waits a frame, scrolls and shows it again.
 */
using System.Globalization;
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.MVVM.Views.Engine;
using Ambervale.Lodestar.Services;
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

    private static ProfileViewModel m_profile => ServiceLocator.Get<ProfileViewModel>();
    private static PopupViewModel m_popups => ServiceLocator.Get<PopupViewModel>();
    private static IConfigService m_configs => ServiceLocator.Get<IConfigService>();

    private RewardedAd m_doublingAd = null!;

    /// <summary>
    /// One row fewer than there are levels; Max keeps an empty list at 0 instead of -1.
    /// </summary>
    public int RowCount => Math.Max(0, Levels.Count - 1);

    private List<ProfileLevelConfig> Levels => m_configs.GetConfig<List<ProfileLevelConfig>>(ConfigsNames.PROFILE_LEVELS) ?? [];

    public float HeightOf(int row) => m_rowHeight;

    /// <summary>Each row is a level with its reward. The first level, with which everybody begins, has none and is left out.</summary>
    public TableCell? CellFor(TableView table, int row)
    {
        // Row 0 is the second entry, because the first is left out. The rows follow the order of
        // the config, which isn't sorted here.
        var level = Levels[row + 1];
        // A level without texts gets an empty config, so the banner can read it without a check.
        var texts = m_configs.GetConfig<List<ProfileLevelUiConfig>>(ConfigsNames.PROFILE_LEVELS_UI)?.Find(l => l.level == level.level) ?? new();
        // If no free cell is at hand, the template is cloned beside itself. A free one may still
        // show another level, which Init below replaces.
        var banner = table.TakeFree(m_bannerTemplate.ReuseId) as LevelBannerView ?? m_bannerTemplate.Clone(m_bannerTemplate.Transform.Parent);
        banner.Object.Name = "Level" + level.level.ToString(CultureInfo.InvariantCulture);
        banner.Object.SetActive(true);
        banner.Init(level, texts, m_profile, m_popups, m_doublingAd, m_configs);
        return banner;
    }

    protected override void OnWake()
    {
        // Has to exist before the table gets its source, since CellFor hands it to the banners.
        m_doublingAd = new RewardedAd(AdConstants.X2_LEVEL_REWARD_AD_TYPE, nameof(LevelBannerView), ServiceLocator.Get<AdViewModel>(), m_popups);
        m_doublingAd.Claimed += ShowDoubled;
        Hold(m_doublingAd.Follow());
        Hold(m_profile.onProfileLevelRewardClaimed.Subscribe(rewards => GetCurrencyAnimationHandler.StartTicketAnimation(rewards)));
        // New configs may bring other levels or rewards, so the rows are asked for again.
        Hold(m_configs.onConfigsUpdated.Subscribe(_ => m_tableView.Reload()));
        m_tableView.Source = this;
        m_window.openStarted.Add(() => Build().Forget(this));
    }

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
        // Gives the reloaded table a frame before it is scrolled; the list is transparent
        // meanwhile, so the jump isn't seen.
        await Wait.Frame(this);
        // Goes to the first key of the unclaimed rewards, in the collection's own order, or to the
        // player's level if nothing is unclaimed.
        var target = m_profile.unclaimedLevelRewards.Count > 0
            ? int.Parse(m_profile.unclaimedLevelRewards.Keys.First(), CultureInfo.InvariantCulture)
            : m_profile.level.CurrentValue;
        // With levels numbered from 1, 20 rows and 2 levels seen without scrolling, target 10
        // gives row 8, which is level 10 itself. Target 1 would give -1 and is held at 0. The
        // inner Max is for an empty table, where Clamp would throw on an upper bound of -1.
        m_tableView.ScrollToRow(Math.Clamp(target - m_levelsWithoutScroll, 0, Math.Max(0, RowCount - 1)));
        m_contentFade.Alpha = 1;
    }
}
