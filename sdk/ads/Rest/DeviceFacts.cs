using System.Net.NetworkInformation;
using System.Runtime.InteropServices;
using Quarry.Engine;
using Quarry.Engine.Files;

namespace Ambervale.AdNetworkSDK.Rest;

/// <summary>What can be said about this device without asking for anything personal.</summary>
internal static class DeviceFacts
{
    private const string IdKey = "ads_device_id";
    private const double SmallestTablet = 6.5;

    public static Device Read(Geo? geo) => new()
    {
        geo = geo ?? new Geo(),
        devicetype = GetDeviceType(Screen.Width, Screen.Height, Screen.Dpi, OperatingSystem.IsAndroid() || OperatingSystem.IsIOS()),
        make = "unknown",
        model = $"{RuntimeInformation.OSArchitecture} computer",
        os = RuntimeInformation.OSDescription,
        osv = Environment.OSVersion.Version.ToString(),
        w = (int)Screen.Width,
        h = (int)Screen.Height,
        carrier = "unknown",
        connectiontype = NetworkInterface.GetIsNetworkAvailable() ? ConnectionType.WIFI : ConnectionType.UNKNOWN,
        ifa = GetId(),
    };

    /// <param name="width">In pixels, as the height.</param>
    internal static DeviceType GetDeviceType(float width, float height, float dpi, bool isPhoneSystem)
    {
        if (!isPhoneSystem) return DeviceType.MOBILE_TABLET;
        return MathF.Max(width, height) / dpi > SmallestTablet ? DeviceType.TABLET : DeviceType.PHONE;
    }

    /// <summary>Made up once, so that it tells nothing about the machine and ends with the game's data.</summary>
    private static string GetId()
    {
        if (!Preferences.Has(IdKey)) Preferences.Set(IdKey, Guid.NewGuid().ToString());
        return Preferences.GetString(IdKey);
    }
}
