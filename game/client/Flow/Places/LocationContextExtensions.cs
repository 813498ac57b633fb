namespace AV.Q4.Client.Core;

public static class LocationContextExtensions
{
    public static LocationContextType GetLocationContextType(this LocationConfig _location) => _location.locationType switch
    {
        LocationType.HOME => LocationContextType.HOME,
        LocationType.RESOURCES or LocationType.BIKE or LocationType.BOAT or LocationType.BOSS => LocationContextType.COMBAT,
        _ => throw new ArgumentOutOfRangeException(
            nameof(_location), _location, $"Not found {nameof(LocationContextType)} for {nameof(LocationType)} '{_location.locationType}'"),
    };
}
