using Ambervale.AdNetworkSDK;
using Quarry.Engine;

namespace AV.Q4.Client;

/// <summary>Keeps one advertisement of its type loaded, and doesn't give up.</summary>
public sealed class AdLoader(AdType adType, string placementId) : IAdLoadListener
{
    private const float PAUSE_AFTER_ERROR = 5;

    private static readonly ILog m_log = new Log<AdLoader>();

    public bool isLoaded { get; private set; }

    public bool isLoading { get; private set; }

    public void Load()
    {
        if (isLoading) return;
        isLoaded = false;
        isLoading = true;
        AdNetworkSDK.Load(adType, this, placementId);
    }

    public void OnLoadComplete(AdType loadedType)
    {
        if (loadedType == adType) (isLoaded, isLoading) = (true, false);
    }

    public void OnLoadError(AdType failedType, LoadErrorType errorType, string message)
    {
        // Nothing to show is an everyday answer.
        m_log.Warning($"{failedType} loading error ({errorType}): {message}");
        if (failedType == adType) LoadAgain().Forget(this);
    }

    /// <summary>Later, since errors can come inside the very call that asked.</summary>
    private async Task LoadAgain()
    {
        await Wait.RealSeconds(PAUSE_AFTER_ERROR);
        AdNetworkSDK.Load(adType, this, placementId);
    }
}
