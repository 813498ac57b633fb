namespace Ambervale.AdNetworkSDK.Native;

/// <summary>Where the system brings the maker's own library, it makes one for each channel; the argument tells whether it is the hub's.</summary>
public static class NativeAdSdk
{
    public static Func<bool, INativeAdSdk>? Create { get; set; }
}
