/*
 * Takes the player from one location to another. Both public travel methods look up the config and
 * go through TryTravel, which lets one journey run at a time and turns exceptions into false.
 * Travel then does the work in two halves: first the checks that can refuse, with the scene
 * fetched as the last of them, then leaving, loading, paying, setting up and teleporting. Other
 * classes take part through the signals fired on the way, so their order matters as much as that
 * of the direct calls.
 */
using AV.Q4.Client.Content;
using AV.Q4.Client.Core.InteractiveObjects;
using AV.Q4.Client.Signals;
using Quarry.Engine;

namespace AV.Q4.Client.Traveling;

/// <summary>The one way to another location.</summary>
public interface ITravelMediator
{
    /// <summary>False when the travel was refused or failed.</summary>
    Task<bool> TryTravelToLocationAsync(string locationId, StartPosMarker posMarker, WayOut way = WayOut.MAP);

    Task<bool> TryTravelToLocationAsync(int serverId, StartPosMarker posMarker, WayOut way = WayOut.MAP);

    /// <summary>Asks the player where to go.</summary>
    void TryToLeaveLocation();
}

public sealed class TravelMediator : ITravelMediator
{
    private static readonly ILog m_log = new Log<TravelMediator>();

    /// <summary>
    /// True from the start of an accepted journey until its end, across all its awaits. A second
    /// request in that time is turned down at once, not queued.
    /// </summary>
    private bool m_isTraveling;

    [Dependency] private IConfigStorage<LocationConfig> locationConfigs { get; set; } = null!;
    [Dependency] private IWindowManager windowManager { get; set; } = null!;
    [Dependency] private SceneLoader sceneLoader { get; set; } = null!;
    [Dependency] private PlayerMovementController playerMovementController { get; set; } = null!;
    [Dependency] private IServerApi serverApi { get; set; } = null!;
    [Dependency] private LocationInitializer locationInitializer { get; set; } = null!;
    [Dependency] private ISignalSender signalSender { get; set; } = null!;
    [Dependency] private IPlayerStartPositionsProvider playerStartPositionsProvider { get; set; } = null!;
    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;
    [Dependency] private IAnalyticEventSender analyticEventSender { get; set; } = null!;
    [Dependency] private LocationPayout payout { get; set; } = null!;

    public Task<bool> TryTravelToLocationAsync(string locationId, StartPosMarker posMarker, WayOut way)
    {
        m_log.Info($"Traveling to location \"{locationId}\" to position {posMarker}");
        return TryTravel(locationConfigs.GetConfig(locationId), locationId, posMarker, way);
    }

    public Task<bool> TryTravelToLocationAsync(int serverId, StartPosMarker posMarker, WayOut way)
    {
        m_log.Info($"Traveling to location #{serverId} to position {posMarker}");
        return TryTravel(locationConfigs.GetConfig(serverId), serverId, posMarker, way);
    }

    /// <summary>
    /// Opens the panel and returns without waiting for an answer. When the panel is missing or
    /// already open, nothing happens.
    /// </summary>
    public void TryToLeaveLocation()
    {
        if (windowManager.FindWindow<TestChangeLocationPanel>() is { } window && !window.IsOpened()) window.OpenAsync().Forget(window);
    }

    /// <summary>
    /// The id serves only the log, which is why it may be a string or a number. False covers an
    /// unknown place, a journey already under way, a refusal and an exception alike;
    /// RestartLevelMediator answers it by trying to go home.
    /// </summary>
    private async Task<bool> TryTravel(LocationConfig? location, object id, StartPosMarker posMarker, WayOut way)
    {
        if (location == null)
        {
            m_log.Error($"Can't find location config #{id}");
            return false;
        }
        if (m_isTraveling)
        {
            m_log.Info("Already on the way");
            return false;
        }
        m_isTraveling = true;
        try
        {
            return await Travel(location, posMarker, way);
        }
        catch (Exception e)
        {
            m_log.Error($"Exception in TravelToLocationAsync({id}, {posMarker}): {e}");
            return false;
        }
        finally
        {
            // Runs after success, refusal and exception, since a flag left standing would block
            // later journeys.
            m_isTraveling = false;
        }
    }

