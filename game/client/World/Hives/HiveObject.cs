/*
 * Runs a nest from its restored state to its end, and keeps a register of nests by server id.
 * RestoreStateFrom builds the conditions, subscribes to the state and registers the nest; until it
 * succeeds OnUpdate does nothing. After that OnUpdate counts down and asks the factory for an
 * enemy while all conditions are met. A state change to destroyed or cleared unsubscribes and
 * unregisters the nest, then raises the events that its view and its interaction listen to.
 */
using System.Numerics;
using Quarry.Engine;

namespace AV.Q4.Client.Core.Hive;

/// <summary>Sends out enemies while its conditions hold, and hurts everyone around when it is destroyed.</summary>
public sealed class HiveObject : KeelBehaviour, IRuntimeLocationObject
{
    private static readonly ILog m_log = new Log<HiveObject>();

    [Authored(Meaning = "Has to be started anew for each of its groups")] private bool _clearManualMetPerGroup;

    [Authored(Meaning = "Where they climb out, seen from the nest: it is solid itself")] private Vector3 m_exit = new(0, 0, 1.5f);

    private readonly List<ICombatCharacter> m_explodedCharacters = [];
    private List<IHiveCondition> m_conditions = [];
    /// <summary>
    /// Seconds until the next attempt. It is spent at 0 too, so the first enemy comes a frame after
    /// the conditions are first met.
    /// </summary>
    private float m_delay;

    public event Action? Cleared;
    public event Action? DestroyingStarted;
    public event Action? DestroyingFinished;

    /// <summary>0 to 1.</summary>
    public event Action<float>? Destroying;

    public int serverId { get; private set; }

    public IReadOnlyHive? hiveState { get; private set; }

    public IReadOnlyLocationContainer? containerState { get; private set; }

    public bool isInitialized { get; private set; }

    [Dependency] private IHiveObjectsProvider hiveObjectsProvider { get; set; } = null!;
    [Dependency] private IEnemyFactory enemyFactory { get; set; } = null!;
    [Dependency] private ITimeProvider timeProvider { get; set; } = null!;
    [Dependency] private IEnemyFinder enemyFinder { get; set; } = null!;
    [Dependency] private ICombat combat { get; set; } = null!;
    [Dependency] private IResolver<IHiveCondition> hiveConditionResolver { get; set; } = null!;
    [Dependency] private IStateMachinesMediator stateMachinesMediator { get; set; } = null!;

    /// <summary>
    /// If either the hive or its container is missing, it returns before anything is subscribed or
    /// registered, and isInitialized stays false.
    /// </summary>
    public void RestoreStateFrom(int serverId, IReadOnlyLocationState state)
    {
        if (!state.TryGetHiveState(serverId, out var hive))
        {
            m_log.Error($"Can't find hive state #{serverId}");
            return;
        }
        if (!state.TryGetContainer(serverId, out var container))
        {
            m_log.Error($"Can't find container state for hive #{serverId}");
            return;
        }
        (this.serverId, hiveState, containerState) = (serverId, hive, container);
        // The id and states are set before this, since each condition receives this nest in Init.
        m_conditions = [.. hive!.readOnlyConditions.Select(CreateCondition)];
        hive.StateChanged += OnStateChanged;
        hive.GroupChanged += OnGroupChanged;
        hiveObjectsProvider.RegisterHiveObject(this);
        isInitialized = true;
    }

    public void StartManually() => SetManualMet(true);

    [AuthoredAction]
    public void SetManualMet(bool isMet)
    {
        // Conditions of other kinds are not touched, so a manual start does not override them.
        foreach (var condition in m_conditions.OfType<ManualHiveCondition>()) condition.SetMet(isMet);
    }

