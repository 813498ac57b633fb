namespace Ambervale.Analytics;

/// <summary>Takes the picture of the device that goes into every record.</summary>
internal sealed class DeviceInfoProvider(IDeviceInfo device, bool isMeta)
{
    public IDeviceInfo DeviceInfo => device;

    public string? InstallationId { get; set; }

    /// <summary>Shared with all pictures taken, so that a later tag reaches the next record.</summary>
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

    /// <summary>The server tells the hub's events from the game's by the first word.</summary>
    private static string ToMeta(string name) => string.Join('.', name.Split('.')[1..].Prepend("meta"));
}
