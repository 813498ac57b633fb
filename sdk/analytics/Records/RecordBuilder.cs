using System.Globalization;

namespace Ambervale.Analytics;

/// <summary>Writes events for the server and for the file, and reads them back.</summary>
internal sealed class RecordBuilder(DeviceInfoProvider device, AttributionDataProvider attribution, UserManager user, IJsonProxy json)
{
    private string m_appId = "";
    private DeviceInfo m_device;
    private int m_lastRecord;

    public void Setup(IAVAnalyticsConfiguration configuration) => (m_appId, m_device) = (configuration.ApiKey, device.CollectDeviceInfo());

    /// <summary>Null when it can't be written.</summary>
    public string? CreateJsonRecord(List<AVAnalyticsEvent> events) => json.SerializeObject(
        new EventRecord
        {
            UserId = user.GetUserId(),
            AppId = m_appId,
            RecordId = CreateRecordId(),
            Device = m_device,
            Attribution = attribution.CreateData(),
            Events = events,
        },
        json.jsonSettings);

    public string? ConvertToJson(List<AVAnalyticsEvent> events) => json.SerializeObject(events, json.fileJsonSettings);

    public List<AVAnalyticsEvent>? SerializeEvents(string text) => json.DeserializeObject<List<AVAnalyticsEvent>>(text, json.fileJsonSettings);

    private string CreateRecordId() => (++m_lastRecord).ToString(CultureInfo.InvariantCulture);
}
