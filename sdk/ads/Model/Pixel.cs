namespace Ambervale.AdNetworkSDK.Model;

/// <summary>The addresses that an advertiser wants to be called when something happens to his advertisement.</summary>
public sealed class Pixel(TrackingEvent key, List<string> value) : SerializedKeyValuePair<TrackingEvent, List<string>>(key, value);
