using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.MVVM.Views.GachasViews.OpenGachaButtons;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Logger;
using Quarry.Engine;
using Quarry.Engine.Ui;
using R3;
using ShowCompletionState = Ambervale.AdNetworkSDK.ShowCompletionState;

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

    private AdViewModel m_adViewModel = null!;
    private ApplicationViewModel m_applicationViewModel = null!;
    private PopupViewModel m_popupViewModel = null!;
    private bool m_canRedraw = true;

    protected override void OnWake()
    {
        base.OnWake();
        var services = ServiceLocator.instance!;
        m_adViewModel = services.Resolve<AdViewModel>();
        m_applicationViewModel = services.Resolve<ApplicationViewModel>();
        m_popupViewModel = services.Resolve<PopupViewModel>();
        m_watchButton.Clicked.Add(Watch);
        Hold(m_applicationViewModel.currentTime.Subscribe(ShowTimeLeft));
        RedrawOn(currenciesViewModel.advGachaCurrency);
        RedrawOn(gachaViewModel.advGachaTimerValue);
        Hold(m_adViewModel.isRewardedAdLoaded.Subscribe(OnAdLoaded));
        Hold(m_adViewModel.onAdShowedSuccess.Subscribe(OnAdShowed));
        Hold(m_adViewModel.onAdShowedWithError.Subscribe(OnAdFailed));
        Hold(m_adViewModel.onAdClaimed.Subscribe(OnAdClaimed));
        Hold(m_adViewModel.onAdClaimedError.Subscribe(OnClaimFailed));
    }

    protected override void OnDisable() => m_canRedraw = true;

    protected override void Redraw()
    {
        if (!m_canRedraw || gachaType != GachaType.ADV) return;
        var (hasTicket, mayWatch) = (IsEnoughMoneyForOpen(), m_applicationViewModel.currentTime.CurrentValue >= gachaViewModel.advGachaTimerValue.CurrentValue);
        m_availableAdvGachaObject.SetActive(hasTicket);
        m_timerAdvGachaObject.SetActive(!hasTicket && !mayWatch);
        m_watchAdvGachaObject.SetActive(!hasTicket && mayWatch);
        m_watchButton.Interactable = m_adViewModel.isRewardedAdLoaded.CurrentValue;
        button.Interactable = CanBeOpened();
    }

    protected override bool IsEnoughMoneyForOpen() => gachaType == GachaType.ADV && currenciesViewModel.advGachaCurrency.CurrentValue?.amount > 0;

    private void ShowTimeLeft(long now)
    {
        var left = TimeSpan.FromSeconds(Math.Max(0, gachaViewModel.advGachaTimerValue.CurrentValue - now));
        m_timerText.Text = $"{left.Hours:00}:{left.Minutes:00}:{left.Seconds:00}";
        if (m_timerAdvGachaObject.ActiveSelf) Redraw();
    }

    private void OnAdLoaded(bool isLoaded)
    {
        LogMessage($"OnAdLoaded. isLoaded = {isLoaded}");
        m_watchButton.Interactable = isLoaded;
        Redraw();
    }

    private void Watch()
    {
        LogMessage("WatchButtonAction. parameter = " + AdConstants.ADV_GACHA_AD_TYPE);
        m_adViewModel.showAd.Execute(AdConstants.ADV_GACHA_AD_TYPE);
    }

    private void OnAdShowed(AdSuccessShowedData? data)
    {
        if (!IsOurs("OnAdvShowed", data, data?.m_metaAdId)) return;
        if (data!.m_showCompletionState == ShowCompletionState.SHOW_COMPLETE_BY_SKIP_BUTTON)
        {
            Redraw();
            return;
        }
        // Until the server has paid, the button shows neither a ticket nor the next advertisement.
        m_canRedraw = false;
        m_adViewModel.claimAd.Execute(data);
    }

    private void OnAdFailed(AdErrorShowedData? data)
    {
        if (!IsOurs("OnAdShowedError", data, data?.m_metaAdId)) return;
        LogService.LogError($"Show ad {data!.m_metaAdId} complete with error: {data.m_errorMessage}", LOG_SENDER);
        Redraw();
    }

    private void OnAdClaimed(AdClaimedSuccessData? data)
    {
        if (IsOurs("OnAdClaimed", data, data?.m_metaAdId)) OpenChests();
    }

    private void OnClaimFailed(AdClaimedErrorData? data)
    {
        if (!IsOurs("OnAdClaimedError", data, data?.m_metaAdId)) return;
        LogService.LogError($"Can not validate ad {data!.m_metaAdId} because of error: {data.m_errorMessage}", LOG_SENDER);
        m_canRedraw = true;
        Redraw();
        if (data.m_isConnectionError) m_popupViewModel.showErrorPopupCommand.Execute(ErrorType.CONNECTION_PROBLEMS);
    }

    /// <summary>Every place for advertisements hears of all of them.</summary>
    private bool IsOurs(string what, object? data, string? adId)
    {
        LogMessage($"{what}. data = {JsonStaticProxy.SerializeObject(data)}");
        if (string.IsNullOrEmpty(adId)) m_popupViewModel.showErrorPopupCommand.Execute(ErrorType.UNKNOWN);
        return adId == AdConstants.ADV_GACHA_AD_TYPE;
    }

    private static void LogMessage(string message) => LogService.LogMessage(message, LOG_SENDER);
}
