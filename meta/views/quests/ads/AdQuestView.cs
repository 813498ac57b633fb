/*
 * Draws the advertisement bar from the numbers in the view models and keeps no progress of its
 * own. OnWake wires the buttons, follows the rewarded advertisement and subscribes to progress,
 * pause timer, clock and configs. Init fills in the reward and UpdateQuestLine the bar; both end
 * in RedrawQuestStatus, which picks one of three looks: full, pause or open for watching. Ticks of
 * the clock end a pause, because it runs out without a change in the model.
 */
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.MVVM.Views.Engine;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Content;
using Ambervale.Lodestar.Services.Logger;
using Ambervale.Lodestar.Services.SoundService.Components;
using Quarry.Engine;
using Quarry.Engine.Animation;
using Quarry.Engine.Drawing;
using Quarry.Engine.Ui;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.Quests;

/// <summary>A bar that each watched advertisement moves on by a step. There is a pause between them, and a reward when it is full.</summary>
public sealed class AdQuestView : TableCell
{
    private const string LOG_SENDER = nameof(AdQuestView);
    private const string PLACEMENT = AdConstants.QUEST_PROGRESS_AD_TYPE;

    [Authored] private Label m_rewardText = null!;
    [Authored] private Label m_progressText = null!;
    [Authored] private Label m_descriptionText = null!;
    [Authored] private Label m_timeToUpdateText = null!;
    [Authored] private AddressableIconView m_addressableIcon = null!;
    [Authored] private Slider m_progressBar = null!;
    [Authored] private Button m_collectButton = null!;
    [Authored] private Button m_watchButton = null!;
    [Authored(Meaning = "Grey during the pause")] private Image m_rewardImage = null!;
    [Authored] private Material? m_grayscaleMaterial;
    [Authored] private Image m_backgroundImage = null!;
    [Authored] private Color m_defaultBackgroundColor = Color.White;
    [Authored] private Color m_unavailableBackgroundColor = Color.White;
    [Authored] private Color m_completedBackgroundColor = Color.White;
    [Authored(Meaning = "Counts the pause down")] private SceneObject m_timerObject = null!;
    [Authored(Meaning = "Shown until there is a film")] private SceneObject m_loadingObject = null!;
    [Authored] private Animator m_rewardFlareAnimator = null!;
    [Authored] private string m_playFlareAnimName = "";
    [Authored] private AudioMeta? m_collectRewardSound;

    private static QuestsViewModel m_quests => ServiceLocator.Get<QuestsViewModel>();
    private static AdViewModel m_ads => ServiceLocator.Get<AdViewModel>();
    private static ApplicationViewModel m_application => ServiceLocator.Get<ApplicationViewModel>();

    protected override void OnWake()
    {
        m_collectButton.Clicked.Add(m_quests.claimAdProgressbarReward.Execute);
        Init();

        var ad = new RewardedAd(PLACEMENT, LOG_SENDER, m_ads, ServiceLocator.Get<PopupViewModel>());
        ad.Ended += RedrawQuestStatus;
        ad.Claimed += rewards =>
        {
            ReportRewards(rewards);
            RedrawQuestStatus();
        };
        Hold(ad.Follow());
        m_watchButton.Clicked.Add(ad.Show);
        // The reward for the full bar. Unlike the one for a single film above, it also gets the
        // sound and the ticket animation.
        Hold(m_quests.onAdProgressbarRewardClaimed.Subscribe(rewards =>
        {
            ReportRewards(rewards);
            m_collectRewardSound?.Play();
            GetCurrencyAnimationHandler.StartTicketAnimation(rewards);
        }));
        Hold(m_quests.onAdProgressbarRewardClaimedError.Subscribe(error => LogService.LogError("Ad claimed with error : " + error, LOG_SENDER)));

        Hold(m_ads.isRewardedAdLoaded.Subscribe(isLoaded =>
        {
            // Without a film the button can't be pressed, and the redraw then shows the loading
            // object beside it if the bar is open for watching.
            m_watchButton.Interactable = isLoaded;
            RedrawQuestStatus();
        }));
        Hold(m_quests.advQuestTimerValue.Subscribe(_ => RedrawQuestStatus()));
        Hold(m_application.currentTime.Subscribe(OnCurrentTimeChanged));
        // Skip(1) passes over the current value, which a subscription delivers at once. Init has
        // drawn that one already.
        Hold(m_quests.maxAdvQuestProgress.Skip(1).Subscribe(_ => UpdateQuestLine()));
        Hold(m_quests.currentAdvQuestProgress.Skip(1).Subscribe(_ => UpdateQuestLine()));
        Hold(ServiceLocator.Get<IConfigService>().onConfigsUpdated.Subscribe(_ => Init()));
    }

