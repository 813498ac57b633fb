/*
 * Turns each callback of the attribution service into a named message with one text. LogEvent of
 * the game's instance recognises these names and hands them to AttributionConnector, so they never
 * become events of their own.
 */
using Quarry.Engine;

namespace Ambervale.Analytics;

/// <summary>Passes the answers of the attribution service on to the library.</summary>
public sealed class AVAnalyticsAttributionBridge : Component, IAttributionListener
{
    public void OnConversionDataReceived(string data) =>
        Dispatch(AVAnalyticsAttributionInternalMessageType.ATTRIBUTION_CONVERSION_DATA_RECEIVED, data);

    public void OnConversionDataFailed(string error) =>
        Dispatch(AVAnalyticsAttributionInternalMessageType.ATTRIBUTION_CONVERSION_DATA_FAIL, error);

    public void OnAppOpenAttributionReceived(string data) =>
        Dispatch(AVAnalyticsAttributionInternalMessageType.ATTRIBUTION_APP_OPEN_ATTRIBUTION_DATA_RECEIVED, data);

    public void OnAppOpenAttributionFailed(string error) =>
        Dispatch(AVAnalyticsAttributionInternalMessageType.ATTRIBUTION_APP_OPEN_ATTRIBUTION_DATA_FAIL, error);

    /// <summary>
    /// Tells the connector which object name to give the service for its answers. Renaming the
    /// object later would leave LocalAttribution without a match.
    /// </summary>
    protected override void OnWake() => Dispatch(AVAnalyticsAttributionInternalMessageType.INIT_ATTRIBUTION, Name);

    /// <summary>
    /// The key must be the connector's constant, because ProcessEvent ignores a message that lacks
    /// it.
    /// </summary>
    private static void Dispatch(string message, string text) =>
        AVAnalytics.Instance.LogEvent(message, new Dictionary<string, object?> { [AttributionConnector.ATTRIBUTION_EVENT_PARAM] = text });
}
