/*
 * Walks through the connectors by handing itself to each as the listener. A failure that comes
 * back through OnLoadError starts the next attempt, and a success goes out to the caller's
 * listener. The index is never set back, so an instance serves one loading.
 */
namespace Ambervale.AdNetworkSDK;

/// <summary>Asks one connector after another to load an advertisement, until one has it.</summary>
internal sealed class SDKLoadListener(IReadOnlyList<ISdkConnector> connectors, AdType adType, IAdLoadListener? listener, string? placementId)
    : IAdLoadListener
{
    private int m_index;

    public void Load()
    {
        if (connectors.Count == 0)
        {
            OnLoadError(adType, LoadErrorType.NO_CONNECTORS_RECEIVED, ErrorDescription.NO_CONNECTORS_RECEIVED);
            return;
        }
        try
        {
            // The index moves on before the call, because a connector may report its failure
            // inside Load, and the next attempt must then find its successor.
            connectors[m_index++].Load(adType, this, placementId);
        }
        catch (Exception e)
        {
            OnLoadError(adType, LoadErrorType.UNKNOWN, e.Message);
        }
    }

    public void OnLoadComplete(AdType loaded)
    {
        if (listener != null) StaticCoroutine.Deliver(() => listener.OnLoadComplete(loaded));
    }

    public void OnLoadError(AdType failed, LoadErrorType errorType, string message)
    {
        // With two connectors, the second failure finds the index at 2 and ends the walk, so the
        // listener hears only the last error.
        if (m_index < connectors.Count) Load();
        else if (listener != null) StaticCoroutine.Deliver(() => listener.OnLoadError(failed, errorType, message));
    }
}
