namespace AV.Q4.Client.Core.UI.GlobalMap;

/// <summary>The place that the player is looking at.</summary>
public interface IGlobalMapSelection
{
    bool isAvailableSelectedLocation { get; }

    LocationConfig? selectedLocation { get; }

    MapMarker? marker { get; }

    void Select(MapMarker marker);

    LocationDifficultType GetDifficult();
}

public sealed class GlobalMapSelection : IGlobalMapSelection, IInitializable, IDisposable
{
    public bool isAvailableSelectedLocation { get; private set; }

    public LocationConfig? selectedLocation { get; private set; }

    public MapMarker? marker { get; private set; }

    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;
    [Dependency] private IConfigStorage<LocationConfig> locationConfigs { get; set; } = null!;
    [Dependency] private IServerApi serverApi { get; set; } = null!;

    public void Initialize() => gameState.readOnlyLocationsPassing.PassingUpdated += UpdateAvailability;

    public void Dispose() => gameState.readOnlyLocationsPassing.PassingUpdated -= UpdateAvailability;

    public void Select(MapMarker marker)
    {
        this.marker = marker;
        selectedLocation = locationConfigs.GetConfig(marker.locationId);
        UpdateAvailability();
    }

    public LocationDifficultType GetDifficult() => selectedLocation == null
        ? LocationDifficultType.NONE
        : gameState.readOnlyLocationsPassing.GetDifficultSelection(selectedLocation.serverId);

    private void UpdateAvailability()
    {
        if (selectedLocation != null) isAvailableSelectedLocation = serverApi.IsAvailableLocation(selectedLocation.serverId);
    }
}
