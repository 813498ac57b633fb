namespace Ambervale.AdNetworkSDK;

/// <summary>Stands for a loading that nobody has asked about yet; whoever asks while it runs hears how it ends.</summary>
public sealed class AdNetworkConnectorLoadListener(IAdLoadListener? loadListener = null) : IAdLoadListener
{
    private IAdLoadListener? m_loadListener = loadListener;

    public bool IsFree => m_loadListener == null;

    public void AddListener(IAdLoadListener loadListener) => m_loadListener = loadListener;

    public void OnLoadComplete(AdType adType) => m_loadListener?.OnLoadComplete(adType);

    public void OnLoadError(AdType adType, LoadErrorType errorType, string message) => m_loadListener?.OnLoadError(adType, errorType, message);
}