    protected override void OnUpdate()
    {
        // isInitialized is tested first because hiveState is null before it. An empty list counts
        // as met. TrueForAll stops at the first unmet condition, so those after it are not asked
        // in that frame: a distance condition behind it does not notice the player passing. The
        // countdown below also stands still whenever this returns.
        if (!isInitialized || stateMachinesMediator.areEnemiesPaused || !hiveState!.canSpawn || !m_conditions.TrueForAll(c => c.IsMet())) return;
        if (m_delay >= 0)
        {
            m_delay -= Time.Delta;
            return;
        }
        // A next spawn 3 s ahead gives 3 s of counting. One already past gives a negative delay,
        // so the next frame tries again.
        m_delay = (float)(hiveState.nextSpawnTime - timeProvider.utcTime).TotalSeconds;
        // The exit is turned with the nest: the default, 1.5 along Z, lies in front of it
        // whichever way it faces.
        enemyFactory.TryCreateHiveEnemy(hiveState.serverId, Transform.Position + Vector3.Transform(m_exit, Transform.Rotation),
            Transform.Rotation).Forget(this);
    }

    protected override void OnDestroy()
    {
        // May follow an earlier Leave from Explode or a cleared nest. Unsubscribing and removing
        // twice does nothing.
        if (isInitialized) Leave();
        foreach (var condition in m_conditions) (condition as IDisposable)?.Dispose();
    }

    private IHiveCondition CreateCondition(IReadOnlyHiveCondition record)
    {
        // The name of the enum value is the key, so each condition type must be registered under
        // exactly that name.
        var condition = hiveConditionResolver.ResolveByName(record.type.ToString());
        condition.Init(this, record);
        return condition;
    }

    private void OnGroupChanged()
    {
        // With the flag set, a new group waits until somebody calls StartManually or SetManualMet
        // again.
        if (_clearManualMetPerGroup) SetManualMet(false);
    }

    private void OnStateChanged(HiveInteractionStateType state)
    {
        if (state == HiveInteractionStateType.DESTROYED) Explode().Forget(this);
        else if (state == HiveInteractionStateType.CLEARED)
        {
            Leave();
            Cleared?.Invoke();
        }
    }

    private void Leave()
    {
        hiveState!.StateChanged -= OnStateChanged;
        hiveState.GroupChanged -= OnGroupChanged;
        hiveObjectsProvider.UnregisterHiveObject(this);
    }

    private async Task Explode()
    {
        // Done first, so no later state change reaches the nest during the delay. hiveState itself
        // stays set and is read below.
        Leave();
        DestroyingStarted?.Invoke();
        for (var time = 0f; time <= hiveState!.explosionDelay; time += Time.Delta)
        {
            // A delay of 0 runs the loop once and reports 1. Otherwise the last value can fall
            // short of 1: a delay of 1 with frames of 0.3 reports 0, 0.3, 0.6 and 0.9. Use
            // DestroyingFinished to learn of the end.
            Destroying?.Invoke(hiveState.explosionDelay > 0 ? time / hiveState.explosionDelay : 1);
            await Wait.Frame(this);
        }
        m_explodedCharacters.Clear();
        enemyFinder.FindAllInRange(Transform.Position, hiveState.explosionRadius, m_explodedCharacters);
        // Everyone found must also be an IDamageTarget, or the cast throws and DestroyingFinished
        // is not raised.
        foreach (var character in m_explodedCharacters) combat.TryPerformHiveDamage(serverId, (IDamageTarget)character);
        DestroyingFinished?.Invoke();
    }
}

/// <summary>Finds the nests of this place by number, so that others can start them.</summary>
public interface IHiveObjectsProvider
{
    bool TryGetHiveObject(int serverId, out HiveObject? hiveObject);

    void RegisterHiveObject(HiveObject hiveObject);

    void UnregisterHiveObject(HiveObject hiveObject);
}

public sealed class HiveObjectsProvider : IHiveObjectsProvider
{
    private static readonly ILog m_log = new Log<HiveObjectsProvider>();

    private readonly List<HiveObject> m_hiveObjects = [];

    public bool TryGetHiveObject(int serverId, out HiveObject? hiveObject)
    {
        // The id is compared at the time of the search, so a nest must have its serverId before it
        // can be found here.
        hiveObject = m_hiveObjects.Find(h => h.serverId == serverId);
        if (hiveObject == null) m_log.Error($"Not found hive #{serverId}");
        return hiveObject != null;
    }

    public void RegisterHiveObject(HiveObject hiveObject) => m_hiveObjects.Add(hiveObject);

    public void UnregisterHiveObject(HiveObject hiveObject) => m_hiveObjects.Remove(hiveObject);
}
