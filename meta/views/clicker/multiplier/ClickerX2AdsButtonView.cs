using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.MVVM.ViewModels.Clicker;
using Ambervale.Lodestar.MVVM.Views.Engine;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Logger;
using Quarry.Engine;
using Quarry.Engine.Drawing;
using Quarry.Engine.Ui;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.Clicker.AdsButton;

/// <summary>Shows how many times a tap counts and for how long, and offers more for an advertisement.</summary>
public sealed class ClickerX2AdsButtonView : Component
{
    private const string MECHANICS = "v2";
    private const string LOG_SENDER = nameof(ClickerX2AdsButtonView);

    [Authored] private Button m_watchButton = null!;
    [Authored] private Label m_activeBuffTimer = null!;
    [Authored(Meaning = "Hidden during the tutorials below")] private SceneObject m_mainHolder = null!;
    [Authored] private List<string> m_affectedTutorIds = [];
    [Authored] private Image m_background = null!;
    [Authored] private Color m_defaultBackgroundColor = Theme.Panel;
    [Authored] private Color m_activeBuffBackgroundColor = Theme.DeepAccent;
    [Authored(Meaning = "How many times")] private Label m_buffText = null!;
    [Authored(Meaning = "Shown while taps count more")] private SceneObject? m_activeBuffObject;

    private static ClickerViewModel m_clickerViewModel => ServiceLocator.Get<ClickerViewModel>();
    private static TutorialViewModel m_tutorialViewModel => ServiceLocator.Get<TutorialViewModel>();
    private static ApplicationViewModel m_applicationViewModel => ServiceLocator.Get<ApplicationViewModel>();
    private static PopupViewModel m_popupViewModel => ServiceLocator.Get<PopupViewModel>();
    private static IConfigService m_configService => ServiceLocator.Get<IConfigService>();

    private RewardedAd m_ad = null!;
    private IDisposable? m_subscriptions;

    /// <summary>The server is asked once when a buff is over.</summary>
    private bool m_needUpdate;

    protected override void OnWake()
    {
        m_ad = new RewardedAd(AdConstants.ADS_CLICKER_BUFF_AD_TYPE, LOG_SENDER, ServiceLocator.Get<AdViewModel>(), m_popupViewModel);
        m_ad.Claimed += OnAdClaimed;
        m_watchButton.Clicked.Add(() => m_popupViewModel.showClickerBuffAdsPopupCommand.Execute());
        Hold(m_clickerViewModel.clickerBuffMultiplier.Subscribe(ShowMultiplier));
    }

    protected override void OnEnable()
    {
        m_needUpdate |= m_clickerViewModel.clickerBuffMultiplier.Value != ClickerBuffMultiplier.X1;
        var mechanics = m_configService.GetConfig<GameSettingsConfig>(ConfigsNames.GAME_SETTINGS)?.clickerAdsBuff?.mechanickType;
        if (mechanics != MECHANICS)
        {
            LogService.LogWarning($"Not supported clicker buff mechanics. Was [{mechanics}] when need [{MECHANICS}]", LOG_SENDER);
            Object.Destroy();
            return;
        }
        m_subscriptions = Disposable.Combine(
            [
                m_ad.Follow(),
                m_applicationViewModel.currentTime.Subscribe(ShowTime),
                m_tutorialViewModel.currentTutor.Subscribe(_ => ShowUnlessInTutorial()),
                .. m_affectedTutorIds.Select(id => m_tutorialViewModel.ObserveStep(id).Subscribe(_ => ShowUnlessInTutorial())),
            ]);
    }

    protected override void OnDisable() => m_subscriptions?.Dispose();

    private void ShowMultiplier(ClickerBuffMultiplier multiplier)
    {
        var isActive = multiplier != ClickerBuffMultiplier.X1;
        m_activeBuffObject?.SetActive(isActive);
        m_background.Color = isActive ? m_activeBuffBackgroundColor : m_defaultBackgroundColor;
        m_buffText.Text = $"×{(int)(isActive ? multiplier : ClickerBuffMultiplier.X2)}";
    }

    private void ShowTime(long now)
    {
        var left = m_clickerViewModel.clickerBuffKillTime.Value - now;
        m_activeBuffTimer.Text = left >= 0 ? Countdown.Minutes(left) : "";
        if (left >= 0 || !m_needUpdate) return;
        m_needUpdate = false;
        m_applicationViewModel.getUpdatesCommand.Execute();
    }

    private void ShowUnlessInTutorial() =>
        m_mainHolder.SetActive(m_tutorialViewModel.currentTutor.CurrentValue is not { Length: > 0 } current || !m_affectedTutorIds.Contains(current));

    private void OnAdClaimed(List<RewardEntity> rewards)
    {
        LogService.LogMessage("OnAdClaimed successfully for ad " + AdConstants.ADS_CLICKER_BUFF_AD_TYPE, LOG_SENDER);
        m_clickerViewModel.refreshClickerMultiplier.Execute();
        m_needUpdate = true;
        if (rewards.FirstOrDefault()?.id is not { Length: > 0 } id)
        {
            LogService.LogError("Empty reward ID", LOG_SENDER);
            return;
        }
        var multiplier = ClickerConstants.GetClickerBuffMultiplier(id);
        var buff = m_configService.GetConfig<List<BuffItemConfig>>(ConfigsNames.BUFFS_ITEMS)?.Find(b => b.id == id);
        if (buff == null) LogService.LogError("No clicker booster with id: " + id, LOG_SENDER);
        m_popupViewModel.showClickerBuffAdsRewardPopupCommand.Execute(multiplier);
        ServiceLocator.Get<IAnalyticsService>().ClickerBoostClaim((int)multiplier, buff?.@params?.liveTime ?? 0);
    }
}
