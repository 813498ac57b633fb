using Ambervale.Lodestar.Services;
using Ambervale.Lodestar.Services.CombineSubscriptionServices;
using Ambervale.Lodestar.Services.Network;
using Quarry.Engine;
using Quarry.Engine.Reactive;
using R3;

namespace Ambervale.Lodestar.MVVM.ViewModels;

using Ambervale.AdNetworkSDK;
using AdSdk = Ambervale.AdNetworkSDK.AdNetworkSDK;
using LogService = Ambervale.Lodestar.Services.Logger.LogService;

/// <summary>
/// Keeps one film ready for the hub, shows it to whoever wants the reward, and asks the server for that. Why somebody watches is
/// the meta placement (<see cref="AdConstants"/>); the library knows a single one.
/// </summary>
public sealed partial class AdViewModel : ViewModel, IAdShowListener
{
    private const string LOG_SENDER = nameof(AdViewModel);
    private const AdType AD_TYPE = AdType.REWARDED;

    private readonly ReactiveProperty<bool> m_isRewardedAdLoaded = new(false);
    private readonly ReactiveProperty<bool> m_isNoneToBeHad = new(false);
    private readonly AdLoader m_loader;
    private readonly string m_placementId;
    private readonly ICommandHandler m_commandHandler;
    private readonly ICommandFactory m_commandFactory;
    private readonly IAnalyticsService m_analyticsService;
    private readonly IBlockingScreenService m_blockingScreenService;
    private readonly ICommandLocker m_commandLocker;
    private readonly ICombineSubscriptionService m_combineSubscriptionService;
    private readonly NoticeViewModel m_notices;
    private readonly UnpaidAds m_unpaidAds;

    private bool m_isNowShowAd;
    private bool m_isClaimAsked;
    private bool m_isClaiming;
    private bool m_isPaidLate;
    private string m_currentPlacementId = "";

    public AdViewModel(
        IModel model, string placementId, ICommandHandler commandHandler, ICommandFactory commandFactory, IAnalyticsService analyticsService,
        IBlockingScreenService blockingScreenService, ICommandLocker commandLocker,
        ICombineSubscriptionService combineSubscriptionService, NoticeViewModel notices) : base(model)
    {
        m_placementId = placementId;
        m_commandHandler = commandHandler;
        m_commandFactory = commandFactory;
        m_analyticsService = analyticsService;
        m_blockingScreenService = blockingScreenService;
        m_commandLocker = commandLocker;
        m_combineSubscriptionService = combineSubscriptionService;
        m_notices = notices;
        m_unpaidAds = new UnpaidAds(model);
        m_loader = new AdLoader(AD_TYPE, placementId, isMeta: true);
        m_loader.Loaded += () =>
        {
            analyticsService.AdsLoaded(false);
            m_isNoneToBeHad.Value = false;
            m_isRewardedAdLoaded.Value = true;
        };
        m_loader.Expired += () => m_isRewardedAdLoaded.Value = false;
        m_loader.Failed += (errorType, message) =>
        {
            analyticsService.AdsLoaded(true);
            m_isNoneToBeHad.Value = true;
            // Only a warning: there is often no advertisement to be had, and never one for players who block them.
            LogService.LogWarning($"Cant load ad because of error {errorType}: {message}", LOG_SENDER);
        };
        loadAd.Subscribe(_ => m_loader.Load());
        showAd.Subscribe(ShowAd);
        claimAd.Subscribe(shown =>
        {
            m_isClaimAsked = true;
            ClaimAd(shown, isLate: false).Forget();
        });
        model.isOfflineMode.Subscribe(_ => ClaimUnpaid());
        model.isMetaOpened.Subscribe(_ => ClaimUnpaid());
    }

    public ReadOnlyReactiveProperty<bool> isRewardedAdLoaded => m_isRewardedAdLoaded;

    /// <summary>True when the last request found no advertisement. Further requests follow by themselves.</summary>
    public ReadOnlyReactiveProperty<bool> isNoneToBeHad => m_isNoneToBeHad;

    public Command loadAd { get; } = new();

    /// <summary>Takes the meta placement.</summary>
    public Command<string> showAd { get; } = new();

    /// <summary>Takes what <see cref="onAdShowedSuccess"/> brought, when the film was watched to its end.</summary>
    public Command<AdSuccessShowedData> claimAd { get; } = new();

    public Command<string> onAdShowStarted { get; } = new();

    /// <summary>Raised after each film, also one that was left early, as its state tells.</summary>
    public Command<AdSuccessShowedData> onAdShowedSuccess { get; } = new();

    public Command<AdErrorShowedData> onAdShowedWithError { get; } = new();

    public Command<AdClaimedSuccessData> onAdClaimed { get; } = new();

    public Command<AdClaimedErrorData> onAdClaimedError { get; } = new();

    public void OnShowStart(AdType adType)
    {
        m_commandLocker.AddLocker(LOG_SENDER);
        LogMessage($"OnShowStart. adType = {adType}");
        m_blockingScreenService.showBlockingWindowCommand.Execute(false);
        onAdShowStarted.Execute(m_currentPlacementId);
        // The next one comes while this one plays, so that whoever wants another needn't wait.
        m_loader.Load();
    }

    public void OnShowComplete(AdType adType, ShowCompletionState state, string? platformId, string? validationId)
    {
        LogMessage($"OnShowComplete. adType = {adType}. complete state = {state}. platformId = {platformId}. validationId = {validationId}");
        m_isRewardedAdLoaded.Value = false;
        m_isClaimAsked = false;
        onAdShowedSuccess.Execute(new AdSuccessShowedData
        {
            m_metaAdId = m_currentPlacementId,
            m_platformId = platformId,
            m_validationId = validationId,
            m_showCompletionState = state,
        });
        // If a reward is being claimed, the screen stays blocked until the claim has ended.
        if (!m_isClaimAsked) m_blockingScreenService.hideBlockingWindowCommand.Execute();
        EndShow();
    }

    public void OnShowError(AdType adType, ShowErrorType errorType, string message)
    {
        var error = $"Cant show ad {adType} because of error {errorType}: {message}";
        LogError(error);
        m_blockingScreenService.hideBlockingWindowCommand.Execute();
        m_isRewardedAdLoaded.Value = false;
        onAdShowedWithError.Execute(new AdErrorShowedData { m_errorMessage = error, m_metaAdId = m_currentPlacementId });
        EndShow();
    }

    private void ShowAd(string metaPlacement)
    {
        if (m_isNowShowAd)
        {
            LogMessage("Show ad called, but another ad showed now");
            return;
        }
        LogMessage($"ShowAd with placement {metaPlacement}. m_isRewardedAdLoaded = {m_isRewardedAdLoaded.Value}");
        if (!m_isRewardedAdLoaded.Value) return;
        m_currentPlacementId = metaPlacement;
        m_isNowShowAd = true;
        AdSdk.ShowMeta(AD_TYPE, this, m_placementId);
    }

    private void EndShow()
    {
        m_commandLocker.RemoveLocker(LOG_SENDER);
        m_currentPlacementId = "";
        m_loader.Load();
        m_isNowShowAd = false;
    }

    private static void LogMessage(string message) => LogService.LogMessage(message, LOG_SENDER);

    private static void LogError(string message) => LogService.LogError(message, LOG_SENDER);
}
