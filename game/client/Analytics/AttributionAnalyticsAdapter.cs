/*
 * Starts the attribution SDK, listens for its answers and forwards events to it. Initialize comes
 * first, since it hands the SDK its key and this object as listener. WaitForInitialization then
 * waits until a callback raises m_isReady or time runs out. Callbacks that store or clear a
 * response do so before they raise the flag, so a waiter finds it settled.
 */
using Ambervale.Analytics;
using Quarry.Engine;

namespace AV.Q4.Client;

public sealed class AttributionAnalyticsAdapter : IAnalyticsAdapter, IAttributionListener
{
    private const float FIRST_WAIT = 0.5f;
    private const float DEEPLINK_TIMEOUT = 3;
    private const int AUTHORISATION_TIMEOUT = 60;

    private static readonly ILog m_log = new Log<AttributionAnalyticsAdapter>();

    private readonly IAttributionSdk m_sdk = AttributionSdk.Current;
    /// <summary>
    /// Runs from the construction of this object, so time spent before WaitForInitialization
    /// already counts towards it.
    /// </summary>
    private readonly Task m_firstWait = Wait.RealSeconds(FIRST_WAIT);
    private bool m_isReady;

    public string? deepLinkResponse { get; private set; }

    public string? conversationDataResponse { get; private set; }

    public string? applicationOpenDataResponse { get; private set; }

    [Dependency] private ExternalServicesConfig servicesConfig { get; set; } = null!;

    public void Initialize(bool hasConsent)
    {
        m_log.Debug("Initialize analytics");
        m_sdk.SetDebugMode(false);
        m_sdk.Initialize(servicesConfig.attributionDevKey, "", this);
        m_sdk.SubscribeForDeepLinks();
        m_sdk.Start();
        m_sdk.WaitForTrackingAuthorisation(AUTHORISATION_TIMEOUT);
        SendEvent("id_confirm", new Dictionary<string, string> { ["status"] = hasConsent ? "confirmed" : "declined" });
    }

    public async Task WaitForInitialization(CancellationToken token)
    {
        // Cancelling here throws, while cancelling during the wait below merely ends it.
        await m_firstWait.WaitAsync(token);
        var end = Time.RealNow + DEEPLINK_TIMEOUT;
        await Wait.Until(() => m_isReady || token.IsCancellationRequested || Time.RealNow >= end);
        // No answer in time counts as no link. The flag goes up all the same, so a later call gets
        // past the second wait at once.
        if (!m_isReady) deepLinkResponse = null;
        m_isReady = true;
    }

    public void SendEvent(string name, Dictionary<string, string> parameters)
    {
        // Changes the caller's dictionary, and Add throws if the key is there, so the same
        // dictionary can't be sent twice.
        parameters.Add("attribution_id", m_sdk.InstallId);
        m_log.Info(AnalyticsMediator.Describe(name, parameters));
        m_sdk.SendEvent(name, parameters);
    }

    public void Dispose() => m_sdk.Stop(true);

    public void OnDeepLinkReceived(string response)
    {
        deepLinkResponse = response;
        m_isReady = true;
        m_log.Debug("Deeplink received response " + response);
    }

    public void OnConversionDataReceived(string data)
    {
        m_log.Info("Conversion data success " + data);
        conversationDataResponse = data;
        m_isReady = true;
    }

    public void OnConversionDataFailed(string error)
    {
        m_log.Error("Conversion data fail " + error);
        // Drops a link stored earlier as well. The wait still ends, because a failure is an answer
        // too.
        deepLinkResponse = null;
        m_isReady = true;
    }

    public void OnAppOpenAttributionReceived(string data)
    {
        m_log.Info("Open attribution " + data);
        applicationOpenDataResponse = data;
        m_isReady = true;
    }

    public void OnAppOpenAttributionFailed(string error)
    {
        m_log.Error("Open attribution fail " + error);
        m_isReady = true;
    }
}
