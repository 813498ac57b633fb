namespace Ambervale.AdNetworkSDK.Native;

/// <summary>
/// Creates the native library for a channel on systems that bring one. The argument is true for the hub's channel.
/// </summary>
public static class NativeAdSdk
{
    public static Func<bool, INativeAdSdk>? Create { get; set; }
}
