/*
 * Runs the button that doubles a popup's reward. SetupDoubling shows or hides it and subscribes to
 * the ad events, and EndDoubling ends those subscriptions. A click closes the popup and calls the
 * caller's action. Events are matched by placement id against m_data, so that has to be set before
 * they arrive.
 */
using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services;
using Quarry.Engine;
using Quarry.Engine.Ui;
using R3;

namespace Ambervale.Lodestar.MVVM.Views.Popups.Reward;

using Ambervale.AdNetworkSDK;
using LogService = Ambervale.Lodestar.Services.Logger.LogService;

/// <summary>The second button: twice the reward for watching a film. The caller shows that; here we only follow what becomes of it.</summary>
public sealed partial class RewardPopupView
{
    [Authored] private Button m_x2CollectRewardButton = null!;

    private AdViewModel? m_adViewModel;
    private CompositeDisposable? m_disposable;

    private void SetupDoubling(RewardPopupData data)
    {
        // Ends the earlier subscriptions first, or a second setup would handle events twice.
        EndDoubling();
        m_x2CollectRewardButton.Object.SetActive(data.HasX2Support);
        if (!data.HasX2Support) return;
        var ads = m_adViewModel ??= ServiceLocator.instance!.Resolve<AdViewModel>();
        m_disposable =
        [
            ads.isRewardedAdLoaded.Subscribe(isLoaded => m_x2CollectRewardButton.Interactable = isLoaded),
            ads.onAdShowStarted.Where(IsOurs).Subscribe(_ => m_x2CollectRewardButton.Interactable = false),
            ads.onAdShowedWithError.Where(e => IsOurs(e.m_metaAdId)).Subscribe(e => LogError($"Show ad {e.m_metaAdId} complete with error: {e.m_errorMessage}")),
            ads.onAdShowedSuccess.Subscribe(shown => CheckId(shown.m_metaAdId)),
            ads.onAdClaimed.Subscribe(claimed =>
            {
                // CheckId goes first: without m_data, IsOurs would take a null id for ours.
                if (CheckId(claimed.m_metaAdId) && IsOurs(claimed.m_metaAdId)) CloseIfOpen();
            }),
            ads.onAdClaimedError.Subscribe(OnAdClaimedError),
        ];
    }

    private void EndDoubling()
    {
        m_disposable?.Dispose();
        m_disposable = null;
    }

    private void OnX2CollectClicked()
    {
        if (m_data is not { HasX2Support: true } data)
        {
            LogError("OnX2CollectClicked: m_adViewModel is null or m_adPlacement is null or empty");
            return;
        }
        // data was taken before closing, so the action is still this reward's even if closing
        // changes m_data.
        ClosePopupWindow();
        data.m_onX2CollectButtonAction!();
    }

    private void OnAdClaimedError(AdClaimedErrorData error)
    {
        if (!CheckId(error.m_metaAdId) || !IsOurs(error.m_metaAdId)) return;
        LogError($"Can not validate ad {error.m_metaAdId} because of error: {error.m_errorMessage}");
        m_x2CollectRewardButton.Interactable = false;
        // Other errors leave the popup open, with this button off until isRewardedAdLoaded reports
        // a film again.
        if (error.m_isConnectionError) Fail(ErrorType.CONNECTION_PROBLEMS);
    }

    private bool IsOurs(string metaPlacement) => metaPlacement == m_data?.m_adPlacementId;

    /// <summary>An event that names no placement can't be dealt with by anybody.</summary>
    private bool CheckId(string? metaPlacement)
    {
        if (!string.IsNullOrEmpty(metaPlacement)) return true;
        Fail(ErrorType.UNKNOWN);
        return false;
    }

    private void Fail(ErrorType error)
    {
        ServiceLocator.instance!.Resolve<PopupViewModel>().showErrorPopupCommand.Execute(error);
        CloseIfOpen();
    }

    private void CloseIfOpen()
    {
        // The click closes the window before the film's events come, so it may be closed already.
        if (baseWindow.state == Services.ScreenService.WindowState.OPEN) ClosePopupWindow();
    }

    private static void LogError(string message) => LogService.LogError(message, m_logSender);
}
