using AV.Q4.Client.Core.AI.AIStateMachine;
using AV.Q4.Client.Core.Combat.Horde;

namespace AV.Q4.Client.Core.AI;

/// <summary>Knows the minds of everybody in this place, and can make them all stand still.</summary>
public interface IStateMachinesMediator
{
    /// <summary>Of enemies that live and aren't lying in wait. Nothing may be registered while it is walked through.</summary>
    IEnumerable<IEnemyStateMachine> aliveEnemyStateMachines { get; }

    /// <summary>
    /// Somebody is after the player, however far away he still is, or a horde. What leaving brings depends on this, not on who is in reach.
    /// </summary>
    bool isPlayerHunted { get; }

    /// <summary>All enemies stand still. Those that appear now do so, too, and nests must send nobody out.</summary>
    bool areEnemiesPaused { get; }

    void PauseAll();

    void PauseEnemies();

    void UnpauseAll();

    void UnpauseEnemies();

    void UnpauseHorde();

    void RegisterStateMachine(IAIStateMachine stateMachine);

    void UnregisterStateMachine(IAIStateMachine stateMachine);
}

public sealed class StateMachinesMediator : IStateMachinesMediator
{
    private static readonly ILog m_log = new Log<StateMachinesMediator>();

    private readonly List<IEnemyStateMachine> m_enemyStateMachines = [];
    private readonly List<IHordeStateMachine> m_hordeStateMachines = [];
    private PlayerStateMachine? m_playerStateMachine;
    private bool m_isHordePaused;

    [Dependency] private HordeModeManager hordeModeManager { get; set; } = null!;

    public bool areEnemiesPaused { get; private set; }

    public IEnumerable<IEnemyStateMachine> aliveEnemyStateMachines =>
        m_enemyStateMachines.Where(IsAwake);

    public bool isPlayerHunted => hordeModeManager.isFighting || IsAnybodyAfter(m_playerStateMachine?.characterAI.character);

    public void PauseAll()
    {
        m_playerStateMachine?.Pause();
        PauseEnemies();
        PauseHorde();
    }

    public void PauseEnemies()
    {
        areEnemiesPaused = true;
        m_enemyStateMachines.ForEach(m => m.Pause());
    }

    public void PauseHorde()
    {
        m_isHordePaused = true;
        m_hordeStateMachines.ForEach(m => m.Pause());
    }

    public void UnpauseAll()
    {
        m_playerStateMachine?.Unpause();
        UnpauseEnemies();
        UnpauseHorde();
    }

    public void UnpauseEnemies()
    {
        areEnemiesPaused = false;
        m_enemyStateMachines.ForEach(m => m.Unpause());
    }

    public void UnpauseHorde()
    {
        m_isHordePaused = false;
        m_hordeStateMachines.ForEach(m => m.Unpause());
    }

    public void RegisterStateMachine(IAIStateMachine stateMachine)
    {
        switch (stateMachine)
        {
            case PlayerStateMachine player: m_playerStateMachine = player; break;
            case IHordeStateMachine horde: Add(m_hordeStateMachines, horde, m_isHordePaused); break;
            case IEnemyStateMachine enemy: Add(m_enemyStateMachines, enemy, areEnemiesPaused); break;
            default: throw new NotImplementedException();
        }
    }

    public void UnregisterStateMachine(IAIStateMachine stateMachine)
    {
        switch (stateMachine)
        {
            case PlayerStateMachine: m_playerStateMachine = null; break;
            case IHordeStateMachine horde: Remove(m_hordeStateMachines, horde); break;
            case IEnemyStateMachine enemy: Remove(m_enemyStateMachines, enemy); break;
            default: throw new NotImplementedException();
        }
    }

    private static bool IsAwake(IEnemyStateMachine machine) =>
        machine is { currentStateType: not AIStateType.WAIT_TRAP, characterAI.character.health.isDead: false };

    // Asked several times in every frame, so it must not allocate anything.
    private bool IsAnybodyAfter(ICombatCharacter? player)
    {
        if (player == null) return false;
        foreach (var machine in m_enemyStateMachines)
        {
            if (IsAwake(machine) && machine.characterAI.character.combatTarget == player) return true;
        }
        return false;
    }

    private static void Add<T>(List<T> machines, T machine, bool isPaused) where T : IAIStateMachine
    {
        if (machines.Contains(machine))
        {
            m_log.Error($"State machine already registered: {machine.GetType().Name}");
            return;
        }
        machines.Add(machine);
        if (isPaused) machine.Pause();
    }

    private static void Remove<T>(List<T> machines, T machine) where T : notnull
    {
        if (!machines.Remove(machine)) m_log.Warning($"State machine {machine.GetType().Name} don't registered");
    }
}
