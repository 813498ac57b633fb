namespace Ambervale.AdNetworkSDK.Connector;

/// <summary>Buys advertisements from the ad server and shows them itself.</summary>
public sealed class AdNetworkConnector
{
    public static AdNetworkWorkParams WorkParams { get; private set; } = new("", false, [], true, false, false, false, "", false);
}
