using AV.Q4.Client.Gameplay;
using Quarry.Engine;

namespace AV.Q4.Client.Traveling;

/// <summary>What the player can do after his death.</summary>
public interface IRestartLevelMediator
{
    /// <summary>Energy for trying this place again.</summary>
    int restartPrice { get; }

    /// <summary>What must be built anew in this place before anybody can fight there takes these.</summary>
    IEnumerable<Ingredient> restartMaterials { get; }

    /// <summary>The same for any place.</summary>
    IEnumerable<Ingredient> FindMaterials(LocationConfig? place);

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

    public int restartPrice
    {
        get
        {
            var id = gameState.currentLocationId;
            return locationConfigs.GetConfig(id)?.energyConsumption
                .GetValueOrDefault(gameState.readOnlyLocationsPassing.GetDifficultSelection(id)) ?? 0;
        }
    }

    public IEnumerable<Ingredient> restartMaterials => FindMaterials(locationConfigs.GetConfig(gameState.currentLocationId));

    public IEnumerable<Ingredient> FindMaterials(LocationConfig? place) =>
        from layout in place?.defaultState.upgradableEnvironments.Values.Where(e => e.isRequired) ?? []
        from level in environmentConfigs.GetConfig(layout.configId)?.levels.Skip(layout.level) ?? []
        from ingredient in level.upgradeIngredients ?? []
        select ingredient;

    public void Initialize() => gameState.readOnlyPlayerState.Respawned += OnRespawned;

    public void Dispose() => gameState.readOnlyPlayerState.Respawned -= OnRespawned;

    public void Leave()
    {
        if (playerStateMachine.characterAI?.character is { } player) serverApi.TryApplyAbilityEffect(player, CoreAbilityEffects.PENALTY_EFFECT);
        Respawn(LocationUtils.GetStartLocationId(gameState.currentTutorialStep)).Forget(this);
    }

    public void RestartCurrentLocation()
    {
        serverApi.UpdateEnergy();
        Respawn(gameState.readOnlyPlayerProfile.energy < restartPrice ? LocationUtils.HOME_LOCATION_ID : gameState.currentLocationId).Forget(this);
    }

    public void Resurrect()
    {
        if (serverApi.TrySpendResurrection()) stopwatch.ContinueStopwatch();
    }

    private async Task Respawn(int locationId)
    {
        // The death screen goes once the fader covers it.
        windowManager.FindWindow<IFaderWithProgressBar>()?.WhenOpened(() => gameplayStateMachine.SwitchTo(GameplayStateType.DEFAULT));
        var hasArrived = await travelMediator.TryTravelToLocationAsync(locationId, StartPosMarker.MAIN);
        serverApi.RespawnPlayer();
        if (!hasArrived) await travelMediator.TryTravelToLocationAsync(LocationUtils.HOME_LOCATION_ID, StartPosMarker.MAIN);
    }

    private void OnRespawned()
    {
        gameplayStateMachine.SwitchTo(GameplayStateType.DEFAULT);
        playerStateMachine.Reset();
    }
}
