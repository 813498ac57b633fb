using AV.Q4.Client.Signals;

namespace AV.Q4.Client.Gameplay;

public enum GameplayStateType
{
    DEFAULT,
    EXPLORING,
    CUTSCENE,
    DEAD,
    EMPTY,

    /// <summary>The hub covers the game.</summary>
    AV_META,

    /// <summary>The player is at the mounted gun, until the horde has lost or won.</summary>
    MOUNTED_WEAPON,
}

/// <summary>What is shown and switched on in one mode.</summary>
public interface IGameplayState
{
    void Init();

    void Enter();

    void Exit();
}

public interface IGameplayStateMachine
{
    event Action? StateChanged;

    GameplayStateType currentGameplayType { get; }

    /// <summary>Runs exit and enter also for the mode that is on.</summary>
    void SwitchTo(GameplayStateType type);
}

public sealed class GameplayStateMachine : IGameplayStateMachine, IInitializable, IDisposable
{
    private readonly Dictionary<GameplayStateType, IGameplayState> m_gameplayModes = [];
    private IGameplayState? m_state;

    public event Action? StateChanged;

    public GameplayStateType currentGameplayType { get; private set; }

    [Dependency] private IResolver<IGameplayState> statesResolver { get; set; } = null!;

    [Dependency] private ISignalBus signalBus { get; set; } = null!;

    public void Initialize()
    {
        foreach (var type in Enum.GetValues<GameplayStateType>())
        {
            m_gameplayModes[type] = statesResolver.ResolveByName(type.ToString());
            m_gameplayModes[type].Init();
        }
        signalBus.Subscribe<LocationInitialized>(OnLocationInitialized);
    }

    public void Dispose()
    {
        m_state = null;
        m_gameplayModes.Clear();
        signalBus.Unsubscribe<LocationInitialized>(OnLocationInitialized);
    }

    public void SwitchTo(GameplayStateType type)
    {
        m_state?.Exit();
        m_state = m_gameplayModes.GetValueOrDefault(type);
        m_state?.Enter();
        currentGameplayType = type;
        StateChanged?.Invoke();
    }

    private void OnLocationInitialized() => SwitchTo(GameplayStateType.DEFAULT);
}
