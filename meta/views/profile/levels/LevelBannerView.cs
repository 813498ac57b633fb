/*
 * Shows one level of the reward track in a table cell that is used again for other levels. Init
 * binds the cell, and the first time also adds handlers and subscriptions, which read the fields
 * and so serve later levels too. Redraw gets the status from LevelRewardStatuses and sets the look
 * by it; it runs on binding, on enabling and when the player's level or the number of unclaimed
 * rewards changes. Claim checks the status again and opens the reward popup, from which the reward
 * is collected or doubled.
 */
using System.Globalization;
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.MVVM.Views.Engine;
using Ambervale.Lodestar.MVVM.Views.Popups.Reward;
using Ambervale.Lodestar.MVVM.Views.RewardBubbleView;
using Ambervale.Lodestar.Patterns.ReactiveTreeIndicators;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Content;
using Ambervale.Lodestar.Services.Tooltips;
using Quarry.Engine;
using Quarry.Engine.Drawing;
using Quarry.Engine.Ui;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.ProfileViews;

/// <summary>One level of the track, with its reward. It stands for whichever level it was bound to last.</summary>
public sealed class LevelBannerView : TableCell
{
    [Authored] private Button m_claimButton = null!;
    [Authored] private Label m_levelText = null!;
    [Authored] private AVLocalisedRichText m_description = null!;
    [Authored(Meaning = "What the level brings first of all")] private RewardItem m_reward = null!;
    [Authored(Meaning = "Over the reward: holding it shows all that the level brings")] private LongClickButton m_rewardButton = null!;
    [Authored] private BubbleRewardView m_rewardBubble = null!;
    [Authored] private BlockObjectsController m_blockObjects = null!;
    [Authored(Meaning = "Shown while the reward waits")] private List<SceneObject> m_readyEffects = [];
    [Authored] private SceneObject m_rewardedBox = null!;
    [Authored] private SceneObject m_usualBox = null!;
    [Authored] private Graphic m_background = null!;
    [Authored] private Color m_usualColor = Theme.Raised;
    [Authored] private Color m_rewardedColor = Theme.Raised;
    [Authored(Meaning = "Says that lower levels come first")] private TooltipTrigger m_collectPreviousTooltip = null!;
    [Authored(Meaning = "Says that the level isn't reached")] private TooltipTrigger m_blockedTooltip = null!;

    private ProfileViewModel m_profile = null!;
    private PopupViewModel m_popups = null!;
    private RewardedAd m_doublingAd = null!;
    private IConfigService m_configs = null!;
    /// <summary>
    /// Null until the first Init. Init takes that as the sign to add its handlers, and OnEnable as
    /// the sign that there is nothing to draw yet.
    /// </summary>
    private ProfileLevelConfig? m_level;
    /// <summary>
    /// The status found last. It goes back into Find, which returns it when the level and the
    /// unclaimed rewards don't settle the matter.
    /// </summary>
    private LevelRewardStatus m_status;

    public void Init(ProfileLevelConfig level, ProfileLevelUiConfig levelUi, ProfileViewModel profile, PopupViewModel popups,
        RewardedAd doublingAd, IConfigService configs)
    {
        // Has to be read before the next line sets m_level, or the handlers would never be added.
        var isFirst = m_level == null;
        (m_level, m_profile, m_popups, m_doublingAd, m_configs) = (level, profile, popups, doublingAd, configs);
        m_levelText.Text = level.level.ToString(CultureInfo.InvariantCulture);
        m_description.SetKey(levelUi.levelDescriptionLocale);
        // Shows the first position, while the bubble below gets the whole reward by its id. No
        // list passes null on, but a list that is found must have an entry.
        m_reward.Init(configs.FindRewardPositions(level.rewardId, nameof(LevelBannerView))?[0]);
        // Goes before the bubble's Init, because in an active cell it renews m_status, which the
        // bubble is told.
        Redraw();
        m_rewardBubble.Init(level.rewardId, configs, ServiceLocator.Get<IFetchService>(), m_status == LevelRewardStatus.REWARDED, needClear: true);
        // A cell bound again stops here; adding Claim a second time would run it twice for one
        // press.
        if (!isFirst) return;
        m_rewardButton.onLongClick.Add(() => m_rewardBubble.SetVisibility(true));
        m_rewardButton.onLongClickFinished.Add(() => m_rewardBubble.SetVisibility(false));
        m_claimButton.Clicked.Add(Claim);
        Hold(profile.unclaimedLevelRewards.ObserveCountChanged().Subscribe(_ => Redraw()));
        Hold(profile.level.Subscribe(_ => Redraw()));
    }

    protected override void OnEnable()
    {
        if (m_level != null) Redraw();
    }

    private void Redraw()
    {
        // A hidden cell skips the work, and OnEnable catches up when it is shown.
        if (!Object.ActiveInHierarchy) return;
        m_status = LevelRewardStatuses.Find(m_profile, m_level!.level, m_status);
        var (isReady, isRewarded) = (m_status == LevelRewardStatus.READY_FOR_REWARD, m_status == LevelRewardStatus.REWARDED);
        m_rewardedBox.SetActive(isRewarded);
        m_usualBox.SetActive(!isRewarded);
        foreach (var effect in m_readyEffects) effect.SetActive(isReady);
        m_claimButton.Interactable = isReady;
        m_background.Color = isReady || isRewarded ? m_rewardedColor : m_usualColor;
        // Both levels not yet reached have the tooltip, but the block is for BLOCKED alone. For a
        // player on level 4 with no reward ready above it, level 5 has just the tooltip and level
        // 6 has both.
        m_blockedTooltip.Object.SetActive(m_status is LevelRewardStatus.BLOCKED or LevelRewardStatus.UNBLOCKED);
        m_blockObjects.SetBlockState(m_status == LevelRewardStatus.BLOCKED);
    }

    private void Claim()
    {
        // Looked up afresh, since the rewards may have changed without a change in their number,
        // which wouldn't have caused a redraw.
        if (LevelRewardStatuses.Find(m_profile, m_level!.level, m_status) != LevelRewardStatus.READY_FOR_REWARD) return;
        // Rewards are taken in order: if 3 and 4 are ready and 3 is the first unclaimed, a press
        // on 4 shows the tooltip and claims nothing.
        if (m_profile.firstUnclaimedLvlReward != m_level.level)
        {
            m_collectPreviousTooltip.ShowTooltip();
            return;
        }
        // The last part of the path is the level's number as the label shows it, so changing that
        // label's format would change the indicator addressed here. It is turned off on opening
        // the popup, before anything is collected.
        ServiceLocator.Get<IndicatorViewModel>().turnIndicatorOff.Execute(
            [IndicatorNodesEnum.PROFILE_BASE_NODE.GetStringPath(), IndicatorNodesEnum.PROFILE_LEVEL_REWARDS.GetStringPath(), m_levelText.Text]);
        // Opening the popup claims nothing yet; the command goes out when its collect button is
        // pressed.
        m_popups.showRewardPopupCommand.Execute(new RewardPopupData
        {
            m_rewardPositions = m_configs.FindRewardPositions(m_level.rewardId, nameof(LevelBannerView)),
            m_onCollectButtonAction = () => m_profile.getProfileLevelReward.Execute(),
            m_onX2CollectButtonAction = m_doublingAd.Show,
            m_adPlacementId = AdConstants.X2_LEVEL_REWARD_AD_TYPE,
        });
    }
}
