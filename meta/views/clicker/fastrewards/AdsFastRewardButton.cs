/*
 * Offers a fast reward through one of two buttons: spend a ticket, or watch an advertisement to
 * earn one. Changes of tickets, generator or time lead to Refresh or UpdateRefreshTime, which work
 * out the whole state anew from the view models. A claimed advertisement goes straight on to the
 * purchase, without another tap.
 */
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.MVVM.ViewModels.Clicker;
using Ambervale.Lodestar.MVVM.Views.Engine;
using Ambervale.Lodestar.Services;
using Quarry.Engine;
using Quarry.Engine.Ui;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.Popups.Generator;

/// <summary>A fast reward for a ticket that an advertisement brings. Tickets that the player has already are spent first.</summary>
public sealed class AdsFastRewardButton : Component
{
    private const string AD_ID = AdConstants.ADV_FAST_REWARD_AD_TYPE;

    [Authored(Meaning = "Spends a ticket")] private Button m_buyButton = null!;
    [Authored(Meaning = "Earns one")] private Button m_watchButton = null!;
    [Authored] private Label m_timerField = null!;
    [Authored(Meaning = "Shown until there is another advertisement")] private SceneObject m_timerObject = null!;

    private static AdViewModel m_adViewModel => ServiceLocator.Get<AdViewModel>();
    private static FastRewardViewModel m_fastRewardViewModel => ServiceLocator.Get<FastRewardViewModel>();
    private static CurrenciesViewModel m_currenciesViewModel => ServiceLocator.Get<CurrenciesViewModel>();
    private static GeneratorViewModel m_generatorViewModel => ServiceLocator.Get<GeneratorViewModel>();
    private static ApplicationViewModel m_applicationViewModel => ServiceLocator.Get<ApplicationViewModel>();

    /// <summary>
    /// An unknown currency compares as false and so counts as no ticket.
    /// </summary>
    private bool HasTicket => m_currenciesViewModel.advFastRewardCurrency.CurrentValue?.amount >= 1;

    private bool HasTriesLeft => m_generatorViewModel.generatorModel.CurrentValue.fastRewardsAvailableCount > 0;

    protected override void OnWake()
    {
        m_buyButton.Clicked.Add(() => m_fastRewardViewModel.buyRewardCommand.Execute(true));
        m_watchButton.Clicked.Add(Watch);

        Hold(m_currenciesViewModel.advFastRewardCurrency.Subscribe(_ => Refresh()));
        Hold(m_generatorViewModel.generatorModel.Subscribe(_ => Refresh()));
        Hold(m_applicationViewModel.currentTime.Subscribe(_ => UpdateRefreshTime()));
        Hold(m_adViewModel.onAdShowStarted.Subscribe(_ => m_watchButton.Interactable = false));
        // Listens to the command rather than the button, so that a purchase begun by an
        // advertisement locks the button too. A failure or a change of tickets or generator sets
        // it anew.
        Hold(m_fastRewardViewModel.buyRewardCommand.Subscribe(_ => m_buyButton.Interactable = false));
        Hold(m_fastRewardViewModel.onBuyFailedCommand.Subscribe(_ => Refresh()));
        var ad = new RewardedAd(AD_ID, nameof(AdsFastRewardButton), m_adViewModel, ServiceLocator.Get<PopupViewModel>());
        ad.Ended += UpdateRefreshTime;
        ad.Claimed += _ =>
        {
            // Comes before the purchase, since a Refresh after it could unlock the button that the
            // command has just locked.
            Refresh();
            m_fastRewardViewModel.buyRewardCommand.Execute(true);
        };
        Hold(ad.Follow());
    }

    protected override void OnEnable() => Refresh();

    private void Refresh()
    {
        m_buyButton.Interactable = HasTicket && HasTriesLeft;
        UpdateRefreshTime();
    }

    private void UpdateRefreshTime()
    {
        // Negative once the time has passed, which Countdown writes as zero. With the timer at
        // 5000 and the time at 1340, 3660 seconds are left, shown as 01:01:00.
        var left = m_fastRewardViewModel.advFastRewardsTimer.CurrentValue - m_applicationViewModel.currentTime.CurrentValue;
        m_timerField.Text = Countdown.Hours(left);
        m_timerObject.SetActive(!HasTicket && left >= 1);
        m_buyButton.Object.SetActive(HasTicket);
        // With a ticket only the buy button shows; without one it is either the timer or this
        // button, which appears when nothing is left to wait.
        m_watchButton.Object.SetActive(!HasTicket && left <= 0);
        m_watchButton.Interactable = left < 1 && HasTriesLeft && m_adViewModel.isRewardedAdLoaded.CurrentValue;
    }

    private void Watch()
    {
        // The advertisement may have become unavailable since the last update; then the tap only
        // brings the buttons up to date.
        if (m_adViewModel.isRewardedAdLoaded.CurrentValue) m_adViewModel.showAd.Execute(AD_ID);
        else UpdateRefreshTime();
    }
}
