/*
 * Starts a connector in one pass, then serves show requests from what the cache holds. Initialize
 * ends in Prepare, either at once or when the server has answered about the key, and Prepare sets
 * the scene object, cleans the cache and begins the automatic loads. Show and ShowBanner take the
 * first ready entry of the cache and hand it to its web view or, for a video, to a new
 * VideoAdPlayer. The cache and workParams are the state that these steps share. Initialize must
 * have completed before a video is shown, since the player needs the scene object.
 */
using Ambervale.AdNetworkSDK.Cache;
using Ambervale.AdNetworkSDK.Player;
using Ambervale.AdNetworkSDK.Rest;
using Quarry.Engine;

namespace Ambervale.AdNetworkSDK.Connector;

/// <summary>
/// Buys advertisements from the ad server by itself, keeps some ready on disk, and shows them without any network.
/// </summary>
public sealed partial class AdNetworkConnector(AdNetworkWorkParams workParams, IRestController restController, bool isMeta)
    : ISdkConnector, IDebugConnector
{
    private readonly CacheServiceInstance m_cache = CacheService.Of(isMeta);

    /// <summary>The parent of everything that is shown. It survives changes of scene.</summary>
    private SceneObject? m_poolObject;

    public bool isInitialized { get; private set; }

    /// <summary>
    /// True only while an answer is pending. Prepare sets it back to false on success too, so it
    /// does not mean that the connector is ready.
    /// </summary>
    public bool isInitializeStarted { get; private set; }

    public void Initialize(IAdInitializationListener listener)
    {
        if (isInitialized)
        {
            listener.OnInitializationError(InitializationErrorType.SDK_ALREADY_INITIALIZED, ErrorDescription.SDK_ALREADY_INITIALIZED);
        }
        else if (isInitializeStarted)
        {
            listener.OnInitializationError(
                InitializationErrorType.INITIALIZE_PROCESS_ALREADY_STARTED, ErrorDescription.INITIALIZE_PROCESS_ALREADY_STARTED);
        }
        else if (string.IsNullOrEmpty(workParams.m_gameId))
        {
            listener.OnInitializationError(InitializationErrorType.GAME_ID_IS_NULL_OR_EMPTY, ErrorDescription.GAME_ID_IS_NULL_OR_EMPTY);
        }
        else
        {
            // Set before the request goes out, so that a second call in the meantime gets
            // INITIALIZE_PROCESS_ALREADY_STARTED and sends no second request.
            isInitializeStarted = true;
            // With SSP no key is checked, and Prepare runs inside this call: the listener can hear
            // the result before Initialize returns.
            if (workParams.m_isSspEnabled) Prepare(isKeyValid: true, listener);
            else restController.SendCheckAppKeyRequest(workParams.m_gameId, false, reply => Prepare(reply.isValid, listener),
                error => FailInitializing(listener, error.Message));
        }
    }

    public void Show(AdType adType, IAdShowListener listener, string? placementId)
    {
        if (IsUnsupported(adType, listener)) return;
        var ready = m_cache.GetActualLoadedIds(adType);
        if (ready.Count == 0) FailShowing(adType, listener);
        else if (ready[0].m_isMraid) m_cache.WebViews[ready[0].m_id].ShowWebView(listener, BannerPosition.BOTTOM_CENTER);
        else ShowVideo(ready[0].m_id, adType, listener);
    }

    public void ShowBanner(string? placementId, IAdShowListener listener, BannerPosition position)
    {
        var banner = m_cache.GetActualLoadedIds(AdType.BANNER).FirstOrDefault();
        // Only pages serve as banners here. A first entry that is not MRAID ends in
        // NO_LOADED_CONTENT.
        if (banner.m_isMraid) m_cache.WebViews[banner.m_id].ShowWebView(listener, position);
        else FailShowing(AdType.BANNER, listener);
    }

    public void HideBanner(IAdShowListener listener, string? placementId)
    {
        // The listener hears from this method only when no banner is visible.
        if (m_cache.WebViews.Values.FirstOrDefault(c => c is { IsBanner: true, IsVisible: true }) is { } banner) banner.Unload();
        else listener.OnShowError(AdType.BANNER, ShowErrorType.NO_BANNER_DISPLAYED, ErrorDescription.NO_BANNER_DISPLAYED);
    }

    public IReadOnlyList<AdType> GetSupportedAdTypes() => AdNetworkConnectorConstants.AVAILABLE_AD_TYPES;

    public string GetSdkId() => AdNetworkConnectorConstants.SDK_ID;

    /// <summary>
    /// This and the setters below write into the object that the constructor was given, so its
    /// other holders see the change.
    /// </summary>
    public void SetTestStatus(bool isTest) => workParams.m_test = isTest;

    public void SetVideoEnableStatus(bool isEnabled) => workParams.m_videoAvailable = isEnabled;

    public void SetMraidEnableStatus(bool isEnabled) => workParams.m_mraidAvailable = isEnabled;

    public void SetIsEditor(bool isEditor) => workParams.m_isEditor = isEditor;

    public void SetBundle(string bundle) => workParams.m_bundle = bundle;

    private static void FailShowing(AdType adType, IAdShowListener listener) =>
        listener.OnShowError(adType, ShowErrorType.NO_LOADED_CONTENT, ErrorDescription.NO_LOADED_CONTENT);

    /// <summary>
    /// Reports the error itself when it returns true, so the caller only has to leave. MREC, for
    /// example, is not among AVAILABLE_AD_TYPES.
    /// </summary>
    private bool IsUnsupported(AdType adType, IAdShowListener listener)
    {
        if (GetSupportedAdTypes().Contains(adType)) return false;
        listener.OnShowError(adType, ShowErrorType.NOT_SUPPORTED_AD_TYPE, ErrorDescription.NOT_SUPPORTED_AD_TYPE);
        return true;
    }

    /// <summary>Deletes what the last run left unfinished, and begins to load advertisements.</summary>
    private void Prepare(bool isKeyValid, IAdInitializationListener listener)
    {
        (isInitializeStarted, isInitialized) = (false, isKeyValid);
        // Both flags are false by now if the key was refused, so Initialize may be called again.
        if (!isKeyValid)
        {
            listener.OnInitializationError(InitializationErrorType.INVALID_GAME_ID, ErrorDescription.INVALID_GAME_ID);
            return;
        }
        try
        {
            SendDeferredPixels();
            m_poolObject = new SceneObject("AVAD_poolObject");
            m_poolObject.Keep();
            // Cleaning comes before BeginLoading, whose own unfinished loads it could otherwise
            // meet.
            m_cache.CleanAllNotFinishedLoadings();
            m_cache.ClearAllMraidContentLoadedIndicators();
            m_cache.ClearAllDisplayedCreatives();
            Localization.LanguageChanged += Renew;
            if (workParams.m_autoLoadEnabled)
            {
                // Unsupported types are dropped silently: REWARDED and MREC begin one load, for
                // REWARDED.
                foreach (var adType in workParams.m_adTypesForAutoLoad.Where(GetSupportedAdTypes().Contains)) BeginLoading(adType, null);
            }
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            FailInitializing(listener, e.Message);
            return;
        }
        // Outside the try, so that an IOException from the listener's own code is not reported as
        // a failed start after the completion.
        listener.OnInitializationComplete();
    }

    private void FailInitializing(IAdInitializationListener listener, string message)
    {
        // isInitialized is already true when Prepare's catch comes here, so both flags must be
        // reset before another attempt.
        isInitialized = isInitializeStarted = false;
        listener.OnInitializationError(InitializationErrorType.UNKNOWN, message);
    }

    private void SendDeferredPixels()
    {
        var urls = m_cache.GetDeferredPixels().m_pixels;
        if (urls.Count == 0) return;
        // The stored list changes only when a reply comes. If a, b and c were sent, a and c
        // succeeded and d was added meanwhile, then b and d are kept.
        restController.SendDeferredPixelsRequest(urls, response =>
        {
            // More of them may have been added while these were being sent.
            var left = m_cache.GetDeferredPixels().m_pixels.Where(url => !response.m_successPixels.Contains(url)).ToList();
            m_cache.ClearDeferredPixels();
            if (left.Count > 0) m_cache.AddDeferredPixels(left);
        });
    }

    private void ShowVideo(string id, AdType adType, IAdShowListener listener)
    {
        // Data and film are stored apart, so both are checked; if either is missing, the listener
        // gets NO_LOADED_CONTENT.
        if (m_cache.GetVideoData(id) is { } data && File.Exists(m_cache.GetVideoFilePath(id)))
            new VideoAdPlayer(data, m_poolObject!, isMeta, listener, restController).Play();
        else FailShowing(adType, listener);
    }
}
