/*
 * Drives one unit through its states: OnWake turns the authored pairs into a lookup, Begin waits
 * for the animation instance and then enters IDLE, and OnUpdate passes each update to the current
 * state. States call back into the machine to play clips, reach the agent or ask for another
 * state, so SetState can run from inside a state's OnUpdate. What differs per unit, such as
 * delayingTimestamp, is kept here.
 */
using AV.Q4.Client.Core.Animation.Instances;
using Quarry.Engine;

namespace AV.Q4.Client.Core.Animation.BakedStateMachine;

public enum HordeStateType
{
    IDLE,
    CHASE,
    DEAD,
    ATTACK_LOW,
    ATTACK_HIGH,
}

/// <summary>Chooses what the body of one unit plays and how fast it goes. The states are shared by all units of a kind.</summary>
public sealed class BakedAnimStateMachine : Component
{
    [Authored(Meaning = "Of two with the same key the first one counts")] private List<StatePair> m_states = [];
    [Authored] private NavMeshAgentMovement m_agentMovement = null!;
    [Authored] private BakedAnimInstance m_animInstance = null!;
    [Authored] private Collider m_collider = null!;
    [Authored] private bool m_canRun = true;

    private readonly Dictionary<HordeStateType, BaseBakedState> m_runtimeStates = [];
    private HordeStateType m_currentStateType;
    private BaseBakedState? m_currentState;

    /// <summary>When the current state began, or when it next does something; each state has its own use for it.</summary>
    public double delayingTimestamp { get; set; }

    public NavMeshAgentMovement agentMovement => m_agentMovement;

    public BakedAnimInstance animationInstance => m_animInstance;

    public HordeStateType movementStateIndex => m_canRun ? HordeStateType.CHASE : HordeStateType.ATTACK_HIGH;

    /// <summary>The dead stay dead.</summary>
    public void SetState(HordeStateType type)
    {
        // The type starts out as IDLE, so asking for IDLE before Begin has entered it does
        // nothing. Asking again for the current state neither restarts its clip nor resets its
        // timestamp.
        if (type == m_currentStateType || m_currentStateType == HordeStateType.DEAD) return;
        m_currentState?.OnExit(this);
        Enter(type);
    }

    public void SetAnimation(int index, float duration, float offset) => m_animInstance.animator?.CrossFade(index, duration, offset);

    public void EnableRun() => m_canRun = true;

    public void DisableRun() => m_canRun = false;

    public void DisableCollider() => m_collider.Enabled = false;

    protected override void OnWake()
    {
        foreach (var pair in m_states) m_runtimeStates.TryAdd(pair.m_key, pair.m_behaviour);
    }

    protected override void OnStart() => Begin().Forget(this);

    protected override void OnUpdate() => m_currentState?.OnUpdate(this);

    private async Task Begin()
    {
        await Wait.Until(() => m_animInstance.isInitialized, this);
        // A unit killed before its animation was ready must not be stood up again.
        if (m_currentStateType != HordeStateType.DEAD) Enter(HordeStateType.IDLE);
    }

    /// <summary>
    /// Both fields change before OnEnter, so a state that asks for another one there is compared
    /// with the new type. A type without an authored pair throws before either field changes.
    /// </summary>
    private void Enter(HordeStateType type)
    {
        (m_currentStateType, m_currentState) = (type, m_runtimeStates[type]);
        m_currentState.OnEnter(this);
    }
}

public sealed class StatePair : IAuthoredRecord
{
    [Authored] public HordeStateType m_key;
    [Authored] public BaseBakedState m_behaviour = null!;
}
