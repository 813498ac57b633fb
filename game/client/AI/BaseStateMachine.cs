namespace AV.Q4.Client.Core.AI.AIStateMachine;

/// <summary>One thing that a mind can be busy with. Belongs to one machine and remembers things between two visits.</summary>
public interface IAIState
{
    /// <summary>Once for each type that it stands for.</summary>
    void Initialize(IAIStateMachine stateMachine) { }

    void Enter() { }

    /// <summary>One frame; answers what comes next.</summary>
    AIStateType Update();

    void Exit() { }

    void OnPause() { }

    void OnUnpause() { }
}

public interface IAIStateMachine : IDisposable
{
    event Action<AIStateType>? StateChanged;

    AIStateType currentStateType { get; }

    void Update();

    void Pause();

    void Unpause();
}

/// <summary>The mind of somebody who fights.</summary>
public interface ICombatStateMachine : IAIStateMachine
{
    ICharacterAI characterAI { get; }

    bool hasActiveAbility { get; }

    void Init(ICharacterAI characterAI);
}

/// <summary>Runs one state at a time and changes to whatever that state answers.</summary>
public abstract class BaseStateMachine : IAIStateMachine
{
    private readonly Dictionary<AIStateType, IAIState> m_states = [];
    private IAIState? m_currentState;
    private bool m_isPause;

    public event Action<AIStateType>? StateChanged;

    public AIStateType currentStateType { get; private set; }

    public abstract bool canUpdate { get; }

    public void Update()
    {
        if (m_isPause || m_currentState == null || !canUpdate) return;
        // The state may have changed the machine already, so the answer is compared with what it is now.
        var next = m_currentState.Update();
        if (next != currentStateType) ChangeState(next);
    }

    public void Pause()
    {
        m_isPause = true;
        m_currentState?.OnPause();
    }

    public void Unpause()
    {
        m_isPause = false;
        m_currentState?.OnUnpause();
    }

    public abstract void Dispose();

    public void AddState(AIStateType type, IAIState state)
    {
        m_states.Add(type, state);
        state.Initialize(this);
    }

    public bool ContainsState(AIStateType type) => m_states.ContainsKey(type);

    /// <summary>Also from a state to itself: it is left and entered again.</summary>
    public void ChangeState(AIStateType type)
    {
        // Known from here on, so that leaving and entering code can ask where the machine goes.
        currentStateType = type;
        m_currentState?.Exit();
        m_currentState = m_states[currentStateType];
        m_currentState.Enter();
        StateChanged?.Invoke(currentStateType);
    }
}
