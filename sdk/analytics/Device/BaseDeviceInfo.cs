/*
 * Answers questions about the device from the engine and the network classes, and gives an empty
 * text or zero where it has no source. Values are worked out at each read, not stored.
 * AVAnalyticsInstance creates this very class and passes it to DeviceInfoProvider, so a derived
 * class takes effect only if it is created there instead.
 */
using System.Net.NetworkInformation;
using Quarry.Engine;

namespace Ambervale.Analytics;

/// <summary>What any system can tell about the device. Derived classes override what their system knows better.</summary>
public class BaseDeviceInfo : IDeviceInfo
{
    public virtual string City => "";

    public virtual string CountryIsoCode => Device.Country;

    public virtual string ConnectionType => NetworkInterface.GetIsNetworkAvailable() ? "wifi" : "carrier";

    public virtual string DeviceIpv6 => IPAddrHelper.GetIP(IpAddressType.IPv6);

    public virtual string DeviceLocale => Device.Country;

    public virtual string DeviceModel => Device.Model;

    public virtual string DeviceType => "Desktop";

    /// <summary>
    /// The only property here whose type lets an override return null; readers of the others may
    /// count on a text.
    /// </summary>
    public virtual string? GoogleAid => "";

    public virtual string IosIfa => "";

    public virtual string IosIfv => "";

    public virtual int Mcc => 0;

    public virtual int Mnc => 0;

    public virtual string OperatorName => "";

    public virtual string OriginalDeviceModel => Device.Model;

    public virtual string OsName => Device.OperatingSystem;

    /// <summary>
    /// Gives the same text as OsName, since both read one engine value.
    /// </summary>
    public virtual string OsVersion => Device.OperatingSystem;

    public virtual string WindowsAid => "";

    public virtual string AppBuildNumber => "";

    public virtual string AppPackageName => Application.Identifier;

    public virtual string AppVersionName => Application.Version;

    public virtual string DeviceId => Device.Id;
}
