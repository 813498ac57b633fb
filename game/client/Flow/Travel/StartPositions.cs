/*
 * Finds where the player is to stand after arriving. Scenes carry StartPlayerPos components; the
 * provider collects their transforms by marker on LocationInitialized and forgets them on
 * BeforeLocationUnload. GetStartPosition therefore has answers only between these two signals, and
 * TravelMediator asks right after InitLocation, which has fired the first.
 */
using AV.Q4.Client.Signals;
using Quarry.Engine;

namespace AV.Q4.Client.Traveling;

public enum StartPosMarker
{
    MAIN,
    EXIT_FROM_BUNKER,
}

/// <summary>One place to travel to, and where to arrive there.</summary>
public sealed class LocationWithStartPos : IAuthoredRecord
{
    [Authored] public string locationId { get; set; } = "";

    [Authored] public StartPosMarker startPosMarker { get; set; }
}

/// <summary>Where the player arrives. One of each marker in a scene.</summary>
public sealed class StartPlayerPos : Component
{
    [Authored] private StartPosMarker m_posMarker;

    public StartPosMarker posMarker => m_posMarker;
}

public interface IPlayerStartPositionsProvider
{
    Transform? GetStartPosition(StartPosMarker marker);
}

public sealed class PlayerStartPositionsProvider : IPlayerStartPositionsProvider, IInitializable, IDisposable
{
    private static readonly ILog m_log = new Log<PlayerStartPositionsProvider>();

    private readonly Dictionary<StartPosMarker, Transform> m_startPositions = [];

    [Dependency] private ISignalBus signalBus { get; set; } = null!;

    public void Initialize()
    {
        signalBus.Subscribe<BeforeLocationUnload>(OnBeforeLocationUnload);
        signalBus.Subscribe<LocationInitialized>(OnLocationInitialized);
    }

    public void Dispose()
    {
        signalBus.Unsubscribe<BeforeLocationUnload>(OnBeforeLocationUnload);
        signalBus.Unsubscribe<LocationInitialized>(OnLocationInitialized);
    }

    public Transform? GetStartPosition(StartPosMarker marker)
    {
        if (m_startPositions.TryGetValue(marker, out var position)) return position;
        m_log.Error($"Can't find start position for player with marker {marker}.");
        return null;
    }

    /// <summary>
    /// The transforms belong to the scene that is being left. Entries kept from it would also make
    /// Add throw on the same marker in the next scene.
    /// </summary>
    private void OnBeforeLocationUnload() => m_startPositions.Clear();

    private void OnLocationInitialized()
    {
        // Add throws on a marker that is already there. SubscriberList logs that and the loop
        // ends, so markers that come after the duplicate would be missing.
        foreach (var start in Scenes.FindAll<StartPlayerPos>()) m_startPositions.Add(start.posMarker, start.Transform);
        if (m_startPositions.Count == 0) m_log.Error("Start positions for player not found");
    }
}
