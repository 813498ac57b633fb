using AV.Q4.Client.Signals;

namespace AV.Q4.Client.Core.Combat.Horde;

/// <summary>Counts the horde of a place, and tells when the fight is won or lost.</summary>
public sealed class HordeModeManager : IInitializable, IDisposable
{
    private readonly List<HordeCharacter> m_hordeAliveCharacters = [];

    /// <summary>The place's horde has been counted.</summary>
    public event Action? Initialized;

    public event Action? HordeCharacterRemoved;

    /// <summary>The last one fell.</summary>
    public event Action? HordeDead;

    /// <summary>The fight is lost.</summary>
    public event Action? PlayerDead;

    /// <summary>The player sits down at the mounted gun.</summary>
    public event Action? GunTaken;

    /// <summary>How many the place plans, whoever of them still lives.</summary>
    public int sumCount { get; private set; }

    public int aliveCount => m_hordeAliveCharacters.Count;

    /// <summary>The player came to a place whose horde wasn't beaten yet.</summary>
    public bool hasHordeOnStart { get; private set; }

    public bool isInitialized { get; private set; }

    public bool isGunTaken { get; private set; }

    /// <summary>The player has sat down at the gun, and neither side has won yet.</summary>
    public bool isFighting { get; private set; }

    [Dependency] private IReadOnlyGameState gameState { get; set; } = null!;
    [Dependency] private ISignalBus signalBus { get; set; } = null!;
    [Dependency] private IServerApi serverApi { get; set; } = null!;

    public void Initialize()
    {
        signalBus.Subscribe<LocationInitialized>(OnLocationInitialized);
        signalBus.Subscribe<BeforeLocationUnload>(OnLocationUnload);
    }

    public void Dispose()
    {
        signalBus.Unsubscribe<LocationInitialized>(OnLocationInitialized);
        signalBus.Unsubscribe<BeforeLocationUnload>(OnLocationUnload);
    }

    public void RegisterAlive(HordeCharacter character) => m_hordeAliveCharacters.Add(character);

    public void Unregister(HordeCharacter character)
    {
        m_hordeAliveCharacters.Remove(character);
        HordeCharacterRemoved?.Invoke();
    }

    public void UnregisterDead(HordeCharacter character)
    {
        Unregister(character);
        serverApi.CountHordeKill();
        if (m_hordeAliveCharacters.Count > 0) return;
        isFighting = false;
        HordeDead?.Invoke();
        serverApi.DestroyHorde();
    }

    public void NotifyPlayerDead()
    {
        isFighting = false;
        PlayerDead?.Invoke();
    }

    public void NotifyGunTaken()
    {
        isGunTaken = true;
        isFighting = aliveCount > 0;
        GunTaken?.Invoke();
    }

    public static bool HasHordeCharacters(IReadOnlyLocationState location) =>
        location.EnumerateHordeGroups().Any(id => location.TryGetHordeGroup(id, out var group) && group!.hordeStates.Sum(s => s.instancesCount) > 0);

    private void OnLocationInitialized(LocationInitialized signal)
    {
        sumCount = signal.locationConfig.defaultState.hordeGroups.Values.Sum(g => g.hordeStates.Sum(s => s.instancesCount));
        hasHordeOnStart = gameState.GetReadOnlyLocationState() is { } location && HasHordeCharacters(location);
        isInitialized = true;
        Initialized?.Invoke();
    }

    private void OnLocationUnload()
    {
        m_hordeAliveCharacters.Clear();
        (isInitialized, isGunTaken, isFighting, sumCount) = (false, false, false, 0);
    }
}
