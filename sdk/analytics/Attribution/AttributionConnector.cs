/*
 * Receives attribution messages by name through ProcessEvent and runs the handler registered for
 * each. The first that matters is the initial message: it brings the name of the callback object
 * and sends off the request for conversion data. The answer returns later as another message and
 * fills the AttributionDataProvider, from which event records draw. Failures and app-open messages
 * are only logged.
 */
using Newtonsoft.Json;

namespace Ambervale.Analytics;

/// <summary>Asks the attribution service where the player came from, and notes its answers.</summary>
internal sealed class AttributionConnector
{
    public const string ATTRIBUTION_EVENT_PARAM = "ATTRIBUTION";

    private readonly AttributionDataProvider m_data;
    private readonly AVAnalyticsLogger m_logger;
    private readonly IJsonProxy m_json;
    private readonly Dictionary<string, Action<string>> m_handlers;
    /// <summary>
    /// Null until the initial message has arrived.
    /// </summary>
    private string? m_callbackObject;

    public AttributionConnector(AttributionDataProvider data, AVAnalyticsLogger logger, IJsonProxy json)
    {
        (m_data, m_logger, m_json) = (data, logger, json);
        m_handlers = new()
        {
            [AVAnalyticsAttributionInternalMessageType.INIT_ATTRIBUTION] = OnInitAttribution,
            [AVAnalyticsAttributionInternalMessageType.ATTRIBUTION_CONVERSION_DATA_RECEIVED] = ApplyConversionDataSuccess,
            [AVAnalyticsAttributionInternalMessageType.ATTRIBUTION_CONVERSION_DATA_FAIL] = text => Log("ApplyConversionDataFail: " + text),
            [AVAnalyticsAttributionInternalMessageType.ATTRIBUTION_APP_OPEN_ATTRIBUTION_DATA_RECEIVED] = text =>
                Log("ApplyAppOpenAttribution: " + text),
            [AVAnalyticsAttributionInternalMessageType.ATTRIBUTION_APP_OPEN_ATTRIBUTION_DATA_FAIL] = text =>
                Log("ApplyAppOpenAttributionFailure: " + text),
        };
        Log("Attribution connector initialized");
    }

    public void ProcessEvent(string name, Dictionary<string, object?>? parameters)
    {
        // An unknown name, a missing map or a missing key ends the call silently. A key that is
        // there with a null value is logged instead.
        if (!m_handlers.TryGetValue(name, out var handle) || parameters == null || !parameters.TryGetValue(ATTRIBUTION_EVENT_PARAM, out var value))
            return;
        if (value?.ToString() is { } text) handle(text);
        else Log($"There is no parameter for {name}");
    }

    /// <summary>Asks for the campaign's data, also again. The answer goes to the object that was named at the start.</summary>
    public void RegisterConversionListener()
    {
        // Without a name there is nobody to address, so a call before the initial message only
        // leaves a line in the log.
        if (m_callbackObject == null) Log("Cant get conversion data: nobody waits for it");
        else AttributionSdk.Current.RequestConversionData(m_callbackObject);
    }

    private void OnInitAttribution(string callbackObject)
    {
        // Must be stored before the request below, which reads it.
        m_callbackObject = callbackObject;
        Log("Attribution callbacks go to " + callbackObject);
        RegisterConversionListener();
    }

    private void ApplyConversionDataSuccess(string text)
    {
        Log("ApplyConversionDataSuccess: " + text);
        try
        {
            // The JSON text "null" yields null, and then the earlier data stays. Text that can't
            // be parsed leaves it as well, through the catch.
            m_data.Conversion = m_json.DeserializeObject<Dictionary<string, string?>>(text, null) ?? m_data.Conversion;
        }
        catch (JsonException e)
        {
            Log("Cant deserialize conversion.\n" + e.Message);
        }
        // Set even when parsing failed. CreateData still returns null until a conversion is there
        // too, so the id alone puts nothing into a record.
        m_data.DeviceId = AttributionSdk.Current.InstallId;
    }

    private void Log(string message) => m_logger.Log(LoggerContext.ATTRIBUTION, message);
}
