using Quarry.Engine;

namespace Ambervale.AdNetworkSDK;

/// <summary>Keeps one advertisement of a channel ready, and doesn't give up: it asks again after pauses that grow.</summary>
/// <param name="isMeta">For the hub's channel instead of the game's.</param>
public sealed class AdLoader(AdType adType, string placementId, bool isMeta = false) : IAdLoadListener
{
    private const float FIRST_PAUSE = 1;
    private const float LONGEST_PAUSE = 10;

    private float m_pause = FIRST_PAUSE;

    public event Action? Loaded;

    public event Action<LoadErrorType, string>? Failed;

    public bool isLoaded { get; private set; }

    public bool isLoading { get; private set; }

    public void Load()
    {
        if (isLoading) return;
        (isLoaded, isLoading) = (false, true);
        Ask();
    }

    public void OnLoadComplete(AdType loadedType)
    {
        if (loadedType != adType) return;
        (isLoaded, isLoading) = (true, false);
        m_pause = FIRST_PAUSE;
        Loaded?.Invoke();
    }

    public void OnLoadError(AdType failedType, LoadErrorType errorType, string message)
    {
        if (failedType != adType) return;
        Failed?.Invoke(errorType, message);
        AskLater().Forget(this);
    }

    /// <summary>Later, since errors can come inside the very call that asked.</summary>
    private async Task AskLater()
    {
        var pause = m_pause;
        m_pause = Math.Min(m_pause * 2, LONGEST_PAUSE);
        await Wait.RealSeconds(pause);
        Ask();
    }

    private void Ask()
    {
        if (isMeta) AdNetworkSDK.LoadMeta(adType, this, placementId);
        else AdNetworkSDK.Load(adType, this, placementId);
    }
}
