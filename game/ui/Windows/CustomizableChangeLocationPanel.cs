using AV.Q4.Client.Traveling;

namespace AV.Q4.Client;

/// <summary>A choice between the few places that a way out leads to.</summary>
public sealed class CustomizableChangeLocationPanel : ChangeLocationWindow
{
    [Dependency] private IConfigStorage<LocationConfig> locationConfigs { get; set; } = null!;

    public Task OpenAsync(IReadOnlyList<LocationWithStartPos> locations)
    {
        // Places that no config knows could never be travelled to.
        ShowPlaces(locations.Select(l => (locationConfigs.GetConfig(l.locationId)!, l.startPosMarker)).Where(l => l.Item1 != null));
        return OpenAsync();
    }
}
