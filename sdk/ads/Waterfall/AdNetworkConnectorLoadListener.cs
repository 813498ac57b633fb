namespace Ambervale.AdNetworkSDK;

/// <summary>
/// The listener of one loading. When the SDK loads by itself, a caller who asks meanwhile becomes the one who hears the result.
/// </summary>
public sealed class AdNetworkConnectorLoadListener(IAdLoadListener? loadListener = null) : IAdLoadListener
{
    private IAdLoadListener? m_loadListener = loadListener;

    public bool IsFree => m_loadListener == null;

    public void AddListener(IAdLoadListener loadListener) => m_loadListener = loadListener;

    public void OnLoadComplete(AdType adType) => m_loadListener?.OnLoadComplete(adType);

    public void OnLoadError(AdType adType, LoadErrorType errorType, string message) => m_loadListener?.OnLoadError(adType, errorType, message);
}
