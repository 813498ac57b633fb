namespace Ambervale.AdNetworkSDK.Model;

/// <summary>The addresses to call when something happens.</summary>
public sealed class Pixel(TrackingEvent key, List<string> value) : SerializedKeyValuePair<TrackingEvent, List<string>>(key, value);
