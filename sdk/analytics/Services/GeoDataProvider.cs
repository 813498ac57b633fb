namespace Ambervale.Analytics;

/// <summary>Says where the player is when an event happens.</summary>
internal interface IGeoDataProvider
{
    (float Longitude, float Latitude) CollectGeoPosition();
}

/// <summary>Always 0 and 0: players aren't asked for their position.</summary>
internal sealed class GeoDataProvider : IGeoDataProvider
{
    public static bool CanCollectGeoData => false;

    public (float Longitude, float Latitude) CollectGeoPosition() => (0, 0);
}
