using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services;
using Quarry.Engine;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.ProfileViews;

/// <summary>Shows the gift for a confirmed e-mail address, on whatever screen the player is when it comes.</summary>
public sealed class RegistrationGiftView : Component
{
    protected override void OnWake() => Hold(ServiceLocator.Get<ProfileViewModel>().onRegistrationRewardClaimed.Subscribe(Show));

    private static void Show(List<RewardEntity> rewards) => ServiceLocator.Get<PopupViewModel>().showRewardPopupCommand.Execute(new RewardPopupData
    {
        m_rewardPositions = RegistrationReward.FindPositions(ServiceLocator.Get<IConfigService>(), nameof(RegistrationGiftView)),
        m_onCollectButtonAction = () => GetCurrencyAnimationHandler.StartTicketAnimation(rewards),
    });
}
