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

    private async Task ClaimAd(AdSuccessShowedData shown)
    {
        await m_commandHandler.WaitUntilAvailable();
        m_commandLocker.AddLocker(CLAIM_LOCKER);
        LogMessage("ClaimAd. _data = " + JsonStaticProxy.SerializeObject(shown));
        var command = m_commandFactory.CreateClaimAdvertisingCommand(shown.m_validationId, shown.m_metaAdId, shown.m_platformId);
        m_commandHandler.HandleClaim(m_combineSubscriptionService, command, answer => OnClaimAdFinished(answer, shown));
    }

    private void OnClaimAdFinished(BaseMetaCommand? answer, AdSuccessShowedData shown)
    {
        m_commandLocker.RemoveLocker(CLAIM_LOCKER);
        if (!answer.Succeeded("Can`t claim ad, because of error: ", out ClaimAdvertisingCommand? command, out var message))
        {
            LogError(message);
            Refuse(shown, message, isConnectionError: command != null);
            return;
        }
        var request = command.request.data!;
        LogMessage($"OnClaimAdFinished - {command.response.status}. _data = {JsonStaticProxy.SerializeObject(shown)}\nrequestData = {JsonStaticProxy.SerializeObject(request)}");
        switch (command.response.status)
        {
            case AdConstants.CLAIM_SUCCESS_STATUS:
                m_analyticsService.AdsWatched(m_placementId, request.adType, shown.m_validationId ?? "", shown.m_platformId ?? "");
                onAdClaimed.Execute(new AdClaimedSuccessData { m_metaAdId = shown.m_metaAdId, m_rewards = command.response.rewardEntities });
                break;
            case AdConstants.CLAIM_TRY_LATER_STATUS:
                ClaimLater(shown).Forget();
                break;
            default:
                Refuse(shown, command.response.status, isConnectionError: false);
                break;
        }
    }

    /// <summary>A moment between the calls, or they would keep the server from hearing what it waits for.</summary>
    private async Task ClaimLater(AdSuccessShowedData shown)
    {
        await Wait.RealSeconds(CLAIM_RETRY_SECONDS);
        await ClaimAd(shown);
    }

    private void Refuse(AdSuccessShowedData shown, string message, bool isConnectionError) => onAdClaimedError.Execute(
        new AdClaimedErrorData { m_metaAdId = shown.m_metaAdId, m_errorMessage = message, m_isConnectionError = isConnectionError });
}
