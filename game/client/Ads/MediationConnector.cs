/*
 * Translates between the ad SDK's listener calls and the events of an IMediationSdk. Load and Show
 * remember the listener under its placement id and pass the request on; the mediation's events
 * later look up that id and answer the listener. Initialize must come first, since it subscribes
 * to those events. An event for a placement that nobody asked for is dropped.
 */
using Ambervale.AdNetworkSDK;
using Quarry.Engine.Drawing;

namespace AV.Q4.Client;

/// <summary>Lets the ad channels ask the mediation, too.</summary>
public sealed class MediationConnector(IMediationSdk sdk) : ISdkConnector
{
    private const string MEDIATION_ID = "mediation";
    private const string PLACEMENT_REQUIRED = "PlacementId required. You find the id of your ad unit among the settings of the mediation.";

    private static readonly ILog m_log = new Log<MediationConnector>();
    private static readonly Color s_bannerBackground = new(1, 0.92156863f, 0.015686275f);

    /// <summary>The latest of each placement, whatever it asked for.</summary>
    private readonly Dictionary<string, IAdLoadListener> m_loadListeners = [];
    /// <summary>
    /// Entries stay after a show has ended, and the next Show of the same placement replaces them.
    /// </summary>
    private readonly Dictionary<string, IAdShowListener> m_showListeners = [];
    private IAdInitializationListener? m_initializationListener;
    /// <summary>
    /// One flag for all placements: cleared when a rewarded show begins, set by the reward event,
    /// and read when the advertisement is hidden.
    /// </summary>
    private bool m_isRewardReceived;

    public bool isInitialized { get; private set; }

    /// <summary>
    /// True only between Initialize and the mediation's answer, whether that is good or bad.
    /// </summary>
    public bool isInitializeStarted { get; private set; }

    public IReadOnlyList<AdType> GetSupportedAdTypes() => [AdType.REWARDED, AdType.INTERSTITIAL];

    public string GetSdkId() => MEDIATION_ID;

    public void Initialize(IAdInitializationListener listener)
    {
        isInitializeStarted = true;
        m_initializationListener = listener;
        // Subscribes before the mediation is started, so that its answer can't be missed.
        Listen();
        sdk.SetExtraParameter("pisw", "true");
        sdk.Initialize();
    }

    public void Load(AdType adType, IAdLoadListener listener, string? placementId)
    {
        // The id is the key of the listener tables, so a request without one is answered at once
        // and never reaches the mediation.
        if (string.IsNullOrEmpty(placementId))
        {
            listener.OnLoadError(adType, LoadErrorType.THIRD_PARTY_CONNECTOR_ERROR, PLACEMENT_REQUIRED);
            return;
        }
        // Stored before the request goes out, so that the answer finds it. If two listeners load
        // the same placement, only the second hears the result.
        m_loadListeners[placementId] = listener;
        if (adType == AdType.BANNER) sdk.CreateBanner(placementId, BannerPosition.BOTTOM_CENTER, s_bannerBackground);
        else if (adType == AdType.MREC) sdk.CreateMrec(placementId, BannerPosition.CENTERED);
        else sdk.Load(adType, placementId);
    }

    public void Show(AdType adType, IAdShowListener listener, string? placementId)
    {
        if (string.IsNullOrEmpty(placementId))
        {
            listener.OnShowError(adType, ShowErrorType.THIRD_PARTY_CONNECTOR_ERROR, PLACEMENT_REQUIRED);
            return;
        }
        m_showListeners[placementId] = listener;
        // Only these two types are checked for readiness. Others go straight to the mediation.
        if (adType is AdType.REWARDED or AdType.INTERSTITIAL && !sdk.IsReady(adType, placementId))
        {
            listener.OnShowError(adType, ShowErrorType.NO_LOADED_CONTENT, nameof(ShowErrorType.NO_LOADED_CONTENT));
            return;
        }
        // Forgets the reward of an earlier show. Otherwise a rewarded advertisement that is
        // skipped after a watched one would count as watched.
        if (adType == AdType.REWARDED) m_isRewardReceived = false;
        sdk.Show(adType, placementId);
    }

    public void HideBanner(IAdShowListener listener, string? placementId)
    {
        if (string.IsNullOrEmpty(placementId)) listener.OnShowError(AdType.BANNER, ShowErrorType.THIRD_PARTY_CONNECTOR_ERROR, PLACEMENT_REQUIRED);
        else sdk.HideBanner(placementId);
    }

    private void Listen()
    {
        sdk.Initialized += OnInitialized;
        sdk.Loaded += OnLoaded;
        sdk.LoadFailed += OnLoadFailed;
        sdk.Displayed += OnDisplayed;
        sdk.DisplayFailed += OnDisplayFailed;
        sdk.Hidden += OnHidden;
        sdk.RewardReceived += OnRewardReceived;
    }

    private void StopListening()
    {
        sdk.Initialized -= OnInitialized;
        sdk.Loaded -= OnLoaded;
        sdk.LoadFailed -= OnLoadFailed;
        sdk.Displayed -= OnDisplayed;
        sdk.DisplayFailed -= OnDisplayFailed;
        sdk.Hidden -= OnHidden;
        sdk.RewardReceived -= OnRewardReceived;
    }

    /// <summary>
    /// On success the subscriptions stay, since loads and shows are answered through them.
    /// </summary>
    private void OnInitialized(bool isSuccess)
    {
        (isInitialized, isInitializeStarted) = (isSuccess, false);
        if (isSuccess)
        {
            m_initializationListener?.OnInitializationComplete();
            return;
        }
        // Lets go of the events, so that another Initialize doesn't subscribe twice and answer
        // everything twice.
        StopListening();
        m_log.Error("The mediation can't be initialized");
        m_initializationListener?.OnInitializationError(InitializationErrorType.THIRD_PARTY_CONNECTOR_ERROR, "The mediation can't be initialized");
    }

    private void OnLoaded(AdType adType, string placementId) => m_loadListeners.GetValueOrDefault(placementId)?.OnLoadComplete(adType);

    private void OnLoadFailed(AdType adType, string placementId, string message) =>
        m_loadListeners.GetValueOrDefault(placementId)?.OnLoadError(adType, LoadErrorType.UNKNOWN, message);

    private void OnDisplayed(AdType adType, string placementId)
    {
        m_showListeners.GetValueOrDefault(placementId)?.OnShowStart(adType);
        // Asks for the next one as soon as this one is on screen. The result goes to the
        // placement's current load listener.
        sdk.Load(adType, placementId);
    }

    private void OnDisplayFailed(AdType adType, string placementId, string message) =>
        m_showListeners.GetValueOrDefault(placementId)?.OnShowError(adType, ShowErrorType.UNKNOWN, message);

    private void OnHidden(AdType adType, string placementId)
    {
        // The reward has to arrive before the hiding. A rewarded advertisement hidden without it
        // ends as skipped, which AdDisplayer reports as not rewarded; an interstitial always ends
        // as closed.
        var isSkipped = adType == AdType.REWARDED && !m_isRewardReceived;
        var state = isSkipped ? ShowCompletionState.SHOW_COMPLETE_BY_SKIP_BUTTON : ShowCompletionState.SHOW_COMPLETE_BY_CLOSE_BUTTON;
        m_showListeners.GetValueOrDefault(placementId)?.OnShowComplete(adType, state, MEDIATION_ID, null);
    }

    private void OnRewardReceived(string placementId) => m_isRewardReceived = true;
}
