using AV.Q4.Client.Traveling;

namespace AV.Q4.Client;

/// <summary>Where to from here: every place there is.</summary>
public sealed class TestChangeLocationPanel : ChangeLocationWindow
{
    [Dependency] private IConfigStorage<LocationConfig> locationConfigs { get; set; } = null!;
    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;

    protected override void OnStateChanged()
    {
        base.OnStateChanged();
        if (state != WindowState.Opening) return;
        ShowPlaces(locationConfigs.GetConfigs()
            .Where(l => l.serverId != gameState.currentLocationId && l.serverId != LocationUtils.TUTORIAL_LOCATION_ID)
            .Select(l => (l, StartPosMarker.MAIN)));
    }
}
