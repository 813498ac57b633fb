/*
 * Offers the chest that an advertisement pays for in one of three states: a ticket at hand, an
 * advertisement to watch, or a countdown to the next. OnWake ties a RewardedAd to the watch
 * button, and a claimed reward opens the chest at once through OpenChests. Changes of currency,
 * timer, tutorial, configs and ad loading lead to Redraw, which acts only while the current chest
 * is of type ADV and m_canRedraw allows it.
 */
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.MVVM.Views.Engine;
using Ambervale.Lodestar.MVVM.Views.GachasViews.OpenGachaButtons;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Logger;
using Quarry.Engine;
using Quarry.Engine.Ui;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.GachasViews;

/// <summary>Opens a chest for a ticket that an advertisement brings. Then it rests for a while.</summary>
public sealed class OpenAdvGachaButtonView : BaseOpenGachaButton
{
    private const string LOG_SENDER = nameof(OpenAdvGachaButtonView);

    [Authored] private Label m_timerText = null!;
    [Authored(Meaning = "Starts an advertisement")] private Button m_watchButton = null!;
    [Authored(Meaning = "Shown while the player holds a ticket")] private SceneObject m_availableAdvGachaObject = null!;
    [Authored(Meaning = "Shown while the next advertisement is yet to come")] private SceneObject m_timerAdvGachaObject = null!;
    [Authored(Meaning = "Shown while an advertisement can be watched")] private SceneObject m_watchAdvGachaObject = null!;

    private static AdViewModel m_adViewModel => ServiceLocator.Get<AdViewModel>();
    private static ApplicationViewModel m_applicationViewModel => ServiceLocator.Get<ApplicationViewModel>();

    /// <summary>
    /// False from the moment an advertisement was watched until it has ended or its reward is
    /// claimed.
    /// </summary>
    private bool m_canRedraw = true;

    protected override void OnWake()
    {
        base.OnWake();
        var ad = new RewardedAd(AdConstants.ADV_GACHA_AD_TYPE, LOG_SENDER, m_adViewModel, ServiceLocator.Get<PopupViewModel>());
        // Until the server has paid, the button shows neither a ticket nor the next advertisement.
        ad.Watched += () => m_canRedraw = false;
        // The flag must be raised before Redraw, which would otherwise return at once.
        ad.Ended += () =>
        {
            m_canRedraw = true;
            Redraw();
        };
        ad.Claimed += _ =>
        {
            // Runs while drawing is still held back, so a currency change that it sets off at once
            // draws nothing; the Redraw below shows the outcome.
            OpenChests();
            // If the chest stays closed for whatever reason, the ticket is here, and the next film would be watched in vain.
            m_canRedraw = true;
            Redraw();
        };
        Hold(ad.Follow());
        m_watchButton.Clicked.Add(ad.Show);
        Hold(m_applicationViewModel.currentTime.Subscribe(ShowTimeLeft));
        RedrawOn(currenciesViewModel.advGachaCurrency);
        RedrawOn(gachaViewModel.advGachaTimerValue);
        Hold(m_adViewModel.isRewardedAdLoaded.Subscribe(OnAdLoaded));
    }

    /// <summary>
    /// Lifts the hold when the button is hidden halfway through, or the Redraw from OnEnable would
    /// be blocked when it comes back.
    /// </summary>
    protected override void OnDisable() => m_canRedraw = true;

    protected override void Redraw()
    {
        if (!m_canRedraw || gachaType != GachaType.ADV) return;
        // The three objects exclude each other, and a ticket wins over the timer. Without a ticket
        // and with a timer value of 1000, a time of 999 shows the countdown and 1000 already shows
        // the watch button.
        var (hasTicket, mayWatch) = (IsEnoughMoneyForOpen(),
            m_applicationViewModel.currentTime.CurrentValue >= gachaViewModel.advGachaTimerValue.CurrentValue);
        m_availableAdvGachaObject.SetActive(hasTicket);
        m_timerAdvGachaObject.SetActive(!hasTicket && !mayWatch);
        m_watchAdvGachaObject.SetActive(!hasTicket && mayWatch);
        m_watchButton.Interactable = m_adViewModel.isRewardedAdLoaded.CurrentValue;
        button.Interactable = CanBeOpened();
    }

    protected override bool IsEnoughMoneyForOpen() => gachaType == GachaType.ADV && currenciesViewModel.advGachaCurrency.CurrentValue?.amount > 0;

    private void ShowTimeLeft(long now)
    {
        m_timerText.Text = Countdown.Hours(gachaViewModel.advGachaTimerValue.CurrentValue - now);
        // The tick that reaches the timer value swaps the countdown for the watch button here.
        // While the countdown is hidden, ticks change only its text.
        if (m_timerAdvGachaObject.ActiveSelf) Redraw();
    }

    private void OnAdLoaded(bool isLoaded)
    {
        LogService.LogMessage($"OnAdLoaded. isLoaded = {isLoaded}", LOG_SENDER);
        m_watchButton.Interactable = isLoaded;
        Redraw();
    }
}
