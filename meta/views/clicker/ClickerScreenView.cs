using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.MVVM.ViewModels.Clicker;
using Ambervale.Lodestar.MVVM.Views.RewardHolderView.Base;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.CombineSubscriptionServices;
using Ambervale.Lodestar.Services.Scene3D;
using Quarry.Engine;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.Clicker;

/// <summary>The hub's main screen: the avatar to tap, and the bar that the taps fill.</summary>
public sealed class ClickerScreenView : Component
{
    private static readonly TimeSpan s_levelNote = TimeSpan.FromSeconds(1.5);

    [Authored(Meaning = "Shown while the avatar is being dressed")] private SceneObject m_avatarLoader = null!;
    [Authored] private BaseRewardHolderView m_rewardHolderView = null!;

    private static ClickerViewModel m_clickerViewModel => ServiceLocator.Get<ClickerViewModel>();
    private static AvatarViewModel m_avatarViewModel => ServiceLocator.Get<AvatarViewModel>();
    private static ISceneObjectViewService m_sceneObjectViewService => ServiceLocator.Get<ISceneObjectViewService>();
    private static IConfigService m_configService => ServiceLocator.Get<IConfigService>();
    private static EventViewModel m_eventViewModel => ServiceLocator.Get<EventViewModel>();

    private IDisposable? m_subscriptions;
    private IDisposable? m_banner;

    protected override void OnWake()
    {
        Hold(m_clickerViewModel.onRewardsReceivedCommand.Subscribe(rewards => GetCurrencyAnimationHandler.StartTicketAnimation(rewards)));
        Hold(m_avatarViewModel.needShowAvatarLoading.Subscribe(m_avatarLoader.SetActive));
        // Some events begin at a higher level. What brought it flies to its place first, and the level is told.
        var level = ServiceLocator.Get<ICombineSubscriptionService>()
            .CombinedProperty(ServiceLocator.Get<ProfileViewModel>().level, ReactiveFlagConstants.CAN_CHANGE_PROFILE_LVL_COUNT, true);
        Hold(level.DistinctUntilChanged().Skip(1).Delay(s_levelNote).Where(_ => Object.ActiveInHierarchy)
            .Subscribe(_ => m_eventViewModel.openNextMetaEventBannerPopup.Execute()));
    }

    protected override void OnEnable()
    {
        // Whoever opens the hub as soon as it can be opened sees the banner a moment later.
        m_banner = m_eventViewModel.areBannersReady.Where(isReady => isReady).Take(1)
            .Subscribe(_ => m_eventViewModel.openNextMetaEventBannerPopup.Execute());
        m_clickerViewModel.startTimerCommand.Execute();
        m_sceneObjectViewService.DisableAllChests();
        if (m_sceneObjectViewService.EnableScreen<AvatarSceneObject>() is not { } avatar) return;
        avatar.SetMainScreenPosition();
        m_sceneObjectViewService.EnableScreen<ClickerStand>()?.Carry(avatar.Transform);

        var figure = new ClickerAvatar(m_avatarViewModel, avatar,
            m_configService.GetConfig<ClickerSettingsUIConfigs>(ConfigsNames.CLICKER_SETTINGS_UI)?.v1);
        m_subscriptions = Disposable.Combine(
            m_rewardHolderView.currentDisplayedExp.CombineLatest(m_rewardHolderView.maxExp, (exp, max) => exp >= max && max > 0)
                .DistinctUntilChanged().Subscribe(figure.ShowFill),
            m_clickerViewModel.clicksPerSecond.Subscribe(figure.ShowSpeed));
    }

    protected override void OnDisable()
    {
        m_clickerViewModel.stopTimerCommand.Execute();
        // Quests count taps, and the next screen may be theirs.
        if (ServiceLocator.Get<IMetaOpeningService>().isMetaOpened.CurrentValue) m_clickerViewModel.syncCommand.Execute();
        m_clickerViewModel.clearCpsCounterCommand.Execute();
        m_subscriptions?.Dispose();
        m_banner?.Dispose();
        m_sceneObjectViewService.DisableScreen<ClickerStand>();
        // The next screen would have it standing in front; one that wants it brings it up again.
        m_sceneObjectViewService.DisableScreen<AvatarSceneObject>();
    }
}
