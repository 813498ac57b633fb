/*
 * Runs a nest as a small machine that is polled for the next enemy to send out.
 * TryPrepareNextCharacter walks the groups in list order, waits by nextSpawnTime and keeps the
 * groups still in play in m_activeGroups. It names an entry but doesn't count it: the caller has
 * to add the new character with AddSpawnedState, or the same entry comes up again. ChangeState can
 * stop the sending at any time, and since index and time are kept, a return to SPAWNING goes on
 * where it stopped.
 */
namespace AV.Q4.Shared.Hive;

public enum HiveInteractionStateType
{
    /// <summary>
    /// The zero value, so a new hive begins here without being told to.
    /// </summary>
    SPAWNING,

    /// <summary>The player is destroying it.</summary>
    INTERACTING,

    /// <summary>Every group has come out.</summary>
    CLEARED,

    DESTROYED,
}

public interface IReadOnlyHive
{
    event Action<HiveInteractionStateType>? StateChanged;
    event Action? GroupChanged;

    IEnumerable<IReadOnlyHiveGroup> readOnlyGroups { get; }
    IEnumerable<IReadOnlyHiveCondition> readOnlyConditions { get; }
    int serverId { get; }
    bool isLooped { get; }
    int maxActiveGroupsCount { get; }
    int rewardConfigId { get; }
    DateTime nextSpawnTime { get; }
    bool canSpawn { get; }
    float explosionDelay { get; }
    float explosionRadius { get; }
}

/// <summary>A nest that sends out enemies group by group until it is empty or destroyed.</summary>
public sealed class Hive : IReadOnlyHive
{
    private readonly List<HiveGroup> m_activeGroups = [];
    private int m_currentGroupIndex;

    public event Action<HiveInteractionStateType>? StateChanged;
    public event Action? GroupChanged;

    public List<HiveGroup> groups { get; init; } = [];

    /// <summary>When it awakes; the client finds out.</summary>
    public IEnumerable<BaseHiveConditionState> conditions { get; init; } = [];

    public int serverId { get; init; }

    /// <summary>Starts again after the last group.</summary>
    public bool isLooped { get; init; }

    /// <summary>So many groups may be out and not yet dead at once.</summary>
    public int maxActiveGroupsCount { get; init; }

    public int rewardConfigId { get; init; }
    public float explosionDelay { get; init; }
    public float explosionDamage { get; init; }
    public float explosionRadius { get; init; }
    public DateTime nextSpawnTime { get; private set; }
    public HiveInteractionStateType currentStateType { get; private set; }

    public bool canSpawn => currentStateType == HiveInteractionStateType.SPAWNING;

    public IEnumerable<IReadOnlyHiveGroup> readOnlyGroups => groups;

    public IEnumerable<IReadOnlyHiveCondition> readOnlyConditions => conditions;

    [Dependency] private ITimeProvider timeProvider { get; set; } = null!;

    /// <summary>Whom to send out now, if anybody. To be asked again and again; the delays are kept here.</summary>
    public bool TryPrepareNextCharacter(out HiveCharacterState? character)
    {
        character = null;
        var now = timeProvider.utcTime;
        if (!canSpawn || nextSpawnTime > now) return false;
        if (groups.Count == 0)
        {
            ChangeState(HiveInteractionStateType.CLEARED);
            return false;
        }

        var group = groups[m_currentGroupIndex];
        // After a change, the local group is still the old one, which has nobody left to give. So
        // this call ends with false, and the next one starts on the new group.
        if (group.isReachedMaxSpawn && !TryChangeGroup()) return false;
        if (!m_activeGroups.Contains(group))
        {
            // A new group needs a free place, which only a group that is all out and all dead
            // gives up. With a maximum of 0, no group gets in.
            if (m_activeGroups.Count >= maxActiveGroupsCount && !TryClearDeadGroups()) return false;
            m_activeGroups.Add(group);
            // The group's delay runs once, when it gets its place. With a delay of 5 at 12:00:00,
            // this call gives false and the first enemy comes from 12:00:05 on; with 0, it comes
            // in this same call.
            nextSpawnTime = now.AddSeconds(group.delay);
            if (nextSpawnTime > now) return false;
        }
        if (!group.TryGetNextCharacter(out character)) return false;
        nextSpawnTime = now.AddSeconds(character!.delay);
        return true;
    }

    public void Delay(TimeSpan by) => nextSpawnTime += by;

    public void ChangeState(HiveInteractionStateType state)
    {
        // Set before the event, so that a listener who reads the hive sees the new state. The
        // event comes even when the state is the same as before.
        currentStateType = state;
        StateChanged?.Invoke(state);
    }

    private bool TryChangeGroup()
    {
        // With 3 groups, index 2 goes to (2 + 1) % 3 = 0, and 0 means that the round is over. The
        // caller has already turned away an empty list, so this can't divide by zero.
        m_currentGroupIndex = (m_currentGroupIndex + 1) % groups.Count;
        if (m_currentGroupIndex == 0 && !isLooped)
        {
            ChangeState(HiveInteractionStateType.CLEARED);
            return false;
        }
        GroupChanged?.Invoke();
        return true;
    }

    private bool TryClearDeadGroups()
    {
        var dead = m_activeGroups.FindAll(g => g.isReachedMaxSpawn && g.isDeadAll);
        foreach (var group in dead)
        {
            m_activeGroups.Remove(group);
            // Forgets the dead, so that the group counts as unsent if a looped hive comes round to
            // it again.
            group.ClearSpawned();
        }
        return dead.Count > 0;
    }
}
