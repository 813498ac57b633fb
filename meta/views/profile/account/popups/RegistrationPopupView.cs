/*
 * Tells of registering and leads on to its gift. The claimed rewards come in through a
 * subscription and wait in m_currentReward, while the button opens the reward popup with positions
 * found in the configs. Collecting there plays the ticket animation with the rewards kept here.
 */
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.MVVM.Views.ProfileViews;
using Ambervale.Lodestar.Services;
using Quarry.Engine;
using Quarry.Engine.Ui;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.Engine.Popups;

/// <summary>Tells of registering; closing it by its button shows the gift.</summary>
public sealed class RegistrationPopupView : BasePopupView, IPopup<string, string>
{
    [Authored(Meaning = "The one that closes it, too")] private Button m_showRewardButton = null!;

    /// <summary>
    /// Empty until a claim is reported, and empty again once collected.
    /// </summary>
    private List<RewardEntity> m_currentReward = [];

    public void Init(string titleKey, string infoKey) => BaseInit(titleKey, infoKey);

    protected override void OnWake()
    {
        base.OnWake();
        m_showRewardButton.Clicked.Add(ShowReward);
        Hold(ServiceLocator.Get<ProfileViewModel>().onRegistrationRewardClaimed.Subscribe(rewards => m_currentReward = rewards));
    }

    private void ShowReward() => ServiceLocator.Get<PopupViewModel>().showRewardPopupCommand.Execute(new RewardPopupData
    {
        m_rewardPositions = RegistrationReward.FindPositions(ServiceLocator.Get<IConfigService>(), nameof(RegistrationPopupView)),
        m_onCollectButtonAction = Collect,
    });

    private void Collect()
    {
        // Without reported rewards there is nothing to animate; emptying the list afterwards keeps
        // the same rewards from being played twice.
        if (m_currentReward.Count > 0) GetCurrencyAnimationHandler.StartTicketAnimation(m_currentReward);
        m_currentReward = [];
    }
}