    private async Task<bool> Travel(LocationConfig location, StartPosMarker posMarker, WayOut way)
    {
        if (!serverApi.IsAvailableLocation(location.serverId)) return Refuse(location, "it isn't open yet");
        // With a price of 10 and 7 energy, 3 is missing and goes into the toast; with 12 energy
        // the result is -2 and the journey goes on.
        if (FindMissingEnergy(location) is > 0 and var missing)
        {
            ShowToast("map_energy_missing", missing);
            return Refuse(location, "the player lacks energy");
        }
        (windowManager.FindWindow<IFaderWithProgressBar>() as FaderWithStatus)?.ShowTrip(location);
        // Before anything is paid or left: without a connection the player stays where he is, and can try again.
        if (!await sceneLoader.TryFetchAsync(location.sceneName))
        {
            ShowToast("travel_no_connection");
            return Refuse(location, "its scene can't be fetched");
        }
        // From here on nothing is rolled back: an exception below still ends in false, although
        // the old place has already been left.
        payout.Leave(way);
        // Both signals go out while the old scene is still loaded and combat still set up, so
        // handlers can use them a last time.
        signalSender.Fire(new BeforeLocationUnload());
        signalSender.Fire(new LateBeforeLocationUnload());
        locationInitializer.TerminateLocation();

        // Read once, so that the "start" and "end" events carry the same difficulty. The setup of
        // the place takes its difficulty from the visit instead.
        var difficult = gameState.readOnlyLocationsPassing.GetDifficultSelection(location.serverId);
        analyticEventSender.LocationLoading(location.id, difficult, "start");
        m_log.Info($"Loading scene {location.sceneName} from content catalogs");
        await sceneLoader.LoadFromContentAsync(location.sceneName, null, closeFaderOnFinish: true);

        // Paid on arrival: whoever ends the game behind the loading screen is still at home, and has had nothing for it.
        serverApi.TrySpendEnergy(location.serverId);
        // Must come before the signal below, whose handlers may expect the game state to know the
        // new place.
        serverApi.SetLastVisitedLocation(location.regionId, location.serverId);
        signalSender.Fire(new BeforeLocationInitialized(location));
        locationInitializer.InitLocation(location, gameState.readOnlyVisit.difficult);
        // Works only after InitLocation, because the LocationInitialized signal fired there is
        // what fills the start positions.
        TeleportPlayer(posMarker);
        m_log.Info($"Location \"{location.id}\" initialized. Teleported to {posMarker}");
        analyticEventSender.LocationLoading(location.id, difficult, "end");
        return true;
    }

    /// <summary>
    /// Updates the energy before comparing, so that the check uses the current amount. A difficulty
    /// without an entry in the price table costs 0, and a result of 0 or less means that there is
    /// enough.
    /// </summary>
    private int FindMissingEnergy(LocationConfig location)
    {
        serverApi.UpdateEnergy();
        var difficult = gameState.readOnlyLocationsPassing.GetDifficultSelection(location.serverId);
        return location.energyConsumption.GetValueOrDefault(difficult) - gameState.readOnlyPlayerProfile.energy;
    }

    private void ShowToast(string key, params object[] values) => windowManager.FindWindow<ToastPanel>()?
        .ShowTextWithDelay(new LocalizedString(LocalizationExtensions.UI_TABLE, key, values).ToString()).Forget(playerMovementController);

    /// <summary>
    /// Returns false in every case, so that a check in Travel can log its reason and leave in one
    /// statement.
    /// </summary>
    private static bool Refuse(LocationConfig location, string reason)
    {
        m_log.Warning($"No journey to \"{location.id}\": {reason}");
        return false;
    }

    private void TeleportPlayer(StartPosMarker posMarker)
    {
        // Without a matching marker the provider logs an error and the player isn't moved, but the
        // journey still counts as made.
        if (playerStartPositionsProvider.GetStartPosition(posMarker) is { } start)
        {
            // Only the turn about the Y axis is handed on, so a tilt of the marker has no effect
            // on the player.
            playerMovementController.TeleportTo(start.Position, Scalars.Repeat(start.Rotation.ToEuler().Y, 360));
        }
    }
}
