using Quarry.Engine;

namespace Ambervale.AdNetworkSDK;

/// <summary>Keeps one advertisement of a channel ready. While none can be had, it asks again after ever longer pauses.</summary>
/// <param name="isMeta">For the hub's channel instead of the game's.</param>
public sealed class AdLoader(AdType adType, string placementId, bool isMeta = false) : IAdLoadListener
{
    private const float SECONDS_TO_TRUST = 60;

    private readonly GrowingPause m_pause = new(1, 10);
    private DateTime m_trustedUntil;
    private bool m_isWatching;
    private bool m_isLookingAgain;
    private bool m_isPausing;
    private int m_pauses;

    public event Action? Loaded;

    public event Action<LoadErrorType, string>? Failed;

    /// <summary>The advertisement that was ready can't be shown any more. The next one is being loaded.</summary>
    public event Action? Expired;

    public bool isLoaded { get; private set; }

    public bool isLoading { get; private set; }

    /// <summary>True when the last request found no advertisement.</summary>
    public bool hasFailed { get; private set; }

    public void Load()
    {
        if (isLoading) return;
        (isLoaded, isLoading) = (false, true);
        Ask();
    }

    /// <summary>Ends a pause and asks at once, since the player is waiting for the advertisement.</summary>
    public void Hurry()
    {
        m_pause.Reset();
        if (m_isPausing) Ask();
        else if (!isLoaded) Load();
    }

    public void OnLoadComplete(AdType loadedType)
    {
        if (loadedType != adType) return;
        (isLoaded, isLoading, hasFailed) = (true, false, false);
        m_pause.Reset();
        m_trustedUntil = Time.UtcNow.AddSeconds(SECONDS_TO_TRUST);
        if (!m_isWatching) Watch().Forget(this);
        if (!m_isLookingAgain) Loaded?.Invoke();
    }

    public void OnLoadError(AdType failedType, LoadErrorType errorType, string message)
    {
        if (failedType != adType) return;
        // An advertisement that was ready can also become unusable later.
        if (isLoaded)
        {
            (isLoaded, isLoading) = (false, true);
            Expired?.Invoke();
        }
        hasFailed = true;
        Failed?.Invoke(errorType, message);
        AskLater().Forget(this);
    }

    /// <summary>Asks again after a pause, never at once: errors can come within the call of <see cref="Ask"/> itself.</summary>
    private async Task AskLater()
    {
        m_isPausing = true;
        var pause = ++m_pauses;
        await m_pause.Wait();
        if (m_isPausing && pause == m_pauses) Ask();
    }

    /// <summary>
    /// Looks now and then whether the advertisement is still there: it expires after a day or so, and the clock can jump.
    /// </summary>
    private async Task Watch()
    {
        m_isWatching = true;
        while (isLoaded)
        {
            await Wait.RealSeconds(1);
            if (isLoaded && Time.UtcNow >= m_trustedUntil) LookAgain();
        }
        m_isWatching = false;
    }

    /// <summary>
    /// Asks for an advertisement once more. While there is one, the SDK answers within the call and buys nothing.
    /// </summary>
    private void LookAgain()
    {
        m_isLookingAgain = true;
        Load();
        m_isLookingAgain = false;
        if (!isLoaded) Expired?.Invoke();
    }

    private void Ask()
    {
        m_isPausing = false;
        if (isMeta) AdNetworkSDK.LoadMeta(adType, this, placementId);
        else AdNetworkSDK.Load(adType, this, placementId);
    }
}
