namespace Ambervale.AdNetworkSDK.Mraid;

public static class WebAddress
{
    /// <summary>
    /// Whether an address leads to the web. Advertisements may ask for no other: files and programs of this machine are the player's.
    /// </summary>
    public static bool IsPublic(string url) =>
        Uri.TryCreate(url, UriKind.Absolute, out var to) && to is { Scheme: "https", HostNameType: UriHostNameType.Dns, IsLoopback: false };
}
