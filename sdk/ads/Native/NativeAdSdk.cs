namespace Ambervale.AdNetworkSDK.Native;

/// <summary>Finds the native library of this system for a channel.</summary>
public static class NativeAdSdk
{
    internal static Func<bool, INativeAdSdk>? Replacement { get; set; }

    public static INativeAdSdk Of(bool isMeta) => Replacement?.Invoke(isMeta) ?? new HouseAds(isMeta);
}
