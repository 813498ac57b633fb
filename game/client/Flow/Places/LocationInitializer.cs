/*
 * Sets up a loaded scene from the game state, and ends combat in the old place before the next one
 * is loaded. TravelMediator calls TerminateLocation first, then loads the scene and calls
 * InitLocation. That works in a fixed order: difficulty, combat, saved object states, windows and
 * fog, and at the end the LocationInitialized signal.
 */
using AV.Q4.Client.Signals;
using Quarry.Engine;
using Quarry.Engine.Drawing;

namespace AV.Q4.Client.Core;

/// <summary>Makes a freshly loaded scene the place that the game state says it is.</summary>
public sealed class LocationInitializer
{
    private static readonly ILog m_log = new Log<LocationInitializer>();

    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;
    [Dependency] private ICombat combat { get; set; } = null!;
    [Dependency] private IWindowManager windowManager { get; set; } = null!;
    [Dependency] private ISignalSender signalSender { get; set; } = null!;

    public void InitLocation(LocationConfig location, LocationDifficultType difficult)
    {
        m_log.Info($"Initializing location \"{location.id}\"");
        var state = gameState.GetReadOnlyLocationState()!;
        // Home and the horde place skip the choice of a variant. Elsewhere a missing setup is
        // logged, and the rest still goes on.
        if (location.serverId is not (LocationUtils.HOME_LOCATION_ID or LocationUtils.HORDE_LOCATION_ID))
        {
            if (Scenes.Find<LocationDifficultSetup>() is { } setup) setup.InitializeDifficult(difficult);
            else m_log.Error("Can't find LocationDifficultView component!");
        }
        combat.InitLocation(Scenes.Find<PlayerCombatCharacter>()!);
        foreach (var id in Scenes.FindAll<SynchronizableObjectId>()) id.RestoreStateFrom(state);
        foreach (var name in (string[])["InteractionPanel", "HUD"]) windowManager.FindWindowByName(name).OpenIfClosed();
        Atmosphere.FogEnabled = true;
        m_log.Info($"Location \"{location.id}\" initialized");
        // Handlers run inside this call and count on a finished place, so any new step of the
        // setup belongs above it.
        signalSender.Fire(new LocationInitialized(location));
    }

    public void TerminateLocation()
    {
        m_log.Info("Termination previous location");
        combat.DeinitLocation();
        m_log.Info("Previous location terminated");
    }
}
