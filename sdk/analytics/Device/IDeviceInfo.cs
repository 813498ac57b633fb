namespace Ambervale.Analytics;

/// <summary>What the system tells about itself and the device.</summary>
public interface IDeviceInfo
{
    string City { get; }

    string CountryIsoCode { get; }

    string ConnectionType { get; }

    string DeviceIpv6 { get; }

    string DeviceLocale { get; }

    string DeviceModel { get; }

    string DeviceType { get; }

    string? GoogleAid { get; }

    string IosIfa { get; }

    string IosIfv { get; }

    int Mcc { get; }

    int Mnc { get; }

    string OperatorName { get; }

    string OriginalDeviceModel { get; }

    string OsName { get; }

    string OsVersion { get; }

    string WindowsAid { get; }

    string AppBuildNumber { get; }

    string AppPackageName { get; }

    string AppVersionName { get; }

    string DeviceId { get; }
}
