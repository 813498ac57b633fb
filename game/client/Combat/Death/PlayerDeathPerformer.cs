using AV.Q4.Client.Gameplay;
using AV.Q4.Client.Signals;

namespace AV.Q4.Client.Core.Combat;

/// <summary>Ends the visit when the player has fallen.</summary>
public sealed class PlayerDeathPerformer : KeelBehaviour
{
    private const string LOSE = "lose";

    private bool m_hasFallen;

    [Dependency] private IGameplayStateMachine gameplayStateMachine { get; set; } = null!;
    [Dependency] private IPlayerView playerView { get; set; } = null!;
    [Dependency] private IServerApi serverApi { get; set; } = null!;
    [Dependency] private ILocationStopwatchController stopwatch { get; set; } = null!;
    [Dependency] private IConfigStorage<LocationConfig> locationConfigs { get; set; } = null!;
    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;
    [Dependency] private IAnalyticEventSender analyticEventSender { get; set; } = null!;
    [Dependency] private ISignalBus signalBus { get; set; } = null!;

    protected override void OnCreated()
    {
        if (playerView.isInitialized) Subscribe();
        else playerView.Initialized += Subscribe;
        gameState.readOnlyPlayerState.Respawned += OnRespawned;
    }

    // The usual mode begins with the place, so whoever enters it dead can be told only after that.
    protected override void OnStart() => signalBus.Subscribe<LocationInitialized>(OnLocationInitialized);

    protected override void OnDestroy()
    {
        if (playerView == null) return;
        playerView.Initialized -= Subscribe;
        if (playerView.isInitialized) playerView.eventsProvider.DeathAnimationCompleted -= PerformDeath;
        signalBus.Unsubscribe<LocationInitialized>(OnLocationInitialized);
        gameState.readOnlyPlayerState.Respawned -= OnRespawned;
    }

    private void Subscribe()
    {
        playerView.Initialized -= Subscribe;
        playerView.eventsProvider.DeathAnimationCompleted += PerformDeath;
    }

    private void OnRespawned() => m_hasFallen = false;

    private void OnLocationInitialized()
    {
        // After a death the player arrives dead at the next place and is revived there. That mustn't count as another death.
        if (!m_hasFallen && serverApi.gameState.readOnlyPlayerState.health < 1) EndVisit(null);
    }

    private void PerformDeath()
    {
        // Armour can save him from a finishing move, which looks the same to its end.
        if (gameState.readOnlyPlayerState.health < 1) EndVisit(ReportDefeat);
    }

    private void EndVisit(Action? report)
    {
        m_hasFallen = true;
        stopwatch.StopStopwatch();
        serverApi.TryRemoveBreakableWeapon();
        report?.Invoke();
        gameplayStateMachine.SwitchTo(GameplayStateType.DEAD);
    }

    private void ReportDefeat()
    {
        var location = gameState.currentLocationId;
        analyticEventSender.LocationComplete(
            locationConfigs.GetConfig(location)?.id ?? "", gameState.readOnlyVisit.difficult, LOSE,
            stopwatch.locationCompleteTime, gameState.readOnlyEquipment.primary?.id ?? "");
    }
}
