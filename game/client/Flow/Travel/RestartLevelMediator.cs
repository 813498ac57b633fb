using AV.Q4.Client.Gameplay;
using Quarry.Engine;

namespace AV.Q4.Client.Traveling;

/// <summary>What the player can do after his death.</summary>
public interface IRestartLevelMediator
{
    /// <summary>Energy for trying this place again.</summary>
    int restartPrice { get; }

    /// <summary>Some places can be passed only so often in a day.</summary>
    bool canRestart { get; }

    /// <summary>What must be built anew in a place before anybody can fight there takes these.</summary>
    IEnumerable<Ingredient> FindMaterials(int locationId);

    void Leave();

    /// <summary>Goes home instead when there is no energy for it.</summary>
    void RestartCurrentLocation();

    void Resurrect();
}

public sealed class RestartLevelMediator : IRestartLevelMediator, IInitializable, IDisposable
{
    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;
    [Dependency] private IGameplayStateMachine gameplayStateMachine { get; set; } = null!;
    [Dependency] private IConfigStorage<LocationConfig> locationConfigs { get; set; } = null!;
    [Dependency] private IConfigStorage<UpgradableEnvironmentConfig> environmentConfigs { get; set; } = null!;
    [Dependency] private ITravelMediator travelMediator { get; set; } = null!;
    [Dependency] private ILocationStopwatchController stopwatch { get; set; } = null!;
    [Dependency] private IServerApi serverApi { get; set; } = null!;
    [Dependency] private IWindowManager windowManager { get; set; } = null!;
    [Dependency] private PlayerStateMachine playerStateMachine { get; set; } = null!;

    public int restartPrice =>
        locationConfigs.GetConfig(gameState.currentLocationId)?.energyConsumption.GetValueOrDefault(gameState.readOnlyVisit.difficult) ?? 0;

    public bool canRestart => serverApi.IsAvailableLocation(gameState.currentLocationId);

    public IEnumerable<Ingredient> FindMaterials(int locationId) =>
        from layout in locationConfigs.GetConfig(locationId)?.defaultState.upgradableEnvironments.Values.Where(e => e.isRequired) ?? []
        from level in environmentConfigs.GetConfig(layout.configId)?.levels.Skip(layout.level) ?? []
        from ingredient in level.upgradeIngredients ?? []
        select ingredient;

    public void Initialize() => gameState.readOnlyPlayerState.Respawned += OnRespawned;

    public void Dispose() => gameState.readOnlyPlayerState.Respawned -= OnRespawned;

    public void Leave() => Respawn(LocationUtils.GetStartLocationId(gameState.currentTutorialStep), WayOut.HOME).Forget(this);

    public void RestartCurrentLocation()
    {
        serverApi.UpdateEnergy();
        if (gameState.readOnlyPlayerProfile.energy < restartPrice)
        {
            Leave();
            return;
        }
        // As hard as it was, whatever he has chosen on the map since.
        serverApi.TrySetDifficult(gameState.currentLocationId, gameState.readOnlyVisit.difficult);
        Respawn(gameState.currentLocationId, WayOut.AGAIN).Forget(this);
    }

    public void Resurrect()
    {
        if (serverApi.TrySpendResurrection()) stopwatch.ContinueStopwatch();
    }

    /// <summary>Whoever has fallen gets up only where he arrives, so that he also leaves as somebody who has fallen.</summary>
    private async Task Respawn(int locationId, WayOut way)
    {
        // The death screen goes once the fader covers it.
        windowManager.FindWindow<IFaderWithProgressBar>()?.WhenOpened(() => gameplayStateMachine.SwitchTo(GameplayStateType.DEFAULT));
        if (!await travelMediator.TryTravelToLocationAsync(locationId, StartPosMarker.MAIN, way))
        {
            await travelMediator.TryTravelToLocationAsync(LocationUtils.HOME_LOCATION_ID, StartPosMarker.MAIN, WayOut.HOME);
        }
        serverApi.RespawnPlayer();
    }

    private void OnRespawned()
    {
        gameplayStateMachine.SwitchTo(GameplayStateType.DEFAULT);
        playerStateMachine.Reset();
    }
}
