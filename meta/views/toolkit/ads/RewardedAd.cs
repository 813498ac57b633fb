using Ambervale.Lodestar.MVVM.ViewModels;
using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.Logger;
using R3;
using ShowCompletionState = Ambervale.AdNetworkSDK.ShowCompletionState;

namespace Ambervale.Lodestar.MVVM.Views.Engine;

/// <summary>
/// Follows the advertisements of one place in the hub: one that was watched is claimed, and its rewards are handed on. The player
/// hears only of what he can do something about.
/// </summary>
/// <param name="adId">The place; advertisements shown for others are none of its business.</param>
/// <param name="sender">Who logs.</param>
public sealed class RewardedAd(string adId, string sender, AdViewModel ads, PopupViewModel popups)
{
    /// <summary>The player has watched the film to its end, and the server is asked for the reward.</summary>
    public event Action? Watched;

    /// <summary>The film was left early or something went wrong, so there is no reward.</summary>
    public event Action? Ended;

    public event Action<List<RewardEntity>>? Claimed;

    public IDisposable Follow() => Disposable.Combine(
        ads.onAdShowedSuccess.Subscribe(data => OnShowed(data)),
        ads.onAdShowedWithError.Subscribe(data => OnShowError(data)),
        ads.onAdClaimed.Subscribe(data => OnClaimed(data)),
        ads.onAdClaimedError.Subscribe(data => OnClaimError(data)));

    public void Show()
    {
        LogService.LogMessage("WatchButtonAction. parameter = " + adId, sender);
        if (ads.isRewardedAdLoaded.CurrentValue) ads.showAd.Execute(adId);
        else GiveUp();
    }

    private void OnShowed(AdSuccessShowedData? data)
    {
        if (!IsOurs("OnAdvShowed", data, data?.m_metaAdId)) return;
        if (data!.m_showCompletionState == ShowCompletionState.SHOW_COMPLETE_BY_SKIP_BUTTON)
        {
            Ended?.Invoke();
            return;
        }
        Watched?.Invoke();
        ads.claimAd.Execute(data);
    }

    private void OnShowError(AdErrorShowedData? data)
    {
        if (!IsOurs("OnAdShowedError", data, data?.m_metaAdId)) return;
        LogService.LogError($"Show ad {adId} complete with error: {data!.m_errorMessage}", sender);
        GiveUp();
    }

    private void OnClaimed(AdClaimedSuccessData? data)
    {
        if (IsOurs("OnAdClaimed", data, data?.m_metaAdId)) Claimed?.Invoke(data!.m_rewards);
    }

    private void OnClaimError(AdClaimedErrorData? data)
    {
        if (!IsOurs("OnAdClaimedError", data, data?.m_metaAdId)) return;
        LogService.LogError($"Can not validate ad {adId} because of error: {data!.m_errorMessage}", sender);
        Ended?.Invoke();
        if (data.m_isConnectionError) popups.showErrorPopupCommand.Execute(ErrorType.CONNECTION_PROBLEMS);
        else ServiceLocator.Get<NoticeViewModel>().addNoticeToTheQueue.Execute(NoticeType.SOMETHING_GONE_WRONG);
    }

    private void GiveUp()
    {
        Ended?.Invoke();
        ServiceLocator.Get<NoticeViewModel>().addNoticeToTheQueue.Execute(NoticeType.NO_FILM);
    }

    private bool IsOurs(string report, object? data, string? id)
    {
        LogService.LogMessage($"{report}. data = {JsonStaticProxy.SerializeObject(data)}", sender);
        if (string.IsNullOrEmpty(id)) popups.showErrorPopupCommand.Execute(ErrorType.UNKNOWN);
        return id == adId;
    }
}
