namespace Ambervale.Analytics;

/// <summary>Describes the device for every record.</summary>
internal sealed class DeviceInfoProvider(IDeviceInfo device, bool isMeta)
{
    public IDeviceInfo DeviceInfo => device;

    public string? InstallationId { get; set; }

    /// <summary>All descriptions share this list, so a tag that is added later is in the next record.</summary>
    public List<string> Tags { get; } = [];

    public DeviceInfo CollectDeviceInfo() => new()
    {
        City = device.City,
        ConnectionType = device.ConnectionType,
        CountryIsoCode = device.CountryIsoCode,
        DeviceIpv6 = device.DeviceIpv6,
        DeviceLocale = device.DeviceLocale,
        DeviceModel = device.DeviceModel,
        DeviceType = device.DeviceType,
        GoogleAid = device.GoogleAid,
        IOSIfa = device.IosIfa,
        IOSIfv = device.IosIfv,
        Mcc = device.Mcc,
        Mnc = device.Mnc,
        OperatorName = device.OperatorName,
        OriginalDeviceModel = device.OriginalDeviceModel,
        OSName = device.OsName,
        OSVersion = device.OsVersion,
        WindowsAid = device.WindowsAid,
        AppBuildNumber = device.AppBuildNumber,
        AppPackageName = isMeta ? ToMeta(device.AppPackageName) : device.AppPackageName,
        AppVersionName = device.AppVersionName,
        InstallationId = InstallationId,
        Tags = Tags,
        Timezone = (int)TimeZoneInfo.Local.GetUtcOffset(DateTime.Now).TotalHours,
    };

    /// <summary>Replaces the first word of a name by "meta", by which the server recognises the hub's events.</summary>
    private static string ToMeta(string name) => string.Join('.', name.Split('.')[1..].Prepend("meta"));
}