    protected override void OnEnable() => RedrawQuestStatus();

    private void Init()
    {
        // Any link of this chain may be missing. Without a reward the text stays empty, and
        // without a preview the icon gets an empty name.
        var reward = FindReward()?.GetFirstAvailableReward();
        m_rewardText.Text = reward?.@params?.amount?.ToString() ?? "";
        var preview = ServiceLocator.Get<IConfigService>()
            .GetConfig<List<PreviewUIConfig>>(ConfigsNames.PREVIEW_UI)?.Find(p => p.id == reward?.@params?.id);
        m_addressableIcon.Init(preview?.preview?.iconAsset ?? "", ServiceLocator.Get<IFetchService>());
        UpdateQuestLine();
    }

    private static RewardConfig? FindReward()
    {
        var configs = ServiceLocator.Get<IConfigService>();
        // The way to the reward leads through the game settings: adProgressbar holds the rewardId
        // that is looked up below. Missing settings are logged and give null, which Init draws as
        // no reward.
        if (configs.GetConfig<GameSettingsConfig>(ConfigsNames.GAME_SETTINGS)?.adProgressbar is not { } settings)
        {
            LogService.LogError("Cant find advertising config with id " + PLACEMENT, LOG_SENDER);
            return null;
        }
        return configs.FindReward(settings.rewardId, LOG_SENDER);
    }

    private void RedrawQuestStatus()
    {
        // Full wins over the pause, so a full bar offers its reward even while the timer still
        // runs.
        var isFull = m_quests.currentAdvQuestProgress.CurrentValue >= m_quests.maxAdvQuestProgress.CurrentValue;
        // With the timer at 160, the pause lasts while the clock shows 159 and is over at 160.
        var isPause = !isFull && m_application.currentTime.CurrentValue < m_quests.advQuestTimerValue.CurrentValue;
        m_collectButton.Object.SetActive(isFull);
        m_watchButton.Object.SetActive(!isFull && !isPause);
        m_timerObject.SetActive(isPause);
        m_descriptionText.Color = isPause ? Theme.Muted : Theme.Text;
        m_loadingObject.SetActive(!isFull && !isPause && !m_ads.isRewardedAdLoaded.CurrentValue);
        m_rewardImage.Material = isPause ? m_grayscaleMaterial : null;
        m_backgroundImage.Color = isFull ? m_completedBackgroundColor : isPause ? m_unavailableBackgroundColor : m_defaultBackgroundColor;
        m_rewardFlareAnimator.Object.SetActive(isFull);
        // Starts at the screen's shared time, so this flare glows in step with those of the
        // quests; without such a screen above it, it starts at 0. While isMetaOpened is false the
        // object is switched on but not played.
        if (isFull && m_application.isMetaOpened.CurrentValue)
            m_rewardFlareAnimator.Play(m_playFlareAnimName, 0, GetComponentInParent<BaseQuestScreenView>()?.currentAnimTime ?? 0);
    }

    private void UpdateQuestLine()
    {
        var (current, max) = (m_quests.currentAdvQuestProgress.CurrentValue, m_quests.maxAdvQuestProgress.CurrentValue);
        m_progressText.Text = $"{current}/{max}";
        // Two of five fill 0.4 of the bar, and six of five stay at 1. The cast keeps whole numbers
        // from being divided down to 0, and a max of 0 is never divided by.
        m_progressBar.Value = max == 0 ? 0 : Math.Clamp((float)current / max, 0, 1);
        RedrawQuestStatus();
    }

    private void OnCurrentTimeChanged(long now)
    {
        m_timeToUpdateText.Text = Countdown.Hours(m_quests.advQuestTimerValue.CurrentValue - now);
        // Redraws on a tick are needed only during a pause. The first one after its end hides the
        // timer object, and with that the redraws stop by themselves.
        if (m_timerObject.ActiveSelf) RedrawQuestStatus();
    }

    private static void ReportRewards(List<RewardEntity>? rewards)
    {
        if (rewards is { Count: > 0 }) LogService.LogMessage("Received rewards " + string.Join(", ", rewards.Select(r => r.type)), LOG_SENDER);
    }
}
