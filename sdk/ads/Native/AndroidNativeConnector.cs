namespace Ambervale.AdNetworkSDK.Native;

/// <summary>The connector that every channel has: the maker's own advertisements, through the native library.</summary>
public sealed class AndroidNativeConnector(AdNetworkWorkParams workParams, INativeAdSdk sdk) : ISdkConnector, IDebugConnector
{
    private readonly AndroidNativeBridge m_nativeBridge = new(workParams, sdk);

    public bool isInitialized => m_nativeBridge.isInitialized;

    public bool isInitializeStarted => m_nativeBridge.isInitializeStarted;

    public void Initialize(IAdInitializationListener listener) => m_nativeBridge.Init(listener);

    public void Load(AdType adType, IAdLoadListener listener, string? placementId) => m_nativeBridge.Load(adType, listener);

    public void Show(AdType adType, IAdShowListener listener, string? placementId) => m_nativeBridge.Show(adType, listener);

    public void HideBanner(IAdShowListener listener, string? placementId) => m_nativeBridge.HideBanner(listener);

    public IReadOnlyList<AdType> GetSupportedAdTypes() => [AdType.REWARDED, AdType.INTERSTITIAL, AdType.BANNER];

    public string GetSdkId() => AdNetworkConnectorConstants.SDK_ID;

    // The native library has switches of its own.
    public void SetTestStatus(bool isTest) { }

    public void SetVideoEnableStatus(bool isEnabled) { }

    public void SetMraidEnableStatus(bool isEnabled) { }

    public void SetIsEditor(bool isEditor) { }

    public void SetBundle(string bundle) { }
}
