/*
 * Collects screen, system and network facts into the Device record that goes out with requests.
 * They are read anew at each call, and facts that aren't looked up go out as "unknown".
 */
using System.Net.NetworkInformation;
using Quarry.Engine;

namespace Ambervale.AdNetworkSDK.Rest;

/// <summary>What can be said about this device without asking for anything personal.</summary>
internal static class DeviceFacts
{
    /// <summary>
    /// In inches, along the longer side of the screen.
    /// </summary>
    private const double SmallestTablet = 6.5;

    public static Device Read(Geo? geo) => new()
    {
        geo = geo ?? new Geo(),
        devicetype = GetDeviceType(Screen.Width, Screen.Height, Screen.Dpi, OperatingSystem.IsAndroid() || OperatingSystem.IsIOS()),
        make = "unknown",
        model = Quarry.Engine.Device.Model,
        os = Quarry.Engine.Device.OperatingSystem,
        osv = Environment.OSVersion.Version.ToString(),
        w = (int)Screen.Width,
        h = (int)Screen.Height,
        carrier = "unknown",
        connectiontype = NetworkInterface.GetIsNetworkAvailable() ? ConnectionType.WIFI : ConnectionType.UNKNOWN,
        ifa = Quarry.Engine.Device.Id,
    };

    /// <param name="width">In pixels, as the height.</param>
    internal static DeviceType GetDeviceType(float width, float height, float dpi, bool isPhoneSystem)
    {
        if (!isPhoneSystem) return DeviceType.MOBILE_TABLET;
        // Pixels divided by dots per inch give inches: 2400 / 400 = 6 is a phone, 2560 / 320 = 8 a
        // tablet, and exactly 6.5 still a phone.
        return MathF.Max(width, height) / dpi > SmallestTablet ? DeviceType.TABLET : DeviceType.PHONE;
    }
}
