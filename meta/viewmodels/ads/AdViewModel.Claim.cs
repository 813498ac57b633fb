using Ambervale.Lodestar.Services.CombineSubscriptionServices;
using Ambervale.Lodestar.Services.Network;
using Quarry.Engine;

namespace Ambervale.Lodestar.MVVM.ViewModels;

/// <summary>The server pays for a film when it has heard of it from those who bought it.</summary>
public sealed partial class AdViewModel
{
    private const float CLAIM_RETRY_SECONDS = 0.5f;

    /// <summary>The claim has a lock of its own, since the film releases its lock when it ends, which is when the claim begins.</summary>
    private const string CLAIM_LOCKER = LOG_SENDER + ".claim";

    /// <summary>Asks once more for what a broken line or the end of the game has kept from the player.</summary>
    private void ClaimUnpaid()
    {
        if (m_isClaiming || m_isNowShowAd || model.isOfflineMode.Value || !model.isMetaOpened.Value) return;
        if (m_unpaidAds.First is { } shown) ClaimAd(shown, isLate: true).Forget();
    }

    /// <param name="isLate">The screens have given up on it. A notice tells of what it pays.</param>
    private async Task ClaimAd(AdSuccessShowedData shown, bool isLate)
    {
        m_isClaiming = true;
        m_unpaidAds.Add(shown);
        await m_commandHandler.WaitUntilAvailable();
        m_commandLocker.AddLocker(CLAIM_LOCKER);
        LogMessage("ClaimAd. _data = " + JsonStaticProxy.SerializeObject(shown));
        var command = m_commandFactory.CreateClaimAdvertisingCommand(shown.m_validationId, shown.m_metaAdId, shown.m_platformId);
        m_commandHandler.HandleClaim(m_combineSubscriptionService, command, answer => OnClaimAdFinished(answer, shown, isLate));
    }

    private void OnClaimAdFinished(BaseMetaCommand? answer, AdSuccessShowedData shown, bool isLate)
    {
        m_isClaiming = false;
        m_commandLocker.RemoveLocker(CLAIM_LOCKER);
        if (!answer.Succeeded("Can`t claim ad, because of error: ", out ClaimAdvertisingCommand? command, out var message))
        {
            LogError(message);
            var isAnswered = answer is not { commandProcessSuccess: false };
            if (isAnswered) m_unpaidAds.Remove(shown);
            if (isLate) EndLateClaim(isAnswered);
            else Refuse(shown, message, isConnectionError: command != null);
            return;
        }
        if (command.response.status == AdConstants.CLAIM_TRY_LATER_STATUS)
        {
            ClaimLater(shown, isLate).Forget();
            return;
        }
        m_unpaidAds.Remove(shown);
        var request = command.request.data!;
        LogMessage($"OnClaimAdFinished - {command.response.status}. "
            + $"_data = {JsonStaticProxy.SerializeObject(shown)}\nrequestData = {JsonStaticProxy.SerializeObject(request)}");
        var isPaid = command.response.status == AdConstants.CLAIM_SUCCESS_STATUS;
        if (isPaid) m_analyticsService.AdsWatched(m_placementId, request.adType, shown.m_validationId ?? "", shown.m_platformId ?? "");
        if (isLate)
        {
            m_isPaidLate |= isPaid;
            EndLateClaim(goesOn: true);
            return;
        }
        if (!isPaid) Refuse(shown, command.response.status, isConnectionError: false);
        else onAdClaimed.Execute(new AdClaimedSuccessData { m_metaAdId = shown.m_metaAdId, m_rewards = command.response.rewardEntities });
        ClaimUnpaid();
    }

    /// <summary>Goes on with the next film. The player hears once of all that were paid.</summary>
    private void EndLateClaim(bool goesOn)
    {
        if (goesOn) ClaimUnpaid();
        if (m_isClaiming || !m_isPaidLate) return;
        m_isPaidLate = false;
        m_notices.addNoticeToTheQueue.Execute(NoticeType.FILM_PAID_LATE);
    }

    /// <summary>A moment between the calls, or they would keep the server from hearing what it waits for.</summary>
    private async Task ClaimLater(AdSuccessShowedData shown, bool isLate)
    {
        m_isClaiming = true;
        await Wait.RealSeconds(CLAIM_RETRY_SECONDS);
        await ClaimAd(shown, isLate);
    }

    private void Refuse(AdSuccessShowedData shown, string message, bool isConnectionError) => onAdClaimedError.Execute(
        new AdClaimedErrorData { m_metaAdId = shown.m_metaAdId, m_errorMessage = message, m_isConnectionError = isConnectionError });
}
