/*
 * Show and HideBanner each turn their request into a delegate, which AskNext repeats for one
 * connector after another. This object is the listener of every attempt: an error leads to the
 * next connector, while a start or a completion goes out to the caller's listener. The index only
 * grows, so an instance serves one request.
 */
namespace Ambervale.AdNetworkSDK;

/// <summary>Asks one connector after another to show an advertisement or to hide a banner, until one can.</summary>
/// <param name="bannerPosition">Not passed to any connector yet.</param>
internal sealed class SDKShowListener(
    IReadOnlyList<ISdkConnector> connectors, AdType adType, IAdShowListener? listener, string? placementId,
        BannerPosition bannerPosition) : IAdShowListener
{
    /// <summary>
    /// Kept because OnShowError has to repeat the same request for the next connector, without
    /// knowing whether it was a show or a hide.
    /// </summary>
    private Action<ISdkConnector> m_ask = static _ => { };
    private int m_index;

    public BannerPosition BannerPosition { get; } = bannerPosition;

    public void Show() => Ask(connector => connector.Show(adType, this, placementId));

    public void HideBanner() => Ask(connector => connector.HideBanner(this, placementId));

    public void OnShowStart(AdType shown)
    {
        if (listener != null) StaticCoroutine.Deliver(() => listener.OnShowStart(shown));
    }

    public void OnShowComplete(AdType shown, ShowCompletionState state, string? platformId, string? validationId)
    {
        // The index already stands one past the connector asked last: after the first attempt it
        // is 1, and entry 0 did the showing. Its SDK id goes out in place of the platform id that
        // came in.
        var shownBy = connectors[m_index - 1].GetSdkId();
        if (listener != null) StaticCoroutine.Deliver(() => listener.OnShowComplete(shown, state, shownBy, validationId));
    }

    public void OnShowError(AdType failed, ShowErrorType errorType, string message)
    {
        if (m_index < connectors.Count) AskNext();
        else if (listener != null) StaticCoroutine.Deliver(() => listener.OnShowError(failed, errorType, message));
    }

    private void Ask(Action<ISdkConnector> ask)
    {
        m_ask = ask;
        if (connectors.Count == 0) OnShowError(adType, ShowErrorType.CONNECTORS_NOT_RECEIVED, ErrorDescription.NO_CONNECTORS_RECEIVED);
        else AskNext();
    }

    private void AskNext()
    {
        try
        {
            // Counted up before the call, since the connector may answer with an error at once,
            // and that error must lead to the next one.
            m_ask(connectors[m_index++]);
        }
        catch (Exception e)
        {
            OnShowError(adType, ShowErrorType.UNKNOWN, e.Message);
        }
    }
}
